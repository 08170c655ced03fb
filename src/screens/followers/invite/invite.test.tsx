/*
 * Drives the invitation screens through the whole mounted app, from a press to the stored rows or
 * the outgoing share. Test data goes into the store before mounting, and single requests are
 * delayed or refused through standIn to reach the waiting and error paths. Sharing, capturing and
 * saving are mocked, since they would leave the app.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Linking } from 'react-native';
import { storage } from '@/api/storage';
import { savePhoto } from '@/platform/files';
import { share } from '@/platform/share';
import { mountApp } from '../../../../test/app';
import { addCandidate } from '../../../../test/seedFollowers';

jest.mock('@/platform/share', () => ({ share: jest.fn() }));
jest.mock('@/platform/captureDrawing', () => ({ captureDrawing: async () => 'file:///card.png' }));
// The web version supplies the other functions of the module; just savePhoto is replaced, so a
// test can make it fail.
jest.mock('@/platform/files', () => ({ ...jest.requireActual('@/platform/files.web'), savePhoto: jest.fn() }));
// A pager renders nothing before it has been measured.
jest.mock('@/components/media/Pager', () => ({
  // Renders the current page alone, so queries find nothing from the neighbouring slides.
  Pager: ({ index, children }: { index: number; children: (index: number) => unknown }) => children(index),
}));

const { standIn } = globalThis;
const { store } = standIn;
/**
 * Looks the row up at each call, so assertions see what the app has saved in the meantime.
 */
const team = () => store.rows('teams')[0]!;
const teamUrl = () => `https://www.fenwix.example/teams/${team().id}`;
const isGone = (text: string) => waitFor(() => expect(screen.queryByText(text)).toBeNull());
// Clears recorded calls but keeps implementations, so a resolved value set in one test still
// applies in the next.
beforeEach(() => jest.clearAllMocks());

/**
 * The fields have to be stored before mounting, or the app would load the team without them.
 */
function openApp(fields: Partial<ReturnType<typeof team>> = {}) {
  store.update('teams', team(), fields);
  return mountApp();
}

test('addresses are checked and sent; the form grows, and the reply is shown after it has closed', async () => {
  const { openModal, press } = await openApp();
  await openModal('inviteOptions');
  expect(screen.queryByText('Send Gift Request')).toBeNull();
  await press(/^Invite by Email/);
  const type = async (row: number, text: string) =>
    fireEvent.changeText((await screen.findAllByLabelText('Email'))[row]!, text);
  await type(0, 'gran@example');
  expect(screen.queryByText('SAVE')).toBeNull();
  await type(1, 'pop@example.com');
  // The same address with a trailing space: it must be trimmed and merged with the one before,
  // which is why three filled fields end in two invitations.
  await type(2, 'pop@example.com ');
  // Three filled fields and an empty one for the next address.
  expect(screen.getAllByLabelText('Email')).toHaveLength(4);
  await press('SAVE');
  await screen.findByText('Not an e-mail address: gran@example');
  await type(0, 'gran@example.com');
  await press('SAVE');
  await screen.findByText('Invitations sent: 2');
  expect(store.rows('followers').map(({ email }) => email)).toEqual(['gran@example.com', 'pop@example.com']);
});

test('a private team is made public first; the link then waits for the page’s address', async () => {
  const { openModal, press } = await openApp();
  await openModal('inviteOptions');
  await press(/^Share Invitation Link/);
  await press('Public Team Information');
  standIn.slowNext(/getFenwixTeamDetailUrl/, 3000);
  await press('OK');
  await isGone('Make your team public');
  await screen.findByText('Share Invitation Link');
  expect(team().teamType).toBe('public');
  // The first press only led to the publishing modal. Making the team public must not share
  // anything by itself, so the link is pressed again below.
  expect(share).not.toHaveBeenCalled();
  await press(/^Share Invitation Link/);
  await waitFor(() => expect(share).toHaveBeenCalledWith({ text: expect.stringContaining(`\n\n${teamUrl()}`) }));
});

