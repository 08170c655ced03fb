import type { ScreenProps } from '@/navigation/screen';

/** Empties the form of a new team, with the referral code that is sent along and the search for its sport. */
export function emptyTeamForm({ actions }: Pick<ScreenProps, 'actions'>) {
  actions.clearTeam();
  actions.clearReferral();
  actions.filteringSport('');
}
