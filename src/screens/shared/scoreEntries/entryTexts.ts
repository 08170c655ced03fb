// The texts and attribute rows that the entries of all sports share.
import type { NullString } from '@/api/records';
import { type TextKey, t } from '@/i18n/t';

export const nameOr = (name?: NullString) => (name?.Valid && name.String) || t('unspecified');
export const pictureOf = (image?: NullString) => (image?.Valid && image.String) || undefined;

/** "A. Ann, Bob"; nothing without a first assist. */
export const assistsLine = (first: NullString, second?: NullString) =>
  first.Valid && first.String ? `A. ${[first.String, second?.String].filter(Boolean).join(', ')}` : undefined;

/** By the colour's name in a score setting. */
export const cardColors: Readonly<Record<string, string>> = {
  yellow: '#FBC02D',
  red: '#E53935',
  green: '#43A047',
  blue: '#1E88E5',
  black: '#000000',
};

export const timeAttribute = (text: string) => ({ icon: 'schedule', text }) as const;
export const successAttribute = (text: string) => ({ icon: 'check-circle', color: cardColors.green, text }) as const;
export const failureAttribute = (text: string) => ({ icon: 'error', color: cardColors.red, text }) as const;
export const outcomeAttribute = (isSuccess: boolean, success: TextKey, failure: TextKey) =>
  isSuccess ? successAttribute(t(success)) : failureAttribute(t(failure));
export const goalieAttribute = (name: NullString) =>
  ({ icon: 'person', text: `${t('goalie')}: ${name.String}` }) as const;
