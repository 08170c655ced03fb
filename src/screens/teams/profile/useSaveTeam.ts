import type { ScreenContext } from '@/navigation/screen';
import { useSave } from '@/navigation/useSave';

/** Saves the team's profile, then reloads the match offers that show it and closes the whole modal. */
export const useSaveTeam = ({ actions, getState, navigator }: ScreenContext) =>
  useSave({
    keys: ['team', 'files'],
    send: () => actions.updateTeam(),
    closes: 'never',
    onSaved() {
      const { matchOffer, team } = getState();
      const offer = matchOffer.data;
      if (offer && offer.team.id === team.data.id) void actions.refreshMatchOffer(offer.id);
      void actions.refreshMatchOffers();
      return navigator.dismissModal();
    },
  });
