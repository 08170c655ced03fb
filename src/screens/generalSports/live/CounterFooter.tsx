import { useEffect, useState } from 'react';
import { AccessibilityInfo, Platform, Pressable, Text, View } from 'react-native';
import { getErrorMessage, isGone, isPassing } from '@/api/errors';
import { Button } from '@/components/buttons/Button';
import { IconButton } from '@/components/buttons/IconButton';
import { confirm } from '@/components/dialogs/dialogs';
import { Icon } from '@/components/icons/Icon';
import { ScrollView } from '@/components/layout/ScrollView';
import { t } from '@/i18n/t';
import { DeletedScoreNotice } from '@/screens/shared/scoreEntries/DeletedScoreNotice';
import { useStore } from '@/store/kit/hooks';
import { isScoreDeleted } from '@/store/shared/storedScore';
import { column } from '@/theme/layoutMetrics';
import { styles, useTheme } from '@/theme/theme';
import { useObservable } from '@/utils/observable';
import type { PlayFailure, Recorder } from './createRecorder';

/** Says what became of the plays. Snackbars would cover the buttons, and only three of them show at a time. */
export function CounterFooter({ recorder }: { recorder: Recorder }) {
  const s = useStyles();
  const notice = useObservable(recorder.notice);
  const failures = useObservable(recorder.failures);
  const savingCount = useStore(({ scoreEntry }) => scoreEntry.saving.length);
  const text = notice?.text ?? (savingCount ? t('label.saving') : '');
  useAnnouncement(notice?.text);
  return (
    <View style={s.footer}>
      <DeletedScoreNotice onRestarted={recorder.retryAll} />
      {failures.length > 0 && <Failures failures={failures} onRetryAll={recorder.retryAll} />}
      <View style={s.line}>
        <View style={s.texts}>
          <Text
            role="status"
            accessibilityLiveRegion="polite"
            numberOfLines={savingCount > 1 ? 1 : undefined}
            style={s.text}
          >
            {text}
          </Text>
          {/* A second tap on the same button would change nothing else while the first is on its way. */}
          {savingCount > 1 && <Text style={s.detail}>{t('label.savingCount', { count: savingCount })}</Text>}
        </View>
        {notice?.cancel && <Button type="flat" text="scoreCancel" onPress={notice.cancel} />}
      </View>
    </View>
  );
}

/** Other platforms announce a text through its role. */
function useAnnouncement(text?: string) {
  useEffect(() => {
    if (text && Platform.OS === 'ios') AccessibilityInfo.announceForAccessibility(text);
  }, [text]);
}

/** A failure's row appears where a button of the counter was, so a single tap must not lose the play. */
const confirmDismissal = (text: string, dismiss: () => void) =>
  confirm(text, dismiss, { yes: 'label.dismiss', danger: true });

interface FailuresProps {
  failures: readonly PlayFailure[];
  onRetryAll: () => void;
}

/** Several failures take one line, which opens on a tap: the buttons above it are needed just then. */
function Failures({ failures, onRetryAll }: FailuresProps) {
  const s = useStyles();
  const { errorText } = useTheme();
  const [isOpen, setOpen] = useState(false);
  useAnnouncement(failures.at(-1)?.text);
  const hasSeveral = failures.length > 1;
  const isRetryable = useIsRetryable();
  return (
    <>
      {hasSeveral && (
        <View style={s.line}>
          <Pressable role="button" aria-expanded={isOpen} style={s.summary} onPress={() => setOpen(!isOpen)}>
            <Text style={[s.text, s.error]}>{t('label.notSavedCount', { count: failures.length })}</Text>
            <Icon name={isOpen ? 'expand-more' : 'expand-less'} color={errorText} />
          </Pressable>
          {failures.some(({ error }) => isRetryable(error)) && (
            <Button type="flat" text="label.retryAll" onPress={onRetryAll} />
          )}
        </View>
      )}
      {(isOpen || !hasSeveral) && (
        <ScrollView style={s.failures}>
          {failures.map((failure) => (
            <FailureLine key={failure.key} failure={failure} />
          ))}
        </ScrollView>
      )}
    </>
  );
}

/** Somebody else may have begun a new score since. It takes the plays that came too late for the deleted one. */
function useIsRetryable() {
  const hasScore = useStore(({ score }) => !isGone(score.error));
  return (error: unknown) => isPassing(error) || (hasScore && isScoreDeleted(error));
}

function FailureLine({ failure: { text, error, retry, close } }: { failure: PlayFailure }) {
  const s = useStyles();
  const { secondaryText } = useTheme();
  const isRetryable = useIsRetryable();
  return (
    <View style={s.line}>
      <View role="alert" style={s.texts}>
        <Text style={[s.text, s.error]}>{text}</Text>
        <Text numberOfLines={1} style={s.detail}>
          {getErrorMessage(error)}
        </Text>
      </View>
      {isRetryable(error) && <Button type="flat" text="retry" onPress={retry} />}
      <IconButton
        icon="close"
        size={20}
        color={secondaryText}
        name={t('label.dismiss')}
        onPress={() => confirmDismissal(text, close)}
      />
    </View>
  );
}

const useStyles = styles((colors) => ({
  footer: { borderTopWidth: 1, borderTopColor: colors.divider, backgroundColor: colors.content },
  failures: { flexGrow: 0, maxHeight: 150 },
  line: { ...column, flexDirection: 'row', alignItems: 'center', minHeight: 52, paddingLeft: 16, paddingRight: 4 },
  texts: { flex: 1, paddingVertical: 4 },
  summary: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 52 },
  text: { fontSize: 14, lineHeight: 20, color: colors.primaryText },
  error: { color: colors.errorText },
  detail: { fontSize: 12, lineHeight: 16, color: colors.secondaryText },
}));
