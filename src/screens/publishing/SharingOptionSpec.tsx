/*
 * Gives a translated explanation for each publish level from 0 to 4, and renders the list for
 * events and for scores.
 */
import { SpecView } from '@/components/text/SpecView';
import { t } from '@/i18n/t';

export type SharedContent = 'event' | 'score';

/** The explanation of the publish levels. */
export const sharingOptions = (of: SharedContent) =>
  ([0, 1, 2, 3, 4] as const).map((i) => t(`${of}SharingOptionSpec.${i}`));

export const EventSharingOptionSpec = () => <SpecView items={sharingOptions('event')} />;
export const ScoreSharingOptionSpec = () => <SpecView items={sharingOptions('score')} />;
