import { ScrollView } from 'react-native';
import { MonthCalendar } from '@/components/calendar/MonthCalendar';
import { EmptyNote } from '@/components/feedback/Empty';
import { showSnackbar } from '@/components/feedback/snackbar';
import type { ScreenProps } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';
import { type BarButton, useTopBar } from '@/navigation/useTopBar';
import { animateNext } from '@/platform/animateNext';
import { useStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';
import { formatDay, toLocalISOString } from '@/utils/dates';
import { isChoiceLoaded, LoadedChoice } from './LoadedChoice';
import { POST_FORM_KEYS } from './PostForm';
import { TimeSelect } from './TimeSelect';
import { withTime } from './withTime';

/** Picks dates for a schedule vote: for a new one, to add to the poll `postId`, or to replace its `choiceId`. */
export function SelectSchedule(props: ScreenProps<{ postId?: number; choiceId?: number }>) {
  const { actions, navigator, route } = props;
  const { postId = 0, choiceId = 0 } = route;
  const s = useStyles();
  const { mode, dates, selectedDate } = useStore(({ schedule }) => schedule);
  const isLoaded = useStore((state) => isChoiceLoaded(state, choiceId));
  const { length } = dates;

  const next = () => {
    actions.change('post.choiceType', 'schedule');
    return navigator.push('addSchedule');
  };
  const send = () => {
    if (mode === 'ADD_CHOICE') {
      actions.setChoicesBySchedule(dates, postId);
      return actions.createChoices(postId);
    }
    actions.setChoiceBySchedule(dates[0]!);
    return actions.updateChoice(postId, choiceId);
  };
  const { save } = useSave({ keys: mode ? ['choice', 'schedule'] : POST_FORM_KEYS, send, closes: 'atOnce' });
  const replace = () => (length === 1 ? save() : showSnackbar('onlyOneChoice'));
  const button: BarButton = { text: mode ? 'saveNavButton' : 'nextNavButton' };
  const [right, onPressAction] = {
    '': [length > 1 ? [button] : [], next] as const,
    ADD_CHOICE: [length > 0 ? [button] : [], save] as const,
    EDIT_CHOICE: [[{ ...button, disabled: !isLoaded }], replace] as const,
  }[mode];
  useTopBar({ right, onPressAction });

  const page = (
    <ScrollView style={s.page} contentContainerStyle={s.content}>
      <MonthCalendar
        selected={selectedDate}
        marked={dates.map(({ date }) => formatDay(date))}
        onSelect={(day) => {
          animateNext();
          actions.selectScheduleDate(toLocalISOString(`${day}T${DEFAULT_TIME}`));
        }}
        onPrev={actions.prevScheduleMonth}
        onNext={actions.nextScheduleMonth}
      />
      {length === 0 && <EmptyNote text="emptyScheduleTitle" />}
      {dates.map((entry, index) => (
        <TimeSelect
          // biome-ignore lint/suspicious/noArrayIndexKey: a day can occur twice
          key={`${entry.date} ${index}`}
          entry={entry}
          onTimeChange={(bound, picked) => actions.change(`schedule.dates[${index}]`, withTime(entry, bound, picked))}
          onPressDelete={() => {
            animateNext();
            actions.deleteScheduleDate(index);
          }}
        />
      ))}
    </ScrollView>
  );
  return mode === 'EDIT_CHOICE' ? (
    <LoadedChoice actions={actions} postId={postId} choiceId={choiceId}>
      {page}
    </LoadedChoice>
  ) : (
    page
  );
}

/** The time pickers' default. */
const DEFAULT_TIME = '10:00';

const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  content: { paddingBottom: 48 },
}));
