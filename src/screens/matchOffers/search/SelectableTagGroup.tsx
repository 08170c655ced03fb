/*
 * Draws choices as wrapping tags that behave like checkboxes. It holds no selection of its own:
 * the caller passes the selected values in, and a press only reports the wanted change through
 * onToggle. A tag looks different once the caller has passed in a new selection.
 */
import { Pressable, Text, View } from 'react-native';
import type { Choices } from '@/components/fields/ChoiceRow';
import { Icon } from '@/components/icons/Icon';
import { readableTextColor } from '@/theme/contrast';
import { styles } from '@/theme/theme';

interface SelectableTagGroupProps<Value> {
  /**
   * Pairs of value and label. The value also serves as the React key, so it must be unique within
   * a group.
   */
  choices: Choices<Value>;
  selected: readonly Value[];
  /**
   * Here isSelected is the state the press asks for, not the present one: pressing an unselected
   * tag reports true.
   */
  onToggle: (choice: { value: Value; isSelected: boolean }) => void;
}

/** A few choices side by side, of which several can be selected. */
export function SelectableTagGroup<Value extends string | number>(props: SelectableTagGroupProps<Value>) {
  const { choices, selected, onToggle } = props;
  const s = useStyles();
  return (
    <View style={s.tags}>
      {choices.map(([value, name]) => {
        // Compares without converting types, so a selected '3' would not mark a choice whose value
        // is 3.
        const isSelected = selected.includes(value);
        return (
          <Pressable
            key={value}
            role="checkbox"
            aria-checked={isSelected}
            hitSlop={4}
            style={[s.tag, isSelected && s.selected]}
            onPress={() => onToggle({ value, isSelected: !isSelected })}
          >
            {isSelected && <Icon name="check" size={18} color={s.selectedText.color as string} />}
            <Text style={[s.text, isSelected && s.selectedText]}>{name}</Text>
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * The widths add up. An unselected tag has 18 + 18 = 36 of side padding, and a selected one has 6
 * + 8 of padding, 18 for the icon and 4 for the gap, also 36. Changing the icon size or the gap
 * means changing these paddings.
 */
const useStyles = styles(({ content, selectableTag: { select, unselect, selectText, unselectText } }) => ({
  tags: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 8,
    paddingHorizontal: 16,
    paddingVertical: 12,
    backgroundColor: content,
  },
  tag: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    minHeight: 36,
    borderRadius: 20,
    paddingHorizontal: 18,
    backgroundColor: unselect,
  },
  /** As wide as before, so that the others don't move. */
  selected: { backgroundColor: select, paddingLeft: 6, paddingRight: 8 },
  text: { flexShrink: 1, fontSize: 14, lineHeight: 20, color: readableTextColor(unselectText, unselect) },
  selectedText: { color: readableTextColor(selectText, select) },
}));
