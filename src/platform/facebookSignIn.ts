import { maybeCompleteAuthSession, openAuthSessionAsync } from 'expo-web-browser';
import { Platform } from 'react-native';
import type { FacebookIdentity } from '@/api/records';
import { appConfig } from '@/config/appConfig';
import { appConstants } from '@/config/appConstants';
import { logMissingSetting } from '@/config/logMissingSetting';
import { uuid } from '@/utils/ids';

// Facebook's manual login flow, which needs no SDK.

const { facebookAppId } = appConfig;
if (!facebookAppId) logMissingSetting('Facebook sign-in', 'EXPO_PUBLIC_FACEBOOK_APP_ID');
export const isFacebookSignInAvailable = !!facebookAppId;

const returnAddress = () => (Platform.OS === 'web' ? `${location.origin}/` : `fb${facebookAppId}://authorize`);
maybeCompleteAuthSession(); // in a browser, the redirect loads the app in the popup, and this passes the result to the opener

/** Resolves with undefined if the user cancels, and rejects if the sign-in fails. */
export async function signInWithFacebook(): Promise<FacebookIdentity | undefined> {
  if (!facebookAppId) throw new Error('Facebook sign-in has no app id');
  const state = uuid();
  const question = new URLSearchParams({
    client_id: facebookAppId,
    redirect_uri: returnAddress(),
    response_type: 'token',
    scope: 'public_profile,email',
    state,
  });
  const result = await openAuthSessionAsync(`https://www.facebook.com/dialog/oauth?${question}`, returnAddress(), {
    preferEphemeralSession: true, // so that the device's next user isn't signed in as this one
  });
  if (result.type !== 'success') return undefined;
  const answer = redirectParams(result.url);
  if (answer.get('state') !== state) throw new Error('This answers another question');
  if (answer.get('error') === 'access_denied') return undefined;
  const accessToken = answer.get('access_token');
  if (!accessToken) throw new Error('Facebook gave no access token');
  return {
    idStr: await ownerOf(accessToken),
    accessToken,
    expirationDate: new Date(Date.now() + Number(answer.get('expires_in')) * 1000).toISOString(),
  };
}

/** The token is in the URL's fragment, an error in its query. */
const redirectParams = (url: string) => new URLSearchParams(url.replace(/^[^?#]*[?#]/, '').replace(/[?#]/g, '&'));

async function ownerOf(accessToken: string): Promise<string> {
  const question = new URLSearchParams({ fields: 'id', access_token: accessToken });
  const signal = AbortSignal.timeout(appConstants.TIMEOUT);
  const reply = await fetch(`https://graph.facebook.com/me?${question}`, { signal });
  const { id } = (await reply.json()) as { id?: string };
  if (!reply.ok || !id) throw new Error('Facebook does not know its token');
  return id;
}
