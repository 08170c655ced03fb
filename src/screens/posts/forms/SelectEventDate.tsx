import { Text } from 'react-native';
import type { PostChoice } from '@/api/records';
import { List } from '@/components/lists/List';
import { ItemRow } from '@/components/rows/ItemRow';
import { t } from '@/i18n/t';
import type { ScreenProps } from '@/navigation/screen';
import { useOwnForm } from '@/navigation/useOwnForm';
import { useTopBar } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';
import { formatDay } from '@/utils/dates';
import { choiceTime } from '../choices';

interface Params {
  choices: PostChoice[];
}

/** Picks the date of a schedule vote that becomes an event or a match offer. */
export function SelectEventDate({ actions, getState, navigator }: ScreenProps<Params>) {
  const s = useStyles();
  const { loading, listData } = useStore(({ choice }) => choice);
  useOwnForm(['choice.listData', 'choice.selectedDate'], { isReadOnly: true }); // a link to a post empties them
  const isChosen = listData.some(({ selected }) => selected);
  useTopBar({ right: isChosen ? [{ text: 'nextNavButton' }] : [], onPressAction: next });

  function next() {
    const { selectedDate } = getState().choice;
    if (!selectedDate) return;
    return navigator.showModal('addEvent', {
      fill() {
        actions.createEventFromSchedule(selectedDate);
        actions.createMatchOfferFromSchedule(selectedDate);
      },
    });
  }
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
SelectEventDate.prepare = ({ actions, route }: ScreenProps<Params>) => actions.loadChoiceList(route.choices);

const useStyles = styles((colors) => ({
  guide: { padding: 14, fontSize: 14, lineHeight: 20, textAlign: 'center', color: colors.secondaryText },
}));
