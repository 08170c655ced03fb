/*
 * Lists the requests to join that the store holds and opens the one that is pressed. They are
 * fetched when the screen first gets the focus and again on a pull to refresh.
 */
import { avatarURL } from '@/components/icons/Avatar';
import { List } from '@/components/lists/List';
import { ItemRow } from '@/components/rows/ItemRow';
import { useOnFirstFocus } from '@/navigation/focus';
import type { Screen } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';

/** The pending applications to join the team. */
export const TeamMemberApplications: Screen = ({ actions, navigator }) => {
  useOnFirstFocus(actions.fetchTeamMemberApplications);
  const applicants = useStore(({ teamMemberApplications }) => teamMemberApplications);
  // Neither call is awaited, so the next screen opens while the application is still being
  // fetched, and it is handed nothing but the id.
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
          picture={avatarURL(profileImage)}
          onPress={() => open(id)}
        />
      )}
      empty={{ title: 'emptyApplicationsTitle' }}
      onRefresh={actions.fetchTeamMemberApplications}
    />
  );
};
