/*
 * Offers the sign-in methods that this device and language allow. The Facebook and Apple buttons
 * both go through enter, which has the terms accepted, gets an identity from the platform and
 * passes it to a store action. The mail buttons merely switch to another scene. One busy value,
 * shared by the social buttons, keeps a second request from being started from them.
 */
import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, Linking, Pressable, Text } from 'react-native';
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

/**
 * Asked once when the module loads. A call inside the component would make a new promise on each
 * render, where useAwaited now gets the same one.
 */
const appleAvailability = isAppleSignInAvailable();

/** The first scene: the sign-in methods. */
export function SignInMethods({ actions, showScene, afterTerms }: SceneProps) {
  const s = useStyles();
  const { facebook, apple } = useTheme();
  const hasApple = useAwaited(appleAvailability);
  // Holds the text key of the pressed button, which tells the buttons apart, so two social buttons
  // must not share a text.
  const [busy, setBusy] = useState<TextKey>();
  // A ref and not state, because the async code in enter has to see the current value after its
  // awaits, not the one from its own render.
  const isInView = useRef(false);
  useEffect(() => {
    // Set in the effect as well as cleared in its cleanup, so that the flag is right again if
    // React runs the effect a second time, as Strict Mode does in development.
    isInView.current = true;
    return () => {
      isInView.current = false;
    };
  }, []);
  // The type parameter ties the two functions together: what identify resolves to must be what
  // login accepts.
  const enter = <Identity,>(
    button: TextKey,
    identify: () => Promise<Identity | undefined>,
    login: (identity: Identity) => unknown,
  ) =>
    afterTerms(async () => {
      // Set after the terms have been accepted, so a user who cancels that dialog leaves no button
      // busy.
      setBusy(button);
      try {
        const identity = await identify();
        if (!isInView.current) return; // the user has turned to something else
        // An undefined identity means that the user backed out, which gets a message of its own
        // and isn't treated as an error. Awaiting the login keeps the buttons disabled until it
        // has settled.
        if (identity) await login(identity);
        else showLoginSnackbar(t('loginCancelled'));
      } catch {
        // Takes a rejection of identify and of login alike. Nothing is shown if the scene has gone
        // in the meantime.
        if (isInView.current) showLoginSnackbar(t('unableToLogin'));
      }
      // Reached after success, cancellation and failure, since the catch doesn't rethrow.
      setBusy(undefined);
    });
  return (
    <>
      <Text style={s.subtitle}>{t('appSubTitle')}</Text>
      {isFacebookSignInAvailable && (
        <SocialButton
          text="loginOrSignupWithFacebook"
          icon="MaterialCommunityIcons:facebook"
          color={facebook}
          busy={busy}
          onPress={(button) => enter(button, signInWithFacebook, actions.fblogin)}
        />
      )}
      {hasApple && (
        <SocialButton
          text="loginOrSignupWithApple"
          icon="MaterialCommunityIcons:apple"
          color={apple}
          busy={busy}
          onPress={(button) => enter(button, signInWithApple, actions.appleLogin)}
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
  /** The text of the button whose request is under way. */
  busy: TextKey | undefined;
  onPress: (text: TextKey) => void;
}

/**
 * Uses busy in two ways: a value equal to its own text shows the spinner, and any value disables
 * it. While busy is 'loginOrSignupWithApple', the Facebook button is disabled too but keeps its
 * icon.
 */
function SocialButton({ text, icon, color, busy, onPress }: SocialButtonProps) {
  const s = useStyles();
  const width = useButtonWidth();
  const ink = readableTextColor('#ffffff', color);
  return (
    <Pressable
      accessibilityRole="button"
      aria-busy={busy === text}
      disabled={!!busy}
      onPress={() => onPress(text)}
      style={({ pressed }) => [s.social, width, { backgroundColor: color, opacity: pressed ? 0.6 : 1 }]}
    >
      {busy === text ? <ActivityIndicator color={ink} /> : <Icon name={icon} color={ink} />}
      <Text style={[s.socialText, { color: ink }]}>{t(text)}</Text>
    </Pressable>
  );
}

/**
 * The radius of 22 is half the minimum height of 44, so a button with a one-line label has fully
 * round ends.
 */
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
