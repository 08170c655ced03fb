import { type ComponentRef, useContext, useEffect, useRef, useState } from 'react';
import { Text, View } from 'react-native';
import { getFieldErrors } from '@/api/errors';
import { segments, valueAt } from '@/store/kit/forms';
import { useField, useStore } from '@/store/kit/hooks';
import { isSame } from '@/store/kit/merge';
import type { NotesField } from '@/store/kit/notes';
import type { PathOf } from '@/store/kit/pathTypes';
import type { RootState } from '@/store/kit/types';
import { styles, useTheme } from '@/theme/theme';
import { createObservable, useObservable } from '@/utils/observable';
import { Icon } from '../icons/Icon';
import { RevealContext } from '../layout/Form';
import { FieldHostContext, type FormRefusal } from './FieldHost';
import { TextField, type TextFieldOptions } from './TextField';

interface TextRowProps<P extends string> extends TextFieldOptions {
  model: PathOf<P, string>;
  /** Multiline, and two people who write in it both keep their lines. */
  tall?: P extends `${string}.${NotesField}` ? boolean | number : false;
  /** Selects the server's error in place of what `useSave` knows of it. */
  errors?: (state: RootState) => unknown;
  /** Called after the form was updated. */
  onChanged?: (text: string) => void;
}

/** A text input bound to a form path, with the server's validation errors below it. */
export function TextRow<P extends string>({ model, errors, onChanged, ...rest }: TextRowProps<P>) {
  const [text, write] = useField<string | null | undefined>(model);
  const change = (next: string) => {
    write(next);
    onChanged?.(next);
  };
  return (
    <>
      <TextField {...rest} value={text ?? ''} onChange={change} />
      <FieldErrors of={model} errors={errors} value={text} />
    </>
  );
}

interface FieldErrorsProps {
  /** The field's path in the store. */
  of: string;
  /** What the server calls the field, if not like the last segment of that path. */
  name?: string;
  errors?: (state: RootState) => unknown;
  /** The field's value. Its errors go once the user changes it. */
  value?: unknown;
}

const noRefusals = createObservable<readonly FormRefusal[]>([]);

/** The server's errors for a field. */
export function FieldErrors({ of, name = segments(of).at(-1)!, errors, value }: FieldErrorsProps) {
  const path = segments(of);
  const refusals = useObservable(useContext(FieldHostContext)?.refusals ?? noRefusals);
  const error = useStore((state) => {
    if (errors) return errors(state);
    const refused = refusals.find(({ roots }) => roots.includes(path[0]!));
    return refused && isSame(valueAt(refused.input, path), valueAt(state, path)) ? refused.error : undefined;
  });
  const [rejected, setRejected] = useState({ error, value });
  if (rejected.error !== error) setRejected({ error, value });
  if (rejected.value !== value) return null;
  return getFieldErrors(error)
    .filter(({ fieldNames }) => fieldNames.includes(name))
    .map(({ message }) => <FieldError key={message} message={message} />);
}

/** Says below an input what is wrong with it, and brings that into view. */
export function FieldError({ message }: { message: string }) {
  const s = useStyles();
  const colors = useTheme();
  const view = useRef<ComponentRef<typeof View>>(null);
  const reveal = useContext(RevealContext);
  useEffect(() => {
    if (view.current) reveal(view.current);
  }, [reveal]);
  return (
    <View ref={view} style={s.error}>
      <Icon name="error-outline" size={18} color={colors.errorText} />
      <Text role="alert" style={s.text}>
        {message}
      </Text>
    </View>
  );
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
