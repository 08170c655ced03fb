/*
 * Lets the user choose the sport as step 2 of 5 and writes the choice straight into the team form.
 * NEXT moves on whether or not a sport was chosen.
 */
import { PageHeader } from '@/components/layout/PageHeader';
import type { Screen } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { SportList } from '../SportList';
import { isSportFinal, useCreatedTeam } from './useCreatedTeam';

export const CreateTeamSelectType: Screen = (props) => {
  const { actions, navigator, getState } = props;
  useCreatedTeam();
  useTopBar({
    right: [{ text: 'nextNavButton' }],
    onPressAction: () => navigator.push('createTeamEnterAttributes'),
  });
  return (
    <>
      <PageHeader title="selectSportType" note="selectSportTypeAnnotation" step={[2, 5]} />
      <SportList
        actions={actions}
        navigator={navigator}
        onChoose={({ id, name }) => {
          // Asked at the tap, not at render, so that a team created in the meantime counts. From
          // then on a tap leaves the form as it is.
          if (isSportFinal(getState())) return;
          actions.change('team.data.sportId', id);
          actions.change('team.data.sportName', name);
          actions.selectSport(id);
        }}
      />
    </>
  );
};
