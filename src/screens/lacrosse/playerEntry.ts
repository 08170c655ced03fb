// What the entries of one side's player share: ground balls, intercepts, clears and fouls.
import type { LacrosseEntry, LacrossePlayerEntry } from '@/api/records';
import type { TextKey } from '@/i18n/t';
import type { Column } from '@/screens/shared/scoreEntries/EntryTable';
import { type BaseForm, type EntryRow, type MemberChoice, toMember } from '@/screens/shared/scoreEntries/entryKind';
import { nameOr, pictureOf } from '@/screens/shared/scoreEntries/entryTexts';

export interface PlayerForm extends BaseForm {
  isOpponent: boolean;
  user?: MemberChoice;
  opponentPlayer?: string;
}

/** What every saved entry brings into its form. An update sends the server's dates back too. */
export const toBaseForm = ({
  id,
  period,
  description,
  createdAt,
  updatedAt,
}: Omit<LacrosseEntry, 'teamId' | 'opponentId'>) => ({
  id,
  period,
  description,
  createdAt,
  updatedAt,
});

export const userOf = (entry: Pick<LacrossePlayerEntry, 'teamMemberId' | 'userName' | 'userId' | 'userProfileImage'>) =>
  toMember(entry.teamMemberId, entry.userName, entry.userId, entry.userProfileImage);

export const userIds = (user?: MemberChoice) => ({ userId: user?.userId, teamMemberId: user?.teamMemberId });

export const toPlayerForm = (entry: LacrossePlayerEntry): PlayerForm => ({
  ...toBaseForm(entry),
  isOpponent: entry.opponentId.Valid,
  user: userOf(entry),
  opponentPlayer: entry.opponentPlayer.String,
});

/** `sideFlag` is the kind's name for `isOpponent`, both in a request and as the label of its switch. */
export const toPlayerBody = ({ isOpponent, ...form }: PlayerForm, sideFlag: TextKey) => ({
  ...form,
  [sideFlag]: isOpponent,
  ...(!isOpponent && userIds(form.user)),
});

export const playerRows = (form: PlayerForm, sideFlag: TextKey, pickerTitle: TextKey) =>
  [
    { type: 'switch', field: 'isOpponent', label: sideFlag },
    form.isOpponent
      ? { type: 'name', field: 'opponentPlayer', label: 'player' }
      : { type: 'member', field: 'user', label: 'player', title: pickerTitle },
  ] as const satisfies EntryRow<PlayerForm>[];

const playerName = (entry: LacrossePlayerEntry) =>
  nameOr(entry.opponentId.Valid ? entry.opponentPlayer : entry.userName);

export const playerProfile = (entry: LacrossePlayerEntry) => ({
  imgURL: pictureOf(entry.userProfileImage),
  primaryText: playerName(entry),
});

export const playerColumn: Column<LacrossePlayerEntry> = { title: 'player', cell: playerName };
