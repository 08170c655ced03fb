// A save has failed, perhaps only because its reply was lost. In place of "Retry", its user closes the form and fills in
// a new one.
import { act, screen, waitFor } from '@testing-library/react-native';
import { appConstants } from '@/config/appConstants';
import { type FaultApp, openApp, untilQuiet } from './faultTable';

const { standIn } = globalThis;

const forms = {
  addPost: { label: 'Title', button: 'POST', table: 'posts', field: 'title' },
  addPoll: { label: 'Title', button: 'POST', table: 'posts', field: 'title' },
  addEvent: { label: 'Title', button: 'SAVE', table: 'events', field: 'title' },
  addEquipment: { label: 'Equipment Name', button: 'SAVE', table: 'equipments', field: 'name' },
} as const;
type Route = keyof typeof forms;
/**
 * Every entry is called "Caps", so this finds what the entries of a route have stored.
 */
const rows = (route: Route) => standIn.store.where(forms[route].table, { [forms[route].field]: 'Caps' });

interface Entry {
  choice?: string;
  photo?: string;
  size?: number;
  notes?: string;
  endsAt?: string;
}
let copies = 0;
/**
 * Fills in a form and sends it. Two calls with the same entry differ only in the path of the
 * photo, so a poll has the choices "Blue" and "Red" both times.
 */
async function enter(
  app: FaultApp,
  route: Route,
  { choice = 'Red', photo = 'caps.png', size = 1, notes = '', endsAt }: Entry = {},
) {
  const { label, button } = forms[route];
  await app.openModal(route);
  await untilQuiet();
  await app.type(label, 'Caps');
  if (route === 'addPoll') for (const [i, text] of ['Blue', choice].entries()) await app.type(`Choice ${i + 1}`, text);
  if (route === 'addEvent')
    await act(() => {
      app.actions.change('event.formData.publishLevel', 'private');
      app.actions.change('event.formData.content', notes);
      if (endsAt) app.actions.change('event.formData.endsAt', endsAt);
    });
  // Each time, the picker makes another copy.
  const file = { path: `data:image/png,${++copies}`, filename: photo, mime: 'image/png', size };
  if (route !== 'addEquipment') await act(() => app.actions.readFile(file));
  await app.press(button);
  await untilQuiet();
}

/**
 * With 'replyLost' the record is stored and the list that could show it fails too; with 'offline'
 * nothing is stored. Either way the app can't confirm the save.
 */
async function enterInVain(app: FaultApp, route: Route, fault: 'offline' | 'replyLost', entry?: Entry) {
  const { table } = forms[route];
  const lookUps = fault === 'replyLost' ? [new RegExp(`GET .*/${table}$`)] : [];
  standIn.failNext(new RegExp(`POST .*/${table}$`), fault, ...lookUps);
  await enter(app, route, entry);
  // The form may still be open after the failure, and the next entry has to start from a new one.
  if (screen.queryAllByRole('button', { name: 'Close' }).length) await app.press('Close');
}

test.each(Object.keys(forms) as Route[])('%s: is not called unsaved if only the reply is lost', async (route) => {
  const app = await openApp();
  // No look-up is made to fail here, so the app can still find the record.
  standIn.failNext(new RegExp(`POST .*/${forms[route].table}$`), 'replyLost');
  await enter(app, route);
  expect(rows(route)).toHaveLength(1);
  expect(screen.queryByRole('button', { name: /^(Retry|SAVE|POST)$/ })).toBeNull();
});

test.each(Object.keys(forms) as Route[])('%s: is no longer called unsaved once the server answers', async (route) => {
  // The shorter delay keeps the wait brief. The cast is there because the constant's type is its
  // literal value.
  const delay = jest.replaceProperty(appConstants, 'REPEAT_DELAY', 200 as 4000);
  const app = await openApp();
  await enterInVain(app, route, 'replyLost');
  expect(screen.getByRole('button', { name: 'Retry' })).toBeOnTheScreen();
  await waitFor(async () => {
    // Sports have nothing to do with the form. Their reply only shows that the server can be
    // reached again.
    await act(() => app.actions.fetchSports());
    expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
  });
  expect(rows(route)).toHaveLength(1);
  delay.restore();
});

