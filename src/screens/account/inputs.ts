// How addresses and passwords are typed, wherever the account asks for them.
const asTyped = { autoCapitalize: 'none', autoCorrect: false } as const;
export const emailInput = { ...asTyped, keyboardType: 'email-address', autoComplete: 'email' } as const;
export const passwordInput = { ...asTyped, secureTextEntry: true } as const;
