// The chat database's auth service: exchanges a custom token for an id token. Tokens are unsigned, for development
// only.
const encode = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64url');

export const createToken = (uid: string, now = Math.floor(Date.now() / 1000)) =>
  [
    encode({ alg: 'none', typ: 'JWT' }),
    encode({ uid, sub: uid, user_id: uid, iat: now, exp: now + 3600 }),
    'unsigned',
  ].join('.');

export function readTokenUserId(token: unknown): string | undefined {
  try {
    return JSON.parse(Buffer.from(String(token).split('.')[1] ?? '', 'base64url').toString()).sub;
  } catch {
    return undefined;
  }
}

export async function handleChatAuth(request: Request): Promise<Response | undefined> {
  const { pathname } = new URL(request.url);
  if (!/^\/(identitytoolkit|securetoken)\.googleapis\.com\//.test(pathname)) return undefined;
  const text = await request.text();
  const body = text.startsWith('{') ? JSON.parse(text) : Object.fromEntries(new URLSearchParams(text));
  const uid = readTokenUserId(body.token ?? body.idToken ?? body.refresh_token);
  if (!uid) return Response.json({ error: { code: 400, message: 'INVALID_CUSTOM_TOKEN' } }, { status: 400 });
  const token = createToken(uid);
  const expires = '3600';
  if (pathname.endsWith('accounts:lookup')) return Response.json({ users: [{ localId: uid }] });
  if (pathname.endsWith('/token'))
    return Response.json({
      access_token: token,
      id_token: token,
      refresh_token: token,
      expires_in: expires,
      user_id: uid,
    });
  return Response.json({ idToken: token, refreshToken: token, expiresIn: expires });
}
