/*
 * Shows a single MVP picked out of the game's loaded MVPs, with a menu to edit or delete it. The
 * route's ids select the MVP from the store, so a change saved in the form appears here without
 * new route parameters. The menu and the views for loading, failure and absence all hang on
 * whether that lookup finds something.
 */
import { Text } from 'react-native';
import { confirm } from '@/components/dialogs/dialogs';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { Form, Section } from '@/components/layout/Form';
import { openMenu } from '@/components/menus/menu';
import { t } from '@/i18n/t';
import { openMvpForm } from '@/navigation/openers/openMvpForm';
import type { Screen } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useTopBar } from '@/navigation/useTopBar';
import { GameMvpPlayerCard } from '@/screens/shared/scores/GameMvpPlayers';
import { only, useStore } from '@/store/kit/hooks';
import { findMvp, type GameMostValuablePlayer } from '@/store/scores/gameMvp';
import { styles } from '@/theme/theme';

/** One MVP, with the reason for the choice. */
export const GameMvpPlayerDetail: Screen<{ gameId: number; mvpId: number; playerId: number }> = ({
  route,
  ...context
}) => {
  const { actions, navigator } = context;
  const s = useStyles();
  const load = () => actions.fetchGameMvps(route.gameId);
  const isOwn = useOwnRecord('gameMvp', route.gameId, { load });
  const { data, loading, error } = useStore(({ gameMvp }) => only(gameMvp, 'data', 'loading', 'error'));
  // A saved scoreboard gives its MVPs new ids, so the route's mvpId can be outdated. The player's
  // id goes along as a second key.
  const mvp = findMvp(data, route.mvpId, route.playerId);

  const askToDelete = (shown: GameMostValuablePlayer) => {
    const remove = () => {
      // The page closes without waiting for the deletion's reply.
      actions.deleteGameMvp(shown);
      return navigator.pop();
    };
    confirm(t('deleteMvpConfirmation', { userName: shown.player.name }), remove, { danger: true });
  };
  useTopBar({
    right: mvp ? ['kebabMenu'] : [],
    onPressMenu: () =>
      mvp &&
      openMenu([
        { label: 'editMvp', icon: 'edit', action: () => openMvpForm(context, route.gameId, mvp.id) },
        { label: 'deleteMvp', icon: 'delete', danger: true, action: () => askToDelete(mvp) },
      ]),
  });

  // The order matters. An MVP that was found stays visible even when a reload runs or fails.
  // Without one, data that isn't this game's yet counts as loading, then an error offers a retry,
  // and only a finished load leads to "not found".
  if (!mvp && (!isOwn || loading)) return <LoadingSpinner />;
  if (!mvp && error) return <ErrorView error={error} buttonText="retry" handleOnPress={load} />;
  if (!mvp) return <ErrorView message={t('notFound')} />;
  return (
    <Form>
      <Section>
        <GameMvpPlayerCard item={mvp} size="large" />
      </Section>
      {!!mvp.note && (
        <Section>
          <Text selectable style={s.note}>
            {mvp.note}
          </Text>
        </Section>
      )}
    </Form>
  );
};

const useStyles = styles((colors) => ({
  note: {
    minHeight: 120,
    padding: 16,
    fontSize: 16,
    lineHeight: 24,
    color: colors.primaryText,
    backgroundColor: colors.content,
  },
}));
