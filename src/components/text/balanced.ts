/** Props of a `Text`: balances the line lengths, so that Japanese doesn't end with a single character on its own line. */
export const balanced = { textBreakStrategy: 'balanced', lineBreakStrategyIOS: 'push-out' } as const;
