import { Text, View } from 'react-native';
import { Button } from '@/components/Button';
import { ModalBox } from '@/components/dialogs/ModalBox';
import { Icon } from '@/components/Icon';
import { t } from '@/i18n/t';
import type { Walker } from '@/screens/kit/screen';
import { useStore } from '@/store/kit/use';
import { styles, useTheme } from '@/theme/theme';

/** Explains who will see the event, before the user's first event for followers is saved. */
export function FollowersPop({ actions, onSave }: { onSave: () => unknown } & Walker) {
  const s = useStyles();
  const { mainColor } = useTheme();
  const isOpen = useStore(({ event }) => event.publishSettingModalVisible && event.formData.publishLevel === 'fan');
  const close = () => actions.setPublishSettingModalVisible(false);
  const save = () => {
    actions.setIsShowedEventPublishSettingPop();
    close();
    onSave();
  };
  return (
    <ModalBox isOpen={isOpen} title={t('contentPublishingPop.event.title')} onClose={close}>
      <View style={s.sign}>
        <Icon name="follower" size={72} color={mainColor} />
      </View>
      <Text style={s.text}>{t('contentPublishingPop.event.description')}</Text>
      <Button text="contentPublishingPop.event.save" onPress={save} />
      <Button type="flat" text="contentPublishingPop.event.close" onPress={close} />
    </ModalBox>
  );
}

const useStyles = styles((colors) => ({
  sign: { alignItems: 'center' },
  text: { fontSize: 15, lineHeight: 22, color: colors.primaryText },
}));
