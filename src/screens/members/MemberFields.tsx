import { Section } from '@/components/Form';
import { ChoiceRow, TextRow } from '@/components/fields';
import { PortraitRow } from '@/components/media/attachments';
import { t } from '@/i18n/t';
import { useStore } from '@/store/kit/use';

const memberTypes = ['player', 'coach', 'ob', 'family', 'staff'] as const;

interface MemberFieldsProps {
  /** An address makes a member without an account one that can sign in. */
  hasEmail?: boolean;
  hasType: boolean;
}

/** What a team notes about a member, in the form of `teamMember`. */
export function MemberFields({ hasEmail, hasType }: MemberFieldsProps) {
  const stored = useStore(({ teamMember }) => teamMember.formData.userProfileImage);
  return (
    <>
      <Section>
        <PortraitRow stored={stored} />
      </Section>
      <Section>
        {hasEmail && (
          <TextRow
            model="teamMember.formData.email"
            placeholder="email"
            keyboardType="email-address"
            autoCapitalize="none"
            autoComplete="off"
          />
        )}
        <TextRow model="teamMember.formData.userName" placeholder="memberName" />
        <TextRow model="teamMember.formData.number" placeholder="number" maxLength={3} />
        <TextRow model="teamMember.formData.position" placeholder="position" />
        {hasType && (
          <ChoiceRow
            model="teamMember.formData.memberType"
            label="memberType"
            choices={memberTypes.map((type) => [type, t(type)])}
          />
        )}
      </Section>
      <Section>
        <TextRow model="teamMember.formData.bio" placeholder="biography" tall />
      </Section>
    </>
  );
}
