import type { DisplayText } from '@/components/text/displayText';
import { type TextKey, t } from '@/i18n/t';
import type { EntryRow, MemberChoice } from './entryKind';

interface Assists {
  assist1?: MemberChoice;
  assist2?: MemberChoice;
  opponentAssist1?: string;
  opponentAssist2?: string;
}
interface ScorerOptions<Form> {
  isOpponent: boolean;
  /** How many players can assist: 0 to 2. */
  assistCount: number;
  /** The fields of our scorer and of the opponent's. */
  ours: keyof Form & string;
  theirs: keyof Form & string;
  label: DisplayText;
  /** The text key of the title of the scorer's picker. */
  title: TextKey;
  /** The members whom that picker doesn't offer. */
  hide?: (MemberChoice | undefined)[];
}

/** The form rows of who scored and who assisted. Ours are picked, the opponent's typed; each shows once the last is set. */
export function scorerRows<Form extends Assists>(form: Form, options: ScorerOptions<Form>) {
  const { isOpponent, assistCount, ours, theirs, label, title, hide } = options;
  const fields = isOpponent ? [theirs, 'opponentAssist1', 'opponentAssist2'] : [ours, 'assist1', 'assist2'];
  const chosen = (field: string) => form[field as keyof Form];
  return fields
    .filter((_, i) => i <= assistCount && fields.slice(0, i).every(chosen))
    .map((field, i) => ({
      field,
      label: i ? { text: `${t('assist')} ${i}` } : label,
      ...(isOpponent
        ? { type: 'name' }
        : {
            type: 'member',
            title: i ? `selectAssist${i}` : title,
            // A player can't pass to themselves, but can start the move that they finish.
            hide: i ? [fields[i - 1], fields[i + 1]].map((other) => other && chosen(other)) : hide,
          }),
    })) as EntryRow<Form>[];
}
