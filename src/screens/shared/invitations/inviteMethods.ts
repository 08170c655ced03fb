// The methods of inviting people to the current team. Each shows a preview of what will be sent.
import { showSnackbar } from '@/components/feedback/snackbar';
import type { IconName } from '@/components/icons/Icon';
import { type TextKey, t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { shareByLine } from '@/platform/shareByLine';
import { inviteLinkOf, onPressShareInviteLink, trackInvitation } from '../sharing/share';

/**
 * What the messages and links need of a team. The caller fills in id 0 and an empty name for
 * undefined values.
 */
interface Team {
  id: number;
  name: string;
}
interface InviteMethod {
  /**
   * Without an icon, the app's name is drawn on a green circle instead.
   */
  icon?: IconName;
  title: TextKey;
  description: TextKey;
  /**
   * Called while the preview renders, so it must be synchronous and free of side effects.
   */
  message: (team: Team) => string;
  /** Its name in the activity log. */
  result: string;
  /**
   * Runs after the preview was confirmed and has closed. The caller ignores the result, so a
   * method has to report a failure to the user itself.
   */
  invite: (context: ScreenContext, team: Team) => unknown;
}

/**
 * Used for both the preview and the sharing, so that the user sees exactly the text that is handed
 * to LINE.
 */
const lineMessage = ({ id, name }: Team) => t('LINEInvitationMessage', { teamId: id, teamName: name });
const emailMessage = ({ name }: Team) => t('emailInvitationMessage', { teamName: name });

const line: InviteMethod = {
  title: 'selectAddingTeamMembersModal.line.title',
  description: 'selectAddingTeamMembersModal.line.desc',
  message: lineMessage,
  result: 'InviteByLINE',
  // Only a truthy answer from `shareByLine` is tracked as an invitation; otherwise a snackbar
  // tells the user.
  async invite(_, team) {
    if (await shareByLine(lineMessage(team))) trackInvitation('LINE');
    else showSnackbar('LINENotFound');
  },
};

const email: InviteMethod = {
  icon: 'mail',
  title: 'selectAddingTeamMembersModal.email.title',
  description: 'selectAddingTeamMembersModal.email.desc',
  message: emailMessage,
  result: 'AddByEmail',
  // Only opens the next screen; neither the team nor the previewed message is passed along.
  invite: ({ navigator }) => navigator.push('addTeamMembers'),
};

const link: InviteMethod = {
  icon: 'link',
  title: 'selectAddingTeamMembersModal.link.title',
  description: 'selectAddingTeamMembersModal.link.desc',
  // Two lines: the translated text, then the team's link.
  message: (team) =>
    `${t('shareUrlInvitationMessage', { teamId: team.id, teamName: team.name })}\n${inviteLinkOf(team)}`,
  result: 'ShareInviteLink',
  invite: (_, team) => onPressShareInviteLink(team),
};

const addressBook: InviteMethod = {
  icon: 'contact-mail',
  title: 'selectAddingTeamMembersModal.addressBook.title',
  description: 'selectAddingTeamMembersModal.addressBook.desc',
  message: emailMessage,
  result: 'AddressBook',
  invite: ({ navigator }) => navigator.push('selectContacts'),
};

/**
 * The keys are the method names that the screen passes around. An entry added here extends
 * `InviteMethodName` by itself, but needs its own tile or row to be reachable.
 */
export const inviteMethods = { line, email, link, addressBook };
export type InviteMethodName = keyof typeof inviteMethods;
