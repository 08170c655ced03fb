/*
 * Shows a failure as a full page with a message, an optional action button and an optional way to
 * contact support. The error decides the message and whether a retry makes sense, and its
 * serialized form goes along with the inquiry. The store is taken from its context directly and
 * may be absent, in which case a press just calls the handler.
 */
import { useContext } from 'react';
import { Text } from 'react-native';
import { getErrorMessage, isGone } from '@/api/errors';
import type { TextKey } from '@/i18n/t';
import { StoreContext } from '@/store/kit/hooks';
import { styles, useTheme } from '@/theme/theme';
import { Button } from '../buttons/Button';
import { Icon } from '../icons/Icon';
import { ScrollView } from '../layout/ScrollView';
import { balanced } from '../text/balanced';

interface InquiryParams {
  category: string;
  subject: string;
  options: { key: string; value: string }[];
  disableSubjectField: boolean;
}

interface ErrorViewProps {
  /**
   * Can be anything that was thrown. It still counts when `message` is set, for hiding a retry and
   * for the inquiry.
   */
  error?: unknown;
  /** Overrides the error's message. */
  message?: string;
  /**
   * The key `retry` has a meaning of its own: it also triggers the store's retry, and its button
   * disappears when the content is gone for good. Other keys are plain labels.
   */
  buttonText?: TextKey;
  /** A "retry" also repeats what else of the page has failed to load. */
  handleOnPress?: () => void;
  /** The support inquiry's category. Setting it adds the inquiry button. */
  category?: string;
  navigator?: { showModal: (target: 'report', params: InquiryParams) => unknown };
}

/** Replaces content that failed to load or no longer exists. */
export function ErrorView({ error, message, buttonText, handleOnPress, category, navigator }: ErrorViewProps) {
  const s = useStyles();
  const { emptyLogo } = useTheme();
  const store = useContext(StoreContext);
  function press() {
    handleOnPress?.();
    if (buttonText === 'retry') store?.freshness.retry();
  }
  // The error is serialized on the press, not on each render.
  const report = () =>
    category &&
    navigator?.showModal('report', {
      category,
      subject: 'Error',
      options: [{ key: 'error', value: serializeError(error) }],
      disableSubjectField: true,
    });
  return (
    <ScrollView style={s.page} contentContainerStyle={s.content}>
      <Icon name="KolvaneLogo" size={80} color={emptyLogo} style={{ alignSelf: 'center' }} />
      <Text role="alert" {...balanced} style={s.message}>
        {message || getErrorMessage(error)}
      </Text>
      {buttonText && !(buttonText === 'retry' && isGone(error)) && <Button text={buttonText} onPress={press} />}
      {category && <Button text="inquiry" type="flat" onPress={report} />}
    </ScrollView>
  );
}

/** Serializes an error. `JSON.stringify` alone would drop an Error's message and code. */
export function serializeError(error: unknown): string {
  // `JSON.stringify` returns undefined for undefined and for functions, hence the empty string;
  // null becomes "null".
  if (!(error instanceof Error)) return JSON.stringify(error) ?? '';
  const { message, code } = error as Error & { code?: unknown };
  // The spread copies own enumerable fields, and `message` is normally not one of them, so it is
  // added by name. An Error "Busy" with code 503 gives {"code":503,"message":"Busy"}; an undefined
  // code is left out.
  return JSON.stringify({ ...error, code, message });
}

const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  content: { flexGrow: 1, justifyContent: 'center', gap: 16, paddingHorizontal: 16, paddingBottom: 72 },
  message: { fontSize: 16, lineHeight: 23, textAlign: 'center', color: colors.primaryText, marginVertical: 16 },
}));
