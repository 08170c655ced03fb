/*
 * Plays Facebook's part in a sign-in. The mocked browser session returns a redirect that carries
 * the request's own state, and a replaced `fetch` tells whose token it is. Each case changes one
 * part of the redirect and checks whether the sign-in resolves, rejects or counts as cancelled.
 */
import { openAuthSessionAsync } from 'expo-web-browser';
import { appConfig } from '@/config/appConfig';

jest.mock('expo-web-browser', () => ({ maybeCompleteAuthSession() {}, openAuthSessionAsync: jest.fn() }));

/** Signs in with this redirect from Facebook's page. STATE is replaced by the request's state parameter. */
async function signIn(answer?: string) {
  let query = new URLSearchParams();
  // The state is new for each sign-in, so the redirect can only be built once the requested URL is
  // known.
  jest.mocked(openAuthSessionAsync).mockImplementation(async (url) => {
    query = new URL(url).searchParams;
    const state = query.get('state')!;
    return answer
      ? { type: 'success', url: `fb42://authorize${answer.replace('STATE', state)}` }
      : { type: 'cancel' as never };
  });
  // Must come before the `require` below: the module reads the id once, while it loads, and a
  // normal import would load it too early.
  appConfig.facebookAppId = '42';
  const { signInWithFacebook } = require('./facebookSignIn') as typeof import('./facebookSignIn');
  return signInWithFacebook();
}

test('Facebook answers with a token for its user, and only to the query that was asked', async () => {
  const { fetch } = globalThis;
  // Knows one token, "T&K", and only if it was decoded from the redirect and encoded again for
  // this query.
  globalThis.fetch = async (url) =>
    String(url).startsWith('https://graph.facebook.com/me?') && String(url).endsWith('access_token=T%26K')
      ? Response.json({ id: '77' })
      : Response.json({}, { status: 400 });
  const token = 'access_token=T%26K&expires_in=3600';
  // The empty query before the fragment leaves a leading "&" in the joined parameters, which
  // parsing ignores.
  await expect(signIn(`?#state=STATE&${token}`)).resolves.toMatchObject({ idStr: '77', accessToken: 'T&K' });
  await expect(signIn(`#state=another&${token}`)).rejects.toThrow();
  // The state matches here, so it is the 400 from the lookup that rejects.
  await expect(signIn('#state=STATE&access_token=stolen')).rejects.toThrow();
  // The trailing "#_=_" has to become a parameter of its own, or it would stick to the state and
  // spoil the comparison.
  await expect(signIn('?error=access_denied&state=STATE#_=_')).resolves.toBeUndefined();
  await expect(signIn()).resolves.toBeUndefined();
  globalThis.fetch = fetch;
});
