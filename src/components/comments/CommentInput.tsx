import { type ReactNode, useContext } from 'react';
import { TextInput, View } from 'react-native';
import { t } from '@/i18n/t';
import { styles, useTheme } from '@/theme/theme';
import { IconButton } from '../buttons/IconButton';
import { useEdgeControl } from '../feedback/snackbar';
import { webInputStyle } from '../fields/webInputStyle';
import { type DisplayText, resolveText } from '../text/displayText';
import { ScrollToNewestContext } from './CommentThread';

interface CommentInputProps {
  text: string;
  placeholder?: DisplayText;
  maxLength?: number;
  /** What was sent isn't in the thread yet. The emptied input says so. */
  isSending?: boolean;
  /** Disables the send button, which an empty or blank text does too. */
  disabled?: boolean;
  /** A button before the text, such as one that adds an attachment. */
  left?: ReactNode;
  onChange: (text: string) => void;
  onSend: () => void;
}

/** Grows with its text, up to a few lines. */
export function CommentInput(props: CommentInputProps) {
  const { text, placeholder = 'writeComment', maxLength, isSending, disabled, left, onChange, onSend } = props;
  const s = useStyles();
  const colors = useTheme();
  const scrollToNewest = useContext(ScrollToNewestContext);
  useEdgeControl();
  const canSend = !disabled && !!text.trim();
  const send = () => {
    onSend();
    scrollToNewest();
  };
  return (
    <View style={[s.bar, !!left && s.withLeft]}>
      {left}
      <TextInput
        multiline
        value={text}
        onChangeText={onChange}
        maxLength={maxLength}
        placeholder={resolveText(isSending ? 'label.saving' : placeholder)}
        accessibilityLabel={resolveText(placeholder)}
        placeholderTextColor={colors.hintText}
        selectionColor={colors.mainColor}
        style={[s.input, webInputStyle]}
      />
      <IconButton
        icon="send"
        name={t('label.send')}
        color={canSend ? colors.subColor : colors.hintText}
        disabled={!canSend}
        onPress={send}
      />
    </View>
  );
}

const useStyles = styles((colors) => ({
  bar: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    minHeight: 60,
    paddingVertical: 8,
    paddingLeft: 16,
    paddingRight: 8,
    backgroundColor: colors.content,
    borderTopWidth: 1,
    borderTopColor: colors.divider,
  },
  withLeft: { paddingLeft: 4 },
  input: {
    flex: 1,
    minHeight: 44,
    maxHeight: 112,
    paddingVertical: 11,
    fontSize: 16,
    lineHeight: 22,
    color: colors.primaryText,
  },
}));
