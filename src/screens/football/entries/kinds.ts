// Football's and futsal's entries. Their periods count from 0, and their time is a minute of play.
import type {
  CardEntry,
  FootballCard,
  FootballGoal,
  FootballSubstitution,
  GoalEntry,
  NullString,
  SubstitutionEntry,
} from '@/api/records';
import { t } from '@/i18n/t';
import {
  type BaseForm,
  type EntryKind,
  type MemberChoice,
  memberIn,
  roleIds,
  toMember,
} from '@/screens/shared/scoreEntries/entryKind';
import { cardColors, nameOr, pictureOf, timeAttribute } from '@/screens/shared/scoreEntries/entryTexts';
import { formatPeriod } from '@/sports/periods';

type Entry = FootballGoal | FootballCard | FootballSubstitution;
/**
 * What the forms of all three kinds have in common, filled by timedForm for a saved entry and by
 * kickOff for a new one.
 */
interface TimedForm extends BaseForm {
  time: number;
  /** An update sends them back. */
  createdAt?: string;
  updatedAt?: string;
}

/**
 * A time of 12 ends in 12', after the name of the period.
 */
export const timeText = ({ period, time }: Entry) => `${formatPeriod(period)} ${time}'`;
/** The opponent's players have no names. */
export const playerText = ({ opponentId }: Entry, name: NullString) =>
  opponentId.Valid ? t('opponent') : nameOr(name);
/**
 * Each mark brings its own leading space, so the result can be joined straight to a name. A goal
 * with both flags gets " (OG) (PK)", one with neither an empty string.
 */
export const goalMarks = ({ ownGoal, penaltyKick }: FootballGoal) =>
  `${ownGoal ? ' (OG)' : ''}${penaltyKick ? ' (PK)' : ''}`;

/**
 * A new entry starts in the first half at minute 0.
 */
const kickOff = { period: 0, time: 0, description: '' };
/**
 * Names its fields one by one, so the entry's player and opponent columns stay out of the form.
 * Each kind's toForm adds its own.
 */
const timedForm = ({ id, period, time, description, createdAt, updatedAt }: Entry): TimedForm => ({
  id,
  period,
  time,
  description,
  createdAt,
  updatedAt,
});

/**
 * The last minute on offer. The list starts at 0, so it has 61 choices, which is why its length is
 * one more than this.
 */
const LAST_MINUTE = 60;
/**
 * The position is the period that gets saved: 0 is the first half and 3 the second half of extra
 * time. Another order would give saved entries another period.
 */
const halves = ['firstHalf', 'secondHalf', 'firstHalfExtraTime', 'secondHalfExtraTime'] as const;
/**
 * A function, so that the labels are translated when the rows are built and not when the module
 * loads.
 */
const timeRows = () =>
  [
    { type: 'choice', field: 'period', label: 'half', choices: halves.map((half, i) => [i, t(half)] as const) },
    {
      type: 'choice',
      field: 'time',
      label: 'time',
      choices: Array.from({ length: LAST_MINUTE + 1 }, (_, minute) => [minute, `${minute}'`] as const),
    },
  ] as const;

/**
 * `goal` is the scorer. An undefined member means that nobody has been chosen.
 */
interface GoalForm extends TimedForm {
  opponentGoal: boolean;
  ownGoal: boolean;
  penaltyKick: boolean;
  goal?: MemberChoice;
  assist?: MemberChoice;
}
/**
 * Describes goals to the shared entry screens: where they are in the score, how they turn into a
 * form and back into a request body, and how they look. It is a function because its texts are
 * translated when it is called, and the two kinds below follow the same pattern.
 */
export const goalKind = (): EntryKind<FootballGoal, GoalForm> => ({
  resource: 'goals',
  name: t('goal'),
  routes: {
    detail: 'goal',
    add: 'addGoal',
    edit: 'editGoal',
  },
  entries: (score) => score.goals,
  newForm: () => ({ ...kickOff, opponentGoal: false, ownGoal: false, penaltyKick: false }),
  // A valid opponentId is what marks an opponent's goal. The form keeps only that fact, as a
  // switch, and not the id.
  toForm: (goal) => ({
    ...timedForm(goal),
    opponentGoal: goal.opponentId.Valid,
    ownGoal: goal.ownGoal,
    penaltyKick: goal.penaltyKick,
    goal: memberIn(goal, 'goal'),
    assist: memberIn(goal, 'assist'),
  }),
  isOpponent: (form) => form.opponentGoal,
  // Both members are always taken out of the form first. If a scorer was chosen before the
  // opponent switch was turned on, the body still goes without the scorer; for our own goal,
  // roleIds adds the members' ids.
  toBody: ({ goal, assist, ...form }): GoalEntry =>
    form.opponentGoal ? form : { ...form, ...roleIds('goal', goal), ...roleIds('assist', assist) },
  // The assist can be chosen only once there is a scorer, and each picker hides the other's
  // choice, so that one player can't be picked for both. A condition that fails leaves false in
  // the list in place of a row.
  rows: ({ opponentGoal, goal, assist }) => [
    { type: 'switch', field: 'opponentGoal', label: 'opponentGoal' },
    !opponentGoal && { type: 'member', field: 'goal', label: 'goal', title: 'selectGoal', hide: [assist] },
    !opponentGoal &&
      !!goal && { type: 'member', field: 'assist', label: 'assist', title: 'selectAssist', hide: [goal] },
    ...timeRows(),
    { type: 'switch', field: 'ownGoal', label: 'ownGoal' },
    { type: 'switch', field: 'penaltyKick', label: 'penaltyKick' },
  ],
  // An opponent's own goal reads as the word for the opponent followed by (OG), since no name is
  // known.
  card: (goal) => ({
    profile: {
      imgURL: pictureOf(goal.goalUserProfileImage),
      primaryText: playerText(goal, goal.goalUserName) + goalMarks(goal),
      secondaryText: goal.assistUserName.String,
    },
    attributes: [timeAttribute(timeText(goal))],
  }),
  deleteConfirmation: t('deleteGoalConfirmation'),
});

