/*
 * Checks which user actions the mounted app records. The analytics calls are mocked, and
 * `takeRecords` empties the list each time, so that every expectation covers only what happened
 * since the last one.
 */
import { act, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { addUserActivity, flushUserActivity } from '@/platform/analytics';
import { mountApp } from '../../test/app';

jest.mock('@/platform/analytics', () => ({
  ...jest.requireActual('@/platform/analytics'),
  addUserActivity: jest.fn(),
  flushUserActivity: jest.fn(),
}));

/** The records since the last call, as "action screen". */
function takeRecords() {
  // The first argument is the name and the fourth the action. Trimming lets a record with an empty
  // name read as just "changeTab".
  const records = jest.mocked(addUserActivity).mock.calls.map(([name, , , action]) => `${action} ${name}`.trim());
  jest.mocked(addUserActivity).mockClear();
  return records;
}

test('every press on a tab is recorded as one change of tab; a new layout is not', async () => {
  const { actions, getState, open, user } = await mountApp();
  const pressEvents = () => user.press(screen.getByRole('tab', { name: 'Events' }));
  await pressEvents();
  // Events is already shown by now, and the press still has to count.
  await pressEvents();
  expect(takeRecords()).toEqual(['changeTab events', 'changeTab events']);

  await open('posts');
  await pressEvents();
  expect(takeRecords()).toEqual(['nextScene posts', 'changeTab events']);
  expect(getState().route.names).toEqual(['events']);

  // Signing out changes the layout, which must leave one record without a tab's name.
  await act(() => actions.logout());
  expect(takeRecords()).toEqual(['changeTab']);
});

test('going to the background is recorded and sends the records; being inactive does neither', async () => {
  const listen = jest.spyOn(AppState, 'addEventListener');
  // Forgets earlier registrations, so that the loop below calls only listeners added from here on.
  listen.mockClear();
  await mountApp();
  // Discards what mounting itself has recorded.
  takeRecords();
  for (const state of ['inactive', 'background'] as const)
    await act(async () => {
      for (const [event, listener] of listen.mock.calls) if (event === 'change') listener(state);
    });
  expect(takeRecords()).toEqual(['closeApp']);
  expect(flushUserActivity).toHaveBeenCalledTimes(1);
});
