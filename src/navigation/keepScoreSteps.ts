// The steps of the keep-score wizard. A route's name is its title, which counts the steps as the progress bar does.
import { sportFamily } from '@/sports/families';
import { canUseGeneralScorePBP, isIndividual } from '@/sports/team';
import type { RootState } from '@/store/kit/types';

/** Each kind of wizard, with the route of each step in the order of the steps. */
const wizards = {
  baseball: {
    date: 'baseballKeepScoreSelectDate',
    location: 'baseballKeepScoreSelectLocation',
    opponent: 'baseballKeepScoreSelectOpponent',
    season: 'baseballKeepScoreSelectSeason',
    tournament: 'baseballKeepScoreSelectTournament',
    sharing: 'baseballKeepScoreSharingOption',
  },
  playByPlay: {
    date: 'generalSportsKeepScoreSelectDateForPbp',
    location: 'generalSportsKeepScoreSelectLocationForPbp',
    opponent: 'generalSportsKeepScoreSelectOpponentForPbp',
    season: 'generalSportsKeepScoreSelectSeasonForPbp',
    tournament: 'generalSportsKeepScoreSelectTournamentForPbp',
    sharing: 'generalSportsKeepScoreSharingOptionForPbp',
  },
  football: {
    date: 'keepScoreSelectDate',
    location: 'keepScoreSelectLocation',
    opponent: 'keepScoreSelectOpponent',
    season: 'keepScoreSelectSeason',
    tournament: 'keepScoreSelectTournament',
    lineups: 'keepScoreSelectLineups',
    editor: 'keepScore',
    recap: 'keepScoreWriteRecap',
    confirm: 'keepScoreConfirm',
    sharing: 'keepScoreSharingOption',
  },
  general: {
    date: 'generalSportsKeepScoreSelectDate',
    location: 'generalSportsKeepScoreSelectLocation',
    opponent: 'generalSportsKeepScoreSelectOpponent',
    season: 'generalSportsKeepScoreSelectSeason',
    tournament: 'generalSportsKeepScoreSelectTournament',
    lineups: 'generalSportsKeepScoreSelectLineups',
    editor: 'generalSportsKeepScore',
    recap: 'generalSportsKeepScoreWriteRecap',
    sharing: 'generalSportsKeepScoreSharingOption',
  },
  individual: {
    date: 'generalSportsKeepScoreSelectDate',
    location: 'generalSportsKeepScoreSelectLocation',
    players: 'individualSportsKeepScoreSelectPlayers',
    opponentPlayers: 'individualSportsKeepScoreSelectOpponent',
    season: 'individualSportsKeepScoreSelectSeason',
    tournament: 'individualSportsKeepScoreSelectTournament',
    editor: 'individualSportsKeepScore',
    recap: 'generalSportsKeepScoreWriteRecap',
    sharing: 'generalSportsKeepScoreSharingOption',
  },
} as const;

type Wizard = (typeof wizards)[keyof typeof wizards];
/**
 * The conditional type is applied to each wizard of the union in turn, so the result has the steps
 * of all of them. A plain `keyof Wizard` would keep just the steps they share, and `lineups` or
 * `confirm` would be missing from `Step`.
 */
type KeysOf<T> = T extends unknown ? keyof T : never;
type ValuesOf<T> = T extends unknown ? T[keyof T] : never;
export type Step = KeysOf<Wizard>;
type StepRoute = ValuesOf<Wizard>;
/**
 * Only the date can be read without a check; another step may be missing, as `opponent` is for
 * individuals.
 */
type Steps = Partial<Record<Step, StepRoute>> & { date: StepRoute };
type TeamState = Pick<RootState, 'currentTeam' | 'scoreSetting'>;

export const isPlayByPlay = ({ currentTeam: { sportId = 0 }, scoreSetting }: TeamState) =>
  canUseGeneralScorePBP({ sportId }, scoreSetting.data);

/** The current team's steps, in order. */
export function getSteps(state: TeamState): Steps {
  const kind = sportFamily(state.currentTeam).wizard;
  // Play by play goes before the sport's own kind of wizard, so this has to be asked first.
  const sport = wizards[isPlayByPlay(state) ? 'playByPlay' : kind];
  // This hands out the table's own object, not a copy, so callers must not change it.
  if (!isIndividual(state.currentTeam)) return sport;
  // Any sport can be played by individuals. The first and last steps stay the sport's.
  const { players, opponentPlayers, season, tournament, editor } = wizards.individual;
  // The order of the keys is the order of the steps, since `getNextStep` walks through the
  // entries. Season therefore has to come after both choices of players.
  const first = { date: sport.date, location: sport.location, players, opponentPlayers, season };
  if (kind === 'baseball') return { ...first, tournament: sport.tournament, sharing: sport.sharing };
  // These come from the sport's own kind, because the play-by-play wizard that `sport` may hold
  // has no recap. The annotation lets `confirm` be read although only football has it.
  const { recap, confirm, sharing }: Steps = wizards[kind];
  // `confirm` is left out rather than set to undefined: an undefined entry would still count as a
  // step, and the one after the recap would have no route.
  return { ...first, tournament, editor, recap, ...(confirm && { confirm }), sharing };
}

export function getNextStep(state: TeamState, step: Step) {
  const steps = Object.entries(getSteps(state)) as [Step, StepRoute][];
  const index = steps.findIndex(([name]) => name === step);
  // Without the check, a step that this wizard lacks would give index -1 and lead back to the
  // date. After the last step the lookup itself yields undefined.
  const next = index < 0 ? undefined : steps[index + 1];
  return next && { step: next[0], route: next[1] };
}

/** A route's place in its wizard, as `PageHeader` takes it. Undefined for a route that is no step. */
export function getProgress(routeName: string): [step: number, steps: number] | undefined {
  // The general and individual wizards share four routes. These stand at 1, 2, 8 and 9 of 9 in
  // both, so it doesn't matter that the general one is found first. A step added to just one of
  // them would change that.
  for (const wizard of Object.values(wizards)) {
    const routes: string[] = Object.values(wizard);
    // Places count from one: `keepScoreSelectOpponent` has index 2 among football's ten routes,
    // which gives [3, 10].
    if (routes.includes(routeName)) return [routes.indexOf(routeName) + 1, routes.length];
  }
  return undefined;
}
