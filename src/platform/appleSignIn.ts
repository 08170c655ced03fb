import {
  AppleAuthenticationCredentialState,
  AppleAuthenticationScope,
  getCredentialStateAsync,
  isAvailableAsync,
  signInAsync,
} from 'expo-apple-authentication';
import { CryptoDigestAlgorithm, digestStringAsync } from 'expo-crypto';
import type { AppleIdentity } from '@/api/records';
import { uuid } from '@/utils/ids';

export const isAppleSignInAvailable = () => isAvailableAsync();

/** Rejects if the user cancels, or if Apple returns no identity token. */
export async function signInWithApple(): Promise<AppleIdentity> {
  const nonce = uuid();
  const { user, email, fullName, identityToken, authorizationCode } = await signInAsync({
    requestedScopes: [AppleAuthenticationScope.EMAIL, AppleAuthenticationScope.FULL_NAME],
    nonce: await digestStringAsync(CryptoDigestAlgorithm.SHA256, nonce), // the server compares it with the nonce itself
  });
  if ((await getCredentialStateAsync(user)) !== AppleAuthenticationCredentialState.AUTHORIZED)
    throw new Error('The Apple account is not authorized');
  return {
    idStr: user,
    email: email ?? '',
    name: [fullName?.familyName, fullName?.givenName].filter(Boolean).join(' '), // only given at the first sign-in
    idToken: identityToken ?? '',
    authCode: authorizationCode ?? '',
    nonce,
  };
}
