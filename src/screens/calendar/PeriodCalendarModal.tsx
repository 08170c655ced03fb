import { PeriodCalendar } from '@/components/calendar/PeriodCalendar';
import { BottomModal } from '@/components/dialogs/BottomModal';
import { t } from '@/i18n/t';
import type { ScreenProps } from '@/navigation/screen';

/** Limits the event search to a period. If something else than its user closes it, it goes on with what was picked. */
export function PeriodCalendarModal({ actions, getState, navigator }: ScreenProps) {
  const { filter, pickedPeriod } = getState().searchEvents;
  const setPicked = (period?: typeof pickedPeriod) => actions.change('searchEvents.pickedPeriod', period);
  const end = () => {
    setPicked(undefined);
    return navigator.dismissOverlay();
  };
  return (
    <BottomModal name={t('label.filter')} onClosed={end}>
      {(close) => (
        <PeriodCalendar
          defaultValue={pickedPeriod ?? filter}
          onChange={setPicked}
          handleApply={({ from, to }) => {
            actions.change('searchEvents.filter.from', from);
            actions.change('searchEvents.filter.to', to);
            actions.searchEvents();
            close();
          }}
        />
      )}
    </BottomModal>
  );
}
