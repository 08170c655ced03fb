/*
 * Shows the members of one opponent out of a store slice that holds one opponent's members at a
 * time. The hook ties the load, the ownership check and the slice together, and the list just
 * draws what it returns. A tap on a row starts the member's own request and then opens the
 * member's page.
 */
import type { OpponentMemberRecord } from '@/api/records';
import { List } from '@/components/lists/List';
import { PersonRow } from '@/components/rows/ItemRow';
import type { ScreenContext } from '@/navigation/screen';
import { useOwnRecord } from '@/navigation/useOwnRecord';
import { useStore } from '@/store/kit/hooks';

/** An opponent's members, and the state of their load. */
export function useOpponentMembers(opponentId: number, { actions }: ScreenContext) {
  const load = () => actions.fetchOpponentMembers(opponentId);
  const isOwn = useOwnRecord('opponentMembers', opponentId, { load });
  const members = useStore((state) => state.opponentMembers);
  // Until the slice belongs to this opponent, it reads as empty and loading, even if it is idle
  // and full of the previous opponent's members.
  return { ...members, data: isOwn ? members.data : [], loading: members.loading || !isOwn, load };
}

export function OpponentMembers({ opponentId, ...context }: { opponentId: number } & ScreenContext) {
  const members = useOpponentMembers(opponentId, context);
  return (
    <List
      of={members}
      rows={members.data}
      row={(member) => <OpponentMemberRow member={member} {...context} />}
      empty={{ title: 'emptyMembersTitle' }}
      onRefresh={members.load}
    />
  );
}

interface OpponentMemberRowProps extends ScreenContext {
  member: OpponentMemberRecord;
}

export function OpponentMemberRow({ member, actions, navigator }: OpponentMemberRowProps) {
  const { id, name, position, number, profileImage } = member;
  const open = () => {
    actions.clearFiles();
    void actions.fetchOpponentMember(id);
    void navigator.push('opponentMember', { opponentMemberId: id });
  };
  // `PersonRow` takes the image as a Valid/String pair; a missing or empty image gives `Valid:
  // false`.
  const userProfileImage = { Valid: !!profileImage, String: profileImage };
  return <PersonRow person={{ userName: name, position, number, userProfileImage }} onPress={open} />;
}
