import { multipart } from '@/api/multipart';
import type { MessageBody, User, UserInput } from '@/api/records';
import { checkStatus, del, get, put } from '@/api/rest';
import { t } from '@/i18n/t';
import { editRecord } from '../kit/editRecord';
import type { RootState } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { replaceValues } from '../kit/writeRecipes';
import { auth } from './authSlice';
import { readAccountReply } from './requestHelpers';

const userPath = (s: RootState, path = '') => `users/${s.auth.user?.id}${path}`;
const isSignedIn = (s: RootState) => s.auth.user;
const hasForm = (s: RootState) => s.auth.user && s.auth.formData;

/** As `readAccountReply`, but a 401 ends the session. */
async function signedInAnswerOf<Body>(request: Promise<Response>) {
  const reply = await request;
  return reply.status === 401 ? (checkStatus(reply) as Promise<Body>) : readAccountReply<Body>(reply);
}

export const updateUser = (): WriteThunk<User> =>
  write(auth, {
    input: (s) => [s.auth.formData, s.files.data],
    failureText: 'notSaved.profile',
    changes: ['user', 'member'], // members without a name of their own go by the user's
    begin: 'UPDATE',
    need: hasForm,
    ...editRecord({
      record: () => 'profile',
      form: 'auth.formData',
      pictureOf: () => 'portrait',
      load: (_, readReply) => readReply<User>(get('users/me')),
      send: (s) => {
        const { name, email, birthday, gender } = s.auth.formData!;
        const input: UserInput = { name, email, birthday, gender };
        const files = s.files.data.filter(({ id }) => !id);
        const form = multipart({ ...input, birthday: birthday ?? 'null', files });
        return signedInAnswerOf<User>(put(userPath(s), form));
      },
    }),
    clearForm: (actions) => actions.clearFiles(),
  });

/** The address only changes after the user confirms it through the mail that the server sends. */
export const updateUserEmail = (): WriteThunk<MessageBody> =>
  write(auth, {
    input: (s) => [s.auth.formData?.email],
    ...replaceValues('email'),
    failureText: 'notSaved.email',
    begin: 'UPDATE',
    need: hasForm,
    ok: 'UPDATE_EMAIL_SUCCESS',
    send: (s) => signedInAnswerOf<MessageBody>(put(userPath(s, '/email'), { email: s.auth.formData?.email })),
    // The form shows an alert of its own. Left here, the message would appear on the sign-in page.
    then: (_, actions) => actions.omit('auth', 'message'),
  });

export const changePassword = (): WriteThunk =>
  write(auth, {
    input: (s) => [s.auth.user?.password],
    ...replaceValues('password'),
    failureText: 'notSaved.password',
    canRepeat: 'once',
    begin: 'UPDATE',
    need: isSignedIn,
    ok: 'CHANGE_PASSWORD_SUCCESS',
    send: async (s) => void (await signedInAnswerOf(put('changePassword', { password: s.auth.user?.password }))),
    clearForm: (actions) => actions.omit('auth.user', 'password'),
  });

/** Whose deletion was sent, and has not been answered. */
let doubtfulUserId: number | undefined;
const mayBeDeleted = ({ auth }: RootState) => !!auth.user && auth.user.id === doubtfulUserId;

export const deleteAccount = (): WriteThunk =>
  write(auth, {
    input: () => [],
    failureText: (s) => t(mayBeDeleted(s) ? 'label.accountMayBeDeleted' : 'notDeleted.account'),
    begin: 'DELETE',
    deletes: true,
    canRepeat: 'once',
    need: isSignedIn,
    async send(s, readReply) {
      // Without a connection or a session it ends here, and the account is certainly not deleted.
      const session = await get('users/me');
      const isDeleted = session.status === 401 && mayBeDeleted(s); // the session has gone with the account
      if (session.status < 500) doubtfulUserId = undefined;
      if (isDeleted) return undefined;
      await readReply(session);
      doubtfulUserId = s.auth.user?.id;
      const reply = await del(userPath(s));
      if (reply.status < 500) doubtfulUserId = undefined;
      return reply;
    },
    // The session was deleted with the account, so end it locally even if the logout request fails.
    then: async (_, actions) => (await actions.logout()).ok || actions.endSession(),
  });
