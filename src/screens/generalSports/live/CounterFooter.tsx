import { useEffect } from 'react';
import { AccessibilityInfo, Platform, ScrollView, Text, View } from 'react-native';
import { getErrorMessage } from '@/api/errors';
import { Button } from '@/components/buttons/Button';
import { IconButton } from '@/components/buttons/IconButton';
import { confirm } from '@/components/dialogs/dialogs';
import { LoadFailedNotice } from '@/components/feedback/LoadFailedNotice';
import { t } from '@/i18n/t';
import { useStore } from '@/store/kit/hooks';
import { styles, useTheme } from '@/theme/theme';
import { useObservable } from '@/utils/observable';
import type { PlayFailure, Recorder } from './createRecorder';

/** Says what became of the plays. Snackbars would cover the buttons, and only three of them show at a time. */
export function CounterFooter({ recorder, onReload }: { recorder: Recorder; onReload: () => unknown }) {
  const s = useStyles();
  const notice = useObservable(recorder.notice);
  const failures = useObservable(recorder.failures);
  const isSaving = useStore(({ scoreEntry }) => scoreEntry.savingCount > 0);
  const reloadError = useStore(({ score }) => (score.data && !score.loaded ? score.error : undefined));
  const text = notice?.text ?? (isSaving ? t('label.saving') : '');
  useAnnouncement(notice?.text);
  return (
    <View style={s.footer}>
      {!!reloadError && <LoadFailedNotice error={reloadError} onRetry={onReload} />}
      {failures.length > 0 && <Failures failures={failures} />}
      <View style={s.line}>
        <Text role="status" accessibilityLiveRegion="polite" style={[s.texts, s.text]}>
          {text}
        </Text>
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

function Failures({ failures }: { failures: readonly PlayFailure[] }) {
  const s = useStyles();
  const { secondaryText } = useTheme();
  useAnnouncement(failures.at(-1)?.text);
  const retryAll = () => {
    for (const { retry } of failures) void retry();
  };
  return (
    <>
      {failures.length > 1 && (
        <View style={s.line}>
          <Text style={[s.texts, s.text, s.error]}>{t('label.notSavedCount', { count: failures.length })}</Text>
          <Button type="flat" text="label.retryAll" onPress={retryAll} />
        </View>
      )}
      <ScrollView style={s.failures}>
        {failures.map(({ key, text, error, retry, close }) => (
          <View key={key} style={s.line}>
            <View role="alert" style={s.texts}>
              <Text style={[s.text, s.error]}>{text}</Text>
              <Text numberOfLines={1} style={s.reason}>
                {getErrorMessage(error)}
              </Text>
            </View>
            <Button type="flat" text="retry" onPress={retry} />
            <IconButton
              icon="close"
              size={20}
              color={secondaryText}
              name={t('label.dismiss')}
              onPress={() => confirmDismissal(text, close)}
            />
          </View>
        ))}
      </ScrollView>
    </>
  );
}

const useStyles = styles((colors) => ({
  footer: { borderTopWidth: 1, borderTopColor: colors.divider, backgroundColor: colors.content },
  failures: { flexGrow: 0, maxHeight: 150 },
  line: { flexDirection: 'row', alignItems: 'center', minHeight: 52, paddingLeft: 16, paddingRight: 4 },
  texts: { flex: 1, paddingVertical: 4 },
  text: { fontSize: 14, lineHeight: 20, color: colors.primaryText },
  error: { color: colors.errorText },
  reason: { fontSize: 12, lineHeight: 16, color: colors.secondaryText },
}));
