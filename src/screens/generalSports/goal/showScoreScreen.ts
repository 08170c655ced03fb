import type { Navigator } from '@/navigation/screen';

/** Unless the current game's score screen is in view, shows it above the list of scores. This ends the wizard. */
export function showScoreScreen(navigator: Navigator) {
  if (navigator.getCurrentRoutes().at(-1)?.name !== 'score') void navigator.resetTo('scores', ['score']);
}
