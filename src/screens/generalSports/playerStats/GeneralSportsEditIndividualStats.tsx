/*
 * Edits one list of a game's player stats, field or goalie, chosen by the name of the route it was
 * opened under. Preparing the route begins the form, each tab writes its player's numbers to
 * formData in the store, and the done button sends them through updatePlayerGeneralStats. With no
 * players in the list, it shows an empty state that leads to a lineup screen instead.
 */
import { Empty } from '@/components/feedback/Empty';
import { TabPages } from '@/components/tabs/TabPages';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useOwnForm } from '@/navigation/useOwnForm';
import { useSave } from '@/navigation/useSave';
import { useTopBar } from '@/navigation/useTopBar';
import { emptyLineupsTexts } from '@/screens/shared/scores/emptyLineupsTexts';
import { useLineupQuestion } from '@/screens/shared/scores/useLineupQuestion';
import { useStore } from '@/store/kit/hooks';
import { restOfPlayerStats } from '@/store/scores/playerGeneralStats';
import { type PlayerGeneralStats, playersOf } from '@/store/scores/playerStatsForm';
import { getStatsWording } from './getStatsWording';
import { PlayerStatsPage } from './PlayerStatsPage';
import { useOwnPlayerStats } from './useOwnPlayerStats';

interface EditorParams {
  gameId: number;
  /** Whose tab it opens on. Default: the first. */
  playerId?: number;
}

const keys = ['playerGeneralStats.formData'] as const;
const emptyGoalieTexts = {
  title: 'emptyGoalieLineupsTitle',
  content: 'emptyGoalieLineupsContent',
  button: 'emptyGoalieLineupsButtonText',
} as const;

/** Corrects a game's field stats, or its goalie stats, with a tab for each player. */
export const GeneralSportsEditIndividualStats: Screen<EditorParams> = (context) => {
  const { actions, getState, navigator, route } = context;
  const { gameId } = route;
  const isGoalie = route.name === 'goalieEditIndividualStats';
  const list = isGoalie ? 'goalieStats' : 'stats';
  const { score, rows, placeholder } = useOwnPlayerStats(context, gameId);
  const isDeleting = useStore((s) => s.playerGeneralStats.deleting);
  const form = useOwnForm(keys);
  const { save } = useSave({ keys, restOf: restOfPlayerStats, send: () => actions.updatePlayerGeneralStats(gameId) });

  const askAboutLosses = useLineupQuestion(context, gameId);
  // Reads the store at the time of the call, since a render's copy could be out of date after an
  // awaited delete.
  const hasEdits = () => Object.values(getState().playerGeneralStats.formData).some(Boolean);
  useTopBar({
    right: [{ text: 'doneNavButton', disabled: !score || isDeleting }],
    // With nothing typed there is nothing to send, so the form just closes.
    onPressAction: () => (hasEdits() ? save() : form.close()),
  });

  function onPressDelete({ player }: PlayerGeneralStats) {
    const remove = async () => {
      const { ok } = await actions.deletePlayerGeneralStats(gameId, player);
      // Closing would lose what was typed for the other players.
      if (ok && form.isInView() && !hasEdits()) form.close();
    };
    const question = t(getStatsWording(getState()).removeConfirmation, { userName: player.name });
    return askAboutLosses([player.teamMemberId], remove, question);
  }

  // This return has to stay below the hooks above, which must run in the same order on each
  // render.
  if (!score) return placeholder;
  const players = playersOf(rows, list);
  if (!players.length) {
    // Goalies are picked from the lineup, so a game without one goes to selectLineups first, with
    // selectGoalieLineups set when goalies are wanted.
    const addPlayers = () =>
      isGoalie && score.lineups?.length
        ? navigator.push('selectGoalieLineups', { gameId })
        : navigator.push('selectLineups', { gameId, selectGoalieLineups: isGoalie });
    return <Empty {...(isGoalie ? emptyGoalieTexts : emptyLineupsTexts)} onPress={addPlayers} />;
  }
  const pages = players.map((row) => ({
    id: String(row.player.id),
    title: row.player.name,
    content: (
      <PlayerStatsPage
        row={row}
        list={list}
        entry={score.lineups?.find(({ teamMemberId }) => teamMemberId === row.player.teamMemberId)}
        isBusy={isDeleting}
        onPressDelete={() => onPressDelete(row)}
      />
    ),
  }));
  // findIndex gives -1 when playerId is absent or not among these players, and Math.max then turns
  // it into 0, the first tab.
  const first = players.findIndex(({ player }) => player.id === route.playerId);
  return <TabPages pages={pages} first={Math.max(first, 0)} />;
};
GeneralSportsEditIndividualStats.prepare = ({ actions, route }) => actions.beginPlayerGeneralStatsForm(route.gameId);
