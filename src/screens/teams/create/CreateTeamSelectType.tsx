import { PageHeader } from '@/components/layout/PageHeader';
import type { Screen } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { isOtherSport } from '@/sports/sports';
import { SportList } from '../SportList';
import { useCreatedTeam } from './useCreatedTeam';

export const CreateTeamSelectType: Screen = (props) => {
  const { actions, navigator, getState } = props;
  useCreatedTeam(props);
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
          const { sportId } = getState().currentTeam;
          if (sportId && !isOtherSport(sportId)) return; // a chosen sport is final
          actions.change('team.data.sportId', id);
          actions.change('team.data.sportName', name);
          actions.selectSport(id);
        }}
      />
    </>
  );
};
