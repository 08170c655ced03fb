import { render, screen, userEvent } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import type { Navigator } from '@/navigation/screen';
import { StoreContext } from '@/store/kit/hooks';
import { signedIn } from '../../../../test/signedIn';
import { SelectMember } from './SelectMember';

const { store: server } = globalThis.standIn;
/**
 * The name must be one of the server's members, or reading `id` throws.
 */
const idOf = (name: string) => server.find('members', { name })!.id;
/**
 * The pattern finds the name anywhere in the button's label, so the label may hold more than the
 * name.
 */
const row = (name: string) => screen.getByRole('button', { name: new RegExp(name) });

async function show(lineup: string[], props: Partial<ComponentProps<typeof SelectMember>> = {}) {
  const { id: eventId, teamId } = server.find('events', { eventType: 'game' })!;
  // The lineup has to be on the server before the fetches below.
  for (const name of lineup) server.add('lineups', { teamId, eventId, teamMemberId: idOf(name) });
  const store = await signedIn();
  const { actions, getState } = store;
  await Promise.all([actions.fetchEvent(eventId), actions.fetchScore(eventId)]);
  // Only these two methods exist, so a call to another one fails the test.
  const navigator = { pop: jest.fn(), showModal: jest.fn() };
  await render(
    <StoreContext value={store}>
      <SelectMember
        model="scoreEntry.formData.assist"
        {...{ actions, getState }}
        gameId={eventId}
        navigator={navigator as unknown as Navigator}
        {...props}
      />
    </StoreContext>,
  );
  return {
    eventId,
    navigator,
    // Reads the state anew at each call, so it can be asked after every tap.
    chosen: () => (getState().scoreEntry.formData.assist as { userName: string } | undefined)?.userName,
  };
}

test("it lists the lineup's players who have no other role in the entry; a tap chooses and goes back", async () => {
  // Bob Cole is left out by his id. Lee Moore is in the lineup and not excluded, yet he must be
  // missing as well, since he isn't a player.
  const { navigator, chosen } = await show(['Bob Cole', 'Cy Diaz', 'Lee Moore'], { excludeIds: [idOf('Bob Cole')] });
  expect(screen.queryByText(/Bob Cole|Lee Moore/)).toBeNull();
  await userEvent.press(row('Cy Diaz'));
  expect(chosen()).toBe('Cy Diaz');
  expect(navigator.pop).toHaveBeenCalled();
});

test('in a modal, taps choose and unchoose in place', async () => {
  const onPressSelectMember = jest.fn();
  const { navigator, chosen } = await show(['Bob Cole', 'Cy Diaz'], { isModal: true, onPressSelectMember });
  await userEvent.press(row('Bob Cole'));
  await userEvent.press(row('Cy Diaz'));
  // The second tap moves the choice: Bob Cole is no longer selected.
  expect(screen.getAllByRole('button', { selected: true })).toEqual([row('Cy Diaz')]);
  await userEvent.press(row('Cy Diaz'));
  expect(chosen()).toBeUndefined();
  // One value for each tap: true for Bob Cole, true for the change to Cy Diaz, false when Cy Diaz
  // is tapped again.
  expect(onPressSelectMember.mock.calls.flat()).toEqual([true, true, false]);
  expect(navigator.pop).not.toHaveBeenCalled();
});

test('a lineup without players offers to add some', async () => {
  const { eventId, navigator } = await show(['Lee Moore'], { isModal: true });
  await userEvent.press(row('Add Lineups'));
  expect(navigator.showModal).toHaveBeenCalledWith('selectLineups', {
    gameId: eventId,
    isModal: true,
    isSaveButton: true,
  });
});
