/*
 * Runs the live counter of one game. A tap on a button becomes a play: an opponent's stat is
 * recorded at once, while other plays first open the picker, which lies over the counter and
 * returns the play completed. The recorder sends plays in the background and feeds the footer, so
 * scoring goes on while earlier plays are being saved. The picked play decides what is visible,
 * what the top bar offers and whether the picker's input is kept. On unmount the recorder is
 * closed, and it then refreshes the lists if something was saved.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import { alert } from '@/components/dialogs/dialogs';
import { useAcceptsTaps } from '@/components/dialogs/useAcceptsTaps';
import { Hideable } from '@/components/layout/Hideable';
import { ScrollView } from '@/components/layout/ScrollView';
import { useHasPainted } from '@/components/layout/screenOpening';
import { Tabs } from '@/components/tabs/Tabs';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useInput } from '@/navigation/useInput';
import { useOwnForm } from '@/navigation/useOwnForm';
import { useTopBar } from '@/navigation/useTopBar';
import { ActionType, addUserActivity } from '@/platform/analytics';
import type { Game } from '@/screens/shared/scoreEntries/entryKind';
import { useGame } from '@/screens/shared/scoreEntries/useGame';
import { generalSportsScoreTitle } from '@/sports/scoreHelpers';
import { column } from '@/theme/layoutMetrics';
import { styles } from '@/theme/theme';
import { createDoubleTapCheck } from '@/utils/createDoubleTapCheck';
import { periodLabelOf } from '../entries/generalEntry';
import { showScoreScreen } from '../goal/showScoreScreen';
import { CounterFooter } from './CounterFooter';
import { CounterHeader, type PressItem, SideButtons } from './CounterSides';
import { createRecorder } from './createRecorder';
import { GeneralSportSelectMember, PLAYER_PATH } from './GeneralSportSelectMember';
import { lastPeriodOf, type Play } from './plays';

interface PlayByPlayParams {
  gameId: number;
  /** It is in a modal, which DONE closes. */
  isModal?: boolean;
}

/** The live counter: records a goal sport's points, misses and stats while the game is played. */
export const GeneralSportPlayByPlay: Screen<PlayByPlayParams> = ({ route: { gameId, isModal }, ...context }) => {
  const { actions, getState, navigator } = context;
  const { game, placeholder } = useGame(context, gameId);
  // Created once for the life of the screen, as the recorder holds the running writes and the
  // failures. A new one on a later render would lose track of them.
  const [recorder] = useState(() => createRecorder(context));
  // The team at opening time. When late writes end after the counter has closed, the lists are
  // fetched only if this team is still the current one.
  const [teamId] = useState(() => getState().currentTeam.id);
  const [pickerPlay, setPickerPlay] = useInput<Play | undefined>('play', undefined);
  // Not read from the store again, because any score page that opens resets the store's period.
  const [period, setPeriod] = useState(() => pickerPlay?.period || getState().period);
  // If none was chosen, the game has got this far. The tab then stays, whatever other scorers enter.
  if (game && !period) setPeriod(lastPeriodOf(game.score) || 1);
  // An effect event sees the latest game without being a dependency. The effect below therefore
  // depends on whether there is a game, not on which object it is, so a reload of the score
  // doesn't offer the same unsaved plays again.
  const restore = useEffectEvent(() => game && void recorder.restore(game));
  const hasGame = !!game;
  useEffect(() => {
    if (hasGame) restore();
  }, [hasGame]);
  const { keepSaved } = useOwnForm([PLAYER_PATH]);
  useEffect(() => {
    if (!pickerPlay) keepSaved(); // what was picked belongs to a play that was sent or taken back
  }, [pickerPlay, keepSaved]);
  const [isSecondTap] = useState(createDoubleTapCheck);
  // The picker is mounted once the screen has painted, so it doesn't delay the counter. A play
  // that is already picked mounts it at once.
  const hasPicker = useHasPainted();
  // While this is false, the transparent view rendered last lies over both counter and picker and
  // takes the taps meant for them.
  const acceptsTaps = useAcceptsTaps(!!pickerPlay);

  // A play reloads the score alone. The lists and the players' stats catch up when the counter has closed.
  const close = useEffectEvent(() =>
    recorder.close(() => getState().currentTeam.id === teamId && actions.fetchScoreWithEvents(gameId)),
  );
  // The empty dependency list makes this cleanup run on unmount, not between renders.
  useEffect(() => () => close(), []);

  // The screen closes without waiting for the writes, so a slow connection doesn't hold it up. The
  // notification follows when they have ended, unless the store has moved on to another game's
  // score. In a modal, the dismissal is awaited first because showScoreScreen looks at the route
  // on top.
  async function onPressAction() {
    void recorder.whenSent().then(() => getState().score.subject === gameId && actions.notifyScoreUpdated());
    if (!isModal) return navigator.pop();
    await navigator.dismissModal();
    showScoreScreen(navigator);
  }
  useTopBar(
    pickerPlay
      ? {
          title: generalSportsScoreTitle(pickerPlay.item.name),
          left: ['back'],
          right: [],
          // Leaves the picker for the counter. The play is dropped without being recorded.
          onPressBack: () => setPickerPlay(undefined),
        }
      : { onPressAction },
  );

  // The counter reads its own state; the store's copy is what a counter opened later starts from.
  function selectPeriod(next: number) {
    setPeriod(next);
    actions.change('period', next);
  }

  function record(play: Play, component: string) {
    if (!game) return;
    recorder.record(game, play);
    const [target, result] = [`Match:${gameId}`, `SportId:${game.score.sportId}`];
    void addUserActivity('GeneralSportPlayByPlay', component, target, ActionType.None, result, true);
  }

  // The double tap check comes first, so that an ignored second tap doesn't hide the notice, and
  // the CANCEL in it, of the play just recorded. It covers opponent stats alone because these are
  // sent without the picker; a second tap on another button would at most pick the play anew.
  function onPressPlay(play: Play, event: GestureResponderEvent) {
    if (play.isOpponent && play.item.type === 'statsCriteria' && isSecondTap(play.item.name, event)) return;
    recorder.hideNotice();
    if (play.isOpponent && !game?.event.opponent) return alert(t('label.gameHasNoOpponent'));
    if (play.isOpponent && play.item.type === 'statsCriteria')
      return record(play, 'scores/modalSheets/GeneralSportPlayByPlay');
    // Empties the entry form before the picker shows, or the player chosen for an earlier play
    // would still be selected.
    actions.setScoreEntryFormData({});
    setPickerPlay(play);
  }

  // The play arrives with its result and player filled in. Clearing the picked play brings the
  // counter back into view, whatever becomes of the write.
  function onRecordPicked(play: Play) {
    setPickerPlay(undefined);
    record(play, 'scores/GeneralSportSelectMember');
  }

  return (
    <>
      <Hideable isHidden={!!game && !!pickerPlay} style={{ flex: 1 }}>
        {placeholder ?? <Counter game={game} period={period} onSelectPeriod={selectPeriod} onPressPlay={onPressPlay} />}
        <CounterFooter recorder={recorder} />
      </Hideable>
      {game && (hasPicker || pickerPlay) && (
        <GeneralSportSelectMember {...context} game={game} play={pickerPlay} onRecord={onRecordPicked} />
      )}
      {!acceptsTaps && <View collapsable={false} style={StyleSheet.absoluteFill} />}
    </>
  );
};

