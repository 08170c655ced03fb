import { TextRow } from '@/components/fields';
import type { DisplayText } from '@/components/text/displayText';
import { animateNext } from '@/platform/animateNext';
import { useStore } from '@/store/kit/hooks';

interface NewChoicesProps {
  placeholder: (index: number) => DisplayText;
  /** Called when the last row is typed into, to append an empty one. */
  onFull: () => unknown;
}

/** The inputs for a poll's new choices. */
export function NewChoices({ placeholder, onFull }: NewChoicesProps) {
  const keys = useStore(({ post }) => post.formData.choices.map(({ choice_id }) => choice_id));
  return keys.map((key, index) => (
    <TextRow
      key={key}
      model={`post.formData.choices[${index}].title.String` as const}
      placeholder={placeholder(index)}
      maxLength={20}
      onChanged={() => {
        if (index < keys.length - 1) return;
        animateNext();
        onFull();
      }}
    />
  ));
}
