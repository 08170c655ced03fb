import { noteInForm } from '../kit/sentForms';
import type { RootState, Thunk } from '../kit/types';
import type { Runs } from '../shared/keptRuns';
import { isCountedHere } from './countedPoints';
import { knowResult } from './knownResults';
import { notePeriods, noteTypedResult } from './replacedResults';
import { type ScoreForm, savedMeanwhile, scoreForm, scoreFormTraits, withLostReply, withoutDoubt } from './scoreForm';
import type { LoadedScore } from './scoreSlice';

export { scoreForm as scoreFormSlice, scoreFormTraits };
export const clearScoreFormData = () => scoreForm.CLEAR();
/** Drops what has been edited for this game. */
export const discardScoreForm =
  (gameId: number): Thunk<void> =>
  (dispatch, getState, actions) => {
    actions.change(`unsavedScoreBoards.${gameId}.scoreForm`, undefined);
    if (getState().scoreForm.data.gameId === gameId) dispatch(scoreForm.CLEAR());
  };
/** Fills the whole form from a record: totals, extra time, shoot-out, recap, periods, stat rows and result players. */
export const setScoreFormData = (record: LoadedScore) => scoreForm.SET_FORMDATA({ record });
/** Like `setScoreFormData`, but what has been edited for the same game stays. */
export const syncScoreFormData = (record: LoadedScore) => scoreForm.SYNC_FORMDATA({ record });
/** For a form that is opened while the last one is being saved: what is entered next counts, whatever comes of that save. */
export const goOnWithScoreForm = (sent: ScoreForm) => scoreForm.GO_ON({ sent });
/**
 * In place of `syncScoreFormData` while an earlier form's save is under way: only the players' stats follow the `record`, as
 * the rest of it may lack what was `sent`.
 */
export const syncScoreFormStats = (record: LoadedScore, sent: ScoreForm) => scoreForm.SYNC_STATS({ record, sent });
/** The periods that saving the form would replace, as somebody else has saved them meanwhile. */
export const findRivalPeriods =
  (): Thunk<ReturnType<typeof savedMeanwhile>> => (_dispatch, getState, _actions, context) => {
    const { scoreForm: form } = getState();
    const known = { opened: form.opened, sent: form.sentPeriods };
    return savedMeanwhile(form).filter((it) => !isCountedHere(context, form.data, it, known));
  };

/** Their user was asked, and replaces them. */
export const confirmRivalPeriods = () => scoreForm.CONFIRM_RIVALS();

export const baseballCountUpTopHalf = () => scoreForm.COUNT_UP_FIRST_HALF();
export const baseballCountDownTopHalf = () => scoreForm.COUNT_DOWN_FIRST_HALF();
export const baseballCountUpBottomHalf = () => scoreForm.COUNT_UP_SECOND_HALF();
export const baseballCountDownBottomHalf = () => scoreForm.COUNT_DOWN_SECOND_HALF();
export const baseballFocusPreviousInning = () => scoreForm.FOCUS_PREVIOUS_INNING();
export const baseballFocusFollowingInning = () => scoreForm.FOCUS_FOLLOWING_INNING();
export const baseballDeleteInning = () => scoreForm.DELETE_INNING();

export const focusPreviousSet = () => scoreForm.FOCUS_PREVIOUS_SET();
export const focusFollowingSet = () => scoreForm.FOCUS_FOLLOWING_SET();
export const setMyTeamSetScore = (setScore: number) => scoreForm.SET_TEAM_SET_SCORE({ setScore });
export const setOpponentSetScore = (setScore: number) => scoreForm.SET_OPPONENT_SET_SCORE({ setScore });
/** The focused set then counts as not played. */
export const emptySet = () => scoreForm.EMPTY_SET();
export const deleteScoresPeriod = () => scoreForm.DELETE_SCORES_PERIOD();
/** Call it when a save of who bats first is about to put the form's `runs` in place of those that are `stored`. */
export const noteReplacedInnings =
  (s: RootState, stored: Runs, runs: Runs): Thunk<void> =>
  (dispatch, _getState, _actions, context) => {
    notePeriods(context, s, { ...stored, latter: runs.latter }, { own: runs.scores ?? [] });
    noteTypedResult(context, s, stored, runs);
    dispatch(knowResult(s.scoreForm.data.gameId!, runs));
  };
const noteInSent = (sent: ScoreForm, note: typeof withLostReply) =>
  noteInForm('scoreForm', (s) => (s.key === sent.key ? note(s, sent) : s));
/** A save of this form may have stored it, although no reply came. */
export const keepSentScoreForm = (sent: ScoreForm) => noteInSent(sent, withLostReply);
/** A save of this form has failed before it has sent anything. */
export const forgetSentScoreForm = (sent: ScoreForm) => noteInSent(sent, withoutDoubt);
/** A result of the same game that was typed and left can be gone on with. It then takes the wizard's newer recap along. */
export const keepWizardRecap = (): Thunk<void> => (dispatch, getState) => {
  const { data, original } = getState().scoreForm;
  const { gameId, recap } = data;
  if (recap === original.recap) return;
  dispatch(noteInForm('scoreForm', (s) => (s.data.gameId === gameId ? { ...s, data: { ...s.data, recap } } : s)));
};
