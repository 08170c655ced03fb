/*
 * Shows the sign-in scenes over a drawn background, and once `auth.loaded` is set, the choice
 * between creating and joining a team. The store's `auth.scene` selects the scene, and `go` is the
 * one way this component changes it, cleaning up the abandoned attempt first. Errors that belong
 * to no field, and messages, go from the store to a snackbar and are then removed from the store.
 */
import { type ReactNode, useContext, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getErrorMessage } from '@/api/errors';
import { IconButton } from '@/components/buttons/IconButton';
import { Icon } from '@/components/icons/Icon';
import { AboveKeyboard } from '@/components/layout/AboveKeyboard';
import { ScrollView } from '@/components/layout/ScrollView';
import { t } from '@/i18n/t';
import { Evening } from '@/img/scenes/Evening';
import type { Screen, ScreenProps } from '@/navigation/screen';
import { useTopBar } from '@/navigation/useTopBar';
import { animateNext } from '@/platform/animateNext';
import { appName } from '@/platform/device';
import type { AuthScene } from '@/store/account/authSlice';
import { useStore, useTurnedTrue } from '@/store/kit/hooks';
import type { RootState } from '@/store/kit/types';
import { styles, ThemeContext, useTheme } from '@/theme/theme';
import { errorOutsideFields } from './errorOutsideFields';
import { ConfirmEmail } from './signIn/ConfirmEmail';
import { CreateOrJoin } from './signIn/CreateOrJoin';
import { LogInWithEmail } from './signIn/LogInWithEmail';
import { loginThemeOf } from './signIn/loginTheme';
import { ResetPassword } from './signIn/ResetPassword';
import { SignInMethods } from './signIn/SignInMethods';
import { SignUp } from './signIn/SignUp';
import type { SceneProps } from './signIn/scene';
import { showLoginSnackbar } from './signIn/showLoginSnackbar';
import { useTerms } from './signIn/useTerms';
import { WalkThroughModal } from './walkThrough/WalkThroughModal';

/**
 * A scene without an entry here falls back to the list of sign-in methods and gets no back button.
 */
const scenes: Partial<Record<AuthScene, (props: SceneProps & ScreenProps) => ReactNode>> = {
  signupWithEmail: SignUp,
  loginWithEmail: LogInWithEmail,
  resetPassword: ResetPassword,
  confirmEmail: ConfirmEmail,
};

/** The sign-in scenes, or for a signed-in user without a team, the choice between creating and joining one. */
export const Login: Screen = (screen) => {
  const { actions } = screen;
  const isSignedIn = useStore(({ auth }) => auth.loaded);
  const scene = useStore(({ auth }) => auth.scene);
  const isLaunched = useStore(({ app }) => app.launched);
  const { afterTerms, dialog } = useTerms();
  const go = (next: AuthScene | false) => {
    // An error about the scene being left shouldn't stay on view over the next. The ref is
    // declared further down, which works because `go` only runs after rendering.
    takeBack.current?.();
    actions.cancelSignIn();
    // The handler below clears an error only if part of it belongs to no field, so one about a
    // field could otherwise follow the user into the sign-up form.
    if (next === 'signupWithEmail') actions.omit('auth', 'error');
    // A password that was typed and abandoned must not be there for the next person.
    actions.reset('credentials.password');
    actions.reset('signupForm.password');
    animateNext();
    actions.toggleAuthScene(next);
  };
  // From 'resetPassword' this gives 'loginWithEmail'. From any other scene it gives false, which
  // leads back to the list of methods.
  const goBack = () => go(scene === 'resetPassword' && 'loginWithEmail');
  useTopBar({ onPressBack: scene && scenes[scene] ? goBack : undefined });
  // Holds the function that takes back the latest error snackbar. It is a ref because changing it
  // needs no new rendering.
  const takeBack = useRef<() => void>(undefined);
  // Removing the error makes the condition false again, so the next error is noticed even if it is
  // the same one.
  useTurnedTrue(unshown, (state) => {
    takeBack.current = showLoginSnackbar(getErrorMessage(unshown(state)));
    actions.omit('auth', 'error'); // keeps the input and the scene
  });
  // Once the user is signed in, an error from an earlier attempt no longer applies.
  useTurnedTrue(
    ({ auth }) => auth.loaded,
    () => takeBack.current?.(),
  );
  useTurnedTrue(
    ({ auth }) => auth.message,
    ({ auth }) => {
      // The function that takes this snackbar back isn't kept, so neither a change of scene nor
      // signing in removes it.
      showLoginSnackbar(getErrorMessage(auth));
      actions.omit('auth', 'message');
    },
  );
  // Covers both no scene at all and one that has no entry in `scenes`.
  const Scene = (scene && scenes[scene]) || SignInMethods;
  // Derived from the theme in force and handed to the page and the terms dialog. The walk-through
  // lies outside the provider and keeps the app's own theme.
  const night = loginThemeOf(useContext(ThemeContext));
  return (
    <>
      {isLaunched && (
        <ThemeContext value={night}>
          <Page onLeave={isSignedIn ? actions.logout : undefined}>
            {isSignedIn ? (
              <CreateOrJoin {...screen} />
            ) : (
              <>
                <Brand />
                <Scene {...screen} showScene={go} afterTerms={afterTerms} />
              </>
            )}
          </Page>
          {dialog}
        </ThemeContext>
      )}
      <WalkThroughModal />
    </>
  );
};

