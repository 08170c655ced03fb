// Sign-in (password and social), sign-up, and the user's own account.

import type { FieldError, User } from '../../src/api/records/index.ts';
import { createToken } from '../chat/auth.ts';
import { readFields, text } from '../kit/fieldTypes.ts';
import { HttpError, orNotFound, refuse } from '../kit/httpError.ts';
import { nullString } from '../kit/nullable.ts';
import { readTableFields } from '../kit/resource.ts';
import type { RequestContext, RestCall, Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { readFiles } from '../kit/uploads.ts';
import type { Row } from '../tables.ts';
import { type TextKey, translate } from '../texts.ts';
import { sendMail } from './mail.ts';

/**
 * Copies named fields instead of spreading the row, so password, confirmed and loginCount stay out
 * of the answers.
 */
const toUserRecord = (user: Row<'users'>): User => ({
  id: user.id,
  name: user.name,
  email: user.email,
  birthday: user.birthday,
  gender: user.gender,
  locale: user.locale,
  profileImage: nullString(user.profileImage),
});

/**
 * Ignores case on both sides, but trims only the address that is searched for.
 */
const findUserByEmail = (store: Store, email: string) =>
  store.rows('users').find((user) => user.email.toLowerCase() === email.trim().toLowerCase());

type AccountField = 'name' | 'email' | 'password';
/** Refuses with 422 and one error per invalid field. Fields missing from `input` aren't checked. */
function validateAccount(context: RequestContext, input: Partial<Record<AccountField, string>>) {
  const { store, user, language } = context;
  // An empty or absent address skips the search, so it can't also be reported as taken.
  const owner = input.email && findUserByEmail(store, input.email);
  // Each entry holds the field, the text for its error and whether the check failed. An empty
  // string fails where undefined passes: {name: '', password: 'abc'} gives two errors, for the
  // name and for the 3-character password, and none for the e-mail. An address that belongs to the
  // user of the call isn't taken, so resubmitting one's own passes.
  const checks: [AccountField, TextKey, boolean][] = [
    ['name', 'nameMissing', input.name === ''],
    ['email', 'emailInvalid', input.email !== undefined && !/^\S+@\S+\.\S+$/.test(input.email)],
    ['email', 'emailTaken', !!owner && owner.id !== user.id],
    ['password', 'passwordShort', input.password !== undefined && input.password.length < 8],
  ];
  const errors: FieldError[] = checks
    .filter(([, , failed]) => failed)
    .map(([field, key]) => ({ fieldNames: [field], message: translate(language, key) }));
  // Thrown only after all checks, so the client gets every error in one answer.
  if (errors.length) throw new HttpError(422, errors);
}

const signUpFields = { name: text, email: text, password: text };
const socialLoginFields = { idStr: text, email: text, name: text, screenName: text };
/**
 * For each provider, the users column that holds its id for the account, and the paths of its two
 * routes.
 */
const socialProviders = {
  fb: { field: 'facebook', signIn: 'fblogin', link: 'fblink' },
  apple: { field: 'apple', signIn: 'applelogin', link: 'applelink' },
  twitter: { field: 'twitter', signIn: 'twitterlogin', link: 'twitterLink' },
} as const;

export function accountRoutes(router: Router) {
  const { route } = router;
  // Shared end of each successful sign-in: counts it, opens a session and hands that over in a
  // cookie lasting 31536000 seconds, which is 365 days.
  const respondSignedIn = ({ store }: RequestContext, user: Row<'users'>) => {
    store.update('users', user, { loginCount: user.loginCount + 1 });
    const cookie = `${router.openSession(user.id)}; Path=/; HttpOnly; SameSite=Lax; Max-Age=31536000`;
    return Response.json(toUserRecord(user), { headers: { 'set-cookie': cookie } });
  };
  const refuseSignIn = ({ language }: RequestContext, key: TextKey) => {
    throw new HttpError(401, { code: 401, message: translate(language, key) });
  };
  // Validation throws before anything is stored. In the new row later spreads win: account fields
  // over the optional ones, then the language of the call, then the overrides, which is how a
  // caller sets confirmed or a provider id.
  const createUser = (call: RestCall, overrides: Partial<Row<'users'>>) => {
    const account = readFields(signUpFields, call.body);
    validateAccount(call, account);
    return call.store.add('users', {
      ...readTableFields('users', ['birthday', 'gender'], call.body),
      ...account,
      locale: call.language,
      ...overrides,
    });
  };

  route(
    'POST',
    'login',
    (call) => {
      const { email, password } = readFields({ email: text, password: text }, call.body);
      const user = findUserByEmail(call.store, email);
      if (!user || user.password !== password) return refuseSignIn(call, 'wrongCredentials');
      // Checked after the password, so only somebody who knows it learns that the account isn't
      // confirmed yet.
      return user.confirmed ? respondSignedIn(call, user) : refuseSignIn(call, 'notConfirmed');
    },
    'anyone',
  );
  for (const { field, signIn, link } of Object.values(socialProviders)) {
    route(
      'POST',
      signIn,
      (call) => {
        const { idStr, email, name, screenName } = readFields(socialLoginFields, call.body);
        // An empty id is never searched for and ends in the 404 below. That answer carries id 0
        // and the profile data, with screenName standing in for an empty name.
        const user = idStr && call.store.find('users', { [field]: idStr });
        return user
          ? respondSignedIn(call, user)
          : Response.json({ id: 0, email, name: name || screenName }, { status: 404 });
      },
      'anyone',
    );
    // Signs up through createUser, so name, e-mail and password are validated as in confirmEmail.
    // The account starts out confirmed and is signed in at once, without a mail.
    route(
      'POST',
      link,
      (call) =>
        respondSignedIn(
          call,
          createUser(call, { confirmed: true, [field]: readFields(socialLoginFields, call.body).idStr }),
        ),
      'anyone',
    );
  }
  route(
    'POST',
    'confirmEmail',
    (call) => {
      // The row has to exist before the mail, which needs its id to find the account again. No
      // session is opened here.
      const user = createUser(call, {});
      sendMail(call, user.email, 'confirm', user.id);
      return {};
    },
    'anyone',
  );
  route(
    'POST',
    'requestPasswordReset',
    (call) => {
      const { email } = readFields({ email: text }, call.body);
      // Only an empty address is validated, to get the 422 for an invalid one. Validating a
      // filled-in address would refuse a registered one as taken, which is just the case that this
      // route serves.
      if (!email) validateAccount(call, { email });
      const user = findUserByEmail(call.store, email);
      if (!user) refuse(404, translate(call.language, 'emailUnknown'));
      sendMail(call, email, 'password', user.id);
      return { message: translate(call.language, 'resetSent') };
    },
    'anyone',
  );
  route(
    'POST',
    'logout',
    ({ request }) => {
      router.closeSession(request);
      // Max-Age=0 makes the browser drop the cookie. The path has to equal the one set at sign-in,
      // or the browser would keep the original.
      return new Response(null, { status: 204, headers: { 'set-cookie': 'session=; Path=/; Max-Age=0' } });
    },
    'anyone',
  );

  route('GET', 'users/me', ({ user }) => toUserRecord(user));
  route('GET', 'users/token', ({ user }) => ({ token: createToken(String(user.id)) }));
  // The id in the path has to be the user's own; the check comes before the lookup, so other ids
  // get 403 whether they exist or not.
  const requireSelf = ({ store, user }: RequestContext, id: number) => {
    if (id !== user.id) refuse(403);
    return orNotFound(store.get('users', id));
  };
  route('PUT', 'users/:id', (call) => {
    const input = readTableFields('users', ['name', 'email', 'birthday', 'gender'], call.body);
    // Runs before requireSelf, so invalid input gets 422 even when the id is somebody else's.
    validateAccount(call, { name: input.name, email: input.email });
    const [picture] = readFiles((call.body as { files?: unknown }).files);
    // Without an uploaded picture the change has no profileImage key at all.
    const change = { ...input, ...(picture && { profileImage: picture.url }) };
    return toUserRecord(call.store.update('users', requireSelf(call, call.params.id), change));
  });
  route('PUT', 'users/:userId/email', (call) => {
    const { email } = readFields({ email: text }, call.body);
    validateAccount(call, { email });
    // The account keeps its old address for now; the new one is stored when the link in this mail
    // is opened.
    sendMail(call, email, 'email', requireSelf(call, call.params.userId).id);
    return { message: translate(call.language, 'emailChange', email) };
  });
  route('PUT', 'changePassword', (call) => {
    const { password } = readFields({ password: text }, call.body);
    validateAccount(call, { password });
    call.store.update('users', call.user, { password });
    return {};
  });
  route('DELETE', 'users/:id', (call) => {
    const { id } = requireSelf(call, call.params.id);
    // The rows that refer to the user go too. Removing the sessions ends the sign-ins on other
    // devices as well.
    call.store.remove('users', { id });
    call.store.remove('members', { userId: id });
    call.store.remove('applications', { userId: id });
    call.store.remove('sessions', { userId: id });
  });

  route('POST', 'installations', ({ store, user, body }) => {
    const device = readFields({ deviceToken: text, deviceType: text }, body);
    // Keeps one row per device token, owned by whoever registered last: if user 3 and then user 5
    // use the same phone, only the row of user 5 remains.
    store.remove('devices', { deviceToken: device.deviceToken });
    const { deviceToken } = store.add('devices', { ...device, userId: user.id });
    return { deviceToken };
  });
  route('GET', 'iid/info/:token', () => ({}));
}
