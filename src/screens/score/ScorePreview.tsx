import { View } from 'react-native';
import { Avatar, avatarURL } from '@/components/icons/Avatar';
import { t } from '@/i18n/t';
import { AVATAR_SIZE, Side, useMatchupStyles } from '@/screens/shared/scores/GameMatchupCard';
import { ScoreSummary } from '@/screens/shared/scores/ScoreSummary';
import { sportFamily } from '@/sports/families';
import { getSportIconName } from '@/sports/sports';
import { only, useStore } from '@/store/kit/hooks';

/** The height of the tabs and the publish chip, which stand above the result once the score is there. */
const HEAD_HEIGHT = 80;

/** While a score loads: the result as its card in the scores tab has it. Nothing if no card has shown it. */
export function ScorePreview({ gameId }: { gameId: number }) {
  const s = useMatchupStyles();
  const team = useStore(({ currentTeam }) => only(currentTeam, 'name', 'logo', 'sportId'));
  const row = useStore(({ scores, tournamentScores }) =>
    [...scores.data.flatMap((season) => season.scores), ...tournamentScores.scores].find((it) => it.gameId === gameId),
  );
  if (!row) return null;
  const [us, them] = sportFamily(team).totals;
  const name = row.teamName || (team.name ?? '');
  return (
    <View testID="scorePreview" style={[s.card, s.sides, { paddingTop: HEAD_HEIGHT }]}>
      <Side name={name}>
        <Avatar size={AVATAR_SIZE} picture={avatarURL(team.logo)} text={name} />
      </Side>
      <View style={s.score}>
        <ScoreSummary isTotal label="-" pair={[row[us] ?? null, row[them] ?? null]} />
      </View>
      <Side name={row.gameOpponent?.name ?? t('tbd')}>
        <Avatar size={AVATAR_SIZE} icon={getSportIconName(team.sportId ?? 0)} />
      </Side>
    </View>
  );
}
