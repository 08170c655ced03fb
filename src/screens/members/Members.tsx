/*
 * Leads from the team's counts to the lists of members, family and guests. The counts come from
 * `currentTeam`, and the form is busy until the team's sport is known. Guests are left out for
 * teams of another sport.
 */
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
  // Clears the mark first, because this menu isn't a profile: with an old 'teamMember' mark, the
  // list would later pop two screens. Leaving out the id loads the user's own family.
  const openFamily = () => {
    actions.setMyFamilyMembersFrom('');
    loadFamily(actions);
    void navigator.push('familyMembers');
  };
  return (
    <Form busy={!team.sportId}>
      <Section menu>
        <LinkRow label="teamMembers" value={`${team.membersCount}`} onPress={() => navigator.push('teamMembers')} />
        <LinkRow label="myFamilyMembers" value={`${team.familyMembersCount}`} onPress={openFamily} />
        {!isOtherSport(team.sportId ?? 0) && (
          <LinkRow label="guest" value={`${team.guestsCount}`} onPress={() => navigator.push('guests')} />
        )}
      </Section>
    </Form>
  );
};
