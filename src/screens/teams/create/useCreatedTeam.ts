import { useEffect } from 'react';
import type { TeamRecord } from '@/api/records';
import { useOwnForm } from '@/navigation/useOwnForm';
import { isOtherSport } from '@/sports/sports';
import { draftOf } from '@/store/kit/drafts';
import { useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { isAdministrator } from '@/store/shared/selectors';

/** The scene keeps the user in the wizard once the team has been created. */
export const wizardKeys = ['team', 'auth.scene'] as const;

/** The current team is the one that these steps have created. Its record stays in the form. */
export const isTeamCreated = ({ team, currentTeam }: RootState) => !!team.data.id && team.data.id === currentTeam.id;

/** The server has the team with its sport, which stays. It may also have it after a creation without a reply. */
export const isSportFinal = (s: RootState) =>
  (isTeamCreated(s) || (isAdministrator(s) && !!draftOf(s, 'team.data'))) &&
  !isOtherSport((s.currentTeam as TeamRecord).sportId);

/** Whether the team has been created already. The steps then edit it. While it is being saved, they are covered. */
export function useCreatedTeam(): boolean {
  const form = useOwnForm(wizardKeys);
  const isSaving = useStore(({ team }) => team.creating || team.updating);
  useEffect(() => {
    form.setCover(isSaving ? 'saving' : undefined);
    return () => form.setCover(undefined);
  }, [form, isSaving]);
  return useStore(isTeamCreated);
}
