/*
 * Offers city, level, age group and gender as rows bound to the store by model paths such as
 * `team.data.city`. A change in the city field calls `fetchCities`, and a tap on one of the rows
 * drawn from `team.cities` goes to `selectCity`. Which choices are on offer depends on
 * `currentTeam`, not on the `team.data` values being edited.
 */
import { useEffect } from 'react';
import { t } from '@/i18n/t';
import { isTeamLevelSelected } from '@/sports/team';
import { useAppStore, useStore } from '@/store/kit/use';
import { ChoiceRow, type Choices, TextRow } from './fields';
import { ItemRow } from './ItemRow';

/** What other teams need to know of the team in the form. */
export function RequiredTeamInfoForm({ isAddTeam }: { isAddTeam?: boolean }) {
  const { actions } = useAppStore();
  const cities = useStore(({ team }) => team.cities);
  const levels = useStore(({ teamLevels }) => teamLevels.data);
  const held = useStore(({ currentTeam }) => currentTeam);
  // `void` makes the effect return undefined, since React takes what an effect returns for its
  // cleanup function.
  useEffect(() => void actions.fetchTeamLevelsIfNeeded(), [actions]);
  // What the team has told once can be changed, but not taken back.
  const isFree = (isTold: unknown) => isAddTeam || !isTold;
  // Meant to be spread in front of the real choices: for a held age group 'adult' it gives [] and
  // the list starts at 'under13', unless a team is being added.
  const none = (isTold: unknown): Choices<''> => (isFree(isTold) ? [['', t('unspecified')]] : []);
  // The level has no added empty choice; instead the entry with id 1 is filtered out once this is
  // true, except when adding a team.
  const hasLevel = isTeamLevelSelected(held);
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
      <ChoiceRow
        model="team.data.levelId"
        label="teamLevel"
        choices={levels.filter(({ id }) => id !== 1 || isFree(hasLevel)).map(({ id, name }) => [id, name])}
      />
      <ChoiceRow
        model="team.data.ageGroup"
        label="ageGroup"
        choices={[
          ...none(held.ageGroup),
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
          ...none(held.gender),
          ['male', t('teamGenderMale')],
          ['female', t('teamGenderFemale')],
          ['coed', t('teamGenderCoed')],
        ]}
      />
    </>
  );
}
