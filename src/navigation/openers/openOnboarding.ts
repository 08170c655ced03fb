import type { ScreenContext } from '../screen';

/**
 * Starts onboarding for a user without a team: creating one step by step, or finding one to join. The app stays on Root
 * until they finish or go back.
 */
export function openOnboarding({ actions, navigator }: ScreenContext, choice: 'create' | 'join') {
  actions.toggleAuthScene('onboarding');
  return navigator.push(choice === 'create' ? 'createTeamEnterName' : 'teams');
}
