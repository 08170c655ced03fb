// The event form's player pickers. Going back returns to the form.
import { useOnFirstFocus } from '@/navigation/focus';
import type { Screen } from '@/navigation/screen';
import { OfferHint } from '@/screens/shared/teamInfo/hints';
import { OpponentPlayerPicker, OwnPlayerPicker } from '@/screens/shared/teamInfo/PlayerPicker';

/**
 * Asks for the team's members on the first focus, so coming back from a page on top doesn't repeat
 * the request.
 */
export const SelectPlayers: Screen = (context) => {
  const { actions } = context;
  useOnFirstFocus(actions.fetchTeamMembers);
  return <OwnPlayerPicker {...context} />;
};

export const SelectOpponentPlayers: Screen = (context) => {
  const { actions } = context;
  // No opponent's id is given here, unlike in `AddOpponentMember` when it has an `of`.
  useOnFirstFocus(actions.fetchOpponentMembers);
  return (
    <>
      <OfferHint {...context} />
      <OpponentPlayerPicker {...context} />
    </>
  );
};
