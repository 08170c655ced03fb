/*
 * Describes a lacrosse shot, with its shooter, assists, goalie, time and result, and two marked
 * places: one on the field and one on the goal. An entry becomes a form through toForm, rows lays
 * out the inputs, and toBody turns the form into a request with the ids that fit the shooting
 * side. The same drawings serve the form, where they can be marked, and the card, where they
 * can't. The list, detail and form screens are all built from shotKind.
 */
import type { Shot } from '@/api/records';
import { t } from '@/i18n/t';
import { entriesOn } from '@/screens/shared/scoreEntries/EntryList';
import { entryDetailOf } from '@/screens/shared/scoreEntries/entryDetailOf';
import { entryFormOf } from '@/screens/shared/scoreEntries/entryFormOf';
import {
  type BaseForm,
  type EntryKind,
  type Game,
  type MemberChoice,
  memberIn,
  roleIds,
  toClock,
} from '@/screens/shared/scoreEntries/entryKind';
import {
  assistsLine,
  failureAttribute,
  goalieAttribute,
  nameOr,
  outcomeAttribute,
  pictureOf,
  successAttribute,
  timeAttribute,
} from '@/screens/shared/scoreEntries/entryTexts';
import { periodRow } from '@/screens/shared/scoreEntries/periodRow';
import { scorerRows } from '@/screens/shared/scoreEntries/scorerRows';
import { isMensLacrosse } from '@/sports/sports';
import { formatTime, parseTime } from '@/utils/dates';
import { coordinateOf, goalFace, mensField, womensField } from './drawings';
import { entryRoutes } from './entryRoutes';
import { kindListOf, timeColumn } from './kindListOf';
import { DrawingPanel, MarkedDrawing } from './MarkedDrawing';
import { periodLabelOf } from './periods';
import { toBaseForm } from './playerEntry';

/**
 * Two points: pointX and pointY lie on the field drawing, targetX and targetY on the goal.
 */
type Places = Record<'pointX' | 'pointY' | 'targetX' | 'targetY', number>;
/**
 * Holds both sides at once: members picked for the own team, typed names for the opponent.
 * opponentShot tells which of them count.
 */
interface ShotForm extends BaseForm, Places {
  opponentShot: boolean;
  shoot?: MemberChoice;
  assist1?: MemberChoice;
  assist2?: MemberChoice;
  goalie?: MemberChoice;
  opponentShoot?: string;
  opponentAssist1?: string;
  opponentAssist2?: string;
  minutes?: string;
  seconds?: string;
  point: number;
  success?: boolean;
  onTarget?: boolean;
  extraMan?: boolean;
}

/**
 * Passes each coordinate through coordinateOf, so that a new shot, which has none, still gets four
 * numbers: newForm calls this with an empty object.
 */
const placesOf = ({ pointX, pointY, targetX, targetY }: Partial<Shot>): Places => ({
  pointX: coordinateOf(pointX),
  pointY: coordinateOf(pointY),
  targetX: coordinateOf(targetX),
  targetY: coordinateOf(targetY),
});

interface ShotDrawingsProps {
  sportId: number;
  places: Places;
  onChange?: (places: Partial<Places>) => void;
}

/**
 * Without onChange the drawings get no handler and the panel no hint, which is how the card shows
 * them. With it, each drawing reports its own pair alone: a mark on the goal sends targetX and
 * targetY and says nothing of the field.
 */
function ShotDrawings({ sportId, places, onChange }: ShotDrawingsProps) {
  return (
    <DrawingPanel hint={onChange && 'specifyShotPosition'}>
      <MarkedDrawing
        drawing={isMensLacrosse(sportId) ? mensField : womensField}
        name={t('shot')}
        value={[places.pointX, places.pointY]}
        onChange={onChange && (([pointX, pointY]) => onChange({ pointX, pointY }))}
      />
      <MarkedDrawing
        drawing={goalFace}
        name={t('goal')}
        value={[places.targetX, places.targetY]}
        onChange={onChange && (([targetX, targetY]) => onChange({ targetX, targetY }))}
      />
    </DrawingPanel>
  );
}

/**
 * An opponent's names come from the typed fields and the own team's from the members' user names.
 * The text is the shooter and the note the assists; the table cell takes the pair as it is, and
 * the card splits it into two lines.
 */
const shooterOf = (shot: Shot) =>
  shot.opponentId.Valid
    ? { text: nameOr(shot.opponentShoot), note: assistsLine(shot.opponentAssist1, shot.opponentAssist2) }
    : { text: nameOr(shot.shootUserName), note: assistsLine(shot.assist1UserName, shot.assist2UserName) };

