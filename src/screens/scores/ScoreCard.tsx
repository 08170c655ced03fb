/*
 * Draws one game of a score list as a card. The current team picks one of four bodies, which all
 * take the same props, so the choice is a plain lookup. A press on the body opens the score
 * through the given context. The reactions stand below, outside the pressable part, and get a
 * title made of the game's title and day.
 */
import { Pressable, View } from 'react-native';
import type { ScoreListItem } from '@/api/records';
import { CardTitleContext } from '@/components/cards/cardTitle';
import { openScore } from '@/navigation/openers/openScore';
import type { ScreenContext } from '@/navigation/screen';
import { PublishStatusChip } from '@/screens/shared/publishing/PublishStatusChip';
import { ReactionBoard } from '@/screens/shared/scores/ReactionBoard';
import { sportFamily } from '@/sports/families';
import { isIndividual } from '@/sports/team';
import { useStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';
import { formatDay } from '@/utils/dates';
import {
  GeneralSportsScoreCard,
  HorizontalScoreCard,
  IndividualSportsScoreCard,
  VerticalScoreCard,
} from './scoreCards';

const bodies = {
  individual: IndividualSportsScoreCard,
  horizontal: HorizontalScoreCard,
  vertical: VerticalScoreCard,
  general: GeneralSportsScoreCard,
};

interface ScoreCardProps {
  score: ScoreListItem;
  /** In a tournament's own list its name is left out. */
  byTournament?: boolean;
  context: ScreenContext;
}

/** A game in a list of scores, laid out for the team's sport. */
export function ScoreCard({ score, byTournament, context }: ScoreCardProps) {
  const s = useStyles();
  const family = useStore(({ currentTeam }) => sportFamily(currentTeam));
  const individual = useStore(({ currentTeam }) => isIndividual(currentTeam));
  // An individual team comes before its family: even where the family names 'horizontal', it gets
  // the individual body. Otherwise the family's `scoreCard` decides, and a family that names none
  // falls back to 'general'.
  const Body = bodies[individual ? 'individual' : (family.scoreCard ?? 'general')];
  return (
    <View style={s.card}>
      <Pressable
        role="button"
        style={({ pressed }) => [s.body, pressed && s.pressed]}
        onPress={() => openScore(context, { gameId: score.gameId, scoreId: score.id })}
      >
        <Body score={score} family={family} tournamentName={byTournament ? undefined : score.gameTournament?.name} />
        <View style={s.chip}>
          <PublishStatusChip iconOnly level={score.publishLevel} />
        </View>
      </Pressable>
      <CardTitleContext value={`${score.gameTitle}, ${formatDay(score.gameStartsAt, '/')}`}>
        <ReactionBoard score={score} {...context} />
      </CardTitleContext>
    </View>
  );
}

/**
 * The chip is placed absolutely and takes no room in the layout, so each body has to keep its own
 * top right corner free, or its text would run under the chip.
 */
const useStyles = styles((colors) => ({
  card: { marginTop: 8, backgroundColor: colors.content },
  body: { paddingHorizontal: 16, paddingVertical: 12 },
  pressed: { opacity: 0.6 },
  chip: { position: 'absolute', top: 8, right: 12 },
}));
