// Draws and face-offs. One entry covers both sides, and is stored as our team saw it.
import type { Draw, FaceOff, NullString } from '@/api/records';
import { type TextKey, t } from '@/i18n/t';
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
import { nameOr, outcomeAttribute, pictureOf, timeAttribute } from '@/screens/shared/scoreEntries/entryTexts';
import { periodRow } from '@/screens/shared/scoreEntries/periodRow';
import { formatTime, parseTime } from '@/utils/dates';
import { centreCircle, coordinateOf, type Point } from './drawings';
import { entryRoutes } from './entryRoutes';
import { kindListOf, timeColumn } from './kindListOf';
import { DrawingPanel, MarkedDrawing } from './MarkedDrawing';
import { periodLabelOf } from './periods';
import { toBaseForm, userIds, userOf } from './playerEntry';

/**
 * A draw is handled as a face-off that may also have a place, so one set of screens can serve
 * both.
 */
type Contest = FaceOff & Partial<Pick<Draw, 'pointX' | 'pointY'>>;

interface ContestForm extends BaseForm {
  /** Whether the list showed the opponent when the entry was begun. The other fields mean the same either way. */
  isFromOpponentList?: boolean;
  /**
   * Our team's result, also when the entry is begun from the opponent's list.
   */
  won: boolean;
  user?: MemberChoice;
  /**
   * Our member who got the ball. It is sent when `won` is true, and `opponentPickup` when it is
   * false, so a body never carries both.
   */
  pickup?: MemberChoice;
  opponentPlayer?: string;
  opponentPickup?: string;
  minutes?: string;
  seconds?: string;
  pointX?: number;
  pointY?: number;
}

interface ContestOptions {
  stat: 'draw' | 'faceOff';
  name: 'Draw' | 'FaceOff';
  pickupLabel: TextKey;
  /** Replaces `pickupLabel` in the list. */
  shortPickupLabel?: string;
  /** The entry marks where the ball went. */
  hasPlace?: boolean;
}

/**
 * A missing or null coordinate becomes 0, so an entry without a place lands on the centre: (0, 0)
 * is drawn at (18, 18) on `centreCircle`. A stored (5, -3) is drawn at (21, 13).
 */
const placeOf = ({ pointX, pointY }: Partial<Contest>) => ({
  pointX: coordinateOf(pointX),
  pointY: coordinateOf(pointY),
});

/**
 * Serves the form and the card. Without `onChange`, as on the card, there is no hint either.
 */
function DrawPlace({
  pointX = 0,
  pointY = 0,
  onChange,
}: Pick<ContestForm, 'pointX' | 'pointY'> & { onChange?: (stored: Point) => void }) {
  return (
    <DrawingPanel hint={onChange && 'specifyDrawPosition'}>
      <MarkedDrawing drawing={centreCircle} name={t('draw')} value={[pointX, pointY]} onChange={onChange} />
    </DrawingPanel>
  );
}

/**
 * Gives undefined for a null or an empty name, so that a label never stands alone.
 */
const pickupText = (label: string, name: NullString) =>
  name.Valid && name.String ? `${label} ${name.String}` : undefined;

/**
 * Builds the list, detail and form screens from one description. `stat` and `name` also form keys:
 * `draw` gives the resource and score field `draws`, while `Draw` gives `opponentDraw`,
 * `selectDraw` and `deleteDrawConfirmation`. Changing either option changes all of these.
 */
