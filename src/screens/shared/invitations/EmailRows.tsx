import { TextRow } from '@/components/fields';
import { Form, Section } from '@/components/layout/Form';
import { matchEmailRegex } from '@/utils/text';

interface EmailRowsProps {
  /** The form's list. */
  model: 'newTeamMembers' | 'followers.formData';
  ids: readonly string[];
  onAddRow: () => void;
}

/** The server doesn't say which address it has refused. */
const noErrors = () => undefined;

/** A form of e-mail addresses to invite. Filling the last row adds another. */
export const EmailRows = ({ model, ids, onAddRow }: EmailRowsProps) => (
  <Form>
    <Section>
      {ids.map((id, i) => (
        <TextRow
          key={id}
          model={`${model}[${i}].email` as const}
          placeholder="email"
          errors={noErrors}
          keyboardType="email-address"
          autoCapitalize="none"
          autoCorrect={false}
          onChanged={(email) => i === ids.length - 1 && matchEmailRegex(email) && onAddRow()}
        />
      ))}
    </Section>
  </Form>
);
