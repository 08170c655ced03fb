// The event form's player pickers. Going back returns to the form.
import type { Screen } from '@/navigation/screen';
import { OfferHint } from '@/screens/shared/teamInfo/hints';
import { OpponentPlayerPicker, OwnPlayerPicker } from '@/screens/shared/teamInfo/PlayerPicker';

export const SelectPlayers: Screen = OwnPlayerPicker;

export const SelectOpponentPlayers: Screen = (context) => (
  <>
    <OfferHint {...context} />
    <OpponentPlayerPicker {...context} />
  </>
);
