/*
 * Titles a season's tab; id 0 gets the translated word for others.
 */
import { t } from '@/i18n/t';

export const seasonTitle = ({ seasonId, seasonName }: { seasonId: number; seasonName: string }) =>
  seasonId ? seasonName : t('others');
