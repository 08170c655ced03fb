import { alert, confirm } from '@/components/dialogs/dialogs';
import { t } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import type { Member } from '@/store/teams/teamMember';
import { closeWithParent } from './closeWithParent';
import { warnOfLastAdministrator } from './lastAdministrator';

/** The team keeps the records of a member who has left, but not of one who was removed. */
export type RemovalKind = 'left' | 'removed';

const textsByKind = {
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
  const { ownsEquipment, question } = textsByKind[kind];
  if (getState().equipments.data.some(({ teamMemberId }) => teamMemberId === member.id)) return alert(t(ownsEquipment));
  const remove = () => {
    void (kind === 'left' ? actions.teamMemberHasLeft : actions.deleteTeamMember)(member, addFollower);
    closeWithParent(navigator, navigator.dismissModal, ['memberProfile']);
  };
  const texts = [...warnOfLastAdministrator(getState(), member), t(question, { userName: member.userName })];
  return confirm(texts.join('\n\n'), remove, { danger: true });
}
