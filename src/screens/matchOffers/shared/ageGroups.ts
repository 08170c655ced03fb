import { t } from '@/i18n/t';
import type { MatchOfferTeam } from '@/store/matchOffers/offerModel';

/** The age groups of teams. Each is also the key of its text. */
const ageGroups = ['under13', '13-18', 'college', 'adult'] as const;

export const ageGroupChoices = () => ageGroups.map((ageGroup) => [ageGroup, t(ageGroup)] as const);

/** Empty for a team without an age group. */
export const ageGroupText = (ageGroup?: string | null) =>
  ageGroupChoices().find(([value]) => value === ageGroup)?.[1] ?? '';

/** "Intermediate | Adult", or what there is of it. */
export const levelAndAgeText = ({ levelName, ageGroup }: Pick<MatchOfferTeam, 'levelName' | 'ageGroup'>) =>
  [levelName, ageGroupText(ageGroup)].filter(Boolean).join(' | ');
