import { fireEvent, screen } from '@testing-library/react-native';
import { storage } from '@/api/storage';
import { mountApp } from '../../../test/app';

const { standIn } = globalThis;
const { store } = standIn;
type Node = ReturnType<typeof screen.getByRole>;
/**
 * Joins the text below a node, without separators, and leaves out what is hidden from screen
 * readers.
 */
const words = (node: Node | string): string =>
  typeof node === 'string' ? node : node.props['aria-hidden'] ? '' : node.children.map(words).join('');
/** The menu's rows, without the teams in its header. */
const rows = () => screen.getAllByRole('button').map(words).filter(Boolean);
const button = (name: string | RegExp) => screen.findByRole('button', { name });

/**
 * These rows have no `isFor`, so each case ends with them.
 */
const always = ['Help', 'Kolvane Family', 'Logout'];
const team = (...of: string[]) => ['Posts', ...of];
const cases: [who: string, email: string, setUp: () => unknown, rows: string[]][] = [
  [
    'a member',
    'bob@example.com',
    () => {},
    [
      'Alder Park Comets',
      'Refer a Team',
      ...team('Team Members (17)', 'Followers (0)', 'Follower Messages', 'Settings'),
      ...always,
    ],
  ],
  [
    'an administrator of a Japanese team',
    'ann@example.com',
    () => store.update('teams', store.rows('teams')[0]!, { locale: 'ja' }),
    [
      'Alder Park Comets',
      ...team('Team Settings', 'Team Members (17)', 'Invite Team Members', 'Followers (0)', 'Invite Followers'),
      ...['Follower Messages', 'Match Offers', 'Campaigns', 'Members Shop', 'Team Order', 'Coupons', "Team's Points"],
      ...['Settings', ...always],
    ],
  ],
  ['somebody without a team', 'pat@example.com', () => {}, ['Create Team', 'Find Team', ...always]],
];
test.each(cases)('the menu of %s', async (_, email, setUp, expected) => {
  setUp();
  standIn.signIn(email);
  const { press } = await mountApp({ as: null });
  await press('Menu');
  // A badge's text is joined to its row's, as in "Match OffersNEW", so it is cut off before
  // comparing.
  expect(rows().map((row) => row.replace(/NEW$/, ''))).toEqual(expected);
});

test('another team comes with tabs of its own; a tap on the one in view only closes the menu', async () => {
  await standIn.as('ann@example.com', 'POST', 'teams', { name: 'Night Owls', sportId: 1 });
  await Promise.all(['currentTeam', 'recentActiveTeams'].map((key) => storage.delete(key)));
  const { user, getState, press } = await mountApp();
  await user.press(screen.getByRole('tab', { name: 'Events' }));
  await press('Menu');
  // Either team may be the current one at this point, so the expectations below depend on this
  // name.
  const here = getState().currentTeam.name!;
  await press(here);
  // Emptied here so that the check below sees only the requests that the next tap causes.
  standIn.calls.length = 0;
  // The header has a button of the same name, but the list comes after it, so the last match is
  // the team in the list.
  await user.press(screen.getAllByRole('button', { name: here }).at(-1)!);
  expect(screen.getByRole('tab', { name: 'Events' })).toBeSelected();
  expect(standIn.calls).toEqual([]);

  await press('Menu');
  await press(here === 'Night Owls' ? 'Alder Park Comets' : 'Night Owls');
  expect(screen.getByRole('tab', { name: 'Home' })).toBeSelected();
  // Five tabs are expected after switching to Alder Park Comets, four after switching to Night
  // Owls.
  expect(screen.getAllByRole('tab')).toHaveLength(here === 'Night Owls' ? 5 : 4);
  expect(getState().route.names).toEqual(['feed']);
  await press('Menu');
  expect(rows()).toContain('Settings'); // the list of teams has closed
});

test('a badge goes with the first look, but stays after a long press', async () => {
  // The row for match offers is there only for a Japanese team.
  store.update('teams', store.rows('teams')[0]!, { locale: 'ja' });
  const { user, back } = await mountApp();
  const offers = () => screen.getByRole('button', { name: /^Match Offers/ });
  await user.press(await button('Menu'));
  // A long press opens the row too, but passes `isSeen` as false, so the badge is kept.
  await fireEvent(offers(), 'longPress');
  await back();
  await user.press(await button('Menu'));
  expect(offers()).toHaveTextContent(/NEW/);
  await user.press(offers());
  await back();
  await user.press(await button('Menu'));
  expect(offers()).not.toHaveTextContent(/NEW/);
});
