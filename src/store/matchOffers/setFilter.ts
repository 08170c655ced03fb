/*
 * Turns the filter form into the search input, adding a field only when it narrows the search. An
 * empty list or a "whole" value leaves its field out. The countries come from the team and not
 * from the form, so they apply whatever the user picks.
 */
import dayjs from 'dayjs';
import type { MatchOfferFilter } from '@/api/graphql/operations';
import type { TeamRecord } from '@/api/records';
import { countryCodes } from '@/sports/countryCodes';
import { toLocalISOString } from '@/utils/dates';
import {
  type MatchOfferFilterForm,
  WHOLE_COUNTRY_FILTER_DISTANCE_VALUE,
  WHOLE_EVENT_STARTS_AT_VALUE,
} from './matchOfferFilter';

type Team = Partial<Pick<TeamRecord, 'locationLatitude' | 'locationLongitude' | 'locationCountryCode' | 'timeZone'>>;

/** The search's filter input for this form. The search always stays in the team's country. */
export function setFilter(team: Team, form: MatchOfferFilterForm): MatchOfferFilter {
  const { distance, sports, withinDays, weekDays, levels, genders, ageGroups } = form;
  const { locationLatitude: latitude, locationLongitude: longitude } = team;
  const countries = countryCodes(team);
  const filter: MatchOfferFilter = {};
  // Without both coordinates there is no centre to measure from, so the distance is dropped and
  // only the country limits the search.
  if (distance < WHOLE_COUNTRY_FILTER_DISTANCE_VALUE && latitude && longitude)
    filter.location = { distance, centerPoint: { latitude: Number(latitude), longitude: Number(longitude) } };
  if (countries.length) filter.countries = countries;
  if (sports.length) filter.sportIds = sports;
  // The period runs from now to the end of the last day: with 3, from 15:00 on 3 May to the end of
  // 6 May.
  if (withinDays !== WHOLE_EVENT_STARTS_AT_VALUE)
    filter.eventPeriod = {
      from: toLocalISOString(dayjs()),
      to: toLocalISOString(dayjs().add(withinDays, 'day').endOf('day')),
    };
  if (weekDays.length) filter.wdays = weekDays;
  if (levels.length) filter.levelIds = levels;
  if (genders.length) filter.genders = genders;
  if (ageGroups.length) filter.ageGroups = ageGroups;
  return filter;
}
