import { PeriodCalendar } from '@/components/calendar/PeriodCalendar';
import { BottomModal } from '@/components/dialogs/BottomModal';
import { t } from '@/i18n/t';
import type { ScreenProps } from '@/navigation/screen';

/** Limits the event search to a period. */
export const PeriodCalendarModal = ({ actions, getState, navigator }: ScreenProps) => (
  <BottomModal name={t('label.filter')} onClosed={navigator.dismissOverlay}>
    {(close) => (
      <PeriodCalendar
        defaultValue={getState().searchEvents.filter}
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
