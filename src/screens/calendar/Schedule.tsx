import { TabPages } from '@/components/tabs/TabPages';
import { t } from '@/i18n/t';
import { Embedded } from '@/navigation/Embedded';
import type { ScreenProps } from '@/navigation/screen';

/** The calendar and the events tab's lists, side by side. */
export const Schedule = (props: ScreenProps) => (
  <TabPages
    pages={[
      { title: t('calendar'), content: <Embedded {...props} component="AgendaScreen" /> },
      { title: t('eventList'), content: <Embedded {...props} component="Events" /> },
    ]}
  />
);
