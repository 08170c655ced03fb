// The input props of e-mail and password fields.
const noAutoCorrect = { autoCapitalize: 'none', autoCorrect: false } as const;
export const emailInput = { ...noAutoCorrect, keyboardType: 'email-address', autoComplete: 'email' } as const;
export const passwordInput = { ...noAutoCorrect, secureTextEntry: true } as const;
