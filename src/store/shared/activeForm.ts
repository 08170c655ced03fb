/** Which of its two forms the modal for a new event shows, as the key `activeForm` holds it. */
export const ActiveForm = { Event: 0, MatchOffer: 1 } as const;
