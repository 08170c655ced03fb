/*
 * Shows a game's plays by half innings under the line score, in one list with two ways in. The
 * score screen's page keeps the stored order and relies on plays already loaded, while the
 * recorder's log fetches plays and score itself and turns the order round. Both read the open game
 * and the same `baseballPlays` slice, so what either loads reaches the list through the store.
 */
import { useEffect } from 'react';
import { Text, View } from 'react-native';
import type { BaseballPlay, Pair } from '@/api/records';
import { EmptyNote } from '@/components/feedback/Empty';
import { type Group, List } from '@/components/lists/List';
import { locale, t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useOpenGame } from '@/screens/shared/scoreEntries/useGame';
import { teamNameOf } from '@/screens/shared/scores/GameSide';
import { enOrdinalNumberSuffix } from '@/sports/baseball';
import { only, useAppStore, useStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';
import { LineScore } from '../../score/LineScore';
import { isResultOnly } from '../../score/lineScore';
import { PlayRow } from './PlayRow';

/** The score screen's page of a recorded game's plays. That screen loads them. */
export const BaseballPlayByPlayPlays: Screen = () => <PlaysLog />;

/** The recorder's log, with the newest play on top. */
export function RecordedPlays({ gameId }: { gameId: number }) {
  const { actions } = useAppStore();
  // Neither request waits for the other, and both run again for another game.
  useEffect(() => {
    void actions.fetchBaseballPlays(gameId);
    void actions.reloadScore(gameId);
  }, [actions, gameId]);
  return <PlaysLog isNewestFirst />;
}

/**
 * Only neighbours are joined, so the plays must come sorted by half inning, in either direction. A
 * half inning that came up again later would start a second group with the same title.
 */
function toHalfInnings(plays: readonly BaseballPlay[]): Group<BaseballPlay>[] {
  const groups: { title: string; rows: BaseballPlay[] }[] = [];
  for (const play of plays) {
    const title = inningTitle(play.inning, play.half);
    const last = groups.at(-1);
    if (last?.title === title) last.rows.push(play);
    else groups.push({ title, rows: [play] });
  }
  return groups;
}

/**
 * The title also serves as the key when grouping, so it must differ between any two half innings
 * next to each other.
 */
const inningTitle = (inning: number, half: boolean) =>
  t('baseballInningTitle', {
    half: t(half ? 'baseballTopInningTitle' : 'baseballBottomInningTitle'),
    inning: locale.language === 'en' ? `${inning}${enOrdinalNumberSuffix(inning)}` : inning,
  });

/** Every play by half innings, below the line score. */
function PlaysLog({ isNewestFirst }: { isNewestFirst?: boolean }) {
  const s = useStyles();
  const { actions } = useAppStore();
  const game = useOpenGame();
  // The recorder lies over this page, and changes the rest of the slice with every tap.
  const plays = useStore(({ baseballPlays }) => only(baseballPlays, 'data', 'loaded', 'loading', 'error'));
  // This return has to stay below the hooks, as React needs the same hooks in each render.
  if (!game) return null;
  const { gameId, latter = false, usRun = 0, opponentRun = 0, scores } = game.score;
  // The team that bats first comes first. With `latter` set, 3 runs for us and 5 for the opponent
  // give [5, 3], in line with `ours` being the bottom row.
  const totals: Pair = latter ? [opponentRun, usRun] : [usRun, opponentRun];
  const innings = scores.slice(1);
  const refresh = () => {
    void actions.reloadScore(gameId);
    // Each way in reloads with its own action, the same one that the recorder's log uses when it
    // opens.
    void (isNewestFirst ? actions.fetchBaseballPlays(gameId) : actions.fetchBaseballPlaysByGameId(gameId));
  };
  // `reverse` works in place, so the plays are copied first; otherwise each render would turn
  // round the array in the store. In the group header, `half === latter` is true when the other
  // team bats: `half` is true for the top, and we bat in the bottom when `latter` is true.
  return (
    <List
      of={{ ...plays, loading: plays.loading && !plays.data.length }} // a reload leaves the plays in view
      groups={toHalfInnings(isNewestFirst ? [...plays.data].reverse() : plays.data)}
      groupHeader={({ title, rows }) => (
        <View style={s.header}>
          <Text role="heading" style={s.title}>
            {title}
          </Text>
          <Text numberOfLines={1} style={s.team}>
            {teamNameOf(game, rows[0]?.half === latter)}
          </Text>
        </View>
      )}
      row={(play) => <PlayRow play={play} isSecond={latter} />}
      top={
        <>
          <LineScore
            ours={latter ? 'bottom' : 'top'}
            innings={isResultOnly(innings, totals) ? [] : innings}
            totals={totals}
          />
          {plays.loaded && !plays.data.length && <EmptyNote text="emptyBaseballPlays" />}
        </>
      }
      onRefresh={refresh}
    />
  );
}

const useStyles = styles((colors) => ({
  header: { paddingHorizontal: 16, paddingTop: 16, paddingBottom: 8 },
  title: { fontSize: 16, lineHeight: 22, fontWeight: '700', color: colors.primaryText },
  team: { fontSize: 14, lineHeight: 19, color: colors.secondaryText },
}));
