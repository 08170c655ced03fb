/** The values of the `activeForm` key: which form the new-event modal shows. */
export const ActiveForm = { Event: 0, MatchOffer: 1 } as const;
