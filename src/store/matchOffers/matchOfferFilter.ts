/** A distance that stands for the whole country. */
export const WHOLE_COUNTRY_FILTER_DISTANCE_VALUE = 101;
/** A number of days that stands for any date. */
export const WHOLE_EVENT_STARTS_AT_VALUE = 0;

export interface MatchOfferFilterForm {
  /** How many of the groups below narrow the search. */
  count: number;
  /** Kilometres from the team's place. */
  distance: number;
  sports: number[];
  /** Games from now until that many days ahead. */
  withinDays: number;
  weekDays: number[];
  levels: number[];
  genders: string[];
  ageGroups: string[];
  /** How many offers match. */
  totalCount: number;
}
export const noFilter: MatchOfferFilterForm = {
  count: 0,
  distance: WHOLE_COUNTRY_FILTER_DISTANCE_VALUE,
  sports: [],
  withinDays: WHOLE_EVENT_STARTS_AT_VALUE,
  weekDays: [],
  levels: [],
  genders: [],
  ageGroups: [],
  totalCount: 0,
};

export type ListGroup = 'sports' | 'weekDays' | 'levels' | 'genders' | 'ageGroups';

/** Changes groups of the form, and counts those that narrow the search. */
export function withFilter(form: MatchOfferFilterForm, changes: Partial<MatchOfferFilterForm>): MatchOfferFilterForm {
  const next = { ...form, ...changes };
  const groups = [
    next.distance < WHOLE_COUNTRY_FILTER_DISTANCE_VALUE,
    next.withinDays !== WHOLE_EVENT_STARTS_AT_VALUE,
    ...[next.sports, next.weekDays, next.levels, next.genders, next.ageGroups].map((list) => list.length > 0),
  ];
  return { ...next, count: groups.filter(Boolean).length };
}
