import type { Formation, FormationEntry } from '@/api/records';
import { get, put } from '@/api/rest';
import { sportFamily } from '@/sports/families';
import type { LoadState } from '../kit/loads';
import { changedKeys, mergeRows } from '../kit/merge';
import { read } from '../kit/read';
import { sendMerged } from '../kit/sendMerged';
import { noteInForm } from '../kit/sentForms';
import { set, slice, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { replaceRows } from '../kit/writeRecipes';
import { currentTeamId, eventPath, eventRequest } from '../shared/paths';
import { eventRecord } from '../shared/recordNames';
import { reloadStoredScore } from '../shared/storedScore';

export type Place = Pick<Formation, 'pointX' | 'pointY'>;
export type PlacedPlayer = Omit<Formation, 'goals'>;

/** Where the players of a football or futsal game stand. `loaded` stays true after a failed reload or save. */
interface FormationsState extends LoadState<Formation[]> {
  /** The id of the game's event. */
  subject?: number;
  /** The editor's working copy. */
  formData: PlacedPlayer[];
  /** The formation that it was made from. */
  formOriginal?: PlacedPlayer[];
}
const playerOf = ({ playerId }: PlacedPlayer) => playerId;
const versionsOf = ({ formOriginal = [], formData }: FormationsState) => ({ original: formOriginal, edited: formData });
/** `stored` with those players whom the user has placed, moved or taken out. */
const mergePlayers = (stored: readonly PlacedPlayer[], s: FormationsState) =>
  mergeRows({ stored, ...versionsOf(s) }, playerOf);

/**
 * Marks in what an editor has `begun` with whom a failed save has changed, so that the next one sends them as the editor shows
 * them: the server may have stored any of it.
 */
function markChanged(begun: PlacedPlayer[], { formOriginal = [], formData }: FormationsState) {
  const changed = changedKeys(formOriginal, formData, playerOf);
  const isChanged = (player: PlacedPlayer) => changed.includes(player.playerId);
  const players = [...formOriginal, ...formData].filter(isChanged);
  const others = begun.filter((player) => !isChanged(player));
  return [...others, ...players.map((player) => ({ ...player, pointX: Number.NaN, pointY: Number.NaN }))];
}

const initial = (): FormationsState => ({ loading: false, loaded: false, data: [], formData: [] });

const without = ({ formData }: FormationsState, playerId: number) => formData.filter((it) => it.playerId !== playerId);

/** The open form takes over what its user hasn't changed. */
const withStored = (s: FormationsState, data: Formation[]) =>
  set(s, { loaded: true, data, formData: mergePlayers(data, s), formOriginal: data });

const formations = slice('formation', initial, {
  LOAD: { loading: true, error: undefined },
  LOAD_SUCCESS: (s, { data }: { data: Formation[] }) => set(withStored(s, data), { loading: false }),
  LOAD_FAIL: storeError({ loading: false }),
  UPDATE: {},
  UPDATE_SUCCESS: (s, { data }: { data: Formation[] }) => set(withStored(s, data), { error: undefined }),
  UPDATE_FAIL: {},
  SET_FORM_DATA: (s) => set(s, { formData: s.data, formOriginal: s.data }),
  ADD: (s, { data }: { data: PlacedPlayer }) => set(s, { formData: [...without(s, data.playerId), data] }),
  MOVE: (s, { playerId, place }: { playerId: number; place: Place }) =>
    set(s, { formData: s.formData.map((it) => (it.playerId === playerId ? { ...it, ...place } : it)) }),
  DELETE: (s, { playerId }: { playerId: number }) => set(s, { formData: without(s, playerId) }),
});

export { formations as formationsSlice };
/** Fills the working copy with this game's formation, as far as it is loaded. */
export const setFormationFormData = (gameId: number) => formations.SET_FORM_DATA({ subject: gameId });
export const addFormation = (data: PlacedPlayer) => formations.ADD({ data });
export const moveFormation = (playerId: number, place: Place) => formations.MOVE({ playerId, place });
export const deleteFormation = (playerId: number) => formations.DELETE({ playerId });

export const fetchFormations = (gameId: number): Thunk =>
  read(formations, {
    when: (s) => sportFamily(s.currentTeam).hasFormations,
    begin: 'LOAD',
    ...eventRequest('/formations', gameId),
  });

/** Saves the changes that the user has made to the formation. */
export const updateFormations =
  (gameId: number): WriteThunk<Formation[]> =>
  (dispatch, getState, actions) => {
    const reload = () => getState().formations.subject === gameId && actions.fetchFormations(gameId);
    const rows = replaceRows(`${eventRecord(gameId)}/formations`, (s) => versionsOf(s.formations), playerOf);
    return dispatch(
      write(formations, {
        subject: () => gameId,
        input: (s) => [s.formations.formData],
        failureText: 'notSaved.formation',
        ...rows,
        begin: 'UPDATE',
        need: currentTeamId,
        async send(s, readReply, info) {
          await readReply.first(() => reloadStoredScore(s, readReply, gameId));
          const path = eventPath(s, '/formations', gameId);
          const toEntry = ({ playerId, pointX, pointY }: PlacedPlayer): FormationEntry => ({
            gameId,
            playerId,
            pointX,
            pointY,
          });
          return sendMerged({
            readReply,
            read: () => readReply<PlacedPlayer[]>(get(path)),
            merge: (stored) => rows.mergeChanges(stored, s, info),
            async send(players, _stored, since) {
              if (since) await reloadStoredScore(s, readReply, gameId); // it may have been deleted since
              return put(path, players.map(toEntry));
            },
            unsent: (players) => players as Formation[],
            partsOf: (players) => Object.fromEntries(players.map((player) => [player.playerId, toEntry(player)])),
            info: {
              ...info,
              followUp: (work) =>
                info.followUp(async (now) => {
                  const merged = await work(now);
                  if (merged) reload();
                  return merged;
                }),
            },
          });
        },
        otherwise(_error, _actions, to, { formations: sent }, { mayBeStored, identity }) {
          const note = (s: FormationsState) => {
            const { formOriginal: begun } = s;
            const countsAsChanged = !mayBeStored && begun === sent.formOriginal; // nothing was stored since
            return !begun || countsAsChanged ? s : set(s, { formOriginal: markChanged(begun, sent) });
          };
          to(noteInForm('formations', note, identity));
        },
        // A load that began before the save, as after a goal, could still bring the old places back.
        then: () => void reload(),
      }),
    );
  };
