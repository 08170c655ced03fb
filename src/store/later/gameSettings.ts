import type { GameOpponentPlayer, GamePlayer, GameSettings, ScoreSetting } from '@/api/records';
import { type Loads, loads } from '../kit/loads';
import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { ofEvent, ofTeam } from '../shared/subjects';

/** How the team's sport counts its points. */
type ScoreSettingState = Loads<Partial<ScoreSetting>>;
const initial = (): ScoreSettingState => ({ loaded: false, loading: false, data: {} });
const scoreSetting = slice('scoreSetting', initial, { ...loads<ScoreSettingState>(), CLEAR: initial });

export { scoreSetting as scoreSettingSlice };
export const clearScoreSetting = () => scoreSetting.CLEAR();
export const fetchScoreSettingIfNeeded = (_gameId?: number): Thunk =>
  read(scoreSetting, {
    when: ({ scoreSetting: { loaded, data }, currentTeam }) => !loaded || data.sportId !== currentTeam.sportId,
    begin: 'LOAD',
    ...ofTeam('scoreSettings'),
  });

interface GameSettingsState extends Loads<GameSettings> {
  formData: GameSettings;
  creating?: boolean;
  created?: boolean;
  updating?: boolean;
  updated?: boolean;
}
const defaultSettings: GameSettings = {
  competition: 'individual',
  teamCompetition: 'matchup',
  playerNum: 1,
  extraPeriod: false,
};
export const gameSettingsSlice = slice(
  'gameSettings',
  (): GameSettingsState => ({ loaded: false, data: defaultSettings, formData: defaultSettings }),
  {},
);

// The players of a game in an individual sport. Loading them also selects them in the event form.

type Players = Loads<GamePlayer[]>;
const players = slice('players', (): Players => ({ loaded: false, data: [] }), loads<Players>());

export { players as playersSlice };
export const fetchPlayers = (): Thunk =>
  read(players, {
    begin: 'LOAD',
    ...ofEvent('/players'),
    then: (rows, actions) =>
      actions.setSelectedPlayers(
        rows.map(({ playerId, playerName, playerProfileImage, ...row }) => ({
          ...row,
          id: playerId,
          userName: playerName,
          userProfileImage: { Valid: playerProfileImage !== '', String: playerProfileImage },
        })),
      ),
  });

type OpponentPlayers = Loads<GameOpponentPlayer[]>;
const opponentPlayers = slice(
  'opponentPlayers',
  (): OpponentPlayers => ({ loaded: false, data: [] }),
  loads<OpponentPlayers>(),
);

export { opponentPlayers as opponentPlayersSlice };
export const fetchOpponentPlayers = (): Thunk =>
  read(opponentPlayers, {
    begin: 'LOAD',
    ...ofEvent('/opponentPlayers'),
    then: (rows, actions) =>
      actions.setSelectedOpponentPlayers(
        rows.map(({ playerId, playerName, playerProfileImage, teamName: _, ...row }) => ({
          ...row,
          id: playerId,
          name: playerName,
          profileImage: playerProfileImage,
        })),
      ),
  });
