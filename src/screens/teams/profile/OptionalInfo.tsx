import { CountInput, DateRow, TextRow } from '@/components/fields';
import { Section } from '@/components/layout/Form';

/** The optional fields of a team's profile. */
export const OptionalInfo = () => (
  <>
    <Section>
      <CountInput model="team.data.profileMembersCount" label="profileMembersCount" />
      <DateRow model="team.data.foundedAt" label="foundedAt" />
      <TextRow model="team.data.description" placeholder="description" tall />
    </Section>
    <Section title="snsAccounts">
      <TextRow
        model="team.data.twitterUsername"
        placeholder="twitterUsername"
        keyboardType="twitter"
        autoCapitalize="none"
      />
      <TextRow model="team.data.instagramUsername" placeholder="instagramUsername" autoCapitalize="none" />
      <TextRow model="team.data.facebookUsername" placeholder="facebookUsername" autoCapitalize="none" />
    </Section>
  </>
);
