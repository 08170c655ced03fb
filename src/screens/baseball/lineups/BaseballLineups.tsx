/*
 * Runs the lineup steps of setting up a game, one for our team and one for the opponent.
 * `useLineupForm` supplies the rows, `LineupList` edits them, and the top bar's button leads on to
 * the positions, or past them if there is nobody to place.
 */
import { View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { showSnackbar } from '@/components/feedback/snackbar';
import { PageHeader } from '@/components/layout/PageHeader';
import type { Screen, ScreenProps } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import type { LineupSide } from '@/store/baseball/lineups';
import type { SetUpStep } from '../setUp/steps';
import { useSaveLineup } from '../setUp/useSaveLineup';
import { useLineupForm } from '../useLineupForm';
import { LineupList } from './LineupList';

/**
 * The least number of rows to go on with, unless the game is a box score.
 */
const BATTERS = 9;

const headers = {
  us: { title: 'baseballLineups', step: [2, 5] },
  opponent: { title: 'baseballOpponentLineups', step: [4, 5] },
} as const;

/** Puts a new game's batting order together. The next step saves it, with the positions. */
function LineupsStep({ side, route, ...context }: ScreenProps<SetUpStep> & { side: LineupSide }) {
  const { navigator } = context;
  const { gameId, mode } = route;
  const isOurs = side === 'us';
  const isBoxScore = mode === 'BoxScore';
  const lineup = useLineupForm(context, side, gameId);
  const { rows, placeholder } = lineup;

  // A box score can do without the opponent's positions, and without its lineup.
  const skip = useSaveLineup(context, side, gameId, () => navigator.push('baseballScoreBoard', { gameId }));
  // With 8 rows a game that isn't a box score stays here and shows the error. A box score goes on
  // with 8. With none it skips, which can happen for the opponent alone, as our empty lineup has
  // no button.
  function next() {
    if (!isBoxScore && rows.length < BATTERS) return showSnackbar('errorBattingOrderNumber');
    if (!rows.length) return skip();
    // `mode` has to travel along, because the step reads it from its route to choose its rules.
    return navigator.push(isOurs ? 'baseballPositions' : 'baseballOpponentPositions', { gameId, mode });
  }
  const hasNext = !isOurs || rows.length > 0;
  useTopBar({
    right: hasNext ? [{ text: 'nextNavButton', disabled: !!placeholder }] : [],
    onPressAction: next,
  });

  return (
    <View style={{ flex: 1 }}>
      <LineupList {...context} lineup={lineup} gameId={gameId} top={<PageHeader {...headers[side]} />} />
      {!isOurs && isBoxScore && rows.length > 0 && <Button type="flat" text="skip" onPress={skip} />}
    </View>
  );
}

export const BaseballLineups: Screen<SetUpStep> = (props) => <LineupsStep {...props} side="us" />;
export const BaseballOpponentLineups: Screen<SetUpStep> = (props) => <LineupsStep {...props} side="opponent" />;
