// Tests a write against every network fault. The *.test.tsx files here describe each write as a user does it (a
// `WriteRow`), and `testFaults` checks what the screen shows and what the stand-in has stored after each fault.
import { act, screen, waitFor } from '@testing-library/react-native';
import { storage } from '@/api/storage';
import { appConstants } from '@/config/appConstants';
import type { NetworkFault } from '../../standin/kit/faults';
import { mountApp } from '../app';

const { standIn } = globalThis;

/** Each write comes in two variants that concern different records, or carry different input. */
export type Variant = 0 | 1;

interface WriteRow {
  /** The request, as it stands in `standIn.calls`. */
  call: RegExp;
  /** Goes from the home screen to just before the last press, and returns the name of that button. */
  prepare: (app: FaultApp, variant: Variant) => Promise<string | RegExp>;
  /** The role of what is pressed last, if it isn't a button. */
  role?: 'checkbox' | 'switch';
  /** How many times the stand-in holds the change. */
  stored: (variant: Variant) => number;
  /** Matches what the user is told of either variant's failure. */
  failureText: RegExp;
  /** For a form: a field's name on the wire, and what variant 0 types there. */
  field?: { name: string; value: string };
  /** After a passing error it is sent once more by itself, so it only fails if both attempts do. */
  isRepeated?: boolean;
  /** Where the record is looked for if there is no reply. It only fails if that has none either. */
  lookUp?: RegExp;
  /** A second tap is meant to undo the first. */
  toggles?: boolean;
  /** It is about the user, so it goes on in another team. */
  isAboutUser?: boolean;
  /** Both variants set the same value, so they can't both be stored. */
  hasOneValue?: boolean;
}

/** Ann, administrator of the Comets and of a second team, at the Comets' home screen. */
export async function openApp() {
  await standIn.as('ann@example.com', 'POST', 'teams', { name: 'Night Owls', sportId: 2 });
  await Promise.all(['currentTeam', 'recentActiveTeams'].map((key) => storage.delete(key)));
  const app = await mountApp();
  /** If several match, the last is on the top screen. */
  const button = async (name: string | RegExp, role = 'button') => (await screen.findAllByRole(role, { name })).at(-1)!;
  return {
    ...app,
    button,
    type: async (label: string, text: string) => app.user.paste((await screen.findAllByLabelText(label)).at(-1)!, text),
  };
}
export type FaultApp = Awaited<ReturnType<typeof openApp>>;

/** Waits until the app has stopped sending requests. */
export async function untilQuiet() {
  let count: number;
  do {
    count = standIn.calls.length;
    await act(() => new Promise((done) => setTimeout(done, 30)));
  } while (standIn.calls.length !== count);
}

/** The session ends while `reply` is on its way, and Ann signs in again. */
export async function signInAgain(actions: FaultApp['actions'], reply: () => void) {
  await act(async () => actions.endSession());
  await act(async () => reply());
  await untilQuiet();
  standIn.signIn('ann@example.com');
  await act(() => actions.fetchMe());
  await untilQuiet();
}

async function signInAsBob({ actions }: FaultApp) {
  await screen.findByRole('button', { name: 'Log In with Email' });
  await act(async () => {
    actions.change('credentials', { email: 'bob@example.com', password: 'demo' });
    await actions.postLogin();
  });
  await screen.findAllByRole('tab');
}