interface CardForm extends TimedForm {
  opponentCard: boolean;
  cardType: FootballCard['cardType'];
  user?: MemberChoice;
}
/**
 * Serves as the order of the choices, as the saved values and as the keys of their texts.
 */
const cardTypes = ['yellow', 'red'] as const;
/**
 * Works like goalKind, with a single member in place of scorer and assist.
 */
export const cardKind = (): EntryKind<FootballCard, CardForm> => ({
  resource: 'cards',
  name: t('card'),
  routes: {
    detail: 'card',
    add: 'addCard',
    edit: 'editCard',
  },
  entries: (score) => score.cards,
  newForm: () => ({ ...kickOff, opponentCard: false, cardType: 'yellow' }),
  toForm: (card) => ({
    ...timedForm(card),
    opponentCard: card.opponentId.Valid,
    cardType: card.cardType,
    user: toMember(card.teamMemberId, card.userName, card.userId, card.userProfileImage),
  }),
  isOpponent: (form) => form.opponentCard,
  // The member is split into two ids, and the one called `user` holds the user's id. Without a
  // chosen member both are undefined; for an opponent's card neither key is added.
  toBody: ({ user, ...form }): CardEntry =>
    form.opponentCard ? form : { ...form, user: user?.userId, teamMemberId: user?.teamMemberId },
  rows: ({ opponentCard }) => [
    { type: 'switch', field: 'opponentCard', label: 'opponentCard' },
    !opponentCard && { type: 'member', field: 'user', label: 'card', title: 'selectMember' },
    ...timeRows(),
    { type: 'choice', field: 'cardType', label: 'cardType', choices: cardTypes.map((type) => [type, t(type)]) },
  ],
  // The swatch is yellow for any type but red, while the text beside it names the type itself.
  card: (card) => ({
    profile: { imgURL: pictureOf(card.userProfileImage), primaryText: playerText(card, card.userName) },
    attributes: [
      timeAttribute(timeText(card)),
      { icon: 'label', color: cardColors[card.cardType === 'red' ? 'red' : 'yellow'], text: t(card.cardType) },
    ],
  }),
  deleteConfirmation: t('deleteCardConfirmation'),
});

/**
 * `out` is the player who leaves the field and `in` the one who comes on.
 */
interface SubstitutionForm extends TimedForm {
  opponentSubstitution: boolean;
  out?: MemberChoice;
  in?: MemberChoice;
}
export const substitutionKind = (): EntryKind<FootballSubstitution, SubstitutionForm> => ({
  resource: 'substitutions',
  name: t('substitution'),
  routes: {
    detail: 'substitution',
    add: 'addSubstitution',
    edit: 'editSubstitution',
  },
  entries: (score) => score.substitutions,
  newForm: () => ({ ...kickOff, opponentSubstitution: false }),
  toForm: (change) => ({
    ...timedForm(change),
    opponentSubstitution: change.opponentId.Valid,
    out: memberIn(change, 'out'),
    in: memberIn(change, 'in'),
  }),
  isOpponent: (form) => form.opponentSubstitution,
  // `in` is a reserved word and can't name a variable, so it is unpacked as `incoming`. For the
  // opponent the condition is false, and spreading false adds nothing, so no player ids are sent.
  // The type and count are the same in every body.
  toBody: ({ out, in: incoming, ...form }): SubstitutionEntry => ({
    ...form,
    substitutionType: 1,
    outCount: 0,
    ...(!form.opponentSubstitution && { ...roleIds('out', out), ...roleIds('in', incoming) }),
  }),
  // The two pickers hide each other's choice, so that nobody is replaced by themselves.
  rows: ({ opponentSubstitution: isOpponent, out, in: incoming }) => [
    { type: 'switch', field: 'opponentSubstitution', label: 'opponentSubstitution' },
    !isOpponent && { type: 'member', field: 'out', label: { text: 'Out' }, title: 'selectMember', hide: [incoming] },
    !isOpponent && { type: 'member', field: 'in', label: { text: 'In' }, title: 'selectMember', hide: [out] },
    ...timeRows(),
  ],
  // The player coming on leads, with picture and first line. For the opponent both lines have the
  // same word and differ only in (In) and (Out).
  card: (change) => ({
    profile: {
      imgURL: pictureOf(change.inUserProfileImage),
      primaryText: `${playerText(change, change.inUserName)} (In)`,
      secondaryText: `${playerText(change, change.outUserName)} (Out)`,
    },
    attributes: [timeAttribute(timeText(change))],
  }),
  deleteConfirmation: t('deleteSubstitutionConfirmation'),
});
