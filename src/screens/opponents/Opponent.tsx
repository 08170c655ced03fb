/*
 * Loads one opponent into the store's single opponent record and picks the page body that suits
 * the team's sport. Until that record is the one the route asks for, the page shows a spinner or
 * an error. The top bar's menu adds a member, edits or deletes through opponentActions.
 */
import type { OpponentRecord } from '@/api/records';
import { confirm } from '@/components/dialogs/dialogs';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { type MenuItem, openMenu } from '@/components/menus/menu';
import { t } from '@/i18n/t';
import type { Screen, ScreenContext } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useTopBar } from '@/navigation/useTopBar';
import { sportFamily } from '@/sports/families';
import { isIndividual } from '@/sports/team';
import { useStore } from '@/store/kit/hooks';
import { OpponentWithoutScores } from './OpponentWithoutScores';
import { OpponentWithScores } from './OpponentWithScores';
import { addOpponentMember, deleteOpponent, editOpponent } from './opponentActions';

/** An opponent's page. */
export const Opponent: Screen<{ opponentId: number }> = ({ actions, getState, navigator, route }) => {
  const context = { actions, getState, navigator };
  const load = () => actions.fetchOpponent(route.opponentId);
  const isOwn = useOwnRecord('opponent', route.opponentId, { load });
  const { record: opponent, loaded, error } = useStore((state) => state.opponent);
  // Scores need a sport with a score card and a team that is not an individual. Otherwise the body
  // without scores is used.
  const hasResults = useStore(({ currentTeam: team }) => !!sportFamily(team).scoreCard && !isIndividual(team));
  const isShown = isOwn && loaded;
  // The empty list leaves the bar without buttons until the opponent is shown, so the menu cannot
  // act on a record that is not this page's.
  useTopBar({ right: isShown ? undefined : [], onPressMenu: () => openMenu(menuItems(context, opponent)) });

  if (isShown) {
    const Body = hasResults ? OpponentWithScores : OpponentWithoutScores;
    return <Body opponent={opponent} {...context} />;
  }
  // An error counts only if the record is this page's own, as the store may still hold another
  // opponent's.
  if (isOwn && error) return <ErrorView error={error} buttonText="retry" handleOnPress={load} />;
  return <LoadingSpinner />;
};

function menuItems(context: ScreenContext, opponent: OpponentRecord): MenuItem[] {
  const add: MenuItem = {
    label: 'opponentMenu.addOpponentMember',
    icon: 'person-add',
    action: () => addOpponentMember(context, opponent),
  };
  // Adding a member is offered only in sports that have opponent members. The other two items are
  // always there.
  return [
    ...(sportFamily(context.getState().currentTeam).hasOpponentMembers ? [add] : []),
    { label: 'opponentMenu.editOpponent', icon: 'edit', action: () => editOpponent(context, opponent) },
    {
      label: 'opponentMenu.deleteOpponent',
      icon: 'delete',
      danger: true,
      action: () => confirm(t('deleteOpponentConfirmation'), () => deleteOpponent(context, opponent), { danger: true }),
    },
  ];
}
