// What the points, cards and stats of the sports with a score setting have in common.
import type { GameStat, GeneralCard, GeneralScore } from '@/api/records';
import { t } from '@/i18n/t';
import {
  type BaseForm,
  type EntryParams,
  type EntryRow,
  type Game,
  type MemberChoice,
  toClock,
  toMember,
} from '@/screens/shared/scoreEntries/entryKind';
import { nameOr, pictureOf, timeAttribute } from '@/screens/shared/scoreEntries/entryTexts';
import { periodStr } from '@/sports/periods';
import { generalSportsScoreTitle } from '@/sports/scoreHelpers';
import { formatTime } from '@/utils/dates';
import { commonParseInt } from '@/utils/numbers';

export type GeneralEntry = GeneralScore | GeneralCard | GameStat;

/** In individual sports the opponent's player is picked from the game's players, not typed. */
interface ListedOpponent {
  playerId: number;
  playerName: string;
}
export interface GeneralForm extends BaseForm {
  opponent: boolean;
  player?: MemberChoice;
  opponentPlayer?: string | ListedOpponent;
  minutes?: string;
  seconds?: string;
}

/** A typed count; an empty one is 0. */
export const countOf = (typed: unknown) => commonParseInt(typed) ?? 0;

export const periodsOf = ({ scoreSetting }: Game) => ({
  periodName: scoreSetting.periodName ?? '',
  periodNum: countOf(scoreSetting.periodNum),
});
export const periodLabelOf = (game: Game) => (period: number) =>
  periodStr(period, periodsOf(game).periodName, periodsOf(game).periodNum);

/** The fields of a kind that follow from its row of the score setting. */
export function rowFields(row: NonNullable<EntryParams['row']>) {
  const name = generalSportsScoreTitle(row.name);
  return {
    row,
    name,
    title: name,
    routes: {
      detail: 'detailGeneralScore',
      add: 'addGeneralScore',
      edit: 'editGeneralScore',
    },
    isOpponent: (form: GeneralForm) => form.opponent,
    deleteConfirmation: t('deleteGeneralConfirmation', { name }),
    closesDetailAfterEdit: true,
  } as const;
}

export const toGeneralForm = (entry: GeneralEntry): GeneralForm => ({
  id: entry.id,
  period: entry.period,
  description: entry.description,
  opponent: entry.opponentId.Valid,
  player: toMember(entry.playerId, entry.playerName),
  opponentPlayer: entry.opponentPlayer.String,
  ...toClock(entry.time.Int64),
});

/** The player of the entry's side, as a request names them. */
export function playerBody({ opponent, player, opponentPlayer }: GeneralForm) {
  if (!opponent) return { player: player?.teamMemberId };
  if (typeof opponentPlayer === 'object') return { opponentPlayerId: opponentPlayer.playerId };
  return { opponentPlayer: opponentPlayer || undefined };
}

export const opponentRow = { type: 'switch', field: 'opponent', label: 'opponent' } as const;
export const timeRow = { type: 'time', field: 'minutes', seconds: 'seconds', label: 'time' } as const;
export const playerRow = ({ opponent }: GeneralForm) =>
  (opponent
    ? ({ type: 'name', field: 'opponentPlayer', label: 'player' } as const)
    : ({
        type: 'member',
        field: 'player',
        label: 'player',
        title: 'selectMember',
      } as const)) satisfies EntryRow<GeneralForm>;

export const playerNameOf = (entry: GeneralEntry) =>
  nameOr(entry.opponentId.Valid ? entry.opponentPlayer : entry.playerName);
export const profileOf = (entry: GeneralEntry) => ({
  imgURL: entry.opponentId.Valid ? undefined : pictureOf(entry.playerProfileImage),
  primaryText: playerNameOf(entry),
});

/** An entry in bulk sums up a period, so it has no time. */
export const whenAttribute = (game: Game, { period, time }: GeneralEntry, isBulk: boolean) =>
  timeAttribute([periodLabelOf(game)(period), ...(isBulk ? [] : [formatTime(time.Int64)])].join(' '));
