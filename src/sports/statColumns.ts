import { translateDynamic } from '@/i18n/t';
import { generalSportsStatsTitle } from './scoreHelpers';

/** A table's column, by the server's name for its stat. A stat without texts shows that name. */
export function toStatColumn(stat: string) {
  const note = translateDynamic(`generalGameStats.${stat}.desc`, '');
  const name = generalSportsStatsTitle(stat) || note || stat;
  return { title: translateDynamic(`generalGameStats.${stat}.short`, name), note, name };
}

export const formatStat = ({ value, valueType }: { value: number; valueType?: string }) =>
  `${value}${valueType === 'Percentage' ? '%' : ''}`;
