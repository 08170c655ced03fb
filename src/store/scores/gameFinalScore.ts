import { GetGameFinalScoreDocument } from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { multipart } from '@/api/multipart';
import type { FinalScoreForm } from '@/api/records';
import { post, put } from '@/api/rest';
import { t } from '@/i18n/t';
import { sportFamily } from '@/sports/families';
import { commonParseInt } from '@/utils/numbers';
import { editRecord } from '../kit/editRecord';
import { finalFailure } from '../kit/failures';
import type { LoadState } from '../kit/loads';
import { read } from '../kit/read';
import { fillForm, refillForm } from '../kit/recordForm';
import { set, slice, storeError } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { hasRuns, hasSameResult, type Runs, type RunsBefore, withKeptRuns } from '../shared/keptRuns';
import { currentEventId, currentTeamId, eventPath } from '../shared/paths';
import { scoreRecord } from '../shared/recordNames';
import { lacksSaved } from './scoreSlice';
import { scoreDeleted } from './storedScore';

/** A game's result alone, without its periods and entries. */
interface GameFinalScoreState extends LoadState<FinalScoreForm | undefined> {
  subject?: number;
  /** What the final score sheet edits. */
  formData?: FinalScoreForm;
  formOriginal?: FinalScoreForm;
  /** All results that the form has shown or sent, by game. Any other one is somebody else's. */
  known: readonly string[];
  keptRuns?: Runs;
}
const initial = (): GameFinalScoreState => ({ loaded: false, loading: false, data: undefined, known: [] });

type Result = Partial<FinalScoreForm>;
/** "3–1", and with a shoot-out "1–1 (5–4)". */
function toText(form: Result) {
  const { us, opponent, usRun = us, opponentRun = opponent, ...football } = form;
  const { usFullTime = usRun, opponentFullTime = opponentRun, penaltyShootout } = football;
  const shootout = [football.usPenaltyShootout, football.opponentPenaltyShootout].map(Number).join('–');
  return `${Number(usFullTime)}–${Number(opponentFullTime)}${penaltyShootout ? ` (${shootout})` : ''}`;
}
const withKnown = (s: GameFinalScoreState, result: Result | undefined = s.formData, gameId = s.subject) =>
  result ? set(s, { known: [...s.known, `${gameId}: ${toText(result)}`] }) : s;

function refill(s: GameFinalScoreState, data: FinalScoreForm) {
  if (!s.formData || !s.formOriginal) return fillForm(data);
  const { id } = data; // a game's first result gives it one
  const form = { formData: { ...s.formData, id }, formOriginal: { ...s.formOriginal, id } };
  return refillForm(form, withKeptRuns(data, s.keptRuns));
}

const saving = (s: GameFinalScoreState) => withKnown(set(s, { loading: true, error: undefined }));
const gameFinalScore = slice('gameFinalScore', initial, {
  LOAD: { loading: true, error: undefined },
  LOAD_SUCCESS: (s, { data }: { data: FinalScoreForm }) =>
    withKnown(set(s, { loading: false, loaded: true, data, ...refill(s, data) })),
  LOAD_FAIL: storeError({ loading: false, loaded: false }),
  CREATE: saving,
  CREATE_SUCCESS: { loading: false },
  CREATE_FAIL: storeError({ loading: false }),
  UPDATE: saving,
  UPDATE_SUCCESS: { loading: false },
  UPDATE_FAIL: storeError({ loading: false }),
  KNOW: (s, { result, gameId }: { result: Result; gameId: number }) => withKnown(s, result, gameId),
  SET_FORM_DATA: (s) => withKnown(set(s, { ...fillForm(s.data), keptRuns: undefined })),
});

export { gameFinalScore as gameFinalScoreSlice };
/** Fills the form with this game's result, as far as it is loaded. */
export const setGameFinalScoreFormData = (gameId: number) => gameFinalScore.SET_FORM_DATA({ subject: gameId });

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
  });

const isCount = (field: string) => /^(us|opponent)/.test(field);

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

/** What a page has loaded after a save of one's own, or a save has sent, isn't another scorer's result. */
export const knowResult = (gameId: number, result: Result) =>
  gameFinalScore.KNOW({ gameId, result, isOfRequest: true });

/** Whether somebody else has entered it since the form was opened. */
function isOthers(found: Result, now: GameFinalScoreState, { gameFinalScore: { subject }, score }: RootState) {
  const text = toText(found);
  const isOnPage = score.subject === subject && !!score.data && toText(score.data) === text;
  return text !== '0–0' && !isOnPage && !now.known.includes(`${subject}: ${text}`);
}

/**
 * Whether the user's result, `merged` with what is stored, is what both mean: each has corrected another side. In any other
 * case one of them stays whole, as nobody has seen what half of each would make.
 */
function isJoint(merged: FinalScoreForm, stored: FinalScoreForm, before = stored) {
  const isFree = (field: keyof FinalScoreForm) =>
    [merged, before].some((it) => Number(it[field]) === Number(stored[field]));
  const isEntered = toText(before) !== '0–0' && !merged.penaltyShootout;
  const isCorrection = isEntered && (Object.keys(merged) as (keyof FinalScoreForm)[]).filter(isCount).every(isFree);
  return isCorrection || toText(merged) === toText(stored);
}

const save =
  (gameId: number, begin: 'CREATE' | 'UPDATE', runsBefore?: RunsBefore): WriteThunk =>
  (dispatch, getState, _actions, { queues, failures }) => {
    let first: FinalScoreForm | undefined;
    let sent: RootState;
    // What was counted on this phone a moment ago also changes the result.
    const isCounting = queues.has(scoreRecord(gameId)) || lacksSaved(getState().score);
    return dispatch(
      write(gameFinalScore, {
        subject: () => gameId,
        input: (s) => [s.gameFinalScore.formData],
        failureText: 'notSaved.score',
        canRepeat: 'often',
        changes: 'score',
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
            if (before && hasRuns(stored) && !hasSameResult(stored, before)) return stored; // another scorer's, since then
            const found = before ?? stored;
            const mayBeOwn = !before && (isCounting || getState().score.savedIn === gameId);
            const isRival = !mayBeOwn && isOthers(found, getState().gameFinalScore, sent);
            const { data, formData } = sent.gameFinalScore;
            const merged = s.gameFinalScore.formData!;
            const own = isJoint(merged, stored, data) ? merged : formData!;
            // It may be sent again for a while. What another scorer has entered since the first time is newer.
            const isNewer = isRival && own !== merged && toText(stored) !== toText(first!);
            const result = isNewer ? stored : { ...own, id: stored.id };
            dispatch(knowResult(gameId, found));
            dispatch(knowResult(gameId, result));
            if (isRival) {
              const results = {
                others: toText(found),
                own: toText(formData!),
                result: toText(result),
              };
              failures.emit(finalFailure(t('label.resultChanged'), t('label.bothResults', results)));
            }
            return isNewer ? stored : send(s, gameId, result);
          },
        }),
        // Whoever saves one side anew has seen the other, so an older "Retry" brings back neither.
        swaps: ({ gameFinalScore: { formData = {} } }) => [
          Object.keys(formData).map((field) => `${scoreRecord(gameId)}/final/${field}`),
        ],
        record: () => scoreRecord(gameId),
        then: (_, actions) => actions.showSavedScore(gameId),
      }),
    );
  };
export const createGameFinalScore = (gameId: number) => save(gameId, 'CREATE');
export const updateGameFinalScore = (gameId: number, runsBefore?: RunsBefore) => save(gameId, 'UPDATE', runsBefore);
