import { CryptoDigestAlgorithm, digestStringAsync } from 'expo-crypto';

/** SHA-256 of the normalized address: ann+club@example.com hashes like ann@example.com. */
export const hashEmail = (email: string): Promise<string> =>
  digestStringAsync(
    CryptoDigestAlgorithm.SHA256,
    email
      .trim()
      .replace(/^(.+)\+.+(@.+)$/, '$1$2')
      .toLowerCase(),
  );
