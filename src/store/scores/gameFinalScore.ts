import { GetGameFinalScoreDocument } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { multipart } from '@/api/multipart';
import type { FinalScoreForm, ScoreRecord } from '@/api/records';
import { post, put } from '@/api/rest';
import { sportFamily } from '@/sports/families';
import { commonParseInt } from '@/utils/numbers';
import { editRecord } from '../kit/editRecord';
import type { LoadState } from '../kit/loads';
import { isSame } from '../kit/merge';
import { read } from '../kit/read';
import { fillForm, refillForm } from '../kit/recordForm';
import { withFields } from '../kit/rows';
import { set, slice, storeError } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { hasRuns, hasSameResult, type Runs, type RunsBefore, withKeptRuns } from '../shared/keptRuns';
import { currentEventId, currentTeamId, eventPath } from '../shared/paths';
import { scoreRecord } from '../shared/recordNames';
import { scoreDeleted } from '../shared/storedScore';
import { isKnownResult, knowResult } from './knownResults';
import { resultTarget, tellReplaced } from './replacedEntries';
import { noteResult } from './replacedResults';
import { shootoutOf } from './scoreForm';
import { chooseResult, countsIn, isCount } from './twoResults';

/** A game's result alone, without its periods and entries. */
interface GameFinalScoreState extends LoadState<FinalScoreForm | undefined> {
  subject?: number;
  /** What the final score sheet edits. */
  formData?: FinalScoreForm;
  formOriginal?: FinalScoreForm;
  keptRuns?: Runs;
  /** Something was saved since `data` was loaded that may have changed the result. */
  isOutdated?: boolean;
}
const initial = (): GameFinalScoreState => ({ loaded: false, loading: false, data: undefined });

function refill(s: GameFinalScoreState, data: FinalScoreForm) {
  if (!s.formData || !s.formOriginal) return fillForm(data);
  const { id } = data; // a game's first result gives it one
  const form = { formData: { ...s.formData, id }, formOriginal: { ...s.formOriginal, id } };
  const refilled = refillForm(form, withKeptRuns(data, s.keptRuns));
  // A shoot-out counts whole, so one that is being typed stays if another scorer turns it off meanwhile.
  const isTurnedOff = s.formData.penaltyShootout && !data.penaltyShootout;
  const isTyped = !isSame(shootoutOf(s.formData), shootoutOf(s.formOriginal));
  return isTurnedOff && isTyped
    ? { ...refilled, formData: { ...refilled.formData!, ...shootoutOf(s.formData) } }
    : refilled;
}

/** The reply is the whole score. */
const storeSaved = (s: GameFinalScoreState, { data: saved = {} }: { data?: Partial<ScoreRecord> }) =>
  set(s, { loading: false, isOutdated: false, data: s.data && withFields(s.data, saved) });

const gameFinalScore = slice('gameFinalScore', initial, {
  LOAD: { loading: true, error: undefined },
  LOAD_SUCCESS: (s, { data }: { data: FinalScoreForm }) =>
    set(s, { loading: false, loaded: true, isOutdated: false, data, ...refill(s, data) }),
  LOAD_FAIL: storeError({ loading: false, loaded: false }),
  CREATE: { loading: true, error: undefined },
  CREATE_SUCCESS: storeSaved,
  CREATE_FAIL: storeError({ loading: false }),
  UPDATE: { loading: true, error: undefined },
  UPDATE_SUCCESS: storeSaved,
  UPDATE_FAIL: storeError({ loading: false }),
  /** It may lack something that was saved since, but has the `result` if that is known. */
  MARK_OUTDATED: (s, { result = {} }: { result?: Runs | undefined }) =>
    set(s, { isOutdated: true, data: s.data && withFields(s.data, result) }),
  /** `shown` is what the score's pages show. */
  SET_FORM_DATA: (s, { shown, isUpToDate }: { shown: object; isUpToDate: boolean }) => {
    const data = s.data && withFields(s.data, shown);
    return set(s, { data, isOutdated: s.isOutdated && !isUpToDate, ...fillForm(data), keptRuns: undefined });
  },
});

export { gameFinalScore as gameFinalScoreSlice };
/** Something was saved that may have changed this game's result. Pass that if the reply tells it. */
export const markFinalScoreOutdated = (gameId: number, result?: Runs) =>
  gameFinalScore.MARK_OUTDATED({ forSubject: gameId, result, isOfRequest: true });
/** Its user sees what the form shows, unless something was typed there. One that isn't stored yet, without an `id`, is nobody's. */
const knowShown: Thunk<void> = (dispatch, getState) => {
  const { formData, formOriginal, subject } = getState().gameFinalScore;
  if (formData?.id && subject && isSame(formData, formOriginal)) dispatch(knowResult(subject, formData));
};

/** Fills the form with this game's result, as far as it is loaded. */
export const setGameFinalScoreFormData =
  (gameId: number): Thunk<void> =>
  (dispatch, getState) => {
    const { data, savedIn } = getState().score;
    const isShown = data?.gameId === gameId;
    const shown = isShown && !data.new ? data : {};
    dispatch(gameFinalScore.SET_FORM_DATA({ subject: gameId, shown, isUpToDate: isShown && savedIn !== gameId }));
    dispatch(knowShown);
  };

