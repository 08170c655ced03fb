import { ItemRow, pictureOf } from '@/components/ItemRow';
import { List } from '@/components/List';
import type { Screen } from '@/screens/kit/screen';
import { useStore } from '@/store/kit/use';

/** The pending applications to join the team. */
export const TeamMemberApplications: Screen = ({ actions, navigator }) => {
  const applicants = useStore(({ teamMemberApplications }) => teamMemberApplications);
  const open = (userId: number) => {
    void actions.fetchTeamMemberApplicationByUserId(userId);
    void navigator.push('teamMemberApplication', { userId });
  };
  return (
    <List
      of={applicants}
      rows={applicants.data}
      row={({ id, name, email, profileImage }) => (
        <ItemRow
          title={name}
          subtitle={email}
          icon="person"
          picture={pictureOf(profileImage)}
          onPress={() => open(id)}
        />
      )}
      empty={{ title: 'emptyApplicationsTitle' }}
      onRefresh={actions.fetchTeamMemberApplications}
    />
  );
};
