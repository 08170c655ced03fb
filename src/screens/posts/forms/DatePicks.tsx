/*
 * Lets the user pick days in a calendar and set times for each, with everything kept in the
 * store's `schedule`. A tap on a day goes out as an action, and the changed dates come back as
 * marks and as one time row per entry. Since a day can occur twice, a row is known by its index,
 * and changes and deletions both rely on it.
 */
import { MonthCalendar } from '@/components/calendar/MonthCalendar';
import { EmptyNote } from '@/components/feedback/Empty';
import { ScrollView } from '@/components/layout/ScrollView';
import type { TextKey } from '@/i18n/t';
import { animateNext } from '@/platform/animateNext';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { column } from '@/theme/layoutMetrics';
import { styles } from '@/theme/theme';
import { formatDay, toLocalISOString } from '@/utils/dates';
import { TimeSelect } from './TimeSelect';
import { withTime } from './withTime';

/** A calendar to pick dates to vote for, and the picked ones with their times. */
export function DatePicks({ note }: { /** Shown once a date is picked. */ note?: TextKey }) {
  const s = useStyles();
  const { actions } = useAppStore();
  const { dates, selectedDate } = useStore(({ schedule }) => schedule);
  return (
    <ScrollView style={s.page} contentContainerStyle={s.content}>
      <MonthCalendar
        selected={selectedDate}
        marked={dates.map(({ date }) => formatDay(date))}
        onSelect={(day) => {
          animateNext();
          // The calendar gives a bare day, so `T10:00` is appended to make a full local time
          // before it is stored.
          actions.selectScheduleDate(toLocalISOString(`${day}T${DEFAULT_TIME}`));
        }}
        onPrev={actions.prevScheduleMonth}
        onNext={actions.nextScheduleMonth}
      />
      {dates.length === 0 && <EmptyNote text="emptyScheduleTitle" />}
      {dates.length > 0 && note && <EmptyNote text={note} />}
      {dates.map((entry, index) => (
        <TimeSelect
          // biome-ignore lint/suspicious/noArrayIndexKey: a day can occur twice
          key={`${entry.date} ${index}`}
          index={index}
          entry={entry}
          onTimeChange={(bound, picked) => actions.change(`schedule.dates[${index}]`, withTime(entry, bound, picked))}
          onPressDelete={() => {
            // Comes before the deletion, as on adding a day, so that the change of layout which
            // follows is the animated one.
            animateNext();
            actions.deleteScheduleDate(index);
          }}
        />
      ))}
    </ScrollView>
  );
}

/** The time pickers' default. */
const DEFAULT_TIME = '10:00';

/**
 * The bottom padding keeps the last time row clear of the screen's edge when scrolled to the end.
 */
const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  content: { ...column, paddingBottom: 48 },
}));
