/*
 * Edits which lineup players stand on the pitch and where. The changes go into formations.formData
 * of the store, and only saving sends them to the server. The bench lists those of the lineup who
 * aren't in that data, so placing or removing a player moves him between bench and pitch without
 * any state here. Goals are the exception: they go through the goal form and belong to the score.
 */
import { type ComponentRef, useRef } from 'react';
import { useWindowDimensions, View } from 'react-native';
import type { LineupEntry } from '@/api/records';
import { showActionSheet } from '@/components/dialogs/dialogs';
import { Form } from '@/components/layout/Form';
import type { ScrollView } from '@/components/layout/ScrollView';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useLastShown } from '@/navigation/useLastShown';
import { useRecordForm } from '@/navigation/useRecordForm';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { openEntryForm } from '@/screens/shared/scoreEntries/entryActions';
import { SavingNotice } from '@/screens/shared/scoreEntries/SavingNotice';
import { useGame } from '@/screens/shared/scoreEntries/useGame';
import { useOtherScorers } from '@/screens/shared/scores/useOtherScorers';
import { sportFamily } from '@/sports/families';
import type { PlacedPlayer } from '@/store/football/formations';
import { useStore } from '@/store/kit/hooks';
import { goalKind } from '../entries/kinds';
import { Bench } from './Bench';
import { DraggablePlayer } from './DraggablePlayer';
import { formationLayout, getDefaultPosition, standApart } from './formationLayout';
import { Pitch } from './Pitch';

/** Places the lineup's players on the pitch. */
export const EditFormation: Screen<{ gameId: number }> = ({ route: { gameId }, ...context }) => {
  const { actions, getState, navigator } = context;
  const { game: loaded, placeholder } = useGame(context, gameId);
  const game = useLastShown('game', loaded, { onlyIfTyped: true });
  const placed = useStore(({ formations }) => formations.formData);
  const layout = formationLayout(useWindowDimensions());
  const page = useRef<ComponentRef<typeof ScrollView>>(null);
  // The form data is filled from the formation that load fetches for this game.
  useRecordForm('formations', gameId, {
    fill: () => actions.setFormationFormData(gameId),
    load: () => actions.fetchFormations(gameId),
  });
  useOtherScorers(() => actions.fetchFormations(gameId));
  const { save } = useSave({
    keys: ['formations.formData'],
    isSingle: true,
    send: () => actions.updateFormations(gameId),
  });
  useTopBar({ right: [{ text: 'saveNavButton', disabled: !game }], onPressAction: save });
  // This return has to stay below the hooks, which must run in the same order on every render.
  if (!game) return placeholder;

  const { pitch } = sportFamily(game.score);
  const lineup = game.score.lineupsByTypes?.player ?? [];
  // With players 1, 2 and 3 in the lineup and 2 on the pitch, the bench shows 1 and 3.
  const bench = lineup.filter(({ teamMemberId }) => !placed.some(({ playerId }) => playerId === teamMemberId));
  // Counted from the score, because the server counts only for the players of the saved formation.
  const goalsOf = ({ playerId }: PlacedPlayer) =>
    (game.score.goals ?? []).filter((goal) => !goal.ownGoal && goal.goalTeamMemberId.Int64 === playerId).length;

  // The number of players already placed picks the default position. It is read from the store at
  // the press rather than from the last render, so two quick presses don't get the same one.
  const place = ({ teamMemberId, userName, userProfileImage }: LineupEntry) =>
    actions.addFormation({
      gameId,
      playerId: teamMemberId,
      playerName: userName,
      playerProfileImage: userProfileImage.String,
      ...getDefaultPosition(layout, pitch, getState().formations.formData.length),
    });
  // Opens the goal form with this player as the scorer. Someone can be on the pitch but no longer
  // in the lineup; then an entry of just id and name takes his place.
  const addGoal = ({ playerId: teamMemberId, playerName }: PlacedPlayer) => {
    const kind = goalKind();
    const goal = lineup.find((entry) => entry.teamMemberId === teamMemberId) ?? { teamMemberId, userName: playerName };
    openEntryForm(context, game, kind, { ...kind.newForm(0, false), goal });
  };
  // A tap on a marker leads here. Removing a player changes only the form data, so it too needs a
  // save.
  const showActions = (player: PlacedPlayer) =>
    showActionSheet(player.playerName, [
      { text: t('addGoal'), run: () => addGoal(player) },
      { text: t('deleteFormation'), run: () => actions.deleteFormation(player.playerId) },
    ]);

  // Entries without a positive playerId get no marker, though they remain in the form data. Moves
  // are reported by playerId, so the order that standApart returns doesn't matter. Once the pitch
  // has its size, the page scrolls to its lower end.
  return (
    <>
      <Bench players={bench} onPlace={place} onAddLineups={() => navigator.push('selectLineups', { gameId })} />
      <Form ref={page} isFlush>
        <View style={{ alignItems: 'center' }}>
          <Pitch kind={pitch} layout={layout} onLayout={() => page.current?.scrollToEnd({ animated: false })}>
            {standApart(placed.filter(({ playerId }) => playerId > 0)).map((player) => (
              <DraggablePlayer
                key={player.playerId}
                player={{ ...player, goals: goalsOf(player) }}
                layout={layout}
                onMoved={(to) => actions.moveFormation(player.playerId, to)}
                onPress={() => showActions(player)}
              />
            ))}
          </Pitch>
        </View>
      </Form>
      <SavingNotice />
    </>
  );
};
