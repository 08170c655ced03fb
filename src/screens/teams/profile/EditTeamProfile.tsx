import { useEffect } from 'react';
import { InformationBanner } from '@/components/feedback/InformationBanner';
import { TextRow } from '@/components/fields';
import { RequiredTeamInfoForm } from '@/components/fields/RequiredTeamInfoForm';
import { Form, Section } from '@/components/layout/Form';
import type { Screen, ScreenProps } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { isOtherSport } from '@/sports/sports';
import { useStore } from '@/store/kit/hooks';
import { ChosenSport } from '../ChosenSport';
import { OptionalInfo } from './OptionalInfo';
import { Pictures } from './Pictures';
import { useSaveTeam } from './useSaveTeam';

/** Edits the team's profile. The opener has put the team into the form. */
export const EditTeamProfile: Screen = (props) => {
  const { actions, navigator } = props;
  const underEditing = useStore(({ team }) => team.underEditing);
  const hasPictures = useStore(({ team: { data } }) => data.logo.Valid && data.photo.Valid);
  const hasSport = useStore(({ currentTeam: { sportId = 0 } }) => !isOtherSport(sportId));
  useEdited(props);
  const { save, isSaving } = useSaveTeam(props);
  useTopBar({ right: underEditing ? [{ text: 'saveNavButton', disabled: isSaving }] : [], onPressAction: save });
  return (
    <Form busy={isSaving}>
      {!hasPictures && (
        <InformationBanner
          icon="MaterialCommunityIcons:account-supervisor-circle"
          text="teamProfile.requestSetAvatar"
        />
      )}
      <Pictures />
      <Section>
        <TextRow model="team.data.name" placeholder="name" />
        {!hasSport && <ChosenSport actions={actions} navigator={navigator} />}
        <RequiredTeamInfoForm />
      </Section>
      <OptionalInfo />
    </Form>
  );
};

/** Keeps `team.underEditing` up to date. */
function useEdited({ actions, getState }: ScreenProps) {
  const data = useStore(({ team }) => team.data);
  const files = useStore((state) => state.files);
  useEffect(() => {
    const { currentTeam } = getState();
    actions.checkTeamEdited(currentTeam, files);
    if (currentTeam.name !== data.name) actions.checkTeamName();
  }, [data, files, actions, getState]);
}
