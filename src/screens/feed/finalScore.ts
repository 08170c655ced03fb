// Opens a game's score from the home widgets.

import type { PlainTarget } from '@/navigation/routes';
import type { ScreenContext } from '@/navigation/screen';
import type { PlainComponent } from '@/navigation/screenParams';
import {
  isBaseball,
  isCombatSports,
  isFootball,
  isFutsal,
  isGoalSports,
  isLacrosse,
  isNetSports,
} from '@/sports/sports';
import type { Actions } from '@/store/kit/types';
import type { RecentEndGame } from '@/store/later/results';

/**
 * Derives the route name by lowering the first letter: 'EditFutsalFinalScore' gives the name
 * 'editFutsalFinalScore' and keeps the component as written.
 */
const sheet = (component: PlainComponent): PlainTarget => ({
  name: component.charAt(0).toLowerCase() + component.slice(1),
  component,
});
/**
 * Starts both requests at once and returns their promises unawaited, so that keepScore can wait
 * for them together.
 */
const loadFinalScore = (actions: Actions, id: number) => [actions.fetchEvent(id), actions.fetchGameFinalScore(id)];

/**
 * What one group of sports needs: a test for the sport id, the requests to finish before opening,
 * and the modal to open.
 */
interface Editor {
  of: (sportId: number) => boolean;
  load: (actions: Actions, id: number) => Promise<unknown>[];
  to: PlainTarget;
}
/** The final score editor by sport. The first match is used. */
const editors: readonly Editor[] = [
  {
    of: isBaseball,
    load: (actions, id) => {
      // Set before the requests start, so it already holds when the editor opens.
      actions.change('scores.showScrollableTabView', true);
      return [
        ...loadFinalScore(actions, id),
        actions.fetchBaseballGameSettings(id),
        actions.fetchBaseballPlaysByGameId(id),
      ];
    },
    to: 'editBaseballFinalScore',
  },
  { of: isFutsal, load: loadFinalScore, to: sheet('EditFutsalFinalScore') },
  { of: isFootball, load: loadFinalScore, to: sheet('EditFootballFinalScore') },
  { of: isLacrosse, load: loadFinalScore, to: sheet('EditLacrosseFinalScore') },
  { of: isCombatSports, load: loadFinalScore, to: sheet('EditCombatSportsFinalScore') },
  { of: isNetSports, load: loadFinalScore, to: sheet('EditNetSportsFinalScore') },
  {
    of: isGoalSports,
    // Its form is filled by the callback once the score arrives, so this entry uses fetchScore
    // where the others use fetchGameFinalScore.
    load: (actions, id) => [
      actions.fetchEvent(id),
      actions.fetchScore(id, (score) => void actions.setScoreFormData(score)),
    ],
    to: 'finalScore',
  },
];

/** Loads a finished game's data, then opens its score form. */
export async function keepScore({ actions, getState, navigator }: ScreenContext, { id }: Pick<RecentEndGame, 'id'>) {
  // A team without a sport counts as 0. An id that no entry accepts falls through to the plain
  // score page below.
  const sportId = getState().currentTeam.sportId ?? 0;
  const editor = editors.find((one) => one.of(sportId));
  if (editor) {
    // allSettled never rejects, so a failed request delays the editor but does not keep it from
    // opening.
    await Promise.allSettled(editor.load(actions, id));
    return navigator.showModal(editor.to);
  }
  // Nothing is awaited here: the page opens at once and the data follows.
  actions.fetchEvent(id);
  actions.fetchScore(id);
  actions.fetchFormations(id);
  return navigator.push('score');
}

/**
 * Always leads to the score page, never to an editor, and does not wait for its two requests. The
 * flags are set before the push, so the page finds them on its first render.
 */
export function openFinalScore({ actions, getState, navigator }: ScreenContext, eventId: number) {
  actions.fetchScore(eventId);
  actions.fetchEvent(eventId);
  if (isBaseball(getState().currentTeam.sportId ?? 0)) actions.change('score.showingMatchup', true);
  actions.change('scores.showScrollableTabView', true);
  return navigator.push('score');
}
