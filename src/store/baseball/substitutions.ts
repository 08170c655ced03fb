// Substitutions and position changes of a baseball or softball game: the form that adds one, and a player's list.
import { type ApiError, NetworkError } from '@/api/errors';
import type { BaseballLineup, BaseballPitchingRecord, PositionChange } from '@/api/records';
import { del, get } from '@/api/rest';
import { t } from '@/i18n/t';
import { ignoreNotFound } from '../kit/ignoreNotFound';
import { type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { type ActionMeta, set, slice, storeError } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { currentTeamId, eventPath } from '../shared/paths';
import type { UnsentPlay } from './baseballPlaysState';

/** An entry of either team's lineup. */
export type LineupPlayer = Pick<BaseballLineup, 'id' | 'playerName' | 'battingOrder' | 'position'>;

export const substitutionTypes = {
  pinchHitter: 1,
  pinchRunner: 2,
  reliefPitcher: 3,
  defensiveSubstitution: 4,
} as const;
export type SubstitutionType = (typeof substitutionTypes)[keyof typeof substitutionTypes];
export const POSITION_CHANGE = 5;

export interface SubstitutionForm {
  substitutionType: SubstitutionType;
  /** Who leaves, or who moves to another position. */
  out?: LineupPlayer;
  /** Who comes in, or with whom the position is changed. */
  in?: LineupPlayer;
  /** Digits, as they are typed. */
  inning: string;
  outCount: number;
  description: string;
  /** Instead of the moment for which the form was opened, as others have recorded more since. */
  moment?: RecordedMoment;
}
/** What the recorder adds to a change that is made while the game is being recorded. */
export interface RecordedMoment {
  /** The play that it follows, unless that is the last one. */
  playId?: number;
  /** The pitches of the unfinished at-bat. */
  pitchings: BaseballPitchingRecord[];
  // The rest isn't sent.
  /** The game's last play at that moment, unless that is the loaded one. */
  lastPlayId?: number;
  /** Whether it was the top half of the inning. */
  half?: boolean;
  /** A play that hadn't arrived yet. The change is made after that. */
  unsentPlay?: UnsentPlay;
}

/** When a change is made: before the coming pitch, after those that are counted already. */
export function toRecordedMoment({ baseballPlays: { lastPlay, pitchings, unsentPlay } }: RootState) {
  const { current, next } = lastPlay;
  return {
    playId: current.nextPlay.Valid ? current.id : undefined, // plays follow that were undone
    pitchings,
    lastPlayId: current.id,
    half: next.half,
    unsentPlay,
    inning: next.inning,
    outCount: next.out,
  };
}

interface Substitution {
  formData: SubstitutionForm;
  /** Those on their way that the recorders of their games wait for. */
  recorded: readonly { gameId: number; request?: number }[];
  /** What the form was opened for. */
  openedFor?: object;
  /** What was sent since then, except what the server has refused. It may have stored any of it. */
  sent: SubstitutionForm[];
  error?: unknown;
}
const emptyForm: SubstitutionForm = { substitutionType: 1, inning: '', outCount: 0, description: '' };
const initial = (): Substitution => ({ recorded: [], formData: emptyForm, sent: [] });
/** Also in place of what it has sent. */
export const withForm = (s: Substitution, formData: SubstitutionForm): Substitution =>
  set(s, { formData, sent: s.sent.map((form) => (form === s.formData ? formData : form)) });

const substitution = slice('substitution', initial, {
  OPEN: ({ recorded }, { formData, openedFor }: { formData: Partial<SubstitutionForm>; openedFor: object }) => ({
    recorded,
    formData: { ...emptyForm, ...formData },
    openedFor,
    sent: [],
  }),
  /** By now, another form may be open. */
  TAKE_OVER: (s, { formData, openedFor }: Pick<Substitution, 'formData' | 'openedFor'>) =>
    s.openedFor === openedFor ? withForm(s, formData) : s,
  CREATE: (s, { recordedGame: gameId, request }: { recordedGame?: number } & ActionMeta) =>
    set(s, {
      recorded: gameId ? [...s.recorded, { gameId, request }] : s.recorded,
      error: undefined,
      sent: [...s.sent, s.formData],
    }),
  /** Until CREATE_DONE. */
  WAIT: (s, { recordedGame: gameId, request }: { recordedGame: number } & ActionMeta) =>
    set(s, { recorded: [...s.recorded, { gameId, request }] }),
  CREATE_SUCCESS: {},
  CREATE_FAIL: (s, { error }: { error: unknown }) =>
    set(s, { error, sent: mayBeStored(error) ? s.sent : s.sent.slice(0, -1) }),
  CREATE_DONE: (s, { request }: ActionMeta) => set(s, { recorded: s.recorded.filter((it) => it.request !== request) }),
});
const mayBeStored = (error: unknown) => error instanceof NetworkError || (error as Partial<ApiError>).code! >= 500;

export { substitution as substitutionSlice };
/** What a form holds of the slice. The recorder waits for what is being sent, whichever form is open. */
export const substitutionKeys = ['substitution.formData', 'substitution.openedFor', 'substitution.sent'] as const;
export const openSubstitutionForm = (openedFor: object, formData: Partial<SubstitutionForm>) =>
  substitution.OPEN({ openedFor, formData });

export const changesPath = (s: RootState, gameId: number, playerId: number) =>
  eventPath(s, `/baseballLineups/${playerId}/positionChanges`, gameId);

/** The changes that one player was part of. */
interface Substitutions extends LoadState<PositionChange[]> {
  /** The player's lineup entry. */
  subject?: number;
}
const substitutions = slice('substitutions', (): Substitutions => ({ loaded: false, data: [] }), {
  ...loadReducers<Substitutions>(),
  DELETE: { error: undefined },
  DELETE_SUCCESS: {},
  DELETE_FAIL: storeError({}),
});

export { substitutions as substitutionsSlice };

export const fetchChangePositions = (gameId: number, playerId: number): Thunk =>
  read(substitutions, {
    subject: () => playerId,
    begin: 'LOAD',
    need: currentTeamId,
    send: (s) => get(changesPath(s, gameId, playerId)),
  });

export const deleteSubstitutions = (gameId: number, playerId: number, rows: readonly PositionChange[]): WriteThunk =>
  write(substitutions, {
    subject: () => playerId,
    input: () => rows,
    failureText: () => t('notDeleted.named', { name: rows.map(({ inName }) => inName).join(', ') }),
    changes: 'score',
    begin: 'DELETE',
    deletes: true,
    need: currentTeamId,
    send: (s) =>
      ignoreNotFound(
        del(
          eventPath(s, '/substitutions', gameId),
          rows.map((row) => ({ ...row, selected: true })),
        ),
      ),
  });
