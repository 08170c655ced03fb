import { useState } from 'react';
import type { TeamRecord } from '@/api/records';
import { useRecordForm } from '@/navigation/useRecordForm';
import { useAppStore } from '@/store/kit/hooks';

/** Fills a form whose fields write into `team.data` with the current team. */
export function useTeamForm() {
  const { actions, getState } = useAppStore();
  const [id] = useState(() => getState().currentTeam.id);
  useRecordForm('team', id, {
    fill() {
      actions.clearFiles(); // pictures that another form has left
      actions.selectTeam(getState().currentTeam as TeamRecord);
    },
    load: actions.fetchTeam,
  });
}
