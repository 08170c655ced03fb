/*
 * Shows the job held in the store's `progressToast` slice and lets the user cancel it after a
 * question. The question lives outside this component, in the dialog list, so the store's
 * `showCancelAlert` flag and a ref to the closing function tie the two together. Hiding the strip
 * is left to the store.
 */
import { useEffect, useRef } from 'react';
import { Text, View } from 'react-native';
import { t } from '@/i18n/t';
import { useAppStore, useStore } from '@/store/kit/hooks';
import { styles, useTheme } from '@/theme/theme';
import { IconButton } from '../buttons/IconButton';
import { confirm } from '../dialogs/dialogs';
import { Icon } from '../icons/Icon';
import { ProgressBar } from './ProgressBar';

/** A cancellable progress strip above the main screens. */
export function ProgressToast() {
  const s = useStyles();
  const colors = useTheme();
  const { actions } = useAppStore();
  const { visible, data, showCancelAlert } = useStore(({ progressToast }) => progressToast);
  // Holds what `confirm` returned last. The effect's cleanup reads it when the flag drops or the
  // strip unmounts, so it finds the current question's function, and closing one already gone
  // changes nothing.
  const closeConfirmation = useRef(() => {});
  // Closes the confirmation if the job ends while it is open.
  useEffect(() => (showCancelAlert ? () => closeConfirmation.current() : undefined), [showCancelAlert]);
  // Has to come after the hooks, which must run in the same order on each render.
  if (!visible || !data) return null;
  // `progress` is a percentage and independent of the two counts, which just appear in the text.
  const { icon, text, progress, inProgressNumber, total } = data;
  const cancel = () => {
    data.handleCancel?.();
    actions.cancelProgressToast();
  };
  const confirmCancel = () => {
    // Sets the flag that arms the cleanup above; without it the question would outlive the job.
    actions.showProgressToastCancelAlert();
    closeConfirmation.current = confirm(t(data.cancelConfirmationText), cancel, {
      yes: data.cancelConfirmationYes,
      no: data.cancelConfirmationNo,
      onNo: actions.hideProgressToastCancelAlert,
    });
  };
  return (
    <View style={s.strip}>
      <Icon name={icon} color={colors.secondaryText} />
      <View style={s.job}>
        <Text numberOfLines={1} style={s.text}>{`${t(text)} ${inProgressNumber}/${total}`}</Text>
        <ProgressBar
          name="label.progress"
          molecule={progress}
          denominator={100}
          completedColor={colors.progressToast.completedColor}
          remainingColor={colors.progressToast.remainingColor}
        />
      </View>
      <IconButton icon="close" name={t('cancel')} onPress={confirmCancel} />
    </View>
  );
}

const useStyles = styles((colors) => ({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 48,
    paddingLeft: 16,
    backgroundColor: colors.progressToast.backgroundColor,
    borderBottomWidth: 1,
    borderBottomColor: colors.background,
  },
  job: { flex: 1, gap: 4, marginLeft: 16 },
  text: { fontSize: 14, color: colors.secondaryText },
}));
