import type { RootState, Thunk } from '../kit/types';
import { loadStats, type StatsType, statsTypes, withTypedStats } from './boxScoreRows';
import type { GameMvpState } from './gameMvp';
import { type ScoreForm, scoreEdits } from './scoreForm';

/** By id, who has left a lineup, and who has no stats of one kind any more. */
type LostPlaces = Record<StatsType | 'entries' | 'members', readonly number[]>;

function withoutLost(form: ScoreForm, lost: LostPlaces): ScoreForm {
  const { stats } = form.data;
  const rows = statsTypes.map((type) => [type, stats?.[type].filter((row) => !lost[type].includes(row.playerId))]);
  const typed = withTypedStats(form.original.stats ?? loadStats(), Object.fromEntries(rows), form.original.stats);
  const players = Object.entries(scoreEdits(form).resultPlayers).filter(([, it]) => lost.entries.includes(it.Int64));
  const nobody = Object.fromEntries(players.map(([slot]) => [slot, { Valid: false, Int64: 0 }]));
  return {
    ...form,
    data: { ...form.data, stats: stats && typed },
    baseballResultPlayer: { ...form.baseballResultPlayer, ...nobody },
  };
}
/** A saved MVP stays. */
const withoutLostMvps = ({ formData, original }: GameMvpState, { members }: LostPlaces) =>
  formData.filter(
    ({ player }) => !members.includes(player.teamMemberId) || original.some((row) => row.player.id === player.id),
  );

/**
 * Drops what was entered on the game's scoreboard for those who have lost their places. It is for a lineup that the user
 * has saved, and has agreed to that. Whom others take out is told instead.
 */
export const forgetLostPlaces =
  (gameId: number, lost: LostPlaces): Thunk<void> =>
  (_dispatch, getState, actions) => {
    const forget = (path: '' | `unsavedScoreBoards.${number}.`, { scoreForm, gameMvp }: Partial<RootState> = {}) => {
      if (scoreForm?.data.gameId === gameId) actions.change(`${path}scoreForm`, withoutLost(scoreForm, lost));
      if (gameMvp?.subject === gameId) actions.change(`${path}gameMvp.formData`, withoutLostMvps(gameMvp, lost));
    };
    forget('', getState());
    forget(`unsavedScoreBoards.${gameId}.`, getState().unsavedScoreBoards[gameId]);
  };
