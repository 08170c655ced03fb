/*
 * Shows one past result against an opponent as a card that can be pressed. The current team's
 * sport family picks one of three layouts, and the game's stored score is first turned into the
 * `GameResult` that each of them takes. A tap opens the score in one of two ways, depending on
 * whether the card lies over a form.
 */
import { useContext } from 'react';
import { Pressable, Text, View } from 'react-native';
import { loadScore, openScore } from '@/navigation/openers/openScore';
import type { TabRoute } from '@/navigation/routes';
import type { ScreenContext } from '@/navigation/screen';
import { FormHostContext } from '@/navigation/useOwnForm';
import { sportFamily } from '@/sports/families';
import { useStore } from '@/store/kit/hooks';
import type { OpponentMatchScore } from '@/store/opponents/opponentMatchScores';
import { styles } from '@/theme/theme';
import { GeneralScore } from './GeneralScore';
import type { GameResult } from './gameResult';
import { HorizontalScore } from './HorizontalScore';
import { pointsOf } from './pointsOf';
import { ScoreDate, ScoreDetail } from './ScoreDate';
import { VerticalScore } from './VerticalScore';

interface OpponentScoreCardProps extends ScreenContext {
  game: OpponentMatchScore;
  opponentName: string;
  /** Keeps it apart from the card above. */
  hasGap?: boolean;
}

/** The result of one game against an opponent. A tap opens its score. */
export function OpponentScoreCard({ game, opponentName, hasGap, ...context }: OpponentScoreCardProps) {
  // The rest of the props, `context`, is what the openers need to load the score and to navigate.
  const s = useStyles();
  // The layout also decides where the game's title goes: beside the score in `general`, otherwise
  // as the last line of the details.
  const layout = useStore(({ currentTeam }) => sportFamily(currentTeam).scoreCard);
  const { gameId, gameTitle, startsAt, seasonName, tournamentName, weatherObservation: weather } = game;
  const result = gameResultOf(game);
  // The `!` presumes a host above the card. It is asked at the tap, not at rendering, so the
  // answer fits the moment the score is opened.
  const form = useContext(FormHostContext)!;
  const open = () => {
    const { navigator } = context;
    // The score replaces the tab's screens, since score and opponent lead to each other without end. But not a form.
    if (form.isOverForm()) return form.openOver(() => openScore(context, { gameId }));
    // Loading starts before the screens change and isn't awaited, so the score screen doesn't wait
    // for the answer to appear.
    void loadScore(context, gameId);
    // The first of the current routes names the tab, which is kept; its screens are replaced by
    // the score alone.
    return navigator.resetTo(navigator.getCurrentRoutes()[0]!.name as TabRoute, ['score']);
  };
  return (
    <Pressable role="button" style={({ pressed }) => [s.card, hasGap && s.gap, pressed && s.pressed]} onPress={open}>
      <View style={[s.details, layout === 'horizontal' && s.centred]}>
        <ScoreDate startsAt={startsAt} weather={weather && { ...weather, temp: weather.temperature }} />
        {!!(seasonName || tournamentName) && (
          <View style={[s.line, s.wrapped]}>
            <ScoreDetail text={seasonName} />
            <ScoreDetail text={tournamentName} />
          </View>
        )}
        {layout !== 'general' && <ScoreDetail text={gameTitle} />}
      </View>
      {layout === 'horizontal' && <HorizontalScore game={result} opponentName={opponentName} shootoutDecides />}
      {layout === 'vertical' && <VerticalScore game={result} opponentName={opponentName} />}
      {layout === 'general' && (
        <View style={s.line}>
          <Text numberOfLines={1} style={s.title}>
            {gameTitle}
          </Text>
          <GeneralScore game={result} />
        </View>
      )}
    </Pressable>
  );
}

/**
 * Brings a stored score into the form the layouts share. A game without a score gets empty totals,
 * so `GeneralScore` and `HorizontalScore` have no numbers to put beside their dash.
 */
function gameResultOf({ finalScore: score }: OpponentMatchScore): GameResult {
  if (!score) return { totals: [] };
  // Not every kind of score has the shoot-out fields, hence the `in` check before reading. The
  // flag must be set too: with it, 4 and 3 become `[4, 3]`, shown as "(4 - 3)" or "4 PK 3";
  // otherwise `shootout` is undefined and the layouts leave it out.
  const hasShootout = 'penaltyShootout' in score && score.penaltyShootout;
  return {
    totals: pointsOf(score),
    shootout: hasShootout ? [score.usPenaltyShootout, score.opponentPenaltyShootout] : undefined,
    latter: 'latter' in score && score.latter,
  };
}

const useStyles = styles((colors) => ({
  card: { paddingHorizontal: 16, paddingVertical: 12, backgroundColor: colors.content },
  gap: { marginTop: 8 },
  pressed: { opacity: 0.6 },
  details: { gap: 2 },
  centred: { alignItems: 'center' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8, maxWidth: '100%' },
  wrapped: { flexWrap: 'wrap', rowGap: 2 },
  title: { flex: 1, fontSize: 16, lineHeight: 22, fontWeight: '600', color: colors.primaryText },
}));
