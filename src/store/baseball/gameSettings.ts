import { type ApiError, isGone, isPassing } from '@/api/errors';
import type { BaseballGameSettings } from '@/api/records';
import { get, post, put } from '@/api/rest';
import { t } from '@/i18n/t';
import { editRecord } from '../kit/editRecord';
import type { LoadState } from '../kit/loads';
import { isSame } from '../kit/merge';
import { read } from '../kit/read';
import { fillForm, refillForm } from '../kit/recordForm';
import { type ReadReply, withLast } from '../kit/request';
import { set, slice, storeError } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { isScored, type Runs, readRuns, restoreRuns } from '../shared/keptRuns';
import { currentTeamId, eventPath } from '../shared/paths';
import { scoreRecord } from '../shared/recordNames';
import { hasDesignatedHitters, hasNewPlays, saveWithoutDesignatedHitters, wholeLineups } from './lineupWrites';

/** Who bats first in the game that was opened last, and whether it has a designated hitter. */
interface GameSettings extends LoadState<BaseballGameSettings> {
  /** The game's event. */
  subject?: number;
  formData: BaseballGameSettings;
  formOriginal?: BaseballGameSettings;
  /** False for a game that has no settings yet: `data` holds the defaults. */
  isStored: boolean;
  creating?: boolean;
  updating?: boolean;
}
const defaults: BaseballGameSettings = { half: true, extraInnings: false, useDH: false };
const initial = (): GameSettings => ({ loaded: false, data: defaults, formData: defaults, isStored: false });

const saved = (s: GameSettings, { data }: { data: BaseballGameSettings }) =>
  set(s, { creating: false, updating: false, loaded: true, isStored: true, data, ...refillForm(s, data) });
const settings = slice('baseballGameSettings', initial, {
  LOAD: (s, { subject }: { subject?: number }) =>
    set(s, { loading: true, error: undefined, ...(subject !== s.subject && { formOriginal: undefined }) }),
  LOAD_SUCCESS: (s, { data: stored }: { data: BaseballGameSettings | null }) => {
    const data = stored ?? defaults;
    return set(s, { loading: false, loaded: true, data, isStored: !!stored, ...refillForm(s, data) });
  },
  LOAD_FAIL: storeError({ loading: false, loaded: false }),
  SET_FORM_DATA: (s) => set(s, { ...fillForm(s.data), error: undefined }),
  CREATE: { creating: true, error: undefined },
  CREATE_SUCCESS: saved,
  CREATE_FAIL: storeError({ creating: false }),
  UPDATE: { updating: true, error: undefined },
  UPDATE_SUCCESS: saved,
  UPDATE_FAIL: storeError({ updating: false }),
  CLEAR: initial,
});

export { settings as baseballGameSettingsSlice };
export const clearBaseballGameSettings = () => settings.CLEAR();
/** Fills the form with this game's settings, as far as they are loaded. */
export const setBaseballGameSettingsFormData = (gameId: number) => settings.SET_FORM_DATA({ subject: gameId });

const path = (s: RootState, gameId: number) => eventPath(s, '/baseballGameSettings', gameId);

const readSettings = (s: RootState, readReply: ReadReply, gameId: number) =>
  readReply<BaseballGameSettings>(get(path(s, gameId))).catch((error: unknown) => {
    if (isGone(error)) return null;
    throw error;
  });

export const fetchBaseballGameSettings = (gameId: number): Thunk =>
  read(settings, {
    subject: () => gameId,
    begin: 'LOAD',
    need: currentTeamId,
    send: (s, readReply) => readSettings(s, readReply, gameId),
  });

/** An editor of the score, which only changes who bats first. */
interface ScoreEditor {
  /** The runs that it shows. */
  form: Runs;
  /** The same for the user, such as "5–3". */
  result: string;
  /** What an earlier attempt has kept. */
  kept?: Runs;
  /** Puts the form's changes onto the stored runs. The rest of the form may be saved before these are back. */
  edit: (stored: Runs) => Runs;
  /** Gets what is about to be dropped, for the next attempt. Undefined once it is saved again. */
  keep: (runs: Runs | undefined) => void;
  /** Called before each attempt but the first. */
  onRepeat: () => void;
  /** `mayBeStored`: who bats first may be stored although the save has failed. */
  onFailed: (mayBeStored: boolean) => void;
  /** Gets the game's runs once they are saved again. Another scorer may have entered some meanwhile. */
  onRestored: (runs: Runs) => void;
}

/** What is recorded by now may be lost with the next save, which asks. */
const reloadPlays =
  (gameId: number): Thunk =>
  async (_dispatch, getState, actions) => {
    if (getState().baseballPlays.subject === gameId) await actions.fetchBaseballPlaysByGameId(gameId);
  };

