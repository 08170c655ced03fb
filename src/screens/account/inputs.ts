// The input props of e-mail and password fields.
const asTyped = { autoCapitalize: 'none', autoCorrect: false } as const;
export const emailInput = { ...asTyped, keyboardType: 'email-address', autoComplete: 'email' } as const;
export const passwordInput = { ...asTyped, secureTextEntry: true } as const;
