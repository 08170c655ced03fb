import type { RootState } from '../kit/types';

/** The values of the `activeForm` key: which form the new-event modal shows. */
export const ActiveForm = { Event: 0, MatchOffer: 1 } as const;
/** The key of the form that takes a location. */
export const locationFormOf = ({ activeForm }: RootState) =>
  activeForm === ActiveForm.MatchOffer ? 'matchOffer' : 'event';
