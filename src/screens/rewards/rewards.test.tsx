/*
 * Drives the rewards screens through the mounted app and checks both what is on the screen and
 * which rows end up in the store. Failures are queued on standIn by a pattern that picks the
 * request, and they have to be queued before the press or the opening that sends it. The point
 * card's tests cover issuing, brightness and reloading; those on referrals cover entering a code,
 * sharing one and the list of referred teams.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { getBrightnessAsync } from 'expo-brightness';
import { setStringAsync } from 'expo-clipboard';
import { storage } from '@/api/storage';
import { share } from '@/platform/share';
import { mountApp } from '../../../test/app';

// The share screen takes the resolved value as success, so a false here would bring up its error
// message instead of the copied one.
jest.mock('expo-clipboard', () => ({ setStringAsync: jest.fn(async () => true) }));
jest.mock('@/platform/share', () => ({ share: jest.fn() }));

const { standIn } = globalThis;
const { store } = standIn;
/**
 * A function rather than a constant, so that each call looks the row up afresh, also after the app
 * or the test has changed it.
 */
const team = () => store.rows('teams')[0]!;
/**
 * Gives null for a missing button instead of throwing, which lets a test assert that SAVE is
 * absent.
 */
const button = (name: string | RegExp) => screen.queryByRole('button', { name });

describe('the point card', () => {
  const addCard = () => store.add('pointCards', { teamId: team().id, barcode: '2900123', points: 1234 });
  // Polls, because the level is read asynchronously and may change a moment after the press.
  const expectBrightness = (level: number) => waitFor(async () => expect(await getBrightnessAsync()).toBe(level));
  // Marks the welcome as seen, so that its slide doesn't cover the card.
  beforeEach(() => storage.save('WELCOME_TEAM_CARD', 1));

  test('is issued after the terms are accepted, and offered again after a failure', async () => {
    const { open, press } = await mountApp();
    await open('teamCard');
    await press(/Tap and issue a card/);
    await press('Cancel');
    expect(store.rows('pointCards')).toEqual([]);
    await press(/Tap and issue a card/);
    standIn.refuseNext(/createTeamCard/, 422);
    await press('Agree');
    await screen.findByText("Failed to issue the team's point card");
    await press(/Tap and issue a card/);
    // The reply gets lost this time, yet exactly one card must exist afterwards and its barcode
    // must reach the screen.
    standIn.failNext(/createTeamCard/, 'replyLost');
    await press('Agree');
    await waitFor(() => expect(store.rows('pointCards')).toHaveLength(1));
    await screen.findByText(store.rows('pointCards')[0]!.barcode);
    // The new card has no expiresAt, hence the dashes.
    expect(screen.getByText('Points expiration date: --')).toBeOnTheScreen();
  });

  test('is bright from a tap until the next, or until the screen is covered or left', async () => {
    addCard();
    const { open, press, back } = await mountApp();
    await open('teamCard');
    // Every round begins with a tap on the card, so the one that leaves the screen has to come
    // last. In the second, the intro covers the card and is closed again, and the level must still
    // be 0.4 after the return.
    for (const end of [() => press(/2900123/), () => press("What is Team's Point Card?").then(back), back]) {
      await press(/2900123/);
      await expectBrightness(1);
      await end();
      await expectBrightness(0.4);
    }
  });

  test('shows a member the points but no barcode; a failed reload shows no old points', async () => {
    const card = addCard();
    const { open, press } = await mountApp({ as: 'bob@example.com' });
    await open('teamCard');
    await screen.findByText('1,234');
    expect(screen.getByText('Admin alone are allowed to use team points')).toBeOnTheScreen();
    expect(screen.queryByText('2900123')).toBeNull();
    standIn.failNext(/getTeamCard/, 'offline');
    await press('Refresh');
    await screen.findByText("Failed to retrieve the team's point card");
    // The old balance has to go when the reload fails, or it could be taken for the current one.
    expect(screen.queryByText('1,234')).toBeNull();
    // A changed balance proves that the next reload fetched the card and did not just bring back
    // the earlier figure.
    store.update('pointCards', card, { points: 1300 });
    await press('Refresh');
    await screen.findByText('1,300');
  });
});

// The failed fetch leaves loaded false, so the screen's focus handler fetches again on reopening,
// without a press on the refresh button.
test('a point card that could not be loaded is, when its page opens again', async () => {
  await storage.save('WELCOME_TEAM_CARD', 1);
  const { open, back } = await mountApp();
  standIn.failNext(/getTeamCard/, 'offline');
  await open('teamCard');
  await screen.findByText(/Unable to retrieve/);
  await back();
  await open('teamCard');
  await screen.findByText(/Tap and issue a card/);
});

