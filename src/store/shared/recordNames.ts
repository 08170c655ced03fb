// The names of what several files write, for the recipes of `write`. Writes about one record go out one by one, so all
// must name it alike.
export const eventRecord = (id: number) => `events/${id}`;
export const scoreRecord = (gameId: number) => `${eventRecord(gameId)}/score`;
export const lineupsRecord = (gameId: number) => `${scoreRecord(gameId)}/lineups`;
export const playerStatsRecord = (gameId: number) => `${eventRecord(gameId)}/playerStats`;
