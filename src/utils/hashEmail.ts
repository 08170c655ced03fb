import { CryptoDigestAlgorithm, digestStringAsync } from 'expo-crypto';

/** Tells one person by their address without naming it: ann+club@example.com is ann@example.com. */
export const hashEmail = (email: string): Promise<string> =>
  digestStringAsync(
    CryptoDigestAlgorithm.SHA256,
    email
      .trim()
      .replace(/^(.+)\+.+(@.+)$/, '$1$2')
      .toLowerCase(),
  );
