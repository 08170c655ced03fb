import type { ScreenContext } from '@/navigation/screen';

export const emptyLineupsTexts = {
  title: 'emptyLineupsTitle',
  content: 'emptyLineupsContent',
  button: 'emptyLineupsButtonText',
} as const;

/** Opens the picker of the open game's lineup. */
export function addLineups({ actions, navigator }: ScreenContext) {
  actions.fetchTeamMembersAndGuests();
  void navigator.push('selectLineups');
}
