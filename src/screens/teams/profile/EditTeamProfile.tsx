import { useEffect } from 'react';
import { Banner } from '@/components/Banner';
import { Form, Section } from '@/components/Form';
import { TextRow } from '@/components/fields';
import { RequiredTeamInfoForm } from '@/components/RequiredTeamInfoForm';
import type { Screen, ScreenProps } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { isOtherSport } from '@/sports/sports';
import { only, useStore } from '@/store/kit/use';
import { ChosenSport } from '../ChosenSport';
import { OptionalInfo } from './OptionalInfo';
import { Pictures } from './Pictures';
import { useSaved } from './useSaved';

/** Changes the team's profile. Whoever opens it has put the team into the form. */
export const EditTeamProfile: Screen = (props) => {
  const { actions, navigator } = props;
  const { underEditing, updating } = useStore(({ team }) => only(team, 'underEditing', 'updating'));
  const hasPictures = useStore(({ team: { data } }) => data.logo.Valid && data.photo.Valid);
  const hasSport = useStore(({ currentTeam: { sportId = 0 } }) => !isOtherSport(sportId));
  useEdited(props);
  useSaved(props);
  const forgetPictures = () => {
    actions.clearFileByName('photo');
    actions.clearFileByName('logo');
  };
  useTopBar({
    right: underEditing ? [{ text: 'saveNavButton', disabled: updating }] : [],
    onPressAction: () => actions.updateTeam(),
    onPressClose() {
      forgetPictures();
      return navigator.dismissModal();
    },
  });
  return (
    <Form>
      {!hasPictures && (
        <Banner icon="MaterialCommunityIcons:account-supervisor-circle" text="teamProfile.requestSetAvatar" />
      )}
      <Pictures />
      <Section>
        <TextRow model="team.data.name" placeholder="name" errors={({ team }) => team.error} />
        {!hasSport && <ChosenSport actions={actions} navigator={navigator} />}
        <RequiredTeamInfoForm />
      </Section>
      <OptionalInfo />
    </Form>
  );
};

/** Keeps the form's mark that there is something to save. */
function useEdited({ actions, getState }: ScreenProps) {
  const data = useStore(({ team }) => team.data);
  const files = useStore((state) => state.files);
  useEffect(() => {
    const { currentTeam } = getState();
    actions.checkTeamEdited(currentTeam, files);
    if (currentTeam.name !== data.name) actions.checkTeamName();
  }, [data, files, actions, getState]);
}
