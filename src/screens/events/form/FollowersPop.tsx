/*
 * Shows a dialog that is opened and closed through the store, next to the form that owns the save.
 * Its save button notes that the dialog has been shown, closes it and then calls `onSave`. Closing
 * it in another way just takes the flag back, so nothing is sent and the form keeps its input.
 */
import { Text } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { ModalBox } from '@/components/dialogs/ModalBox';
import { t } from '@/i18n/t';
import { Share } from '@/img/scenes/events';
import type { ScreenContext } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';

/** Explains who will see the event, before the user's first event for followers is saved. */
export function FollowersPop({ actions, onSave }: { onSave: () => unknown } & ScreenContext) {
  const s = useStyles();
  // Both are needed: with the flag on but a level other than 'fan', the dialog stays hidden.
  const isOpen = useStore(({ event }) => event.publishSettingModalVisible && event.formData.publishLevel === 'fan');
  const close = () => actions.setPublishSettingModalVisible(false);
  const save = () => {
    actions.setIsShowedEventPublishSettingPop();
    close();
    onSave();
  };
  return (
    <ModalBox isOpen={isOpen} image={<Share />} title={t('contentPublishingPop.event.title')} onClose={close}>
      <Text style={s.text}>{t('contentPublishingPop.event.description')}</Text>
      <Button text="contentPublishingPop.event.save" onPress={save} />
      <Button type="flat" text="contentPublishingPop.event.close" onPress={close} />
    </ModalBox>
  );
}

const useStyles = styles((colors) => ({
  text: { marginBottom: 8, fontSize: 15, lineHeight: 22, textAlign: 'center', color: colors.primaryText },
}));
