import { isOtherSport } from '@/sports/sports';
import type { RootState } from '@/store/kit/types';

/** Tells how a team gets stats. */
export const getEmptyTexts = ({ currentTeam }: RootState) =>
  ({
    title: 'emptyStatsTitle',
    content: isOtherSport(currentTeam.sportId ?? 0) ? 'emptyOtherSportStatsContent' : 'emptyStatsContent',
  }) as const;
