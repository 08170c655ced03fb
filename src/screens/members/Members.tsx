import { Form, Section } from '@/components/layout/Form';
import { LinkRow } from '@/components/rows/Row';
import type { Screen } from '@/navigation/screen';
import { isOtherSport } from '@/sports/sports';
import { only, useStore } from '@/store/kit/hooks';
import { loadFamily } from './loadFamily';

/** The menu of members, family members and guests, with their counts. */
export const Members: Screen = ({ actions, navigator }) => {
  const team = useStore(({ currentTeam }) =>
    only(currentTeam, 'sportId', 'membersCount', 'familyMembersCount', 'guestsCount'),
  );
  const openMembers = () => {
    void actions.fetchTeamMembers();
    void navigator.push('teamMembers');
  };
  const openFamily = () => {
    actions.setMyFamilyMembersFrom('');
    loadFamily(actions);
    void navigator.push('familyMembers');
  };
  const openGuests = () => {
    void actions.fetchGuests();
    void navigator.push('guests');
  };
  return (
    <Form busy={!team.sportId}>
      <Section menu>
        <LinkRow label="teamMembers" value={`${team.membersCount}`} onPress={openMembers} />
        <LinkRow label="myFamilyMembers" value={`${team.familyMembersCount}`} onPress={openFamily} />
        {!isOtherSport(team.sportId ?? 0) && (
          <LinkRow label="guest" value={`${team.guestsCount}`} onPress={openGuests} />
        )}
      </Section>
    </Form>
  );
};
