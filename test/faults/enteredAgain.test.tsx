// A save was stored, but its reply was lost. In place of "Retry", its user closes the form and fills in a new one.
import { act, screen } from '@testing-library/react-native';
import { openApp, untilQuiet } from './faultTable';

const { standIn } = globalThis;

const picked = (copy: number) => ({ path: `data:image/png,${copy}`, filename: 'caps.png', mime: 'image/png' });

test.each([
  { route: 'addPost', label: 'Title', button: 'POST', table: 'posts', field: 'title' },
  { route: 'addPoll', label: 'Title', button: 'POST', table: 'posts', field: 'title' },
  { route: 'addEvent', label: 'Title', button: 'SAVE', table: 'events', field: 'title' },
  { route: 'addEquipment', label: 'Equipment Name', button: 'SAVE', table: 'equipments', field: 'name' },
] as const)('$route: the same is stored once', async ({ route, label, button, table, field }) => {
  const app = await openApp();
  for (const fault of ['replyLost', undefined] as const) {
    await app.openModal(route);
    await untilQuiet();
    await app.type(label, 'Caps');
    if (route === 'addPoll') for (const i of [1, 2]) await app.type(`Choice ${i}`, `Colour ${i}`);
    if (route === 'addEvent') await act(() => app.actions.change('event.formData.publishLevel', 'private'));
    if (route !== 'addEquipment') await act(() => app.actions.readFile(picked(fault ? 1 : 2)));
    if (fault) standIn.failNext(new RegExp(`POST .*/${table}$`), fault);
    await app.press(button);
    await untilQuiet();
    if (!fault) continue;
    if (screen.queryAllByRole('button', { name: 'Close' }).length) await app.press('Close');
    await act(() => app.actions.fetchPosts());
    await untilQuiet();
  }
  expect(standIn.store.where(table, { [field]: 'Caps' })).toHaveLength(1);
  expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
});
