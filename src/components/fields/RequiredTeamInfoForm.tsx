/*
 * Lays out the team fields over the store's `team.data` form. A change of the city text triggers a
 * search whose results are listed below the input, and pressing one selects it. The level choices
 * come from the store; until they are loaded, a row in their place shows a spinner, or offers a
 * retry after an error. The saved team, not the form, decides whether a field may still be left
 * empty.
 */
import { useEffect } from 'react';
import { t } from '@/i18n/t';
import { isTeamLevelSelected } from '@/sports/team';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { LoadingSpinner } from '../feedback/LoadingSpinner';
import { ItemRow } from '../rows/ItemRow';
import { ActionRow } from '../rows/Row';
import { ChoiceRow, type Choices, TextRow } from '.';

/** The team form's city, level, age group and gender. */
export function RequiredTeamInfoForm({ isAddTeam }: { isAddTeam?: boolean }) {
  const { actions } = useAppStore();
  const cities = useStore(({ team }) => team.cities);
  const levels = useStore(({ teamLevels }) => teamLevels);
  const savedTeam = useStore(({ currentTeam }) => currentTeam);
  // `void` makes the effect return undefined, since React would take anything else that is
  // returned for a cleanup function.
  useEffect(() => void actions.fetchTeamLevelsIfNeeded(), [actions]);
  // A saved value can be changed, but not reset to "unspecified".
  const canBeEmpty = (savedValue: unknown) => isAddTeam || !savedValue;
  // For a saved age group 'adult' this gives no entry, so only real groups are listed; for a new
  // team, or with nothing saved, it gives the one entry with the value ''.
  const emptyChoice = (savedValue: unknown): Choices<''> => (canBeEmpty(savedValue) ? [['', t('unspecified')]] : []);
  // Stands in for the saved value in `canBeEmpty`, so the level with id 1 is left out under the
  // same rule as the empty choice.
  const hasLevel = isTeamLevelSelected(savedTeam);
  return (
    <>
      <TextRow model="team.data.city" placeholder="city" onChanged={() => actions.fetchCities()} />
      {cities.map((city) => (
        <ItemRow
          key={city.place_id}
          icon="place"
          title={city.description}
          onPress={() => void actions.selectCity(city)}
        />
      ))}
      {levels.loaded ? (
        <ChoiceRow
          model="team.data.levelId"
          label="teamLevel"
          choices={levels.data.filter(({ id }) => id !== 1 || canBeEmpty(hasLevel)).map(({ id, name }) => [id, name])}
        />
      ) : (
        <ActionRow
          label="teamLevel"
          value={levels.error && !levels.loading ? t('retry') : undefined}
          onPress={actions.fetchTeamLevelsIfNeeded}
        >
          {levels.loading && <LoadingSpinner small />}
        </ActionRow>
      )}
      <ChoiceRow
        model="team.data.ageGroup"
        label="ageGroup"
        choices={[
          ...emptyChoice(savedTeam.ageGroup),
          ['under13', t('under13')],
          ['13-18', t('13-18')],
          ['college', t('college')],
          ['adult', t('adult')],
        ]}
      />
      <ChoiceRow
        model="team.data.gender"
        label="gender"
        choices={[
          ...emptyChoice(savedTeam.gender),
          ['male', t('teamGenderMale')],
          ['female', t('teamGenderFemale')],
          ['coed', t('teamGenderCoed')],
        ]}
      />
    </>
  );
}