const shotKind = (game: Game): EntryKind<Shot, ShotForm> => ({
  resource: 'shots',
  name: t('shot'),
  routes: entryRoutes.Shot,
  entries: (score) => score.shots,
  // A new shot is worth 1 point, and success, onTarget and extraMan stay undefined until they are
  // switched.
  newForm: (period, opponentShot) => ({ period, opponentShot, point: 1, description: '', ...placesOf({}) }),
  keptFields: ['pointX', 'pointY', 'targetX', 'targetY'],
  // The four values taken out here are added back by name, while the rest of the entry is read
  // field by field, so a new field of Shot reaches the form just when it is listed here.
  toForm: ({ point, success, onTarget, extraMan, ...shot }) => ({
    ...toBaseForm(shot),
    ...{ point, success, onTarget, extraMan },
    ...toClock(shot.time),
    ...placesOf(shot),
    opponentShot: shot.opponentId.Valid,
    shoot: memberIn(shot, 'shoot'),
    assist1: memberIn(shot, 'assist1'),
    assist2: memberIn(shot, 'assist2'),
    goalie: memberIn(shot, 'goalie'),
    opponentShoot: shot.opponentShoot.String,
    opponentAssist1: shot.opponentAssist1.String,
    opponentAssist2: shot.opponentAssist2.String,
  }),
  isOpponent: (form) => form.opponentShot,
  // The picked members are taken out and return as ids for one side: the goalie for an opponent's
  // shot, the shooter and both assists for an own one. Members picked before the side was switched
  // are thus left out of the request. The typed opponent names stay in the form's part either way.
  toBody: ({ shoot, assist1, assist2, goalie, ...form }) => ({
    ...form,
    time: parseTime(form.minutes, form.seconds),
    ...(form.opponentShot
      ? roleIds('goalie', goalie)
      : { ...roleIds('shoot', shoot), ...roleIds('assist1', assist1), ...roleIds('assist2', assist2) }),
  }),
  // Success names onTarget as the value to set along with it, and the onTarget switch is disabled
  // while success is on, so a goal can't be marked as off target. A row that doesn't apply comes
  // out as false: extraMan outside men's lacrosse, the goalie for an own shot.
  rows: (form, change) => [
    { type: 'switch', field: 'opponentShot', label: 'opponentShot' },
    ...scorerRows(form, {
      isOpponent: form.opponentShot,
      assistCount: 2,
      ours: 'shoot',
      theirs: 'opponentShoot',
      label: 'shot',
      title: 'selectShot',
      hide: [form.assist1],
    }),
    periodRow(game),
    { type: 'time', field: 'minutes', seconds: 'seconds', label: 'time' },
    { type: 'switch', field: 'success', label: 'success', onAlso: { onTarget: true } },
    { type: 'switch', field: 'onTarget', label: 'onTarget', disabled: form.success },
    isMensLacrosse(game.score.sportId) && { type: 'switch', field: 'extraMan', label: 'extraMan' },
    form.opponentShot && { type: 'member', field: 'goalie', label: 'goalie', title: 'selectGoalie' },
    {
      type: 'custom',
      field: 'places',
      element: <ShotDrawings sportId={game.score.sportId} places={form} onChange={change} />,
    },
  ],
  // A goal with a goalCount of 3 reads as made with "(3)" behind it; a count that is 0 or missing
  // leaves the brackets out. The extra man and the goalie add an attribute when they apply, and
  // the goalie needs both an opponent's shot and a valid name.
  card: (shot) => ({
    profile: {
      imgURL: pictureOf(shot.shootUserProfileImage),
      primaryText: shooterOf(shot).text,
      secondaryText: shooterOf(shot).note,
    },
    attributes: [
      timeAttribute(`${periodLabelOf(game.score)(shot.period)} ${formatTime(shot.time)}`),
      shot.success
        ? successAttribute(shot.goalCount ? `${t('made')} (${shot.goalCount})` : t('made'))
        : failureAttribute(t('missed')),
      outcomeAttribute(shot.onTarget, 'onTarget', 'notOnTarget'),
      ...(shot.extraMan ? [successAttribute(t('extraMan'))] : []),
      ...(shot.opponentId.Valid && shot.goalieUserName.Valid ? [goalieAttribute(shot.goalieUserName)] : []),
    ],
    children: <ShotDrawings sportId={game.score.sportId} places={placesOf(shot)} />,
  }),
  deleteConfirmation: t('deleteShotConfirmation'),
});

export const LacrosseShot = entryDetailOf(shotKind);
export const LacrosseShotForm = entryFormOf(shotKind);
export const LacrosseShots = kindListOf(shotKind, {
  stat: 'shot',
  filter: entriesOn,
  columns: (game, page) => [
    timeColumn(game, page),
    { title: 'player', cell: shooterOf },
    {
      title: 'goal',
      width: 104,
      cell: ({ success, goalCount }) => (success ? `${t('made')} (${goalCount})` : t('missed')),
    },
  ],
});
