/** The sign-in service of the realtime database: custom token in, id token out. Unsigned: for development only. */
const encode = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64url');
/**
 * A missing or malformed token gives an empty object instead of throwing, so `userOf` returns
 * undefined and `identity` replies with 400.
 */
const claims = (token = '') => {
  try {
    return JSON.parse(Buffer.from(token.split('.')[1], 'base64url').toString());
  } catch {
    return {};
  }
};
/**
 * `now` is in whole seconds, so `exp` falls one hour later, matching the '3600' in the replies
 * below.
 */
export const tokenFor = (uid: string, now = Math.floor(Date.now() / 1000)) =>
  [encode({ alg: 'none', typ: 'JWT' }), encode({ uid, sub: uid, user_id: uid, iat: now, exp: now + 3600 }), 'x'].join(
    '.',
  );
export const userOf = (token: string): string | undefined => claims(token).sub;

export async function identity(request: Request): Promise<Response | undefined> {
  const { pathname } = new URL(request.url);
  // Tested before the body is read, so a request that gets undefined here can still be read by the
  // caller.
  if (!/^\/(identitytoolkit|securetoken)\.googleapis\.com\//.test(pathname)) return undefined;
  const text = await request.text();
  const body = text.startsWith('{') ? JSON.parse(text) : Object.fromEntries(new URLSearchParams(text));
  // Access, id and refresh tokens are all the same string from `tokenFor`, so one reader serves
  // whichever field the call fills.
  const uid = userOf(body.token ?? body.idToken ?? body.refresh_token);
  if (!uid) return Response.json({ error: { code: 400, message: 'INVALID_CUSTOM_TOKEN' } }, { status: 400 });
  const token = tokenFor(uid);
  if (pathname.endsWith('accounts:lookup')) return Response.json({ users: [{ localId: uid }] });
  if (pathname.endsWith('/token'))
    return Response.json({
      access_token: token,
      id_token: token,
      refresh_token: token,
      expires_in: '3600',
      user_id: uid,
    });
  return Response.json({ idToken: token, refreshToken: token, expiresIn: '3600' });
}
