/*
 * Checks that a card's number of likes or comments is brought up to date by reading the list
 * behind it. For each kind, `records` seeds the store before the app is mounted, and `lists` then
 * leads to the screen with the card. Bob's row goes straight into the store while the card shows
 * 0, so the app learns of it only by loading. After the list has been opened and left again, the
 * card must show 1.
 */
import { screen } from '@testing-library/react-native';
import { mountApp } from '../../../../test/app';
import { markGuidesSeen } from '../../../../test/markGuidesSeen';
import { addOffer, joinOffers } from '../../../../test/seedOffers';

const { store } = globalThis.standIn;
const userIdOf = (name: string) => store.find('users', { email: `${name}@example.com` })!.id;
const own = () => ({ teamId: store.rows('teams')[0]!.id, userId: userIdOf('ann') });
/**
 * The later `userId` replaces that of `own`, so Bob writes in the same team as Ann.
 */
const byBob = () => ({ ...own(), userId: userIdOf('bob'), content: 'Me too' });

/** Each adds a record, and returns how Bob comments on it, or likes it. */
const records = {
  // Takes the last event that is already stored.
  event() {
    const { id: aboutId } = store.rows('events').at(-1)!;
    return () => store.add('likes', { ...byBob(), about: 'event', aboutId });
  },
  post() {
    store.remove('posts', {});
    const { id: aboutId } = store.add('posts', { ...own(), title: 'Caps' });
    return () => store.add('comments', { ...byBob(), about: 'post', aboutId });
  },
  score() {
    const { id: aboutId } = store.find('events', { title: 'League game: Hill Bears' })!;
    store.add('scores', { ...own(), eventId: aboutId, us: 5, opponent: 3 });
    return () => store.add('comments', { ...byBob(), about: 'score', aboutId });
  },
  offer() {
    joinOffers();
    const { id: matchOfferId } = addOffer('Cup', {}, own());
    return () => store.add('matchOfferComments', { ...byBob(), matchOfferId });
  },
  gift() {
    const { id: followerId } = store.add('followers', { ...own(), username: 'walt' });
    const { id: aboutId } = store.add('gifts', { ...own(), followerId, content: 'For you' });
    return () => store.add('comments', { ...byBob(), about: 'gift', aboutId });
  },
};
type App = Awaited<ReturnType<typeof mountApp>>;
/**
 * Keyed by `records`, so a kind without a way to its card fails the type check.
 */
const lists: Record<keyof typeof records, (app: App) => Promise<unknown>> = {
  async event({ press }) {
    for (const name of ['Events', 'List']) await press(name, 'tab');
  },
  post: ({ open }) => open('posts'),
  score: ({ press }) => press('Scores', 'tab'),
  async offer({ press }) {
    for (const name of ['Events', 'List', 'Offers']) await press(name, 'tab');
  },
  gift: ({ open }) => open('giftMessages'),
};

test.each([
  ['event', 'Likes'],
  ['post', 'Comments'],
  ['score', 'Comments'],
  ['offer', 'Comments'],
  ['gift', 'Comments'],
] as const)(
  'on a card (%s) the number of %s includes those of others that its user has just read',
  async (kind, count) => {
    const add = records[kind]();
    await markGuidesSeen();
    const app = await mountApp();
    await lists[kind](app);
    // Several cards may show 0 at this point.
    await screen.findAllByRole('button', { name: `${count}: 0` });
    add();
    await app.press(`${count}: 0`);
    // Likes are recognised by Bob's name, comments by their text.
    await screen.findAllByText(/Bob Cole|Me too/);
    await app.back();
    await screen.findByRole('button', { name: `${count}: 1` });
  },
);
