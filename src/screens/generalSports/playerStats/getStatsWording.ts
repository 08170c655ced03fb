import { isRelatedBasketBallSport } from '@/sports/sports';
import type { RootState } from '@/store/kit/types';

const stats = {
  editorRoute: 'editIndividualStats',
  remove: 'removeMemberFromStats',
  removeConfirmation: 'removeMemberFromStatsConfirmation',
} as const;
const boxScore = {
  editorRoute: 'basketballEditIndividualStats',
  remove: 'basketballRemoveMemberFromStats',
  removeConfirmation: 'basketballRemoveMemberFromStatsConfirmation',
} as const;

/** Basketball and the sports like it call the players' stats a box score. */
export const getStatsWording = ({ currentTeam }: RootState) =>
  isRelatedBasketBallSport(currentTeam.sportId ?? 0) ? boxScore : stats;
