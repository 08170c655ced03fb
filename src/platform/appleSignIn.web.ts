/*
 * Browsers get no Apple sign-in: it reports itself unavailable and rejects.
 */
import type { AppleIdentity } from '@/api/records';

export const isAppleSignInAvailable = async () => false;
export const signInWithApple = (): Promise<AppleIdentity> => Promise.reject(new Error('Not available in browsers'));
