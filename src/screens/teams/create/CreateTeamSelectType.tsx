import { PageHead } from '@/components/PageHead';
import type { Screen } from '@/screens/kit/screen';
import { useTopBar } from '@/screens/kit/topBar';
import { isOtherSport } from '@/sports/sports';
import { SportList } from '../SportList';
import { useHeldTeam } from './useHeldTeam';

export const CreateTeamSelectType: Screen = (props) => {
  const { actions, navigator, getState } = props;
  useHeldTeam(props);
  useTopBar({
    right: [{ text: 'nextNavButton' }],
    onPressAction() {
      void actions.fetchTeamLevels();
      return navigator.push('createTeamEnterAttributes');
    },
  });
  return (
    <>
      <PageHead title="selectSportType" note="selectSportTypeAnnotation" step={[2, 5]} />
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
