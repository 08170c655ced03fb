/*
 * Shows a game's saved formation, with buttons to edit, share or download it. GameFormation loads
 * the record and chooses between spinner, error, empty page and pitch; SavedFormation draws the
 * pitch and turns it into a picture. The formations part of the store is shared between games, so
 * its data may be shown only once it belongs to this one. Editing is left to another screen.
 */
import { type ComponentRef, useRef } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { ActionButton } from '@/components/buttons/ActionButton';
import { Empty } from '@/components/feedback/Empty';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { showSnackbar } from '@/components/feedback/snackbar';
import { Icon } from '@/components/icons/Icon';
import { ScrollView } from '@/components/layout/ScrollView';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { capture } from '@/platform/viewShot';
import type { Game } from '@/screens/shared/scoreEntries/entryKind';
import { useOpenGame } from '@/screens/shared/scoreEntries/useGame';
import { ScorePageButtons } from '@/screens/shared/scores/ScorePageButtons';
import { useOtherScorers } from '@/screens/shared/scores/useOtherScorers';
import { onPressShareFormation } from '@/screens/shared/sharing/share';
import { sportFamily } from '@/sports/families';
import { only, useStore } from '@/store/kit/hooks';
import { formationLayout, standApart, toPoints } from './formationLayout';
import { Pitch } from './Pitch';
import { describePlayer, PlayerMarker } from './PlayerMarker';

/** The score screen's page with the saved formation. */
export const Formations: Screen = (context) => {
  const game = useOpenGame();
  // Without an open game nothing is rendered, and so nothing is loaded.
  return game && <GameFormation {...context} game={game} />;
};

function GameFormation({ game, ...context }: ScreenContext & { game: Game }) {
  const { actions, navigator } = context;
  // The default lets a score without lineups be counted below like one with an empty set of them.
  const { gameId, lineupsByTypes = {} } = game.score;
  // One function serves the first load, the updates by other scorers and both retry buttons.
  const load = () => actions.fetchFormations(gameId);
  const isOwn = useOwnRecord('formations', gameId, { load });
  useOtherScorers(load);
  const { data, loaded, error } = useStore(({ formations }) => only(formations, 'data', 'loaded', 'error'));
  const edit = () => navigator.push('editFormation', { gameId });

  // Until the record is this game's and has loaded, there is nothing to draw. An error is shown
  // only if the record is this game's, since it could otherwise stem from another one; the spinner
  // covers the rest.
  if (!isOwn || !loaded)
    return (
      <>
        <ScorePageButtons />
        {isOwn && error ? <ErrorView error={error} buttonText="retry" handleOnPress={load} /> : <LoadingSpinner />}
      </>
    );
  // Here a formation has been loaded before, so a later failure only puts a notice above it. The
  // pitch needs both placed players and a lineup; if either is missing, the empty page offers the
  // editor.
  return (
    <>
      {!!error && <LoadFailedNotice error={error} onRetry={load} />}
      {data.length && Object.keys(lineupsByTypes).length ? (
        <SavedFormation {...context} game={game} onPressEdit={edit} />
      ) : (
        <>
          <ScorePageButtons />
          <Empty title="emptyFormationTitle" content="emptyFormationContent" button="editFormation" onPress={edit} />
        </>
      )}
    </>
  );
}

function SavedFormation(props: ScreenContext & { game: Game; onPressEdit: () => unknown }) {
  const { game, onPressEdit, actions, getState } = props;
  // Entries without a positive playerId are left out, as in the editor. If only such entries
  // exist, the pitch is drawn without players.
  const players = useStore(({ formations }) => formations.data.filter(({ playerId }) => playerId > 0));
  const layout = formationLayout(useWindowDimensions());
  // Points at the view around the pitch, so a picture holds the players and the logo but not the
  // page's buttons.
  const pitch = useRef<ComponentRef<typeof View>>(null);

  async function share() {
    // The team type falls back to "private" when the current team has none.
    const team = { id: game.event.teamId, teamType: getState().currentTeam.teamType ?? 'private' };
    // A capture that gives nothing ends in a message instead of an empty share. The download below
    // does the same with its own text.
    const picture = await capture(pitch);
    if (picture) await onPressShareFormation(team, game.event, game.score, picture);
    else showSnackbar('errorOccurred');
  }
  async function download() {
    const picture = await capture(pitch);
    if (picture) await actions.saveImage(picture);
    else showSnackbar('saveFail');
  }
  // The same share function runs from here and from the button at the top.
  const items = [
    { title: 'editFormation', letter: 'F', color: 1, run: onPressEdit },
    { title: 'shareFormation', letter: 'S', color: 2, run: share },
  ] as const;
  // The view is marked as not collapsable because React Native may otherwise drop a plain wrapper
  // from the native tree, and the capture would have no view to take. The logo lies inside the
  // pitch for the sake of the picture, and is hidden from screen readers.
  return (
    <>
      <ScorePageButtons buttons={['download', 'share']} onPressDownload={download} onPressShare={share} />
      <ScrollView contentContainerStyle={s.page}>
        <View ref={pitch} collapsable={false}>
          <Pitch kind={sportFamily(game.score).pitch} layout={layout}>
            <View aria-hidden style={s.logo}>
              <Icon name="KolvaneLogo" size={20} color="white" allowFontScaling={false} />
              <Text allowFontScaling={false} style={s.logoText}>
                Kolvane
              </Text>
            </View>
            {standApart(players).map((player) => {
              // The marker is positioned by its left and top edges in points, which are worked out
              // anew from the layout when the window changes.
              const { x: left, y: top } = toPoints(layout, player);
              return (
                <View
                  key={player.playerId}
                  accessible
                  role="img"
                  aria-label={describePlayer(player)}
                  style={{ position: 'absolute', left, top }}
                >
                  <PlayerMarker player={player} layout={layout} />
                </View>
              );
            })}
          </Pitch>
        </View>
      </ScrollView>
      <ActionButton icon="edit" name="formations" items={items} />
    </>
  );
}

/**
 * The logo's offsets are percentages, so it keeps its corner at any size of the pitch.
 */
const s = StyleSheet.create({
  page: { alignItems: 'center', paddingBottom: 88 },
  logo: { position: 'absolute', right: '6%', bottom: '4%', flexDirection: 'row', alignItems: 'center', gap: 4 },
  logoText: { fontSize: 13, fontWeight: '700', color: 'white' },
});
