/*
 * Draws the inputs for a member's picture, address, name, number, position, type and biography.
 * Each text or choice row is bound by a path into `teamMember.formData`, so the edits go to the
 * store and the forms need no callbacks from here. The form that shows these fields must fill that
 * data beforehand and send it afterwards.
 */
import { ChoiceRow, FieldErrors, TextRow } from '@/components/fields';
import { Section } from '@/components/layout/Form';
import { ProfilePhotoRow } from '@/components/media/Attachments';
import { t } from '@/i18n/t';
import { useStore } from '@/store/kit/hooks';

/**
 * Each value is both what the form stores and the key of its translated label, so a new type also
 * needs a text of the same name.
 */
const memberTypes = ['player', 'coach', 'ob', 'family', 'staff'] as const;

interface MemberFieldsProps {
  /** Asks for an e-mail address, with which a member without an account can sign up. */
  hasEmail?: boolean;
  /**
   * Unlike `hasEmail`, this has to be stated by each caller, since the row has no default.
   */
  hasType: boolean;
}

/** The fields that the add form and the editor share. */
export function MemberFields({ hasEmail, hasType }: MemberFieldsProps) {
  const stored = useStore(({ teamMember }) => teamMember.formData.userProfileImage);
  // Read for `FieldErrors` below, as the name's own row gets its value through its `model` path.
  const name = useStore(({ teamMember }) => teamMember.formData.userName);
  return (
    <>
      <Section>
        <ProfilePhotoRow stored={stored} />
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
        {/* The server calls this field "name". */}
        <FieldErrors of="teamMember.formData.userName" name="name" value={name} />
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