test('LINE, Messenger and the gift request carry the team’s page', async () => {
  const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue(undefined);
  const { openModal, press } = await openApp({ teamType: 'public', locale: 'ja' });
  await openModal('inviteOptions');
  const link = expect.stringContaining(encodeURIComponent(teamUrl()));
  await press('Invite by LINE');
  await press(/Messenger/);
  // Both apps get the same encoded address, one call each.
  await waitFor(() => expect(openURL.mock.calls).toEqual([[link], [link]]));
  // A rejected openURL is how a missing app shows itself here; it has to end in a message.
  openURL.mockRejectedValue(new Error('no such app'));
  await press(/Messenger/);
  await screen.findByText('Facebook Messenger is not installed');
  await press(/^Share Gift Request/);
  expect(share).toHaveBeenCalledWith({
    title: expect.stringContaining(team().name),
    text: expect.stringContaining(teamUrl()),
  });
});

test('the QR card says when it lacks the team’s address, and is shared and saved as a picture', async () => {
  const { openModal, press, user } = await openApp({ teamType: 'public' });
  standIn.refuseNext(/getFenwixTeamDetailUrl/, 503);
  await openModal('inviteOptions');
  await screen.findByRole('button', { name: 'Retry' });
  // The modal requests the address again when it opens, so a second refusal is needed to keep it
  // missing.
  standIn.refuseNext(/getFenwixTeamDetailUrl/, 503);
  await press(/^Share QR Code/);
  // Without the team's address the card still appears, with the general page in its code.
  await screen.findByLabelText(/\/whatis$/);
  // The invitation page behind the modal has a Retry button too; the last one belongs to the
  // modal.
  await user.press(screen.getAllByRole('button', { name: 'Retry' }).at(-1)!);
  await screen.findByLabelText(`${team().name}: ${teamUrl()}`);
  await press('Share');
  expect(share).toHaveBeenCalledWith(
    expect.objectContaining({ picture: 'file:///card.png', text: expect.stringContaining(teamUrl()) }),
  );
  jest.mocked(savePhoto).mockRejectedValueOnce(new Error('PermissionDenied')).mockResolvedValue();
  await press('Download');
  await screen.findByText('Download failed');
  await press('Download');
  await screen.findByText('Download successful');
});

test('the first visit opens the slides, which invite those picked, also one of two namesakes', async () => {
  addCandidate('suggestion', 'Ned Fox', { label: 'retired' });
  addCandidate('suggestion', 'Ned Fox', { email: 'ned2@example.com' });
  const { open, press, user } = await openApp();
  await open('inviteFollowers');
  await press('Next');
  await press('Select All');
  await user.press(screen.getByRole('checkbox', { name: /Ex-Member/ }));
  await press('Next');
  standIn.refuseNext(/inviteFollowers/, 503);
  await press('Done');
  await screen.findByText('These invitations were not sent: ned.fox@example.com');
  // The slides stay open after the refusal with the selection intact, so pressing again is enough
  // to resend it.
  await press('Done');
  await screen.findByText('Invitations sent: 1');
  await isGone('Withdrawn member');
  expect(store.where('followerCandidates', { kind: 'invitation' })).toMatchObject([{ email: 'ned.fox@example.com' }]);
  expect(await storage.get('WELCOME_INVITE_FOLLOWER')).toBe(1);
});

test('the privacy settings open over the page and make the team public', async () => {
  // Marks the welcome slides as seen, so they don't open over the page.
  await storage.save('WELCOME_INVITE_FOLLOWER', 1);
  const { open, press, user } = await openApp();
  await open('inviteFollowers');
  await press('Settings');
  const isPublic = await screen.findByRole('switch', { name: 'Public Team Information' });
  // The feed link can be entered only once the switch is on.
  expect(screen.queryByLabelText('Feed Link')).toBeNull();
  await user.press(isPublic);
  await fireEvent.changeText(screen.getByLabelText('Feed Link'), 'https://comets.example/feed');
  await press('SAVE');
  await screen.findByText('Connect with Followers');
  await waitFor(() => expect(team()).toMatchObject({ teamType: 'public', feedLink: 'https://comets.example/feed' }));
});
