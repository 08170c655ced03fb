// The form of a score's entry: a goal, card, shot, point and so on. Saved entries arrive inside the score.
import type { ScoreRecord } from '@/api/records';
import { fillForm, refillForm } from '../kit/recordForm';
import type { RequestContext } from '../kit/requestContext';
import { asSent } from '../kit/sentForms';
import { type ActionMeta, set, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';

interface EntryForm {
  /** Only when a saved entry is edited. */
  id?: number;
}
interface ScoreEntryState {
  /** The entry that is being added or edited. Its fields depend on its kind. */
  formData: Record<string, unknown>;
  /** The saved entry that the form was filled from. */
  formOriginal?: Record<string, unknown>;
  /** The writes that are under way, or whose reload of the score is. */
  saving: readonly number[];
  /** The `isFlipped` that the user had chosen, while an entry has turned the list to its own side. */
  chosenSide?: boolean;
  /**
   * By `EntryTarget.resource`, what the next new entry begins with: `EntryKind.keptFields` of the last one, or the method
   * that was picked last for a bout's point.
   */
  lastValues: Partial<Record<string, object>>;
  error?: unknown;
}
const initial = (): ScoreEntryState => ({ formData: {}, saving: [], lastValues: {} });

const scoreEntry = slice('scoreEntry', initial, {
  SET_FORM_DATA: (s, { formData }: { formData: object }) =>
    set(s, { formData: { ...formData }, formOriginal: undefined, error: undefined }),
  FILL_FORM: (s, { form }: { form: Partial<ScoreEntryState> }) => set(s, { ...form, error: undefined }),
  REFILL_FORM: (s, { entry }: { entry: EntryForm }) => set(s, refillForm(s, { ...entry })),
  SAVE: (s, { request = 0 }: ActionMeta) => set(s, { saving: [...s.saving, request] }),
  SAVE_SUCCESS: (s, _: { data: { id: number } | undefined }) => s,
  SAVE_FAIL: {},
  SAVE_DONE: (s, { request }: ActionMeta) => set(s, { saving: s.saving.filter((it) => it !== request) }),
});

export { scoreEntry as scoreEntrySlice };
/** For an entry that is added. */
export const setScoreEntryFormData = (formData: object) => scoreEntry.SET_FORM_DATA({ formData });
/** What the newest correction of this entry has sent that is still on its way. */
const findCorrection = ({ pendingWrites }: RequestContext, resource: string, { id }: EntryForm) =>
  [...pendingWrites.keys()].findLast(({ targets }) => targets.some((target) => target.includes(`/${resource}/${id}/`)))
    ?.form;
/** For a saved entry, as its kind's form has it. */
export const fillScoreEntryForm =
  (resource: string, entry: EntryForm): Thunk<void> =>
  (dispatch, _getState, _actions, context) => {
    const sent = findCorrection(context, resource, entry);
    dispatch(scoreEntry.FILL_FORM({ form: sent ? asSent(sent) : fillForm({ ...entry }) }));
  };
/** After the entry was loaded again. What the user has changed stays. */
export const refillScoreEntryForm =
  (resource: string, entry: EntryForm): Thunk<void> =>
  (dispatch, _getState, _actions, context) =>
    void (findCorrection(context, resource, entry) || dispatch(scoreEntry.REFILL_FORM({ entry })));

/** Where an entry goes. */
export interface EntryTarget {
  gameId: number;
  /** The score that the game had when the entry was made, if any. */
  scoreId?: number;
  /** The last part of its path: "goals". */
  resource: string;
  /** The period of the bout that it belongs to. */
  bout?: number;
  /** Names it when the write has failed. */
  name: string;
  /** During live scoring, what else shows the score is told only once the counter has closed. */
  isLive?: boolean;
  /** An earlier run of the app has left it unsaved. */
  waitsForRetry?: boolean;
}
export type StoredScore = Omit<ScoreRecord, 'stats'>;
/** A score's entries of one kind. */
export type ListEntries = (score: StoredScore) => {
  id: number;
  isIn: (period: number) => boolean;
  /** Whether it counts for the same team as the entry that is being saved. */
  isSameSide: boolean;
  /** Whether it is what this body has asked for. */
  isEqual: (sent: object) => boolean;
}[];
