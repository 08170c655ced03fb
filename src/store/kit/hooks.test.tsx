/*
 * Tests the hooks through which components read the store and ask the server, each in a component
 * drawn under a `StoreContext` with a store of its own. The first tests change the state through
 * `actions` and check draws, values and callbacks. The last group replaces `request` with promises
 * that the test settles by hand, so it decides when a reply comes and for which team.
 */
import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { GetTeamLevelsDocument } from '@/api/graphql/operations';
import * as graphql from '@/api/graphql/request';
import { configureStore } from '..';
import { only, StoreContext, useField, useStore, useTurnedTrue } from './hooks';
import { useQuery } from './useQuery';

function setUp() {
  const store = configureStore();
  const wrapper = ({ children }: { children: ReactNode }) => (
    <StoreContext.Provider value={store}>{children}</StoreContext.Provider>
  );
  return { ...store, wrapper };
}

test('a component draws again only when what it picked has changed', async () => {
  const { actions, wrapper } = setUp();
  let draws = 0;
  const { result } = await renderHook(
    () => {
      draws++;
      return useStore(({ credentials, period }) => (period > 1 ? period : only(credentials, 'email')));
    },
    { wrapper },
  );
  // None of these touches what was picked: two keys that the selector doesn't read, another field
  // of `credentials`, and a period that is not above 1. So the count stays at the first draw.
  await act(() => {
    actions.change('weatherGuide' as 'chat', {});
    actions.change('chat.menuVisible', true);
    actions.change('credentials.password', 'demo');
    actions.change('period', 1);
  });
  expect(draws).toBe(1);
  await act(() => actions.change('credentials.email', 'ann@example.com'));
  expect(result.current).toEqual({ email: 'ann@example.com' });
  await act(() => actions.change('period', 2));
  expect(result.current).toBe(2);
  expect(draws).toBe(3);
});

test('a field is read and written by its path', async () => {
  const { getState, wrapper } = setUp();
  const { result } = await renderHook(() => useField<string>('credentials.email'), { wrapper });
  await act(() => result.current[1]('ann@example.com'));
  expect([result.current[0], getState().credentials.email]).toEqual(['ann@example.com', 'ann@example.com']);
});

test('a flag that turns true is noticed even when the same turn lowers it', async () => {
  const { actions, wrapper } = setUp();
  const seen = jest.fn();
  await renderHook(
    () =>
      useTurnedTrue(
        (s) => s.chat.menuVisible,
        (s) => seen(s.chat.room.name),
      ),
    { wrapper },
  );
  // The flag is up and down again before the component can draw, so comparing drawn values would
  // miss it. The callback must get the state of the moment it rose, with the room's name, and the
  // repeated lowering must not call it again.
  await act(() => {
    actions.change('chat', { menuVisible: true, modalVisible: false, room: { name: 'Board' } });
    actions.change('chat.menuVisible', false);
    actions.change('chat.menuVisible', false);
  });
  expect(seen.mock.calls).toEqual([['Board']]);
});

describe('a screen’s own question', () => {
  // The requests in the order they were sent, each with the functions that settle it.
  const asked: { team?: number; answer: (names: string[]) => void; refuse: (error: unknown) => void }[] = [];
  const levels = (...names: string[]) => names.map((name, i) => ({ __typename: 'TeamLevel' as const, id: i, name }));
  beforeEach(() => {
    asked.length = 0;
    jest
      .spyOn(graphql, 'request')
      .mockImplementation(
        (_document, _variables, team) =>
          new Promise((done, refuse) =>
            asked.push({ team, refuse, answer: (names) => done({ getTeamLevels: levels(...names) }) }),
          ),
      );
  });
  afterEach(() => jest.restoreAllMocks());
  const ask = (wrapper: ReturnType<typeof setUp>['wrapper']) =>
    renderHook(() => useQuery(GetTeamLevelsDocument, {}), { wrapper });
  const namesOf = ({ result }: Awaited<ReturnType<typeof ask>>) =>
    result.current.data?.getTeamLevels.map((l) => l.name);

  test('shows the former answer until the new one comes, and belongs to one team', async () => {
    const { actions, wrapper } = setUp();
    actions.setCurrentTeam({ id: 1 } as never);
    const first = await ask(wrapper);
    expect(first.result.current).toMatchObject({ loading: true, data: undefined });
    await act(() => asked[0]!.answer(['Fun']));
    expect(namesOf(first)).toEqual(['Fun']);

    // A second component with the same question starts with the answer the first one got, but
    // still sends its own request. When that is refused, the error appears beside the old names,
    // which stay.
    const second = await ask(wrapper);
    expect([namesOf(second), second.result.current.loading, asked.length]).toEqual([['Fun'], true, 2]);
    await act(() => asked[1]!.refuse('offline'));
    expect(second.result.current).toMatchObject({ loading: false, error: 'offline' });
    expect(namesOf(second)).toEqual(['Fun']);

    // An edit through one component shows in the other, as both share the answer.
    await act(() => second.result.current.edit(() => ({ getTeamLevels: levels('Fun', 'Pro') })));
    expect(namesOf(first)).toEqual(['Fun', 'Pro']);

    // This request leaves for team 1 and is answered only after the switch. Its names must not
    // appear under team 2, whose own question is still open, so both components have no data.
    await act(() => void first.result.current.refetch());
    await act(() => actions.setCurrentTeam({ id: 2 } as never));
    await act(() => asked[2]!.answer(['of the former team']));
    expect([namesOf(first), namesOf(second)]).toEqual([undefined, undefined]);
    expect(asked.at(-1)!.team).toBe(2);
  });
});
