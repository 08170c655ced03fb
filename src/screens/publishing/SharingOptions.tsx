/*
 * Turns the indexes 0 to 4 into translated explanations of the publish levels, with one list
 * component for events and one for scores.
 */
import { SpecView } from '@/components/SpecView';
import { t } from '@/i18n/t';

export type Subject = 'event' | 'score';

/** The explanation of the publish levels. */
export const sharingOptions = (of: Subject) => ([0, 1, 2, 3, 4] as const).map((i) => t(`${of}SharingOptionSpec.${i}`));

export const EventSharingOptions = () => <SpecView items={sharingOptions('event')} />;
export const ScoreSharingOptions = () => <SpecView items={sharingOptions('score')} />;