/**
 * Serves both as the condition and as the source of the text, so the snackbar shows just the part
 * that triggered it. Errors about the five named fields are left out.
 */
const unshown = ({ auth }: RootState) =>
  errorOutsideFields(auth.error, 'email', 'password', 'name', 'birthday', 'gender');

interface PageProps {
  /**
   * Without it the page has no close button.
   */
  onLeave?: () => unknown;
  children: ReactNode;
}

/**
 * The background fills the whole page behind the scrolling content. Taps count as handled while
 * the keyboard is open, so a button works at the first tap instead of merely closing the keyboard.
 */
function Page({ onLeave, children }: PageProps) {
  const s = useStyles();
  // The insets go into the content's padding, not around the page, so the background still reaches
  // the screen's edges. With insets of 47 and 34 the padding is 103 above and 58 below.
  const { top, bottom } = useSafeAreaInsets();
  return (
    <View style={s.page}>
      <View style={StyleSheet.absoluteFill}>
        <Evening />
      </View>
      <AboveKeyboard>
        <ScrollView
          contentContainerStyle={[s.content, { paddingTop: 56 + top, paddingBottom: 24 + bottom }]}
          keyboardShouldPersistTaps="handled"
        >
          <View style={s.column}>{children}</View>
        </ScrollView>
      </AboveKeyboard>
      {onLeave && (
        <View style={[s.leave, { top }]}>
          <IconButton icon="close" size={20} name={t('logout')} color="#ffffff" onPress={onLeave} />
        </View>
      )}
    </View>
  );
}

/**
 * Logo and word form a single heading for screen readers, so the name is read once. The word
 * ignores the system's font scale, as its line height and the column's width are fixed.
 */
function Brand() {
  const s = useStyles();
  const { loginLogo } = useTheme();
  return (
    <View accessible role="heading" aria-label={appName} style={s.brand}>
      <Icon name="KolvaneLogo" size={80} color={loginLogo} />
      <Text allowFontScaling={false} style={s.word}>
        {appName}
      </Text>
    </View>
  );
}

/**
 * `flexGrow` lets short content fill the page, so that it can be centred, while taller content
 * grows beyond it and scrolls.
 */
const useStyles = styles(() => ({
  page: { flex: 1, backgroundColor: '#000000' },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center' },
  column: { width: 300, alignItems: 'center', gap: 12 },
  leave: { position: 'absolute', left: 4 },
  brand: { alignItems: 'center', gap: 4, marginBottom: 4 },
  word: { fontSize: 40, lineHeight: 50, fontWeight: '800', letterSpacing: 1, color: '#ffffff' },
}));