interface CounterProps {
  game: Game;
  period: number;
  onSelectPeriod: (period: number) => void;
  onPressPlay: (play: Play, event: GestureResponderEvent) => unknown;
}

/**
 * Derives the period tabs from the stored scores, whose length is one more than the number of
 * periods. With 5 entries, 4 periods are stored: period 2 chosen shows 4 tabs, period 4 chosen
 * shows 5.
 */
function Counter({ game, period: chosenPeriod, onSelectPeriod, onPressPlay }: CounterProps) {
  const s = useStyles();
  const storedCount = (game.score.scores ?? []).length - 1;
  // The server lists extra time only when it has points. So the last period is always followed by another.
  const count = storedCount > 0 ? Math.max(storedCount, chosenPeriod + 1) : 0;
  const labels = Array.from({ length: count }, (_, i) => periodLabelOf(game)(i + 1));
  const period = Math.min(chosenPeriod, count);
  // isMade is a starting value: the picker replaces it, and an opponent's stat is recorded with it
  // as it is.
  const onPress: PressItem = (item, isOpponent, event) =>
    onPressPlay({ item, period, isOpponent, isMade: true }, event);

  // Without stored periods there is nothing to assign a play to, so the header stands alone, with
  // no tabs or buttons.
  if (!labels.length)
    return (
      <ScrollView style={s.page} contentContainerStyle={column}>
        <CounterHeader game={game} />
      </ScrollView>
    );
  // Sticky index 1 is the place of the tabs among the children, so it must follow if something is
  // put before them. Tabs count from 0 and periods from 1, hence the shifts by one.
  return (
    <ScrollView style={s.page} contentContainerStyle={column} stickyHeaderIndices={[1]}>
      <CounterHeader game={game} />
      <Tabs items={labels} selected={period - 1} onSelect={(index) => onSelectPeriod(index + 1)} />
      <SideButtons game={game} isOpponent={false} onPress={onPress} />
      <SideButtons game={game} isOpponent onPress={onPress} />
    </ScrollView>
  );
}

const useStyles = styles((colors) => ({ page: { backgroundColor: colors.background } }));
