import type { Walker } from '../screen';

interface Report {
  category: 'post' | 'comment' | (string & {});
  subject: string;
  /** What the report is about, for the people who look into it. */
  options: readonly { key: string; value: unknown }[];
}

/** Tells support of something that shouldn't be there. */
export const report = ({ navigator }: Pick<Walker, 'navigator'>, { category, subject, options }: Report) =>
  navigator.showModal('report', { category, subject, options, isReport: true, disableSubjectField: true });
