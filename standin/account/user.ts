// Sign-in of all kinds, sign-up, and the own account.

import type { FieldError, User } from '../../src/api/records/index.ts';
import { tokenFor } from '../chat/identity.ts';
import { fields, text } from '../kit/kinds.ts';
import { found, Refusal, refuse } from '../kit/refusal.ts';
import { given } from '../kit/resource.ts';
import type { Asking, Call, Router } from '../kit/router.ts';
import type { Store } from '../kit/store.ts';
import { filesIn } from '../kit/uploads.ts';
import { nullText } from '../kit/wire.ts';
import type { Row } from '../tables.ts';
import { say, type TextKey } from '../texts.ts';
import { mail } from './mail.ts';

const userRecord = (user: Row<'users'>): User => ({
  id: user.id,
  name: user.name,
  email: user.email,
  birthday: user.birthday,
  gender: user.gender,
  locale: user.locale,
  profileImage: nullText(user.profileImage),
});

const userWithEmail = (store: Store, email: string) =>
  store.rows('users').find((user) => user.email.toLowerCase() === email.trim().toLowerCase());

type Input = 'name' | 'email' | 'password';
/** Refuses with a message for each input that is wrong. */
function checkAccount(asking: Asking, given: Partial<Record<Input, string>>) {
  const { store, user, language } = asking;
  const owner = given.email && userWithEmail(store, given.email);
  const wrong: [Input, TextKey, boolean][] = [
    ['name', 'nameMissing', given.name === ''],
    ['email', 'emailInvalid', given.email !== undefined && !/^\S+@\S+\.\S+$/.test(given.email)],
    ['email', 'emailTaken', !!owner && owner.id !== user.id],
    ['password', 'passwordShort', given.password !== undefined && given.password.length < 8],
  ];
  const errors: FieldError[] = wrong
    .filter(([, , is]) => is)
    .map(([field, key]) => ({ fieldNames: [field], message: say(language, key) }));
  if (errors.length) throw new Refusal(422, errors);
}

const signup = { name: text, email: text, password: text };
const identity = { idStr: text, email: text, name: text, screenName: text };
const networks = {
  fb: { field: 'facebook', signIn: 'fblogin', link: 'fblink' },
  apple: { field: 'apple', signIn: 'applelogin', link: 'applelink' },
  twitter: { field: 'twitter', signIn: 'twitterlogin', link: 'twitterLink' },
} as const;

export function accountPaths(router: Router) {
  const { route } = router;
  const signedIn = ({ store }: Asking, user: Row<'users'>) => {
    store.change('users', user, { loginCount: user.loginCount + 1 });
    const cookie = `${router.openSession(user.id)}; Path=/; HttpOnly; SameSite=Lax; Max-Age=31536000`;
    return Response.json(userRecord(user), { headers: { 'set-cookie': cookie } });
  };
  const refuseSignIn = ({ language }: Asking, key: TextKey) => {
    throw new Refusal(401, { code: 401, message: say(language, key) });
  };
  const create = (call: Call, more: Partial<Row<'users'>>) => {
    const account = fields(signup, call.body);
    checkAccount(call, account);
    return call.store.add('users', {
      ...given('users', ['birthday', 'gender'], call.body),
      ...account,
      locale: call.language,
      ...more,
    });
  };

  route(
    'POST',
    'login',
    (call) => {
      const { email, password } = fields({ email: text, password: text }, call.body);
      const user = userWithEmail(call.store, email);
      if (!user || user.password !== password) return refuseSignIn(call, 'wrongCredentials');
      return user.confirmed ? signedIn(call, user) : refuseSignIn(call, 'notConfirmed');
    },
    'anyone',
  );
  for (const { field, signIn, link } of Object.values(networks)) {
    route(
      'POST',
      signIn,
      (call) => {
        const { idStr, email, name, screenName } = fields(identity, call.body);
        const user = idStr && call.store.find('users', { [field]: idStr });
        return user ? signedIn(call, user) : Response.json({ id: 0, email, name: name || screenName }, { status: 404 });
      },
      'anyone',
    );
    route(
      'POST',
      link,
      (call) => signedIn(call, create(call, { confirmed: true, [field]: fields(identity, call.body).idStr })),
      'anyone',
    );
  }
  route(
    'POST',
    'confirmEmail',
    (call) => {
      const user = create(call, {});
      mail(call, user.email, 'confirm', user.id);
      return {};
    },
    'anyone',
  );
  route(
    'POST',
    'requestPasswordReset',
    (call) => {
      const { email } = fields({ email: text }, call.body);
      if (!email) checkAccount(call, { email });
      const user = userWithEmail(call.store, email);
      if (!user) refuse(404, say(call.language, 'emailUnknown'));
      mail(call, email, 'password', user.id);
      return { message: say(call.language, 'resetSent') };
    },
    'anyone',
  );
  route(
    'POST',
    'logout',
    ({ request }) => {
      router.closeSession(request);
      return new Response(null, { status: 204, headers: { 'set-cookie': 'session=; Path=/; Max-Age=0' } });
    },
    'anyone',
  );

  route('GET', 'users/me', ({ user }) => userRecord(user));
  route('GET', 'users/token', ({ user }) => ({ token: tokenFor(String(user.id)) }));
  const self = ({ store, user }: Asking, id: number) => {
    if (id !== user.id) refuse(403);
    return found(store.get('users', id));
  };
  route('PUT', 'users/:id', (call) => {
    const sent = given('users', ['name', 'email', 'birthday', 'gender'], call.body);
    checkAccount(call, { name: sent.name, email: sent.email });
    const [picture] = filesIn((call.body as { files?: unknown }).files);
    const change = { ...sent, ...(picture && { profileImage: picture.url }) };
    return userRecord(call.store.change('users', self(call, call.params.id), change));
  });
  route('PUT', 'users/:userId/email', (call) => {
    const { email } = fields({ email: text }, call.body);
    checkAccount(call, { email });
    mail(call, email, 'email', self(call, call.params.userId).id);
    return { message: say(call.language, 'emailChange', email) };
  });
  route('PUT', 'changePassword', (call) => {
    const { password } = fields({ password: text }, call.body);
    checkAccount(call, { password });
    call.store.change('users', call.user, { password });
    return {};
  });
  route('DELETE', 'users/:id', (call) => {
    const { id } = self(call, call.params.id);
    call.store.remove('users', { id });
    call.store.remove('members', { userId: id });
    call.store.remove('applications', { userId: id });
    call.store.remove('sessions', { userId: id });
  });

  route('POST', 'installations', ({ store, user, body }) => {
    const device = fields({ deviceToken: text, deviceType: text }, body);
    store.remove('devices', { deviceToken: device.deviceToken });
    const { deviceToken } = store.add('devices', { ...device, userId: user.id });
    return { deviceToken };
  });
  route('GET', 'iid/info/:token', () => ({}));
}
