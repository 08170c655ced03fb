// Placeholder slices of features that aren't built yet: their keys, their initial states, and the loads that existing
// screens already need. Some action creators are no-ops so far. When a feature is built, move its slices to a folder of
// their own.

export * from './baseball';
export * from './stats';
