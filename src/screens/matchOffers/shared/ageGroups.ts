import { t } from '@/i18n/t';

/** The age groups of teams. Each is also the key of its text. */
export const ageGroups = ['under13', '13-18', 'college', 'adult'] as const;

/** Empty for a team without an age group. */
export function ageGroupText(ageGroup?: string | null) {
  const known = ageGroups.find((one) => one === ageGroup);
  return known ? t(known) : '';
}
