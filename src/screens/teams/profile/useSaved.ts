import type { Walker } from '@/screens/kit/screen';
import { useSave } from '@/screens/kit/useSave';

/** Saves the team's profile, then reloads the match offers that show it and closes the whole modal. */
export const useSaved = ({ actions, getState, navigator }: Walker) =>
  useSave({
    keys: ['team', 'files'],
    send: () => actions.updateTeam(),
    closes: 'never',
    onSaved() {
      const { matchOffer, team } = getState();
      const offer = matchOffer.data;
      if (offer.id && offer.team?.id === team.data.id) void actions.fetchMatchOffer(offer.id);
      void actions.refreshMatchOffers();
      return navigator.dismissModal();
    },
  });
