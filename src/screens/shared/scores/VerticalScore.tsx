/*
 * Shows a game's totals as two rows: ours takes its name and logo from the store, the opponent's
 * comes from the props. One result, reckoned from our side, picks the text colours of both.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Avatar } from '@/components/icons/Avatar';
import { TeamLogo } from '@/components/icons/TeamLogo';
import { only, useStore } from '@/store/kit/hooks';
import { calculateResult, type GameResult, useResultStyles } from './gameResult';

/** A line for each team with its runs. The team that batted first is on top. */
export function VerticalScore({ game, opponentName }: { game: GameResult; opponentName: string }) {
  const colors = useResultStyles();
  const team = useStore(({ currentTeam }) => only(currentTeam, 'name', 'logo'));
  // With totals of 5 and 3 this is 'Win', so `usWin` and `opponentWin` apply, and the latter has
  // the losing colour. A missing total counts as 'Draw'.
  const result = calculateResult(game.totals);
  const us = (
    <View key="us" style={s.row}>
      <TeamLogo {...team} size={30} />
      <Text numberOfLines={2} style={[s.name, colors[`us${result}`]]}>
        {team.name}
      </Text>
      <Text style={[s.runs, colors[`us${result}`]]}>{game.totals[0]}</Text>
    </View>
  );
  const opponent = (
    <View key="opponent" style={s.row}>
      <Avatar text={opponentName} size={30} />
      <Text numberOfLines={2} style={[s.name, colors[`opponent${result}`]]}>
        {opponentName}
      </Text>
      <Text style={[s.runs, colors[`opponent${result}`]]}>{game.totals[1]}</Text>
    </View>
  );
  // The rows are returned as an array, so each needs its `key`, which also lets React move them
  // when `latter` changes.
  return game.latter ? [opponent, us] : [us, opponent];
}

const s = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, marginTop: 6 },
  name: { flex: 1, fontSize: 16, lineHeight: 22, fontWeight: '600' },
  runs: { fontSize: 26, lineHeight: 34, fontWeight: '700' },
});
