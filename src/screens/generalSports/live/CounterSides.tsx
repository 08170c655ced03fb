/*
 * Draws the two sides of the live counter: a header with both names and the score, and for one
 * side a block of buttons that stand for scoring methods and stats. Nothing is recorded here; a
 * press hands its item, the side and the touch event to the caller. Button widths are estimated
 * from the text before layout, so that a long word fits on its button. If one button would be too
 * wide for three to a row, the buttons of that side change to a wider layout together.
 */
import { type GestureResponderEvent, Pressable, Text, useWindowDimensions, View } from 'react-native';
import { Avatar, avatarURL } from '@/components/icons/Avatar';
import type { Game } from '@/screens/shared/scoreEntries/entryKind';
import { generalSportsScoreTitle } from '@/sports/scoreHelpers';
import { getSportIconName } from '@/sports/sports';
import { isIndividual } from '@/sports/team';
import { useStore } from '@/store/kit/hooks';
import { column } from '@/theme/layoutMetrics';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles } from '@/theme/theme';
import { textWidth } from '@/utils/text';
import { type CounterItem, counterGrids } from './plays';

interface SideProps {
  game: Game;
  isOpponent: boolean;
}

/**
 * An event without an opponent gives an empty name, so the header and the button labels still
 * render.
 */
const nameOf = ({ game: { event }, isOpponent }: SideProps) =>
  isOpponent ? (event.opponent?.name ?? '') : event.teamName;

function SideAvatar({ game: { event, score }, isOpponent, size }: SideProps & { size: number }) {
  const s = useStyles();
  return (
    <View style={s.avatar}>
      {isOpponent ? (
        <Avatar size={size} icon={getSportIconName(score.sportId)} />
      ) : (
        <Avatar size={size} picture={avatarURL(event.teamLogo)} text={event.teamName} />
      )}
    </View>
  );
}

/** Both sides, and the score as the server has it. */
export function CounterHeader({ game }: { game: Game }) {
  const s = useStyles();
  // A plain function called during render, not a component. Declared as a component in here, it
  // would be a new type on every render, and React would remount its avatar and text.
  const side = (isOpponent: boolean) => (
    <View style={s.headerSide}>
      <SideAvatar game={game} isOpponent={isOpponent} size={40} />
      <Text numberOfLines={3} maxFontSizeMultiplier={maxTextScale.fixed} style={s.headerName}>
        {nameOf({ game, isOpponent })}
      </Text>
    </View>
  );
  return (
    <View style={s.header}>
      {side(false)}
      <Text
        role="heading"
        maxFontSizeMultiplier={maxTextScale.column}
        style={s.score}
      >{`${game.score.us ?? 0} - ${game.score.opponent ?? 0}`}</Text>
      {side(true)}
    </View>
  );
}

/** What the page has beside a row of buttons, a button beside its text, and a row between its buttons. */
const [ROW_MARGINS, BUTTON_MARGINS, GAP] = [32, 8, 8];

/**
 * The touch event goes along because the receiver needs it to tell a double tap from two separate
 * ones.
 */
export type PressItem = (item: CounterItem, isOpponent: boolean, event: GestureResponderEvent) => unknown;

