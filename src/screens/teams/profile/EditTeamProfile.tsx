/*
 * Edits the current team's profile, with the fields writing into `team.data`. After each change an
 * effect has the form compared with `team.formOriginal` and the picked files, and
 * `team.underEditing` then decides whether the bar shows the save button. Saving goes through
 * `useSaveTeam`, which closes the modal afterwards.
 */
import { useEffect } from 'react';
import { InformationBanner } from '@/components/feedback/InformationBanner';
import { TextRow } from '@/components/fields';
import { RequiredTeamInfoForm } from '@/components/fields/RequiredTeamInfoForm';
import { Form, Section } from '@/components/layout/Form';
import type { Screen, ScreenProps } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { useTeamForm } from '@/screens/shared/teamInfo/useTeamForm';
import { isOtherSport } from '@/sports/sports';
import { only, useStore } from '@/store/kit/hooks';
import { ChosenSport } from '../ChosenSport';
import { OptionalInfo } from './OptionalInfo';
import { Pictures } from './Pictures';
import { useSaveTeam } from './useSaveTeam';

/** Edits the current team's profile. */
export const EditTeamProfile: Screen = (props) => {
  const { navigator } = props;
  const underEditing = useStore(({ team }) => team.underEditing);
  const hasPictures = useStore(({ team: { data } }) => data.logo.Valid && data.photo.Valid);
  // Looks at the saved sport, not at the form's, so the row doesn't vanish as soon as a sport is
  // chosen but not yet saved.
  const hasSport = useStore(({ currentTeam: { sportId = 0 } }) => !isOtherSport(sportId));
  useTeamForm();
  useEdited(props);
  const { save } = useSaveTeam(props);
  useTopBar({ right: underEditing ? [{ text: 'saveNavButton' }] : [], onPressAction: save });
  return (
    <Form>
      {!hasPictures && (
        <InformationBanner
          icon="MaterialCommunityIcons:account-supervisor-circle"
          text="teamProfile.requestSetAvatar"
        />
      )}
      <Pictures />
      <Section>
        <TextRow model="team.data.name" placeholder="name" />
        {!hasSport && <ChosenSport navigator={navigator} />}
        <RequiredTeamInfoForm />
      </Section>
      <OptionalInfo />
    </Form>
  );
};

/** Keeps `team.underEditing` up to date. */
function useEdited({ actions }: ScreenProps) {
  const { data, formOriginal } = useStore(({ team }) => only(team, 'data', 'formOriginal'));
  const files = useStore((state) => state.files);
  useEffect(() => {
    actions.checkTeamEdited(formOriginal ?? {}, files);
    // An unchanged name needs no check. The effect depends on the whole of `data`, so that an edit
    // of another field also updates the comparison above.
    if (formOriginal?.name !== data.name) actions.checkTeamName();
  }, [data, formOriginal, files, actions]);
}
