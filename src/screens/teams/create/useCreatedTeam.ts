import { useEffect } from 'react';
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

/** The server has the team with its sport, which stays. */
export function isSportFinal(s: RootState) {
  const { id, sportId = 0 } = s.currentTeam;
  const sent = draftOf(s, 'team.data');
  // Without a reply to its creation, it is the team that has turned up since.
  const isNew = isTeamCreated(s) || (isAdministrator(s) && !!sent && sent.teamId !== id);
  return isNew && !isOtherSport(sportId);
}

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
