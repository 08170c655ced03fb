// Failure texts for records that are known by their name alone.
import { t } from '@/i18n/t';

export const notSavedText = (name = '') => (name.trim() ? t('notSaved.named', { name }) : t('notSaved.unnamed'));
export const notDeletedText = (name: string) => t('notDeleted.named', { name });
