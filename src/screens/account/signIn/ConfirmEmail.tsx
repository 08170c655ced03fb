/*
 * Shows a heading, a text and a button that leads to the 'loginWithEmail' scene. It doesn't check
 * whether the address has been confirmed, so the button works at any time. Where standIn has a
 * value, its link to the mails is shown above the button.
 */
import { Text } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { t } from '@/i18n/t';
import { styles } from '@/theme/theme';
import type { SceneProps } from './scene';
import { standIn } from './standIn';

/** Asks the new user to follow the link in the confirmation mail. */
export function ConfirmEmail({ showScene }: SceneProps) {
  const s = useStyles();
  return (
    <>
      <Text role="heading" style={s.title}>
        {t('confirmEmailTitle')}
      </Text>
      <Text style={s.text}>{t('confirmEmailDescription')}</Text>
      {standIn && <standIn.MailsLink />}
      <Button type="flat" text="closeAboutScoreModal" onPress={() => showScene('loginWithEmail')} />
    </>
  );
}

const useStyles = styles((colors) => ({
  title: { fontSize: 20, lineHeight: 28, fontWeight: '700', textAlign: 'center', color: colors.primaryText },
  text: { fontSize: 16, lineHeight: 24, textAlign: 'center', color: colors.primaryText },
}));
