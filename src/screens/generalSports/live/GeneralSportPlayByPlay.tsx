import { useEffect, useEffectEvent, useState } from 'react';
import { ScrollView } from 'react-native';
import { alert } from '@/components/dialogs/dialogs';
import { Tabs } from '@/components/tabs/Tabs';
import { t } from '@/i18n/t';
import { usePreload } from '@/navigation/Embedded';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { ActionType, addUserActivity } from '@/platform/analytics';
import type { Game } from '@/screens/shared/scoreEntries/entryKind';
import { useGame } from '@/screens/shared/scoreEntries/useGame';
import { styles } from '@/theme/theme';
import { periodLabelOf } from '../entries/common';
import { showScoreScreen } from '../goal/showScoreScreen';
import { CounterFooter } from './CounterFooter';
import { CounterHeader, SideButtons } from './CounterSides';
import { createRecorder, type Recorder } from './createRecorder';
import type { CounterItem, Play } from './plays';

interface PlayByPlayParams {
  gameId: number;
  /** It is in a modal, which DONE closes. */
  isModal?: boolean;
}

/** The live counter: records a goal sport's points, misses and stats while the game is played. */
export const GeneralSportPlayByPlay: Screen<PlayByPlayParams> = ({ route: { gameId, isModal }, ...context }) => {
  const { actions, getState, navigator } = context;
  const { game, placeholder } = useGame(context, gameId);
  const [recorder] = useState(() => createRecorder(actions));
  const [teamId] = useState(() => getState().currentTeam.id);
  usePreload('GeneralSportSelectMember');

  // A play reloads the score alone. The lists and the players' stats catch up when the counter has closed.
  const close = useEffectEvent(() =>
    recorder.close(() => getState().currentTeam.id === teamId && actions.fetchScoreWithEvents(gameId)),
  );
  useEffect(() => () => close(), []);

  async function onPressAction() {
    void recorder.whenSent().then(() => getState().score.subject === gameId && actions.notifyScoreUpdated());
    if (!isModal) return navigator.pop();
    await navigator.dismissModal();
    showScoreScreen(navigator);
  }
  useTopBar({ onPressAction });

  return (
    <>
      {placeholder ?? <Counter {...context} game={game} recorder={recorder} />}
      <CounterFooter recorder={recorder} onReload={() => actions.refreshScore(gameId)} />
    </>
  );
};

function Counter({ game, recorder, actions, getState, navigator }: ScreenContext & { game: Game; recorder: Recorder }) {
  const s = useStyles();
  const { gameId, sportId, scores = [] } = game.score;
  const labels = scores.slice(1).map((_, i) => periodLabelOf(game)(i + 1));
  // Not read from the store again, because any score page that opens resets the store's period.
  const [chosenPeriod, setChosenPeriod] = useState(() => getState().period || 1);
  const period = Math.min(chosenPeriod, labels.length);
  function selectTab(index: number) {
    setChosenPeriod(index + 1);
    actions.change('period', index + 1);
  }

  function record(play: Play, component: string) {
    recorder.record(game, play);
    const [target, result] = [`Match:${gameId}`, `SportId:${sportId}`];
    void addUserActivity('GeneralSportPlayByPlay', component, target, ActionType.None, result, true);
  }

  function onPress(item: CounterItem, isOpponent: boolean) {
    recorder.hideNotice();
    if (isOpponent && !game.event.opponent) return alert(t('label.gameHasNoOpponent'));
    const play = { item, period, isOpponent, isMade: true };
    if (isOpponent && item.type === 'statsCriteria') return record(play, 'scores/modalSheets/GeneralSportPlayByPlay');
    actions.setScoreEntryFormData({});
    return navigator.push('generalSportSelectMember', {
      item,
      isOpponent,
      onRecord: (result) => record({ ...play, ...result }, 'scores/GeneralSportSelectMember'),
    });
  }

  if (!labels.length)
    return (
      <ScrollView style={s.page}>
        <CounterHeader game={game} />
      </ScrollView>
    );
  return (
    <ScrollView style={s.page} stickyHeaderIndices={[1]}>
      <CounterHeader game={game} />
      <Tabs items={labels} selected={period - 1} onSelect={selectTab} />
      <SideButtons game={game} isOpponent={false} onPress={onPress} />
      <SideButtons game={game} isOpponent onPress={onPress} />
    </ScrollView>
  );
}

const useStyles = styles((colors) => ({ page: { backgroundColor: colors.background } }));
