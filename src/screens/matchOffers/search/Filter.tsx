/*
 * Edits a draft of the search filter that lives in the store as matchOffers.filtersFormData, apart
 * from the filter that the list uses. Each field writes its change to the draft and then asks for
 * a new estimate, and the button at the bottom reads the resulting count from the same draft.
 * Pressing that button makes the draft the applied filter, starts the search and closes the modal.
 * The one value kept outside the store is the distance while the slider is being dragged.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { ChoiceField, type Choices } from '@/components/fields/ChoiceRow';
import { WeekdaysSelect } from '@/components/fields/WeekdaysSelect';
import { Form, Section } from '@/components/layout/Form';
import { ValueRow } from '@/components/rows/Row';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import { useOwnForm } from '@/navigation/useOwnForm';
import { useTopBar } from '@/navigation/useTopBar';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { DistanceSlider } from '@/screens/shared/teamInfo/DistanceSlider';
import { isSettedPlaceId } from '@/sports/team';
import { only, useStore } from '@/store/kit/hooks';
import {
  type MatchOfferFilterForm,
  WHOLE_COUNTRY_FILTER_DISTANCE_VALUE,
  WHOLE_EVENT_STARTS_AT_VALUE,
} from '@/store/matchOffers/matchOfferFilter';
import { styles } from '@/theme/theme';
import { ageGroupChoices } from '../shared/ageGroups';
import { SelectableTagGroup } from './SelectableTagGroup';

/** Edits the filter of the search. It applies when the results are shown. */
export const Filter: Screen = ({ actions, getState, navigator }) => {
  const s = useStyles();
  const form = useStore(({ matchOffers }) => matchOffers.filtersFormData);
  const team = useStore(({ currentTeam }) => only(currentTeam, 'sportId', 'city', 'placeId'));
  const levels = useStore(({ teamLevels }) => teamLevels);
  // Set only during a drag, and undefined otherwise. The label can follow the thumb this way
  // without a store write and an estimate for every step.
  const [draggedDistance, setDraggedDistance] = useState<number>();
  useOwnForm(['matchOffers.filtersFormData'], { isDroppedOnBack: true });
  // The void makes the callback return undefined. React takes whatever an effect returns for its
  // cleanup function, so the promise must not be returned.
  useEffect(() => void actions.fetchTeamLevelsIfNeeded(), [actions]);

  /** A setter of the form, followed by a new estimate. */
  const estimating =
    <Args extends unknown[]>(set: (...args: Args) => unknown) =>
    (...args: Args) => {
      // The order matters: estimateMatchOffers is handed no arguments, so the change has to be in
      // the store before the estimate starts.
      set(...args);
      void actions.estimateMatchOffers();
    };
  // Clearing goes through the same wrapper as the fields, so the count on the button follows the
  // emptied form too.
  useTopBar({ onPressAction: estimating(actions.clearFiltersFormData) });

  // While a drag is going on, its value wins over the stored one. With ?? even a dragged 0 would
  // count, where || would fall back to the form.
  const distance = draggedDistance ?? form.distance;
  const notSet = t('matchmaking.filter.teamLocationNotSetName');
  // A distance below the maximum reads as a range, so 30 gives "0-30". The slider's far end equals
  // the constant and reads as the whole country instead.
  const range = distance < WHOLE_COUNTRY_FILTER_DISTANCE_VALUE ? `0-${distance}` : t('matchmaking.filter.wholeCountry');
  // Pairs of value and label. The last pair carries a constant in place of a number of days, so
  // that withinDays stays a plain number in the form. Without "as const" the mapped pairs would
  // widen to arrays and no longer fit as tuples.
  const withinDays: Choices<number> = [
    ...[3, 7, 10, 30].map((day) => [day, t('matchmaking.filter.withinDay', { day })] as const),
    [WHOLE_EVENT_STARTS_AT_VALUE, t('matchmaking.filter.wholeDay')],
  ];
  // Takes the draft from the store at the moment of the press, and uses that one object both for
  // the applied filter and for the logged activity.
  const showResults = () => {
    const applied = getState().matchOffers.filtersFormData;
    // Comes before the fetch, which gets no arguments and so depends on the filter that is already
    // applied.
    actions.setMatchOfferFilter(applied);
    void actions.fetchMatchOffers();
    void addUserActivity(
      'matchmaking.filter',
      'matchmaking/filter/Button',
      'ShowMatchOfferFilterResult',
      ActionType.Tap,
      JSON.stringify(toActivity(applied)),
    );
    // Continued after an interruption, the filter may be open elsewhere.
    const isOverResults = navigator.getCurrentRoutes().some(({ key }) => key === 'matchOffers');
    void navigator.dismissModal();
    // Pushed only if the list was in none of the current routes, which were looked up before the
    // modal was dismissed. With the list already underneath, a push would stack a second one on
    // it.
    if (!isOverResults) void navigator.push('matchOffers');
  };
  return (
    <View style={s.page}>
      <Form>
        <Section
          title="matchmaking.filter.offeringArea"
          note={{ text: t('matchmaking.filter.offeringAreaSpec', { city: team.city || notSet }) }}
        >
          <ValueRow label="matchmaking.filter.distance" value={isSettedPlaceId(team) ? range : notSet} />
          <View style={s.slider}>
            <DistanceSlider
              name={t('matchmaking.filter.distance')}
              navigator={navigator}
              max={WHOLE_COUNTRY_FILTER_DISTANCE_VALUE}
              value={distance}
              onChange={setDraggedDistance}
              onRelease={(value) => {
                // Ends the drag, so that the label and the slider read form.distance again. The
                // released value goes to the store right after, which makes one estimate per drag.
                setDraggedDistance(undefined);
                estimating(actions.setDistanceForMatchOfferFilterFormData)(value);
              }}
            />
          </View>
        </Section>
        <Section title="matchmaking.filter.eventDate">
          <ChoiceField
            label="matchmaking.filter.eventDate"
            choices={withinDays}
            value={form.withinDays}
            onChange={estimating(actions.setWithinDaysForMatchOfferFilterFormData)}
          />
          <View style={s.weekdays}>
            <WeekdaysSelect
              selected={form.weekDays}
              onToggle={(value, isSelected) =>
                estimating(actions.setWeekDaysForMatchOfferFilterFormData)({ value, isSelected })
              }
            />
          </View>
        </Section>
        <Section title="matchmaking.filter.sportType">
          <SelectableTagGroup
            choices={[[team.sportId ?? 0, t('matchmaking.filter.yourTeamSport')]]}
            selected={form.sports}
            onToggle={estimating(actions.setSportsForMatchOfferFilterFormData)}
          />
        </Section>
        <Section title="teamLevel">
          {!levels.loaded && !!levels.error && (
            <LoadFailedNotice error={levels.error} onRetry={actions.fetchTeamLevels} />
          )}
          <SelectableTagGroup
            choices={levels.data.filter(({ id }) => id !== 1).map(({ id, name }) => [id, name])}
            selected={form.levels}
            onToggle={estimating(actions.setLevelsForMatchOfferFilterFormData)}
          />
        </Section>
        <Section title="ageGroup">
          <SelectableTagGroup
            choices={ageGroupChoices()}
            selected={form.ageGroups}
            onToggle={estimating(actions.setAgeGroupsForMatchOfferFilterFormData)}
          />
        </Section>
        <Section title="gender">
          <SelectableTagGroup
            choices={[
              ['male', t('teamGenderMale')],
              ['female', t('teamGenderFemale')],
              ['coed', t('teamGenderCoed')],
            ]}
            selected={form.genders}
            onToggle={estimating(actions.setGendersForMatchOfferFilterFormData)}
          />
        </Section>
      </Form>
      <View style={s.footer}>
        <ResultsButton onPress={showResults} />
      </View>
    </View>
  );
};
// Refills the draft before the screen is used. A filter opened again therefore starts from what is
// applied, not from changes that were dropped earlier; search.test.tsx checks this through the
// count on the button.
Filter.prepare = ({ actions }) => actions.setMatchOfferFilterFormData();

