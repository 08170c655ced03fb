// Slices of features that are still to come, so that the store is whole and today's slices can call them: their names,
// first states, and the lists that today's screens already show. A creator made by `nothing` does nothing yet. When a
// feature comes, its slices move to a folder of their own and leave this one.

export * from './album';
export * from './baseball';
export * from './baseballPlays';
export * from './chat';
export * from './followers';
export * from './football';
export * from './gameSettings';
export * from './generalSports';
export * from './lacrosse';
export * from './matchOffers';
export * from './notifications';
export * from './results';
export * from './rewards';
export * from './scores';
export * from './stats';
export * from './support';
