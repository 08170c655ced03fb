import type { ScreenContext } from '../screen';

interface Report {
  category: 'post' | 'comment' | (string & {});
  subject: string;
  /** Details for the support staff. */
  options: readonly { key: string; value: unknown }[];
}

/** Opens the form for reporting content to support. */
export const openReportForm = (
  { navigator }: Pick<ScreenContext, 'navigator'>,
  { category, subject, options }: Report,
) => navigator.showModal('report', { category, subject, options, isReport: true, disableSubjectField: true });