/** Says how many offers the filter finds, unless that isn't known. */
function ResultsButton({ onPress }: { onPress: () => void }) {
  // Gives undefined as long as the stored total doesn't belong to a finished estimate, so an
  // outdated number isn't shown as the current one.
  const count = useStore(({ matchOffers: { filtersFormData, totalCountEstimated } }) =>
    totalCountEstimated ? filtersFormData.totalCount : undefined,
  );
  // Compared with undefined rather than tested for truth, because 0 is a known count and has to
  // appear as "Show 0 Result".
  const text = count === undefined ? t('label.showResults') : t('matchmaking.filter.showResultButton', { count });
  return <Button text={{ text }} onPress={onPress} />;
}

/**
 * Flattens the form for the activity log: the genders ['female', 'coed'] become "female,coed", and
 * an empty list becomes an empty string. Fields that aren't picked here stay out of the log.
 */
const toActivity = ({ ageGroups, distance, genders, levels, sports, weekDays, withinDays }: MatchOfferFilterForm) => ({
  ageGroups: ageGroups.join(),
  distance,
  genders: genders.join(),
  levels: levels.join(),
  sports: sports.join(),
  weekDays: weekDays.join(),
  withinDays,
});

const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  slider: { paddingHorizontal: 16, paddingBottom: 8, backgroundColor: colors.content },
  weekdays: { backgroundColor: colors.content },
  footer: { paddingVertical: 12, borderTopWidth: 1, borderTopColor: colors.divider, backgroundColor: colors.content },
}));
