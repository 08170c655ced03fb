import { useEffect } from 'react';
import type { TeamRecord } from '@/api/records';
import type { ScreenProps } from '@/navigation/screen';
import { useOwnForm } from '@/navigation/useOwnForm';
import { isOtherSport } from '@/sports/sports';
import { useStore } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { isAdministrator } from '@/store/shared/selectors';

/** The scene keeps the user in the wizard once the team has been created. */
export const wizardKeys = ['team', 'auth.scene'] as const;

/**
 * The current team is the one that these steps have created, and not another that has let the user in meanwhile. A form
 * that was sent and is still there has to be sent again, also if the team turns out to be stored by now.
 */
export const isTeamCreated = (s: RootState) => isAdministrator(s) && (!!s.team.data.id || !s.team.data.name);

/** The server has the team with its sport, which stays. */
export const isSportFinal = (s: RootState) =>
  isAdministrator(s) && !isOtherSport((s.currentTeam as TeamRecord).sportId);

/**
 * Whether the team has been created already. The steps then edit it, so this puts it back into the form, which was
 * cleared after the creation. While it is being saved, they are covered.
 */
export function useCreatedTeam({ actions, getState }: Pick<ScreenProps, 'actions' | 'getState'>): boolean {
  const form = useOwnForm(wizardKeys);
  const isSaving = useStore(({ team }) => team.creating || team.updating);
  useEffect(() => {
    form.setCover(isSaving ? 'saving' : undefined);
    return () => form.setCover(undefined);
  }, [form, isSaving]);
  const isHeld = useStore(isTeamCreated);
  const isInForm = useStore(({ team, currentTeam }) => team.data.id === currentTeam.id);
  useEffect(() => {
    const { currentTeam } = getState();
    if (isHeld && !isInForm) actions.selectTeam(currentTeam as TeamRecord);
  }, [isHeld, isInForm, actions, getState]);
  return isHeld;
}
