export const BaseballPlayByPlayStats = (_: { gameId: number }) => null;
