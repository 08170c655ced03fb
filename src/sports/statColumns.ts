import { translateDynamic } from '@/i18n/t';
import { generalSportsStatsTitle } from './scoreHelpers';

/** A table's column, by the server's name for its stat. A stat without texts shows that name. */
export function toStatColumn(stat: string) {
  const note = translateDynamic(`generalGameStats.${stat}.desc`, '');
  const name = generalSportsStatsTitle(stat) || note || stat;
  return { title: translateDynamic(`generalGameStats.${stat}.short`, name), note, name };
}

/** A rate with nothing to divide by has no value. */
export const formatStat = (stat?: { value: number | null; valueType?: string }) =>
  stat?.value == null ? '-' : `${stat.value}${stat.valueType === 'Percentage' ? '%' : ''}`;
