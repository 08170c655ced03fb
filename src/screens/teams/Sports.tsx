/*
 * Lets the user pick the sport of the team form and then goes back.
 */
import { PageHeader } from '@/components/layout/PageHeader';
import type { Screen } from '@/navigation/screen';
import { SportList } from './SportList';

/** Chooses the sport of the team in the form. */
export const Sports: Screen = ({ actions, navigator }) => (
  <>
    <PageHeader title="selectSportType" note="selectSportTypeAnnotation" />
    <SportList
      actions={actions}
      navigator={navigator}
      onChoose={({ id, name }) => {
        // Id and name are written together, since the form's sport row shows the stored name
        // without looking it up.
        actions.change('team.data.sportId', id);
        actions.change('team.data.sportName', name);
        return navigator.pop();
      }}
    />
  </>
);
