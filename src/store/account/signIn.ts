import { errors, isPassing } from '@/api/errors';
import type {
  AppleIdentity,
  ErrorBody,
  FacebookIdentity,
  MessageBody,
  TwitterIdentity,
  UnknownUser,
  User,
} from '@/api/records';
import { post, readJsonBody } from '@/api/rest';
import { trackAttribution } from '@/platform/attribution';
import { logEvent, type SignInMethod } from '@/platform/logEvent';
import type { Action } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { write } from '../kit/write';
import { replaceValues } from '../kit/writeRecipes';
import { type AuthState, auth, hasAccount } from './authSlice';
import { languageHeader, readAccountReply } from './requestHelpers';
import { afterSignIn, clearPreviousUser } from './session';

let cancellation = new AbortController();
/**
 * For a user who has turned to something else. The request is aborted, so that a late reply can't bring its session's
 * cookie either.
 */
export const cancelSignIn = (): Thunk<void> => (dispatch) => {
  cancellation.abort();
  cancellation = new AbortController();
  dispatch(auth.CANCEL_SIGN_IN());
};
const send = (path: string, body: object) => post(path, body, languageHeader(), cancellation.signal);

/** One attempt at a time, whatever is tapped. The sign-in page shows `auth.error` itself. */
const attempt = {
  when: (s: RootState) => !s.auth.loggingIn,
  input: (): readonly unknown[] => [cancellation], // none joins one that was cancelled
  failureText: null,
};

function trackSignIn(method: SignInMethod) {
  logEvent('login', { method });
  trackAttribution('LOGIN');
}

/** The method is "Email" with a social identity too: every sign-up goes through the e-mail form. */
function trackSignUp() {
  logEvent('sign_up', { method: 'Email' });
  trackAttribution('SIGNUP');
}

export const postLogin = (): Thunk => (dispatch) =>
  dispatch(
    write(auth, {
      ...attempt,
      begin: 'LOGIN',
      send: async ({ credentials: { email, password } }) => {
        const reply = await send('login', { email, password });
        const body = (await readJsonBody(reply)) as (User & ErrorBody) | undefined;
        if (body?.code === 401) throw body; // its message explains the failure, whatever the HTTP status is
        if (!reply.ok || !body) throw errors(reply.status);
        return dispatch(clearPreviousUser(body));
      },
      then: (user, actions, scoped) => {
        actions.reset('credentials');
        trackSignIn('Email');
        return scoped(afterSignIn(user));
      },
    }),
  );

const socialPaths = {
  facebook: { login: 'fblogin', link: 'fblink' },
  twitter: { login: 'twitterlogin', link: 'twitterLink' },
  apple: { login: 'applelogin', link: 'applelink' },
} as const;

/** Signs in if the identity has an account. Otherwise opens the sign-up form with its name and e-mail filled in. */
const socialLogin =
  (provider: keyof typeof socialPaths, method: SignInMethod, identity: Action & { data: object }): Thunk =>
  async (dispatch) => {
    dispatch(cancelSignIn());
    dispatch(identity);
    await dispatch(
      write(auth, {
        ...attempt,
        begin: 'LOGIN',
        send: async () => {
          const found = await requestSocialLogin(provider, identity.data);
          return hasAccount(found) ? dispatch(clearPreviousUser(found)) : found;
        },
        then: (found, actions, scoped) => {
          if (hasAccount(found)) {
            trackSignIn(method);
            return scoped(afterSignIn(found));
          }
          actions.change('signupForm.email', found.email);
          actions.change('signupForm.name', found.name);
          actions.toggleAuthScene('signupWithEmail');
        },
      }),
    );
  };
export const fblogin = (data: FacebookIdentity) => socialLogin('facebook', 'Facebook', auth.SET_FACEBOOK({ data }));
export const twitterLogin = (data: TwitterIdentity) => socialLogin('twitter', 'Twitter', auth.SET_TWITTER({ data }));
export const appleLogin = (data: AppleIdentity) => socialLogin('apple', 'Apple', auth.SET_APPLE({ data }));

/** The one that a sign-up links to the new account. */
const providerToLink = (state: AuthState) =>
  (['facebook', 'twitter', 'apple'] as const).find((provider) => state[provider]?.idStr);

const requestSocialLogin = async (provider: keyof typeof socialPaths, identity: object) =>
  readAccountReply<User | UnknownUser>(await send(socialPaths[provider].login, identity), 404);

/** With a social identity the session starts at once; else the user first confirms the e-mail address. */
export const signup = (): Thunk => (dispatch, getState) => {
  const { auth: state, signupForm } = getState();
  const provider = providerToLink(state);
  const identity = provider && state[provider];
  const path = provider ? socialPaths[provider].link : 'confirmEmail';
  const create = async () => readAccountReply<User>(await send(path, { ...identity, ...signupForm }));
  const call: Thunk = identity
    ? write(auth, {
        ...attempt,
        // Somebody else may sign up after a lost reply. The earlier attempts are those with the same address.
        input: (s) => [s.signupForm.email],
        ...replaceValues((s) => `signUp/${s.signupForm.email}`),
        begin: 'CREATE',
        send: async (_, _readReply, { mayBeStored }) => {
          const user = await create().catch(async (error) => {
            if (isPassing(error) || !mayBeStored) throw error;
            // An earlier tap, whose reply was lost, may have created the account. Its identity signs in then.
            const found = await requestSocialLogin(provider, identity).catch(() => undefined);
            if (!found || !hasAccount(found)) throw error;
            return found;
          });
          return dispatch(clearPreviousUser(user));
        },
        then: (_, actions) => {
          actions.reset('signupForm');
          actions.toggleAuthScene('welcome');
          actions.fetchCustomToken();
          trackSignUp();
        },
      })
    : write(auth, {
        ...attempt,
        begin: 'CREATE',
        ok: 'CONFIRM_EMAIL_SUCCESS',
        send: async () => void (await create()),
        then: (_, actions) => {
          actions.reset('signupForm');
          actions.toggleAuthScene('confirmEmail');
          trackSignUp();
        },
      });
  return dispatch(call);
};

export const resetPassword = (): Thunk =>
  write(auth, {
    input: (s) => [s.credentials.email],
    failureText: null,
    begin: 'RESET_PASSWORD',
    send: async ({ credentials: { email } }) =>
      readAccountReply<MessageBody>(await send('requestPasswordReset', { email }), 404).catch((error) => {
        throw Array.isArray(error) ? error[0] : error; // the form has only one field
      }),
    then: (_, actions) => actions.reset('credentials.email'),
  });
