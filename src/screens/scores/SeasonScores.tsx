/*
 * Lists one season's games with its tournaments in a strip on top, and places the follower
 * suggestions among the rows. A tournament's card opens its own page, a pull refreshes scores and
 * suggestions together, and the end of the list fetches more of this season. The rows note how far
 * the list has been drawn, which decides where suggestions that come late are put.
 */
import { useCallback, useRef, useState } from 'react';
import { Pressable, Text } from 'react-native';
import { ScrollView } from '@/components/layout/ScrollView';
import { List } from '@/components/lists/List';
import { t } from '@/i18n/t';
import type { ScreenProps } from '@/navigation/screen';
import { FollowerSuggestCardList } from '@/screens/shared/followers/FollowerSuggestCardList';
import { useStore } from '@/store/kit/hooks';
import type { PagedSeason } from '@/store/scores/scores';
import { styles } from '@/theme/theme';
import { ScoreCard } from './ScoreCard';

/**
 * Shared with the scores tab, which shows the same words when there is no season at all.
 */
export const emptyScoresTexts = { title: 'emptyScoresTitle', content: 'emptyScoresContent' } as const;

/** A page of the scores tab: a season's tournaments, then its games. */
export function SeasonScores({ season, actions, getState, navigator }: { season: PagedSeason } & ScreenProps) {
  const s = useStyles();
  // Not taken from a `...props`: React's compiler would make `row` anew in each render, and all rows would render again.
  const context = { actions, getState, navigator };
  const { seasonId, scores, tournaments, moreError } = season;
  const refreshing = useStore((state) => state.scores.refreshing);
  // The strip of suggestions stands below the first game or, if it comes late, below those that are in view.
  const [stripAt, setStripAt] = useState(0);
  // The highest row index drawn so far. It is a ref because it is written while rows render, where
  // setting state would start another render.
  const lastDrawn = useRef(0);
  // Reads the ref when it is called, so the empty dependency list is enough and the function stays
  // the same between renders. If rows 0 to 6 are drawn when the suggestions come late, `stripAt`
  // goes from 0 to 6 and the strip moves below the seventh game.
  const moveStrip = useCallback(() => setStripAt(lastDrawn.current), []);
  // A missing list compares as `undefined > 0`, which is false like an empty one, so neither gives
  // a heading.
  const top = tournaments?.length > 0 && (
    <>
      <Text role="heading" style={s.heading}>
        {t('byTournament')}
      </Text>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={s.strip}>
        {tournaments.map((tournament) => (
          <TournamentCard
            key={tournament.id}
            name={tournament.name}
            onPress={() => navigator.push('byTournament', { seasonId, tournament })}
          />
        ))}
      </ScrollView>
    </>
  );
  // A page exists only for a season that the store already holds, hence the fixed `loaded`. The
  // only error passed on is the one from fetching more; a failed load or refresh is told above the
  // pages.
  return (
    <List
      of={{ loaded: true, refreshing, error: moreError, moreError }}
      rows={scores}
      row={(score, index) => {
        // Rows may render again in any order, so the value only grows: after row 6, drawing row 2
        // leaves it at 6.
        lastDrawn.current = Math.max(lastDrawn.current, index);
        return (
          <>
            <ScoreCard score={score} context={context} />
            {index === stripAt && <FollowerSuggestCardList isShowSeeAllButton onLate={moveStrip} {...context} />}
          </>
        );
      }}
      top={top}
      empty={emptyScoresTexts}
      hasActionButton
      onRefresh={() => [actions.refreshScores(), actions.refreshFollowerSuggestions()]}
      onEnd={() => actions.fetchMoreScores(seasonId)}
    />
  );
}

function TournamentCard({ name, onPress }: { name: string; onPress: () => void }) {
  const s = useStyles();
  return (
    <Pressable role="button" style={({ pressed }) => [s.chip, pressed && s.pressed]} onPress={onPress}>
      <Text numberOfLines={2} style={s.chipText}>
        {name}
      </Text>
    </Pressable>
  );
}

/**
 * Two lines of 19 make 38, which fits in the chip's minimum height of 50, so names of one and of
 * two lines give equally high chips at normal text size.
 */
const useStyles = styles((colors) => ({
  heading: {
    fontSize: 14,
    lineHeight: 20,
    fontWeight: '600',
    color: colors.secondaryText,
    margin: 16,
    marginBottom: 8,
  },
  strip: { gap: 8, paddingHorizontal: 16, paddingBottom: 8 },
  chip: {
    width: 150,
    minHeight: 50,
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 8,
    backgroundColor: colors.content,
  },
  pressed: { opacity: 0.6 },
  chipText: { fontSize: 14, lineHeight: 19, fontWeight: '700', textAlign: 'center', color: colors.primaryText },
}));
