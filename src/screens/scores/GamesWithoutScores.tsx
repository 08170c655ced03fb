/*
 * Lists the games of one season that still lack a score. Pressing a game reports its id to the
 * parent, selects the event in the store and then opens its score, while pressing the location
 * goes to that place instead. The rows come from the season passed in; the store supplies just the
 * refreshing flag.
 */
import { Pressable, Text, View } from 'react-native';
import type { EventRecord, GamesWithoutScoresGroup } from '@/api/records';
import { Icon } from '@/components/icons/Icon';
import { List } from '@/components/lists/List';
import { useIsNarrow } from '@/components/rows/Row';
import { openScore } from '@/navigation/openers/openScore';
import type { ScreenContext } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { styles, useTheme } from '@/theme/theme';
import { formatEventDateWithoutEnd } from '@/utils/eventDates';

/**
 * These are text keys, not finished texts; "as const" keeps their literal types instead of
 * widening them to string.
 */
export const emptyGamesTexts = {
  title: 'emptyGamesWithoutScoresTitle',
  content: 'emptyGamesWithoutScoresContent',
} as const;

interface GamesWithoutScoresProps extends ScreenContext {
  /**
   * Its events may be absent. A missing list and an empty one both give a falsy length, so either
   * leaves pull-to-refresh on; a single game turns it off.
   */
  season: GamesWithoutScoresGroup;
  onOpen: (gameId: number) => void;
}

/** One season's games that have no score yet. */
export function GamesWithoutScores({ season, onOpen, ...context }: GamesWithoutScoresProps) {
  const refreshing = useStore((state) => state.gamesWithoutScores.refreshing);
  return (
    <List
      of={{ loaded: true, refreshing }} // the page above says how its load stands
      rows={season.events}
      row={(game) => <GameRow game={game} onOpen={onOpen} {...context} />}
      empty={emptyGamesTexts}
      // A refresh asks only for a first page, which would cut a longer list short.
      onRefresh={season.events?.length ? undefined : context.actions.refreshGamesWithoutScores}
    />
  );
}

/**
 * Everything a row needs beyond its game is passed through from the list, including the screen
 * context that openScore takes.
 */
type GameRowProps = Omit<GamesWithoutScoresProps, 'season'> & { game: EventRecord };

function GameRow({ game, onOpen, ...context }: GameRowProps) {
  const s = useStyles();
  const { secondaryText } = useTheme();
  const isNarrow = useIsNarrow();
  const { actions, navigator } = context;
  const { id, title, location } = game;
  // Shared by the row and its title. The innermost pressable takes the touch, so a press on the
  // title runs this once and a press on the location link doesn't run it at all. The event is
  // selected before navigation starts, since openScore is given just the id.
  const open = () => {
    onOpen(id);
    actions.selectEvent(game);
    void openScore(context, { gameId: id });
  };
  return (
    // The row holds a link, so for screen readers only the title opens the game.
    <Pressable accessible={false} tabIndex={-1} style={({ pressed }) => [s.row, pressed && s.pressed]} onPress={open}>
      <View style={[s.line, isNarrow && s.wrapped]}>
        <Text style={[s.detail, s.date, !isNarrow && s.column]}>{formatEventDateWithoutEnd(game)}</Text>
        {location && (
          <Pressable
            role="link"
            style={s.location}
            onPress={() => navigator.push('location', { entryId: location.id })}
          >
            <Icon name="place" size={14} color={secondaryText} />
            <Text numberOfLines={1} style={s.detail}>
              {location.name}
            </Text>
          </Pressable>
        )}
      </View>
      <Text role="button" style={s.title} onPress={open}>
        {title}
      </Text>
    </Pressable>
  );
}

/**
 * Later styles win in the row's arrays: date sets flexShrink back to 0 over detail's 1, so a long
 * location name is cut short rather than the date. On wide layouts the 160 minimum lines up the
 * locations behind shorter dates. On narrow ones the line may wrap, and rowGap 0 drops the 8 gap
 * between its rows, leaving the 7 of padding on each item to space them.
 */
const useStyles = styles((colors) => ({
  row: {
    paddingHorizontal: 16,
    paddingTop: 4,
    paddingBottom: 14,
    backgroundColor: colors.content,
    borderBottomWidth: 1,
    borderBottomColor: colors.divider,
  },
  pressed: { opacity: 0.6 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  wrapped: { flexWrap: 'wrap', rowGap: 0 },
  detail: { flexShrink: 1, fontSize: 13, lineHeight: 18, color: colors.secondaryText },
  date: { flexShrink: 0, paddingVertical: 7 },
  column: { minWidth: 160 },
  location: { flexShrink: 1, maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 2, paddingVertical: 7 },
  title: { fontSize: 16, lineHeight: 22, fontWeight: '700', color: colors.gameTitle },
}));