describe('referrals', () => {
  const field = () => screen.getByLabelText('Enter Referral Code');
  async function enter(code: string) {
    const app = await mountApp();
    await app.open('receiveReferralCode');
    await screen.findByLabelText('Enter Referral Code');
    expect(button('SAVE')).toBeNull();
    await fireEvent.changeText(field(), code);
    return app;
  }

  // The codes with dots, slashes or a question mark could change a request's path if they were put
  // into it raw; they must meet the same refusal as an unknown code.
  test.each([
    ['NOPE', 'Invalid referral code'],
    ['../../../logout?', 'Invalid referral code'],
    ['..', 'Invalid referral code'],
    ['COMETS14', 'Your own referral code cannot be entered'],
  ])('the code %s is refused with “%s”', async (code, message) => {
    const { press } = await enter(code);
    await press('SAVE');
    await screen.findByText(message);
    // A refusal empties the field, unless something else has been typed since, as in the late
    // retry below.
    expect(field()).toHaveDisplayValue('');
  });

  test('a code outlasts a network failure, and can’t be changed once it is saved', async () => {
    store.add('teams', { name: 'Owls', referralCode: 'OWLS1' });
    const { press } = await enter('OWLS1');
    // Fails only the first send; Retry must then deliver the same code without its being typed
    // again.
    standIn.failNext(/POST .*referral/, 'offline');
    await press('SAVE');
    await press('Retry');
    await screen.findByText('Referral Code successfully saved');
    expect(team().inviterCode).toBe('OWLS1');
    expect(field()).toHaveDisplayValue('OWLS1');
    expect(field()).toBeDisabled();
    expect(button('SAVE')).toBeNull();
  });

  test('a code that is refused after a late "Retry" leaves the one that was typed since', async () => {
    const { back, open, press } = await enter('NOPE');
    // Holding the request keeps its failure back until the form has been left, so the Retry button
    // outlives the form that sent NOPE. The refusal then arrives while a newly opened form holds
    // OWLS1, which must not be cleared.
    const release = standIn.holdNext(/POST .*referral/);
    standIn.failNext(/POST .*referral/, 'offline');
    await press('SAVE');
    await back();
    release();
    await screen.findByRole('button', { name: 'Retry' });
    await open('receiveReferralCode');
    await fireEvent.changeText(await screen.findByLabelText('Enter Referral Code'), 'OWLS1');
    await press('Retry');
    await screen.findByText('Invalid referral code');
    expect(field()).toHaveDisplayValue('OWLS1');
  });

  test('a code that another administrator has entered meanwhile stays, and is shown', async () => {
    const { press } = await enter('OWLS1');
    store.add('teams', { name: 'Owls', referralCode: 'OWLS1' });
    // Changed only after the form has opened, so the app still takes the team for one without an
    // inviter when SAVE is pressed. OWLS1 is an existing code, which leaves the conflict as the
    // reason for the failure.
    store.update('teams', team(), { inviterCode: 'JAYS1' });
    await press('SAVE');
    await screen.findByText('“OWLS1” was not saved.');
    await waitFor(() => expect(field()).toHaveDisplayValue('JAYS1'));
    expect(team().inviterCode).toBe('JAYS1');
  });

  test('a code that was only typed doesn’t reach the form for a new team', async () => {
    const { back, open } = await enter('OWLS1');
    await back();
    await open('addTeam');
    expect(await screen.findByLabelText('Enter Referral Code')).toHaveDisplayValue('');
  });

  test('the campaigns’ banner leads to the team’s code and to the teams that used it', async () => {
    const row = (id: number, membersCount: number, dates = {}) => ({
      id,
      name: `Team ${id}`,
      logo: { Valid: false, String: '' },
      membersCount,
      ...dates,
    });
    const { open, press } = await mountApp();
    await open('campaigns');
    await press(/Invite another team.*Period：\d{4}/);
    await press(/COMETS14/);
    await screen.findByText("Copied your team's referral code");
    expect(setStringAsync).toHaveBeenCalledWith('COMETS14');
    await press('Share Referral Code');
    expect(jest.mocked(share).mock.lastCall?.[0].text).toMatch(/^Alder Park Comets .* COMETS14 /);

    standIn.refuseNext(/GET .*referrals/, 503);
    await press('Referred Teams');
    await screen.findByRole('button', { name: 'Retry' });
    // With status 200 the call supplies a reply of its own. Team 1 has 5 - 3 = 2 left, and team 2,
    // with 7 members, is held at 0. Team 3 has achievedAt but no incentivizedAt, so it counts
    // under “Confirming”, the title of the 'achieved' group, while “Achieved” belongs to
    // 'incentivized' and stays at 0.
    standIn.refuseNext(/GET .*referrals/, 200, [row(1, 3), row(2, 7), row(3, 5, { achievedAt: '2026-01-01' })]);
    await press('Retry');
    for (const text of ['Achieved (0)', 'Confirming (1)', 'Invited (2)', '2 left', '0 left'])
      await screen.findByText(text);
  });

  test('the rules are loaded when nothing has loaded the programme', async () => {
    const { actions, open } = await mountApp();
    // Puts the flag back by hand, so that the rules screen has to fetch the programme itself on
    // focus.
    await act(() => actions.change('referralProgram.loaded', false));
    await open('teamReferralProgramSpec');
    await screen.findByText('One set of balls for each team.');
  });
});

test('campaigns that failed to load can be loaded again', async () => {
  // Two requests are refused, and a single Retry has to bring back both the advertisements and the
  // programme's period.
  standIn.refuseNext(/api\/v2/, 503);
  standIn.refuseNext(/GET .*referralProgram/, 503);
  const { open, press } = await mountApp();
  await open('campaigns');
  await press('Retry');
  await screen.findAllByRole('link', { name: 'Advertisement' });
  await screen.findByText(/Period/);
});
