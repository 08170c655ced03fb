import { CountInput, TextRow } from '@/components/fields';
import { Section } from '@/components/layout/Form';
import { DateRow } from '@/screens/shared/dates/DateRow';
import { SocialAccountRow } from '../SocialAccountRow';

/** The optional fields of a team's profile. */
export const OptionalInfo = () => (
  <>
    <Section>
      <CountInput model="team.data.profileMembersCount" label="profileMembersCount" />
      <DateRow model="team.data.foundedAt" label="foundedAt" />
      <TextRow model="team.data.description" placeholder="description" tall />
    </Section>
    <Section title="snsAccounts">
      <SocialAccountRow of="twitterUsername" />
      <SocialAccountRow of="instagramUsername" />
      <SocialAccountRow of="facebookUsername" />
    </Section>
  </>
);
