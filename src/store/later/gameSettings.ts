/*
 * Loads and stores how a game is set up: the scoring of the team's sport, the game's settings, and
 * the players of both sides. Each fetch hands its slice to `read` together with a team or event
 * request. The two player fetches then rename the fields of the rows and pass them to a selection
 * action, so one load updates both the list and the form. The game settings have only an initial
 * state here.
 */
import type { GameOpponentPlayer, GamePlayer, GameSettings, ScoreSetting } from '@/api/records';
import { type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { eventRequest, teamRequest } from '../shared/paths';

/** How the team's sport counts its points. */
type ScoreSettingState = LoadState<Partial<ScoreSetting>>;
/**
 * Doubles as the `CLEAR` reducer. It returns a fresh state with `loaded: false`, so the next
 * conditional fetch loads again.
 */
const initial = (): ScoreSettingState => ({ loaded: false, loading: false, data: {} });
const scoreSetting = slice('scoreSetting', initial, { ...loadReducers<ScoreSettingState>(), CLEAR: initial });

export { scoreSetting as scoreSettingSlice };
export const clearScoreSetting = () => scoreSetting.CLEAR();
export const fetchScoreSettingIfNeeded = (_gameId?: number): Thunk =>
  read(scoreSetting, {
    // Loads when nothing has been loaded yet or when the stored setting belongs to another sport.
    // With `data.sportId` 1 and a current team of sport 2, it fetches even though `loaded` is
    // true.
    when: ({ scoreSetting: { loaded, data }, currentTeam }) => !loaded || data.sportId !== currentTeam.sportId,
    begin: 'LOAD',
    ...teamRequest('scoreSettings'),
  });

interface GameSettingsState extends LoadState<GameSettings> {
  formData: GameSettings;
  creating?: boolean;
  created?: boolean;
  updating?: boolean;
  updated?: boolean;
}
/**
 * One object starts both `data` and `formData`, so a form edit must create a new object; changing
 * this one would alter the stored settings too.
 */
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

type Players = LoadState<GamePlayer[]>;
const players = slice('players', (): Players => ({ loaded: false, data: [] }), loadReducers<Players>());

export { players as playersSlice };
export const fetchPlayers = (): Thunk =>
  read(players, {
    begin: 'LOAD',
    ...eventRequest('/players'),
    // The form expects the image as a nullable value, so an empty string becomes `{ Valid: false,
    // String: '' }` and `a.png` becomes `{ Valid: true, String: 'a.png' }`. Fields that aren't
    // renamed pass through `...row`.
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

type OpponentPlayers = LoadState<GameOpponentPlayer[]>;
const opponentPlayers = slice(
  'opponentPlayers',
  (): OpponentPlayers => ({ loaded: false, data: [] }),
  loadReducers<OpponentPlayers>(),
);

export { opponentPlayers as opponentPlayersSlice };
export const fetchOpponentPlayers = (): Thunk =>
  read(opponentPlayers, {
    begin: 'LOAD',
    ...eventRequest('/opponentPlayers'),
    // Opponents keep `name` and a plain image string, unlike the players above. Binding `teamName`
    // to `_` takes it out of `...row`, so it doesn't reach the form.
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