/** One side's name and buttons. */
export function SideButtons(props: SideProps & { onPress: PressItem }) {
  const { game, isOpponent, onPress } = props;
  const s = useStyles();
  // The opponent's block has an avatar whatever the team is; our own has one unless the current
  // team is an individual.
  const hasAvatar = useStore(({ currentTeam }) => !isOpponent || !isIndividual(currentTeam));
  const name = nameOf(props);
  const { width, fontScale } = useWindowDimensions();
  const { methods, criteria } = counterGrids(game);
  // On a window 400 wide, and with a column that allows it, 400 - 32 leaves 368 for a row.
  const rowWidth = Math.min(width, column.maxWidth) - ROW_MARGINS;
  // Repeats the 16 of the buttonText style and the scale limit that the button's text has while
  // not crowded. If one of them changes, this must too, or the estimate no longer matches what is
  // drawn.
  const fontSize = 16 * Math.min(fontScale, maxTextScale.line);
  /** For a button whose longest word fits: half a letter more than estimated, as it is bold. */
  const minWidthOf = ({ name }: CounterItem) => {
    // A title can wrap between words but shouldn't break inside one, so its longest word decides.
    // Widths count in font sizes: at size 16 a word of 5 needs 16 * 5.5 + 8 = 96.
    const longest = Math.max(...generalSportsScoreTitle(name).split(' ').map(textWidth));
    // The limit keeps a very long word from making its button wider than the row.
    return Math.min(fontSize * (longest + 0.5) + BUTTON_MARGINS, rowWidth);
  };
  // Three buttons share a row with two gaps: for a row of 368 that is (368 - 16) / 3, about 117.
  // One button above that makes both grids crowded, which keeps them alike. With no items at all
  // the maximum is -Infinity, so the result is false.
  const isCrowded = Math.max(...[...methods, ...criteria].map(minWidthOf)) > (rowWidth - 2 * GAP) / 3;
  // An empty list renders nothing, not an empty view, which would still take up the side's gap.
  const grid = (items: CounterItem[]) =>
    items.length > 0 && (
      <View style={s.grid}>
        {items.map((item) => (
          <Pressable
            key={item.type + item.name}
            role="button"
            aria-label={`${generalSportsScoreTitle(item.name)}: ${name}`}
            style={({ pressed }) => [
              s.button,
              { minWidth: minWidthOf(item) },
              isCrowded && s.wideButton,
              !isOpponent && s.ourButton,
              pressed && s.pressed,
            ]}
            onPress={(event) => onPress(item, isOpponent, event)}
          >
            <Text
              maxFontSizeMultiplier={isCrowded ? maxTextScale.fixed : maxTextScale.line}
              style={[s.buttonText, !isOpponent && s.ourButtonText]}
            >
              {generalSportsScoreTitle(item.name)}
            </Text>
          </Pressable>
        ))}
      </View>
    );
  return (
    <View style={[s.side, isOpponent && s.opponentSide]}>
      <View style={s.team}>
        {hasAvatar && <SideAvatar game={game} isOpponent={isOpponent} size={30} />}
        <Text numberOfLines={1} adjustsFontSizeToFit minimumFontScale={0.6} style={s.teamName}>
          {name}
        </Text>
      </View>
      {grid(methods)}
      {grid(criteria)}
    </View>
  );
}

const useStyles = styles(({ generalSportPlayByPlay: own, ...colors }) => ({
  avatar: { borderWidth: 0.5, borderRadius: 999, borderColor: own.avatarBorderColor },
  header: { flexDirection: 'row', padding: 8, gap: 8, backgroundColor: colors.content },
  headerSide: { flex: 1, alignItems: 'center', gap: 4 },
  headerName: { fontSize: 13, lineHeight: 17, fontWeight: '700', textAlign: 'center', color: colors.primaryText },
  score: { fontSize: 34, lineHeight: 48, fontWeight: '700', color: colors.primaryText },
  side: { gap: 8, paddingHorizontal: 16, paddingVertical: 10, backgroundColor: own.teamScoreButtonAreaBackgroundColor },
  opponentSide: { backgroundColor: own.opponentScoreButtonAreaBackgroundColor },
  team: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 30 },
  teamName: { flex: 1, fontSize: 15, lineHeight: 20, fontWeight: '600', color: colors.primaryText },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP },
  // Three to a row; those of the last row share its width.
  button: {
    flexGrow: 1,
    flexBasis: '30%',
    minHeight: 60,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 3,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: colors.mainColor,
    outlineOffset: 2,
  },
  wideButton: { flexBasis: '40%' }, // two to a row, or a long one alone
  ourButton: { backgroundColor: colors.mainColor },
  pressed: { opacity: 0.6 },
  buttonText: { fontSize: 16, lineHeight: 20, fontWeight: '700', textAlign: 'center', color: colors.mainText },
  ourButtonText: { color: colors.buttonText },
}));
