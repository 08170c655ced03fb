import type { Walker } from '../screen';

/**
 * Leads a user without a team to one, from the welcome of the sign-in screen: they create it step by step, or find the
 * one that they belong to. Until they have arrived or turned back, the app stays with its start.
 */
export function openOnboarding({ actions, navigator }: Walker, way: 'create' | 'join') {
  if (way === 'create') actions.clearTeam();
  else actions.clearTeams();
  actions.toggleAuthScene('onboarding');
  return navigator.push(way === 'create' ? 'createTeamEnterName' : 'teams');
}