const dropsHitter = ({ baseballGameSettings: { data, formData } }: RootState) => data.useDH && !formData.useDH;

/**
 * Saves the form. The server drops the plays and runs that a change of the settings makes wrong. For an editor of the score,
 * the runs are saved again.
 */
function save(gameId: number, begin: 'CREATE' | 'UPDATE', editor?: ScoreEditor): WriteThunk<BaseballGameSettings> {
  let runs = editor?.kept;
  let hasEdits = false;
  let dropsRuns = false;
  let isStored = false;
  let isRepeated = false;
  const edit = editRecord({
    record: () => scoreRecord(gameId), // the server may reset it
    form: 'baseballGameSettings.formData',
    loadsOnce: !!editor, // which has the server drop runs, and then restores them
    async load(s, readReply) {
      let stored = await readSettings(s, readReply, gameId);
      // In a score without settings our team bats first. Once that is stored, its runs are kept as below.
      if (!stored && editor?.form.id && !s.baseballGameSettings.formData.half)
        stored = await readReply<BaseballGameSettings>(post(path(s, gameId), defaults));
      if (stored && editor) {
        const found = await readRuns(s, readReply, gameId, editor.form, runs);
        runs = hasEdits ? found : editor.edit(found); // only once: they may have been corrected again since
        hasEdits = true;
        dropsRuns = isScored(runs);
        editor.keep(runs);
      }
      return stored ?? defaults;
    },
    async send(s, { stored, readReply }) {
      const { formData } = s.baseballGameSettings;
      if (stored === defaults) return post(path(s, gameId), formData);
      if (isSame(formData, stored)) return stored;
      if (isRepeated && (await hasNewPlays(s, readReply, gameId))) {
        dropsRuns = false;
        throw { code: 409, message: t('notSaved.newPlays') } satisfies ApiError;
      }
      isRepeated = true; // once more, to put back what somebody else has changed at the same moment, it may drop no plays
      return put(path(s, gameId), formData);
    },
  });
  return write(settings, {
    ...edit,
    // An earlier save of a lineup may still look whether it was undone, and would put the hitter back.
    overwrites: (s) => [...edit.overwrites(s), ...(dropsHitter(s) ? wholeLineups(gameId) : [])],
    hasFurtherSteps: true, // the lineups may have to follow
    subject: () => gameId,
    input: (s) => [s.baseballGameSettings.formData],
    failureText() {
      if (!editor) return t('notSaved.gameSettings');
      const text = t('notSaved.score');
      return dropsRuns ? `${text} ${t('notSaved.droppedRuns', { result: editor.result })}` : text;
    },
    canRepeat: editor && 'often', // so that dropped runs are back before another scorer misses them
    changes: 'score',
    begin,
    need: currentTeamId,
    async send(s, readReply, info) {
      isRepeated = info.mayBeStored;
      if (editor) {
        if (info.mayBeStored) editor.onRepeat();
        const reply = await readReply.last<BaseballGameSettings>(edit.send(s, readReply, info), () => !dropsRuns);
        isStored = true;
        if (dropsRuns) editor.onRestored(await restoreRuns(s, readReply, gameId, editor.form, runs!));
        return reply;
      }
      const { data, formData } = s.baseballGameSettings;
      // An earlier attempt may have stored the settings without the lineups.
      const mayHaveHitters = !formData.useDH && (data.useDH || info.mayBeStored);
      const hasHitters = mayHaveHitters && (await readReply.first(() => hasDesignatedHitters(s, readReply, gameId)));
      const fitsLineups = ({ useDH }: BaseballGameSettings) => useDH || !hasHitters;
      const sent = edit.send(s, withLast(readReply, fitsLineups), info);
      const reply = await readReply.last<BaseballGameSettings>(sent, fitsLineups);
      if (!fitsLineups(reply)) await saveWithoutDesignatedHitters(s, readReply, gameId, info.followUp);
      return reply;
    },
    otherwise(error, actions, dispatch, sent, failed) {
      edit.otherwise(error, actions, dispatch, sent, failed);
      editor?.onFailed(failed.mayBeStored || isStored); // only what follows may have been refused
      if (!isPassing(error)) void dispatch(reloadPlays(gameId));
    },
    then({ useDH }, actions, __, { baseballGameSettings: before }) {
      editor?.keep(undefined);
      void actions.reloadOwnChange(gameId);
      if (begin === 'UPDATE' && !editor) actions.discardScoreForm(gameId); // its runs are those of the other half
      return before.data.useDH && !useDH && actions.dropDesignatedHitters(gameId);
    },
  });
}
export const createBaseballGameSettings = (gameId: number) => save(gameId, 'CREATE');
export const updateBaseballGameSettings = (gameId: number, editor?: ScoreEditor) => save(gameId, 'UPDATE', editor);