function defaultFinalScore(team: { sportId?: number }): FinalScoreForm {
  const { totals, hasFinalShootout } = sportFamily(team);
  const shootout = { usPenaltyShootout: 0, opponentPenaltyShootout: 0, penaltyShootout: false };
  return { id: 0, [totals[0]]: 0, [totals[1]]: 0, ...(hasFinalShootout && shootout) };
}

const readFinalScore = async (s: RootState, gameId: number): Promise<FinalScoreForm> =>
  (await request(GetGameFinalScoreDocument, { gameId }, currentTeamId(s))).getGameFinalScore ??
  defaultFinalScore(s.currentTeam);

/** Of this game, or of the current event. */
export const fetchGameFinalScore = (gameId?: number): Thunk =>
  read(gameFinalScore, {
    subject: (s) => gameId || currentEventId(s),
    begin: 'LOAD',
    need: (s) => currentTeamId(s) && (gameId || currentEventId(s)),
    send: (s) => readFinalScore(s, gameId || currentEventId(s)),
    then: (_, _actions, dispatch) => dispatch(knowShown),
  });

/** Creates the final score if its `id` is 0, else updates it. An empty count is sent as 0. */
function send(s: RootState, gameId: number, { latter: _, ...form }: FinalScoreForm) {
  const { id } = form;
  const entries = Object.entries(form);
  const fields = Object.fromEntries(
    entries.map(([field, value]) => [field, isCount(field) ? (commonParseInt(value) ?? 0) : value]),
  );
  return id
    ? put(eventPath(s, `/scores/${id}`, gameId), multipart(fields))
    : post(eventPath(s, '/scores', gameId), multipart({ ...fields, withoutScoreCalculation: true }));
}

const save =
  (gameId: number, begin: 'CREATE' | 'UPDATE', runsBefore?: RunsBefore): WriteThunk =>
  (dispatch, getState, _actions, context) => {
    let first: FinalScoreForm | undefined;
    let sent: RootState;
    // What was counted on this phone a moment ago also changes the result, and the server doesn't say who has made it.
    // It doesn't count with `runsBefore`: the save of who bats first is then in that queue too.
    const isCounting = !runsBefore && context.queues.has(scoreRecord(gameId));
    return dispatch(
      write(gameFinalScore, {
        subject: () => gameId,
        input: (s) => [s.gameFinalScore.formData],
        failureText: 'notSaved.score',
        canRepeat: 'often',
        changes: 'score',
        isAwaited: true,
        begin,
        need: (s) => currentTeamId(s) && s.gameFinalScore.subject === gameId && s.gameFinalScore.formData,
        ...editRecord({
          record: () => `${scoreRecord(gameId)}/final`,
          form: 'gameFinalScore.formData',
          async load(s, readReply) {
            const read = await readReply(readFinalScore(s, gameId));
            if (s.gameFinalScore.formOriginal?.id && !read.id) throw scoreDeleted(); // it isn't to come back
            const stored = withKeptRuns(read, runsBefore?.() ?? s.gameFinalScore.keptRuns);
            first ??= stored;
            sent = s;
            return stored;
          },
          async send(s, { stored }) {
            const before = runsBefore?.();
            const { data: opened, formData: typed, isOutdated = false } = sent.gameFinalScore;
            // It is saved with who bats first, or another scorer's since then.
            const isNewer = hasSameResult(stored, typed!) || !isKnownResult(getState(), gameId, stored);
            if (before && hasRuns(stored) && !hasSameResult(stored, before) && isNewer) return stored;
            const lacksOwn = isCounting || isOutdated;
            const choice = chooseResult({
              opened,
              first: first!,
              stored,
              typed: typed!,
              merged: s.gameFinalScore.formData!,
              known: lacksOwn ? [countsIn(stored)] : (getState().knownResults[gameId] ?? []),
              lacksOwn,
            });
            const results = { stored, own: typed!, sent: choice.result, isOthers: choice.isTold };
            noteResult(context, resultTarget(gameId), results);
            dispatch(knowResult(gameId, choice.result));
            return choice.isStored ? stored : send(s, gameId, choice.result);
          },
        }),
        // Whoever saves one side anew has seen the other, so an older "Retry" brings back neither.
        swaps: ({ gameFinalScore: { formData = {} } }) => [
          Object.keys(formData).map((field) => `${scoreRecord(gameId)}/final/${field}`),
        ],
        record: () => scoreRecord(gameId),
        then(saved, actions) {
          actions.awaitResult(gameId);
          dispatch(tellReplaced([resultTarget(gameId)], saved as Partial<ScoreRecord>));
          return actions.showSavedScore(gameId, saved as Partial<ScoreRecord>);
        },
      }),
    );
  };
export const createGameFinalScore = (gameId: number, runsBefore?: RunsBefore) => save(gameId, 'CREATE', runsBefore);
export const updateGameFinalScore = (gameId: number, runsBefore?: RunsBefore) => save(gameId, 'UPDATE', runsBefore);

/** Call it when a save of who bats first is about to put the form's result, in `runs`, in place of what is `stored`. */
export const noteReplacedResult =
  (gameId: number, stored: Runs, runs: Runs): Thunk<void> =>
  (dispatch, getState, _actions, context) => {
    const isOthers = hasRuns(stored) && !isKnownResult(getState(), gameId, stored);
    noteResult(context, resultTarget(gameId), { stored, own: runs, isOthers });
    dispatch(knowResult(gameId, runs));
  };
