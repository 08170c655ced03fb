// A kind of entry in a score, such as football's goals or lacrosse's shots, described as data. The screens in this
// folder list, show and edit the entries of any kind.
import type { ComponentProps, ReactElement } from 'react';
import type {
  EventRecord,
  GameOpponentPlayer,
  GamePlayer,
  GameSettings,
  NullInt64,
  NullString,
  ScoreSetting,
} from '@/api/records';
import type { InfoCard } from '@/components/cards/InfoCard';
import type { Choices } from '@/components/fields/ChoiceRow';
import type { DisplayText } from '@/components/text/displayText';
import type { TextKey } from '@/i18n/t';
import type { RouteKey } from '@/navigation/routes';
import type { Navigator } from '@/navigation/screen';
import type { LoadedScore } from '@/store/scores/scoreSlice';

/** The open game, with all that its entries depend on. */
export interface Game {
  score: LoadedScore;
  event: EventRecord;
  /** Empty in the sports that have none. */
  scoreSetting: Partial<ScoreSetting>;
  gameSettings: GameSettings;
  /** The sides are players rather than teams. */
  isIndividual: boolean;
  /** Of an individual sport's game. They may arrive after the score. */
  players: readonly GamePlayer[];
  opponentPlayers: readonly GameOpponentPlayer[];
}

/** The route parameters of an entry's screens. */
export interface EntryParams {
  gameId: number;
  /** Missing for a new one. */
  entryId?: number;
  /** Which row of the score setting, in the sports whose kinds come from there. */
  row?: { type: 'scoreMethods' | 'cardTypes' | 'statsCriteria'; name: string };
  /** What a new one begins with. It tells the form of an opponent's goal from that of ours. */
  newForm?: BaseForm;
}

/** One of our players in a form: a lineup entry, or what a saved entry says of them. */
export interface MemberChoice {
  teamMemberId: number;
  userId?: number;
  userName: string;
  userProfileImage?: NullString;
}

/** One of the game's players in a form of an individual sport. `playerId` is a team member's or opponent member's id. */
export interface GamePlayerChoice {
  playerId: number;
  playerName: string;
}

type FieldOf<Form, Value> = { [K in keyof Form]-?: NonNullable<Form[K]> extends Value ? K : never }[keyof Form] &
  string;

/** A row of an entry's form, bound to one of its fields. */
export type EntryRow<Form> =
  | { type: 'switch'; field: FieldOf<Form, boolean>; label: DisplayText; disabled?: boolean; onAlso?: Partial<Form> }
  /** `title` is the text key of the picker's title; the members in `hide` aren't offered. */
  | {
      type: 'member';
      field: FieldOf<Form, MemberChoice>;
      label: DisplayText;
      title: TextKey;
      hide?: (MemberChoice | undefined)[];
    }
  /** One of the game's players, in an individual sport. The field gets a `GamePlayerChoice`; ours is a `MemberChoice` too. */
  | { type: 'player' | 'opponentPlayer'; field: keyof Form & string; label: DisplayText }
  /** The name or number of an opponent's player. */
  | { type: 'name'; field: keyof Form & string; label: DisplayText }
  | { type: 'choice'; field: keyof Form & string; label: DisplayText; choices: Choices<string | number> }
  | { type: 'count'; field: keyof Form & string; label: DisplayText; placeholder?: string; least?: number }
  | { type: 'time'; field: FieldOf<Form, string>; seconds: FieldOf<Form, string>; label: DisplayText }
  /** A value that a screen of the sport's own picks, and writes into the form. */
  | {
      type: 'picker';
      field: keyof Form & string;
      label: DisplayText;
      value?: string;
      open: (navigator: Navigator) => unknown;
    }
  /** `field` only tells it from the other rows. */
  | { type: 'custom'; field: string; element: ReactElement };

export interface BaseForm {
  /** Only when a saved entry is edited. */
  id?: number;
  period: number;
  description: string;
}

export interface EntryKind<Entry extends { id: number }, Form extends BaseForm> {
  /** Translated, in the singular. */
  name: string;
  entries: (score: Omit<LoadedScore, 'stats'>) => readonly Entry[] | undefined;

