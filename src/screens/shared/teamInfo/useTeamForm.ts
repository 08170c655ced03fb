import { useState } from 'react';
import type { TeamRecord } from '@/api/records';
import { useRecordForm } from '@/navigation/useRecordForm';
import { useAppStore } from '@/store/kit/hooks';

/** Fills a form whose fields write into `team.data` with the current team. */
export function useTeamForm() {
  const { actions, getState } = useAppStore();
  const [id] = useState(() => getState().currentTeam.id);
  const select = () => actions.selectTeam(getState().currentTeam as TeamRecord);
  useRecordForm('team', id, {
    fill() {
      actions.clearFiles(); // pictures that another form has left
      select();
    },
    load() {
      if (getState().team.data.id !== id) select(); // it loads the team that the slice holds
      return actions.fetchTeam();
    },
  });
}
