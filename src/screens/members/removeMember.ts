import { alert, confirm } from '@/components/dialogs/dialogs';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import type { Member } from '@/store/teams/teamMember';
import { closeWithParent } from './closeWithParent';

/** The team keeps the records of a member who has left, but not of one who was removed. */
export type RemovalKind = 'left' | 'removed';

const texts = {
  left: { ownsEquipment: 'cannotLeftEquipmentOwnerMemberAlert', question: 'memberHasLeftYourTeamConfirmation' },
  removed: { ownsEquipment: 'cannotDeleteEquipmentOwnerMemberAlert', question: 'removeMemberFromYourTeamConfirmation' },
} as const;

/** Asks for confirmation, then takes the member out of the team and closes their editor and profile. */
export function removeMember(
  { actions, getState, navigator }: ScreenContext,
  member: Member,
  kind: RemovalKind,
  addFollower: boolean,
) {
  const { ownsEquipment, question } = texts[kind];
  if (getState().equipments.data.some(({ teamMemberId }) => teamMemberId === member.id)) return alert(t(ownsEquipment));
  const remove = () => {
    void (kind === 'left' ? actions.teamMemberHasLeft : actions.deleteTeamMember)(member, addFollower);
    closeWithParent(navigator, navigator.dismissModal, ['memberProfile']);
  };
  return confirmMemberChange(t(question, { userName: member.userName }), member, remove);
}

/** Asks before somebody leaves or loses their role. After an administrator, there may be none left. */
export const confirmMemberChange = (question: string, { role }: Member, run: () => unknown) =>
  confirm(role === 'administrator' ? `${question}\n\n${t('label.lastAdministrator')}` : question, run, {
    danger: true,
  });
