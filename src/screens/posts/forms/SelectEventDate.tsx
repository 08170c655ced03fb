/*
 * Lists the dates of a schedule vote with their vote counts and passes the selected one on to the
 * `addEvent` modal. `prepare` fills the store's choice list from the route, and the effect
 * replaces it with the choices of the fetched post. The selection lives in the store too, where
 * `next` reads it when pressed.
 */
import { useEffect } from 'react';
import { Text } from 'react-native';
import type { PostChoice } from '@/api/records';
import { List } from '@/components/lists/List';
import { ItemRow } from '@/components/rows/ItemRow';
import { t } from '@/i18n/t';
import type { ScreenProps } from '@/navigation/screen';
import { useOwnForm } from '@/navigation/useOwnForm';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useTopBar } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';
import { formatDay } from '@/utils/dates';
import { choiceTime } from '../choices';

interface Params {
  postId: number;
  /**
   * The choices as the opening screen knew them, listed until the fetched post brings its own.
   */
  choices: PostChoice[];
}

/** Picks the date of a schedule vote that becomes an event or a match offer. */
export function SelectEventDate({ actions, getState, navigator, route: { postId } }: ScreenProps<Params>) {
  const s = useStyles();
  const load = () => actions.fetchPost(postId);
  const isOwn = useOwnRecord('post', postId, { load, refresh: load });
  // Undefined until the post is this screen's own and loaded, so the effect leaves the list from
  // the route alone until then.
  const choices = useStore(({ post }) => (isOwn && post.loaded ? post.data.choices : undefined));
  useEffect(() => {
    // Others may have voted since the vote's page loaded.
    const selected = getState().choice.listData.find((row) => row.selected);
    // Passes on the selected id, as the new list would otherwise come without it. The selection is
    // read through `getState` rather than as a dependency, so tapping a row doesn't load the list
    // again.
    if (choices) actions.loadChoiceList(choices, selected?.id.Int64);
  }, [actions, getState, choices]);
  const { loading, listData } = useStore(({ choice }) => choice);
  useOwnForm(['choice.listData', 'choice.selectedDate'], { isReadOnly: true }); // a link to a post empties them
  const isChosen = listData.some(({ selected }) => selected);
  // `next` can be used above its definition because function declarations are hoisted.
  useTopBar({ right: isChosen ? [{ text: 'nextNavButton' }] : [], onPressAction: next });

  function next() {
    const { selectedDate } = getState().choice;
    if (!selectedDate) return;
    return navigator.showModal('addEvent', {
      // Fills the event and the match offer from the same date, so either can be made from it.
      fill() {
        actions.createEventFromSchedule(selectedDate);
        actions.createMatchOfferFromSchedule(selectedDate);
      },
    });
  }
  // Each row's `id` is replaced with its position, because `selectEventDate` is called with an
  // index, not with the id of the choice.
  return (
    <List
      of={{ loading, loaded: true }}
      rows={listData.map((choice, index) => ({ ...choice, id: index }))}
      row={(choice, index) => (
        <ItemRow
          title={[formatDay(choice.date, '/'), choiceTime(choice)].filter(Boolean).join('  ')}
          detail={`${choice.votes.length}`}
          icon="event"
          selected={!!choice.selected}
          onPress={() => actions.selectEventDate(index)}
        />
      )}
      top={<Text style={s.guide}>{t('selectAddEventDate')}</Text>}
      empty={{ title: 'emptyScheduleTitle' }}
    />
  );
}
// Gives no selected id, unlike the effect, since nothing has been picked yet.
SelectEventDate.prepare = ({ actions, route }: ScreenProps<Params>) => actions.loadChoiceList(route.choices);

const useStyles = styles((colors) => ({
  guide: { padding: 14, fontSize: 14, lineHeight: 20, textAlign: 'center', color: colors.secondaryText },
}));
