import { useState } from 'react';
import { Text, View } from 'react-native';
import { fieldErrorsOf } from '@/api/errors';
import { segments, valueAt } from '@/store/kit/forms';
import type { PathOf } from '@/store/kit/paths';
import type { RootState } from '@/store/kit/types';
import { useField, useStore } from '@/store/kit/use';
import { styles, useTheme } from '@/theme/theme';
import { Icon } from '../Icon';
import { TextField, type TextFieldLook } from './TextField';

interface TextRowProps<P extends string> extends TextFieldLook {
  model: PathOf<P, string>;
  /** Where the server's errors stand. Default: in `error` of the model's root key. */
  errors?: (state: RootState) => unknown;
  /** After the text was written. */
  onChanged?: (text: string) => void;
}

/** A text of the form. What the server refused about it stands below. */
export function TextRow<P extends string>({ model, errors, onChanged, ...look }: TextRowProps<P>) {
  const [text, write] = useField<string | null | undefined>(model);
  const change = (next: string) => {
    write(next);
    onChanged?.(next);
  };
  return (
    <>
      <TextField {...look} value={text ?? ''} onChange={change} />
      <FieldErrors of={model} errors={errors} value={text} />
    </>
  );
}

interface FieldErrorsProps {
  of: string;
  errors?: (state: RootState) => unknown;
  /** The field's value. Its errors go once the user changes it. */
  value?: unknown;
}

/** The server's errors for the field at the end of the path `of`. */
export function FieldErrors({ of, errors, value }: FieldErrorsProps) {
  const s = useStyles();
  const colors = useTheme();
  const name = of.slice(of.lastIndexOf('.') + 1);
  const refusal = useStore(errors ?? ((state) => valueAt(state, [segments(of)[0]!, 'error'])));
  const [refused, setRefused] = useState({ refusal, value });
  if (refused.refusal !== refusal) setRefused({ refusal, value });
  if (refused.value !== value) return null;
  return fieldErrorsOf(refusal)
    .filter(({ fieldNames }) => fieldNames.includes(name))
    .map(({ message }) => (
      <View key={message} style={s.error}>
        <Icon name="error-outline" size={18} color={colors.errorText} />
        <Text role="alert" style={s.text}>
          {message}
        </Text>
      </View>
    ));
}

const useStyles = styles((colors) => ({
  error: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 16,
    paddingTop: 4,
    paddingBottom: 12,
    backgroundColor: colors.content,
  },
  text: { flex: 1, fontSize: 13, lineHeight: 18, color: colors.errorText },
}));
