/*
 * Draws one recorded play as a row: icons on the left, then the batter, the result and the text,
 * and at the end the bases and the count. `PlayRow` lays out the row and passes the whole play on
 * to `PlayIcons`, `BatterName` and `Count`, which pick out the fields they need. Nothing is kept
 * between renders, so the row depends on its props and the theme alone.
 */
import { Text, View } from 'react-native';
import type { BaseballPlay } from '@/api/records';
import { Avatar } from '@/components/icons/Avatar';
import { Icon, type IconName } from '@/components/icons/Icon';
import { t } from '@/i18n/t';
import { styles, useTheme } from '@/theme/theme';
import { thumbnail } from '@/utils/images';
import { BaseballBaseIcon } from '../BaseballBaseIcon';
import { isPlayer } from '../field/PlayerBadge';
import { getBattingResultColor } from './battingResultColors';

interface PlayRowProps {
  play: BaseballPlay;
  /** Our team bats second, so its runs come second too. */
  isSecond: boolean;
}

/** What happened in a play, and the situation before it. */
export function PlayRow({ play, isSecond }: PlayRowProps) {
  const s = useStyles();
  const colors = useTheme();
  const { battingResult, battingContent, content, runs, totalRunsUs, totalRunsOpponent } = play;
  // Puts the team that bats first on the left: with `isSecond`, 3 runs for us and 5 for the
  // opponent read `5 - 3`. The score is shown just for plays with runs.
  const totals = isSecond ? [totalRunsOpponent, totalRunsUs] : [totalRunsUs, totalRunsOpponent];
  // The conditions on texts end in `null` because React Native doesn't accept a bare string inside
  // a `View`, and an empty text with `&&` would leave one. One line break at the end of `content`
  // is cut off so that it doesn't add a blank line.
  return (
    <View style={s.row}>
      <View style={s.icons}>
        <PlayIcons play={play} />
      </View>
      <View style={s.texts}>
        <BatterName play={play} />
        {(battingContent || runs > 0) && (
          <View style={s.badges}>
            {battingResult.Valid && battingContent ? (
              <Text style={[s.badge, s.result, { backgroundColor: getBattingResultColor(battingResult.Int64) }]}>
                {battingContent}
              </Text>
            ) : null}
            {runs > 0 && <Text style={[s.badge, s.runs]}>{totals.join(' - ')}</Text>}
          </View>
        )}
        {content ? <Text style={s.content}>{content.replace(/\n$/, '')}</Text> : null}
      </View>
      <BaseballBaseIcon
        base1={isPlayer(play.firstBase)}
        base2={isPlayer(play.secondBase)}
        base3={isPlayer(play.thirdBase)}
        size={32}
        color={colors.baseballBaseState}
        outline={colors.secondaryText}
      />
      <Count play={play} />
    </View>
  );
}

/**
 * A play with a batting shows the batter's picture, and any baserunning in it gets no icon of its
 * own. The baserunning icon is for plays without a batting; the other two can join either kind.
 */
function PlayIcons({ play: { batter, battings, baserunnings, substitutions, endHalfInning } }: { play: BaseballPlay }) {
  const { primaryText } = useTheme();
  // An entry whose condition fails is `false` and draws nothing. The names differ, so they can
  // serve as keys.
  const icons: (IconName | false)[] = [
    !battings.length && baserunnings.length > 0 && 'baserunning',
    !!substitutions && 'substitution',
    !!endHalfInning && 'skip-next',
  ];
  // Without a batter or a picture this is falsy, and `Avatar` gets `undefined` instead of a
  // thumbnail made from nothing.
  const picture = isPlayer(batter) && batter.playerProfileImage;
  return (
    <>
      {battings.length > 0 && <Avatar picture={picture ? thumbnail(picture) : undefined} />}
      {icons.map((icon) => icon && <Icon key={icon} name={icon} size={36} color={primaryText} />)}
    </>
  );
}

function BatterName({ play: { batter, battingOrder } }: { play: BaseballPlay }) {
  const s = useStyles();
  if (!isPlayer(batter)) return null;
  const { playerName, number } = batter;
  // The order stored with the play goes first, and the batter's own fills in when that is 0 or
  // missing. If both are, the name stands without a number in front.
  const order = battingOrder || batter.battingOrder;
  // Order 4, name A and number 10 give `4. A #10`. Without a name the order goes too and `#10` is
  // left; without either, no text is drawn.
  const name = [playerName && `${order ? `${order}. ` : ''}${playerName}`, number && `#${number}`]
    .filter(Boolean)
    .join(' ');
  return name ? <Text style={s.name}>{name}</Text> : null;
}

/**
 * Field of the play, letter, number of dots, color. The field name is also the key of the spoken
 * text. There is no dot for a fourth ball, a third strike or a third out, as each of these ends
 * the turn or the half inning.
 */
const counts = [
  ['ball', 'B', 3, '#388E3C'],
  ['strike', 'S', 2, '#FFA726'],
  ['out', 'O', 2, '#EF5350'],
] as const;

/**
 * A dot is filled while its index is below the count: with one strike, index 0 is filled and index
 * 1 stays an outline. A count above the number of dots just fills them all.
 */
function Count({ play }: { play: BaseballPlay }) {
  const s = useStyles();
  // The dots have no text, so the group is read out as one element, with each name followed by its
  // number.
  return (
    <View
      accessible
      role="group"
      aria-label={counts.map(([key]) => `${t(key)} ${play[key]}`).join(', ')}
      style={s.count}
    >
      {counts.map(([key, letter, dots, color]) => (
        <View key={key} style={s.dots}>
          <Text allowFontScaling={false} style={s.letter}>
            {letter}
          </Text>
          {Array.from({ length: dots }, (_, i) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: the dots are all alike
            <View key={i} style={[s.dot, { borderColor: color }, play[key] > i && { backgroundColor: color }]} />
          ))}
        </View>
      ))}
    </View>
  );
}

/**
 * The border of `runs` adds 1 above and below its line height of 18, which matches the 20 of the
 * result badge. `overflow: 'hidden'` makes the background of a `Text` follow its rounded corners
 * on iOS.
 */
const useStyles = styles((colors) => ({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 64,
    paddingHorizontal: 12,
    paddingVertical: 8,
    backgroundColor: colors.content,
    borderBottomWidth: 1,
    borderBottomColor: colors.divider,
  },
  icons: { minWidth: 40, alignItems: 'center', gap: 4 },
  texts: { flex: 1, gap: 3 },
  name: { fontSize: 14, lineHeight: 19, color: colors.primaryText },
  badges: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  badge: {
    overflow: 'hidden',
    minWidth: 60,
    borderRadius: 10,
    paddingHorizontal: 8,
    fontSize: 12,
    lineHeight: 20,
    textAlign: 'center',
  },
  result: { fontWeight: '700', color: 'white' },
  runs: { borderWidth: 1, borderColor: colors.hintText, color: colors.primaryText, lineHeight: 18 },
  content: { fontSize: 12, lineHeight: 17, color: colors.secondaryText },
  count: { gap: 3 },
  dots: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  letter: { width: 12, fontSize: 11, lineHeight: 13, color: colors.secondaryText },
  dot: { width: 11, height: 11, borderRadius: 6, borderWidth: 1 },
}));
