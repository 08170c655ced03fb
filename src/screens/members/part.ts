import { alert, choose, confirm } from '@/components/ask';
import { t } from '@/i18n/t';
import type { Walker } from '../kit/screen';

/** Two ways out of the team. It keeps what a member did who has left; a removed one was never there. */
const ways = {
  left: {
    title: 'followerSuggest.leftMemberPopTitle',
    follow: 'followerSuggest.leftMemberPrimaryBtn',
    go: 'followerSuggest.leftMemberFlatBtn',
    isOwner: 'cannotLeftEquipmentOwnerMemberAlert',
    sure: 'memberHasLeftYourTeamConfirmation',
  },
  removed: {
    title: 'followerSuggest.deleteMemberPopTitle',
    follow: 'followerSuggest.deleteMemberPrimaryBtn',
    go: 'followerSuggest.deleteMemberFlatBtn',
    isOwner: 'cannotDeleteEquipmentOwnerMemberAlert',
    sure: 'removeMemberFromYourTeamConfirmation',
  },
} as const;

/** Parts with the member whose editor is open. Whoever can be reached may stay as a follower. */
export function part(walker: Walker, way: keyof typeof ways) {
  const texts = ways[way];
  if (!walker.getState().teamMember.data.userEmail) return ask(walker, way, false);
  const choices = [
    { text: t(texts.follow), run: () => ask(walker, way, true) },
    { text: t(texts.go), run: () => ask(walker, way, false) },
  ];
  return choose(t(texts.title), choices, t('followerSuggest.deleteMemberPopDescription'));
}

function ask({ actions, getState, navigator }: Walker, way: keyof typeof ways, addFollower: boolean) {
  const { teamMember, equipments } = getState();
  const { id, userName } = teamMember.formData;
  if (equipments.data.some(({ teamMemberId }) => teamMemberId === id)) return alert(t(ways[way].isOwner));
  const leave = () => {
    void (way === 'left' ? actions.teamMemberHasLeft(addFollower) : actions.deleteTeamMember(addFollower));
    return navigator.popN(2); // the profile has nothing more to show
  };
  return confirm(t(ways[way].sure, { userName }), leave, { danger: true });
}
