/** The parameters of the five steps that set up a new game's score. */
export interface SetUpStep {
  gameId: number;
  /** Leads to the pitch-by-pitch recorder or to the scoreboard. */
  mode: 'PlayByPlay' | 'BoxScore';
}
