/*
 * Checks through a WeakRef that a state snapshot can be collected once a save whose form was
 * cleared has ended.
 */
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { settled, signedIn } from '../signedIn';

const { standIn } = globalThis;

const nextTask = () => new Promise((done) => setTimeout(done, 10));

async function collectGarbage() {
  // The flag affects contexts created after it is set, so gc is fetched from a new one.
  setFlagsFromString('--expose-gc');
  for (let i = 0; i < 5; i++) {
    runInNewContext('gc')();
    await nextTask();
  }
}

test('a reply that comes after its form was left keeps no copy of the store', async () => {
  const store = await signedIn();
  const { actions, getState } = store;
  // A function of its own, so that no local variable of the test holds the snapshot strongly.
  async function leaveDuringSave() {
    actions.change('season.data.name', 'Spring');
    const release = standIn.holdNext(/POST .*seasons/);
    const saving = actions.createSeason();
    const sent = new WeakRef(getState());
    await nextTask();
    actions.clearSeason();
    release();
    await saving;
    return sent;
  }
  const sent = await leaveDuringSave();
  await settled(store);
  await collectGarbage();
  expect(sent.deref() === undefined).toBe(true);
});