function contestScreens({ stat, name, pickupLabel, shortPickupLabel, hasPlace }: ContestOptions) {
  const sideFlag = `opponent${name}`;
  const kindOf = (game: Game): EntryKind<Contest, ContestForm> => ({
    resource: `${stat}s`,
    name: t(stat),
    routes: entryRoutes[name],
    entries: (score) => score[`${stat}s`],
    // A new entry counts as won by us on either list, so one added from the opponent's list shows
    // there as lost until the switch is turned.
    newForm: (period, isFromOpponentList) => ({
      ...{ period, isFromOpponentList, won: true, description: '' },
      ...(hasPlace && placeOf({})),
    }),
    keptFields: hasPlace ? ['pointX', 'pointY'] : undefined,
    // `isFromOpponentList` is left unset, so a stored entry that is edited sends neither a side
    // nor an opponent id.
    toForm: ({ won, ...entry }) => ({
      ...toBaseForm(entry),
      won,
      ...toClock(entry.time),
      ...(hasPlace && placeOf(entry)),
      user: userOf(entry),
      pickup: memberIn(entry, 'pickup'),
      opponentPlayer: entry.opponentPlayer.String,
      opponentPickup: entry.opponentPickup.String,
    }),
    // The pickup follows the result. Say a pickup of ours is chosen, `won` is then turned off, and
    // opponent 12 with pickup 7 is typed: the body carries `opponentPickup` 7 and leaves our
    // member out. An opponent's pickup without an opponent player is not sent.
    toBody: ({ isFromOpponentList, pickup, opponentPickup, ...form }) => ({
      ...form,
      [sideFlag]: isFromOpponentList,
      opponentId: isFromOpponentList ? game.event.opponent?.id : undefined,
      time: parseTime(form.minutes, form.seconds),
      ...userIds(form.user),
      ...(form.won ? roleIds('pickup', pickup) : !!form.opponentPlayer && { opponentPickup }),
    }),
    unstoredFields: [sideFlag, 'opponentId'],
    // A condition that fails leaves `false` in place of a row. Each pickup row waits for its side
    // to have won and its player to be filled in. Hiding a row doesn't clear its field, which is
    // why `toBody` decides again what to send.
    rows: (form, change) => [
      { type: 'member', field: 'user', label: 'player', title: `select${name}` },
      form.won && !!form.user && { type: 'member', field: 'pickup', label: pickupLabel, title: 'selectPickup' },
      { type: 'name', field: 'opponentPlayer', label: 'opponent' },
      !form.won && !!form.opponentPlayer && { type: 'name', field: 'opponentPickup', label: pickupLabel },
      periodRow(game),
      { type: 'time', field: 'minutes', seconds: 'seconds', label: 'time' },
      { type: 'switch', field: 'won', label: 'won' },
      !!hasPlace && {
        type: 'custom',
        field: 'place',
        element: (
          <DrawPlace
            pointX={form.pointX}
            pointY={form.pointY}
            onChange={([pointX, pointY]) => change({ pointX, pointY })}
          />
        ),
      },
    ],
    card(entry) {
      const theirPickup = pickupText(t(pickupLabel), entry.opponentPickup);
      return {
        profile: {
          imgURL: pictureOf(entry.userProfileImage),
          primaryText: nameOr(entry.userName),
          secondaryText: pickupText(t(pickupLabel), entry.pickupUserName),
        },
        attributes: [
          timeAttribute(`${periodLabelOf(game.score)(entry.period)} ${formatTime(entry.time)}`),
          outcomeAttribute(entry.won, 'won', 'lost'),
          { icon: 'person', text: nameOr(entry.opponentPlayer) + (theirPickup ? ` (${theirPickup})` : '') },
        ],
        children: hasPlace && <DrawPlace {...placeOf(entry)} />,
      };
    },
    deleteConfirmation: t(`delete${name}Confirmation`),
    // Period 0 stands for the whole game, so such an entry belongs to no single period and can't
    // be edited.
    isReadOnly: ({ period }) => period < 1,
  });
  const list = kindListOf(kindOf, {
    stat,
    // Filters by period and not by side, because one entry describes both sides and belongs on
    // both lists. Period 0 lets everything through.
    filter: (entries = [], page) => entries.filter(({ period }) => !page.period || period === page.period),
    // On the opponent's page the names are swapped and the result is turned round: with `won`
    // false and `side` true, both sides of `won === !page.side` are false, so the text is `won`.
    columns: (game, page) => [
      timeColumn(game, page),
      {
        title: 'player',
        cell: (entry) => ({
          text: nameOr(page.side ? entry.opponentPlayer : entry.userName),
          note: pickupText(shortPickupLabel ?? t(pickupLabel), page.side ? entry.opponentPickup : entry.pickupUserName),
        }),
      },
      { title: 'result', width: 72, cell: ({ won }) => t(won === !page.side ? 'won' : 'lost') },
    ],
  });
  return { list, detail: entryDetailOf(kindOf), form: entryFormOf(kindOf) };
}

export const {
  list: LacrosseDraws,
  detail: LacrosseDraw,
  form: LacrosseDrawForm,
} = contestScreens({ stat: 'draw', name: 'Draw', pickupLabel: 'pickedUpBy', hasPlace: true });
/**
 * The list has little room and says `GB. 7`, while the form and the card use the full label.
 */
export const {
  list: LacrosseFaceOffs,
  detail: LacrosseFaceOff,
  form: LacrosseFaceOffForm,
} = contestScreens({
  stat: 'faceOff',
  name: 'FaceOff',
  pickupLabel: 'groundBallPickup',
  shortPickupLabel: 'GB.',
});