test('a new item that didn’t arrive isn’t called saved for an older one of that name that the list couldn’t show', async () => {
  const { teamId } = standIn.store.rows('equipments')[0]!;
  standIn.store.add('equipments', { teamId, name: 'Caps', description: '' });
  const app = await openApp();
  standIn.failNext(/GET .*equipments$/, 'offline');
  // The refused item isn't stored, and the list didn't load. The older "Caps" is then the only one
  // to be found, and must not pass for the new one.
  standIn.refuseNext(/POST .*equipments$/, 503);
  await enter(app, 'addEquipment');
  expect(screen.getByRole('button', { name: /^(Retry|SAVE)$/ })).toBeOnTheScreen();
});

test.each(Object.keys(forms) as Route[])('%s: the same is stored once', async (route) => {
  const app = await openApp();
  await enterInVain(app, route, 'replyLost');
  // A request that is answered comes between the two entries, so the second is made on a working
  // network.
  await act(() => app.actions.fetchPosts());
  await untilQuiet();
  await enter(app, route);
  expect(rows(route)).toHaveLength(1);
  expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
});

test.each<[Route, 'offline' | 'replyLost', Entry]>([
  ['addPoll', 'replyLost', { choice: 'Green' }],
  ['addPost', 'replyLost', { photo: 'others.png' }],
  ['addPost', 'replyLost', { size: 2 }],
  ['addPost', 'offline', { photo: 'others.png' }],
  ['addEvent', 'replyLost', { notes: 'For the juniors' }],
])('%s, %s: another one with the same title is stored beside it (%j)', async (route, fault, other) => {
  const app = await openApp();
  await enterInVain(app, route, fault);
  // This is 1 after a lost reply and 0 when offline.
  const storedCount = rows(route).length;
  await enter(app, route, other);
  expect(rows(route)).toHaveLength(storedCount + 1);
  await app.press('Retry');
  await untilQuiet();
  // The retry concerns the first entry. After a lost reply it adds nothing, so 2 stay 2; after
  // 'offline' it stores the entry, so 1 becomes 2.
  expect(rows(route)).toHaveLength(2);
});

test.each<[Route, Entry]>([
  ['addPost', { photo: 'others.png' }],
  ['addPoll', { choice: 'Green' }],
  ['addEvent', { notes: 'For the juniors' }],
  ['addEvent', { endsAt: '2100-01-01T12:00:00.000Z' }],
])('%s: of two with the same title, each "Retry" stores its own (%j)', async (route, other) => {
  const app = await openApp();
  await enterInVain(app, route, 'replyLost');
  // The first entry is stored already and the second isn't, so one retry has to recognise its
  // record and the other has to send its own.
  await enterInVain(app, route, 'offline', other);
  for (const _ of [1, 2]) {
    await app.press('Retry');
    await untilQuiet();
  }
  // A poll's choices have a table of their own, so it is searched as well.
  const stored = JSON.stringify([rows(route), standIn.store.rows('choices')]);
  for (const text of ['caps.png', ...Object.values(other)]) expect(stored).toContain(text);
  expect(rows(route)).toHaveLength(2);
});

test('an event whose notes the server has trimmed is found again', async () => {
  const app = await openApp();
  await enterInVain(app, 'addEvent', 'replyLost', { notes: 'For the juniors\n' });
  // Changes the stored row in place, as a server would that drops the line break at the end.
  Object.assign(rows('addEvent')[0]!, { content: 'For the juniors' });
  await app.press('Retry');
  await untilQuiet();
  expect(rows('addEvent')).toHaveLength(1);
});

test('the same words are news again another day', async () => {
  const { ENTERED_AGAIN_TIME } = appConstants;
  const app = await openApp();
  await enterInVain(app, 'addPost', 'replyLost');
  await act(() => app.actions.fetchPosts());
  // Set only after the first entry. With no time allowed, the same words count as a new post.
  Object.assign(appConstants, { ENTERED_AGAIN_TIME: 0 });
  await enter(app, 'addPost');
  // Put back before the check, so that a failing one doesn't leave the 0 behind.
  Object.assign(appConstants, { ENTERED_AGAIN_TIME });
  expect(rows('addPost')).toHaveLength(2);
});