export function testFaults(name: string, row: WriteRow) {
  const { call, stored, failureText } = row;
  function failNext(fault: NetworkFault) {
    standIn.failNext(call, fault);
    if (row.isRepeated) standIn.failNext(call, fault === 'unanswered' ? 'offline' : fault); // no second wait
  }
  const sentCount = () => standIn.calls.filter((one) => call.test(one)).length;
  const isStored = (variant: Variant) => waitFor(() => expect(stored(variant)).toBe(1));
  const testUnless = (isSkipped: boolean | undefined, title: string, run: (app: FaultApp) => Promise<void>) => {
    if (!isSkipped) test(title, async () => run(await openApp()));
  };
  const testAlways = (title: string, run: (app: FaultApp) => Promise<void>) => testUnless(false, title, run);

  /** Does the write; `beforePress` arranges its fault. */
  async function submit<R>(app: FaultApp, variant: Variant, beforePress: () => R) {
    const button = await app.button(await row.prepare(app, variant), row.role);
    await untilQuiet();
    const before = sentCount();
    const arranged = beforePress();
    await app.user.press(button);
    await waitFor(() => expect(sentCount()).toBeGreaterThan(before));
    return { arranged, button };
  }
  async function submitSlowly(app: FaultApp) {
    const { arranged, button } = await submit(app, 0, () => standIn.holdNext(call));
    const release = async () => {
      arranged();
      await untilQuiet();
    };
    return { release, button };
  }
  const retry = async (app: FaultApp) =>
    app.user.press((await screen.findAllByRole('button', { name: 'Retry' })).at(-1)!);

  describe(name, () => {
    const { TIMEOUT } = appConstants;
    afterEach(() => Object.assign(appConstants, { TIMEOUT }));

    for (const [fault, reason] of [
      ['offline', 'Network request failed'],
      ['htmlError', 'An error occurred, please try again later.'],
      ['unanswered', 'Network request failed'],
    ] as const)
      testAlways(`${fault}: is told in plain words, and one retry stores it once`, async (app) => {
        await submit(app, 0, () => {
          failNext(fault);
          if (fault === 'unanswered') Object.assign(appConstants, { TIMEOUT: 300 });
        });
        Object.assign(appConstants, { TIMEOUT });
        await screen.findByText(failureText);
        expect(screen.getByText(reason)).toBeOnTheScreen();
        expect(stored(0)).toBe(0);
        await retry(app);
        await untilQuiet();
        await isStored(0);
        expect(screen.queryByText(failureText)).toBeNull();
      });

    testAlways('422: is told, and leads to the filled form with the error at its field', async (app) => {
      const errors = [{ fieldNames: [row.field?.name ?? 'id'], message: 'That will not do' }];
      await submit(app, 0, () => standIn.refuseNext(call, 422, errors));
      await screen.findByText(failureText);
      expect(screen.getAllByText('That will not do')).not.toHaveLength(0);
      if (!row.field) return;
      if (!screen.queryByDisplayValue(row.field.value)) await app.press('Edit');
      await screen.findByDisplayValue(row.field.value);
      expect(await screen.findByRole('alert')).toHaveTextContent('That will not do');
    });

    testAlways('reply lost: the retry neither undoes nor doubles it', async (app) => {
      await submit(app, 0, () => standIn.failNext(call, 'replyLost', ...(row.lookUp ? [row.lookUp] : [])));
      if (!row.isRepeated) {
        await screen.findByText(failureText);
        await retry(app);
      }
      await untilQuiet();
      expect(stored(0)).toBe(1);
      expect(screen.queryByText(failureText)).toBeNull();
    });

    testUnless(row.toggles, 'tapped twice: is sent once', async (app) => {
      const { release, button } = await submitSlowly(app);
      const count = sentCount();
      await app.user.press(button);
      await release();
      expect([stored(0), sentCount()]).toEqual([1, count]);
    });

    testUnless(row.hasOneValue, 'two fail: both can be sent again', async (app) => {
      for (const variant of [0, 1] as const) {
        await submit(app, variant, () => failNext('offline'));
        await waitFor(() => expect(screen.getAllByText(failureText)).toHaveLength(variant + 1));
        await app.goHome();
      }
      await retry(app);
      await retry(app);
      await isStored(0);
      await isStored(1);
    });

    testUnless(row.hasOneValue, 'slow, while another is begun: neither gets the other’s data', async (app) => {
      const { release } = await submitSlowly(app);
      await app.goHome();
      const last = await row.prepare(app, 1);
      await release();
      await app.user.press(await app.button(last, row.role));
      await untilQuiet();
      await isStored(1);
      expect(stored(0)).toBe(1);
    });

    testUnless(
      row.isAboutUser,
      'slow, over a team switch: nothing is sent to or shown in the new team',
      async (app) => {
        const { release } = await submitSlowly(app);
        const owls = app.getState().myTeams.data.find((team) => team.name === 'Night Owls')!;
        await act(() => app.actions.setCurrentTeamIfNeeded(owls));
        await untilQuiet();
        const [state, count] = [app.getState(), standIn.calls.length];
        await release();
        expect(standIn.calls.slice(count).filter((one) => one.includes(`/teams/${owls.id}`))).toEqual([]);
        const { myTeams, recentActiveTeams } = state; // the user's, so they may be loaded again
        expect({ ...app.getState(), myTeams, recentActiveTeams }).toEqual(state);
        expect(stored(0)).toBe(1);
      },
    );

    testAlways('401: the sign-in page says what was not saved, but not to the next user', async (app) => {
      await submit(app, 0, () => standIn.refuseNext(call, 401));
      await screen.findByText(failureText);
      await signInAsBob(app);
      expect([screen.queryByText(failureText), stored(0)]).toEqual([null, 0]);
    });

    testAlways('stored as the session ends: isn’t said to be lost', async (app) => {
      const { release } = await submitSlowly(app);
      await isStored(0);
      await act(async () => app.actions.endSession());
      await release();
      await screen.findByText(/Your session has ended/);
      expect(screen.queryByText(failureText)).toBeNull();
    });

    testAlways('failing, while another user signs in: nothing is sent as or shown to them', async (app) => {
      standIn.failNext(call, 'offline');
      const { release } = await submitSlowly(app);
      Object.assign(appConstants, { TIMEOUT: 300 }); // it doesn't wait longer for the save
      await act(() => app.actions.logout());
      Object.assign(appConstants, { TIMEOUT });
      await signInAsBob(app);
      const count = sentCount();
      await release();
      expect(screen.queryByText(failureText)).toBeNull();
      expect([screen.queryByRole('button', { name: 'Retry' }), stored(0), sentCount()]).toEqual([null, 0, count]);
    });
  });
}