  /** Its screens, which take `EntryParams`. */
  routes: Record<'detail' | 'add' | 'edit', RouteKey>;
  /** For a kind that comes from the score setting: its row there, which is passed on to those routes. */
  row?: EntryParams['row'];
  /** Their title, if the routes have none. */
  title?: string;

  // The form
  /** `period` is that of the tab on show, or the first. */
  newForm: (period: number, isOpponent: boolean) => Form;
  /** In these fields a new entry begins as the one that was added before it. */
  keptFields?: readonly (keyof Form & string)[];
  /** Only what the entry holds: a retry recognises its entry by `toBody(toForm(entry))`. */
  toForm: (entry: Entry) => Form;
  /** The same for the edit form, if it suggests values that the entry lacks. */
  toEditForm?: (entry: Entry) => Form;
  /** Above the rows. */
  heading?: (form: Form) => string;
  /** Above the notes. Rows that are false are left out. */
  rows: (form: Form, change: (fields: Partial<Form>) => void) => readonly (EntryRow<Form> | false)[];
  /** Below the rows. */
  footnote?: (form: Form) => string | undefined;
  hasNoNotes?: boolean;
  /** While it is false the form has no save button. */
  canSave?: (form: Form) => boolean;
  /** A saved edit goes back to the list, past the detail screen. */
  closesDetailAfterEdit?: boolean;

  // The request
  /** The last part of its path on the server. */
  resource: string;
  /** The request then carries the opponent's id. Missing if each entry is about both sides. */
  isOpponent?: (form: Form) => boolean;
  toBody: (form: Form) => object;
  /** The fields of the body that a saved entry doesn't have, and that a retry therefore can't recognise it by. */
  unstoredFields?: readonly string[];
  /** Given if a period can have only one of them. */
  lastPeriod?: number;
  /** Its period is a bout, which the score has to have already: it would be listed nowhere. */
  needsBout?: boolean;

  // The detail screen
  /** What it shows above the notes. */
  card: (entry: Entry) => Pick<ComponentProps<typeof InfoCard>, 'profile' | 'attributes' | 'children'>;
  deleteConfirmation: string;
  /** For sums that the server lists among the entries. */
  isReadOnly?: (entry: Entry) => boolean;
}

/** Undefined if the score setting no longer has the route's row. */
export type KindOf<Entry extends { id: number }, Form extends BaseForm> = (
  game: Game,
  params: EntryParams,
) => EntryKind<Entry, Form> | undefined;

/** The member that these fields of a saved entry name, if any. */
export const toMember = (
  teamMemberId: NullInt64,
  name: NullString,
  userId?: NullInt64,
  userProfileImage?: NullString,
): MemberChoice | undefined =>
  teamMemberId.Valid
    ? { teamMemberId: teamMemberId.Int64, userName: name.String, userId: userId?.Int64, userProfileImage }
    : undefined;

type RoleFields<Role extends string> = Record<`${Role}UserId` | `${Role}TeamMemberId`, NullInt64> &
  Record<`${Role}UserName` | `${Role}UserProfileImage`, NullString>;

/** The same for a role whose fields share a prefix: `assistUserId`, `assistUserName` and so on. */
export function memberIn<Role extends string>(entry: RoleFields<NoInfer<Role>>, role: Role) {
  const id = (field: string) => (entry as Record<string, NullInt64>)[`${role}${field}`]!;
  const text = (field: string) => (entry as Record<string, NullString>)[`${role}${field}`]!;
  return toMember(id('TeamMemberId'), text('UserName'), id('UserId'), text('UserProfileImage'));
}

/** A role in a request's body: `{ assist: userId, assistTeamMemberId }`. */
export const roleIds = (role: string, member?: MemberChoice) => ({
  [role]: member?.userId,
  [`${role}TeamMemberId`]: member?.teamMemberId,
});

/** Seconds as the texts of a time row. */
export const toClock = (time: number) => ({ minutes: String(Math.floor(time / 60)), seconds: String(time % 60) });
