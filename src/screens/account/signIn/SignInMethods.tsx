import { Linking, Pressable, Text } from 'react-native';
import { Button, useButtonWidth } from '@/components/buttons/Button';
import { Icon, type IconName } from '@/components/icons/Icon';
import { appConfig } from '@/config/appConfig';
import { locale, type TextKey, t } from '@/i18n/t';
import { isAppleSignInAvailable, signInWithApple } from '@/platform/appleSignIn';
import { isFacebookSignInAvailable, signInWithFacebook } from '@/platform/facebookSignIn';
import { readableTextColor } from '@/theme/contrast';
import { styles, useTheme } from '@/theme/theme';
import { useAwaited } from '@/utils/useAwaited';
import type { SceneProps } from './scene';
import { showLoginSnackbar } from './showLoginSnackbar';

const appleAvailability = isAppleSignInAvailable();

/** The first scene: the sign-in methods. */
export function SignInMethods({ actions, showScene, afterTerms }: SceneProps) {
  const s = useStyles();
  const { facebook, apple } = useTheme();
  const hasApple = useAwaited(appleAvailability);
  const enter = <Identity,>(identify: () => Promise<Identity | undefined>, login: (identity: Identity) => unknown) =>
    afterTerms(async () => {
      try {
        const identity = await identify();
        if (identity) login(identity);
        else showLoginSnackbar(t('loginCancelled'));
      } catch {
        showLoginSnackbar(t('unableToLogin'));
      }
    });
  return (
    <>
      <Text style={s.subtitle}>{t('appSubTitle')}</Text>
      {isFacebookSignInAvailable && (
        <SocialButton
          text="loginOrSignupWithFacebook"
          icon="MaterialCommunityIcons:facebook"
          color={facebook}
          onPress={() => enter(signInWithFacebook, actions.fblogin)}
        />
      )}
      {hasApple && (
        <SocialButton
          text="loginOrSignupWithApple"
          icon="MaterialCommunityIcons:apple"
          color={apple}
          onPress={() => enter(signInWithApple, actions.appleLogin)}
        />
      )}
      <Button type="normal" text="createAccount" icon="mail-outline" onPress={() => showScene('signupWithEmail')} />
      <Button type="flat" text="loginWithMailAddress" icon="mail-outline" onPress={() => showScene('loginWithEmail')} />
      {locale.language === 'ja' && (
        <Button
          type="flat"
          text="signUpAndLoginHelp"
          icon="help-outline"
          onPress={() => Linking.openURL(appConfig.signUpAndLoginHelpURL).catch(() => {})}
        />
      )}
    </>
  );
}

interface SocialButtonProps {
  text: TextKey;
  icon: IconName;
  color: string;
  onPress: () => void;
}

function SocialButton({ text, icon, color, onPress }: SocialButtonProps) {
  const s = useStyles();
  const width = useButtonWidth();
  const ink = readableTextColor('#ffffff', color);
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [s.social, width, { backgroundColor: color, opacity: pressed ? 0.6 : 1 }]}
    >
      <Icon name={icon} color={ink} />
      <Text style={[s.socialText, { color: ink }]}>{t(text)}</Text>
    </Pressable>
  );
}

const useStyles = styles((colors) => ({
  subtitle: { marginBottom: 24, fontSize: 16, lineHeight: 22, textAlign: 'center', color: colors.primaryText },
  social: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    maxWidth: '100%',
    minHeight: 44,
    borderRadius: 22,
    paddingHorizontal: 16,
  },
  socialText: { flexShrink: 1, fontSize: 16, lineHeight: 22, fontWeight: '700', textAlign: 'center' },
}));
