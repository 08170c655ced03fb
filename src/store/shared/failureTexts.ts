import { t } from '@/i18n/t';

/** For a record that is known by its name alone. */
export const notSavedText = (name = '') => (name.trim() ? t('notSaved.named', { name }) : t('notSaved.unnamed'));
export const notDeletedText = (name: string) => t('notDeleted.named', { name });

const EXCERPT_LENGTH = 40;

/** The start of a text, to name it by. */
export function excerpt(text: string) {
  const letters = [...text.trim().replace(/\s+/g, ' ')];
  return letters.slice(0, EXCERPT_LENGTH).join('') + (letters.length > EXCERPT_LENGTH ? '…' : '');
}
