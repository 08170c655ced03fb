/*
 * Keeps the user's answer in local state and acts on it only after the box has closed. The box is
 * open as long as there is no answer.
 */
import { useState } from 'react';
import { Text } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { ModalBox } from '@/components/dialogs/ModalBox';
import { t } from '@/i18n/t';
import { Nearby } from '@/img/scenes/matchOffers';
import type { Screen } from '@/navigation/screen';
import { styles } from '@/theme/theme';

/** The one-time prompt to set match offer notifications. The feed shows it. */
export const SetNotification: Screen = ({ actions, navigator }) => {
  const s = useStyles();
  const [answer, setAnswer] = useState<'accepted' | 'dismissed'>();
  // Runs after closing, for both answers: the flag in the store is cleared either way, and only
  // "accepted" leads on to the settings.
  const closed = () => {
    actions.change('notificationSetting.setNotificationModalVisible', false);
    if (answer === 'accepted') void navigator.push('teamNotifications');
  };
  // If onClose comes after the button was pressed, the ?? keeps "accepted" from turning into
  // "dismissed".
  return (
    <ModalBox
      isOpen={!answer}
      image={<Nearby />}
      title={t('matchmaking.setNotification.modalTitle')}
      onClose={() => setAnswer(answer ?? 'dismissed')}
      onClosed={closed}
    >
      <Text style={s.text}>{t('matchmaking.setNotification.modalText')}</Text>
      <Button text="matchmaking.setNotification.actionBtn" onPress={() => setAnswer('accepted')} />
    </ModalBox>
  );
};

const useStyles = styles((colors) => ({
  text: { marginBottom: 8, fontSize: 15, lineHeight: 22, textAlign: 'center', color: colors.primaryText },
}));
