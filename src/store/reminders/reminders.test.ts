/*
 * Runs the reminder actions in a signed-in store, with `standIn` answering or failing the
 * requests. The tests cover the form's limit, failed loads and saves, a retry that comes after a
 * later save, a lost reply, and the conversion of hours into larger units.
 */
import { getReminderIntervalAndUnit } from '@/utils/reminders';
import { settled, signedIn } from '../../../test/signedIn';

const { standIn } = globalThis;
test('three times at most are edited, and saved without those that weren’t set', async () => {
  const { actions, getState } = await signedIn();
  const rows = () => getState().eventReminderSetting.formData.map(({ interval }) => interval);
  // Index 0 each time, because the remaining rows move up.
  while (rows().length) actions.deleteEventReminderSetting(0);
  actions.changeEventReminderSetting(0, 24);
  // One row is there already, so two of the four calls add a row and the other two change nothing.
  for (let i = 0; i < 4; i++) actions.addEventReminderSetting();
  actions.changeEventReminderSetting(2, 168);
  expect(rows()).toEqual([24, undefined, 168]);
  await actions.updateEventReminderSettings();
  expect(getState().eventReminderSetting.data.map(({ interval }) => interval)).toEqual([24, 168]);
  // This edit is never saved, so filling the form again brings 24 back.
  actions.deleteEventReminderSetting(0);
  actions.setEventReminderFormData();
  expect(rows()).toEqual([24, 168]);
  actions.addEventReminderSetting();
  // A request would meet this refusal. The result is ok because the added row has no time and the
  // set times are unchanged.
  standIn.refuseNext(/reminderSettings/, 503);
  expect(await actions.updateEventReminderSettings()).toMatchObject({ ok: true }); // there is nothing to send
});

test('times that failed to load can’t be saved over the server’s; a save that fails can be tried again', async () => {
  const store = await signedIn();
  const { actions, getState } = store;
  const puts = () => standIn.calls.filter((call) => /^PUT .*reminderSettings/.test(call)).length;
  standIn.refuseNext(/GET .*reminderSettings/, 503);
  await actions.fetchEquipmentReminderSettings();
  await actions.updateEquipmentReminderSettings();
  // After the refused load the form equals what it was filled from, so no PUT goes out.
  expect(puts()).toBe(0);
  await actions.fetchEquipmentReminderSettings();
  const { data } = getState().equipmentReminderSetting;
  actions.addEquipmentReminderSetting();
  // The row just added has the index `data.length`.
  actions.changeEquipmentReminderSetting(data.length, 5);
  standIn.failNext(/PUT .*reminderSettings/, 'offline', /GET .*reminderSettings/);
  await actions.updateEquipmentReminderSettings();
  // The stored rows don't include the 5 yet, but the form still does, so the next save can send
  // it.
  expect(getState().equipmentReminderSetting).toMatchObject({ data, formData: [...data, { interval: 5 }] });
  await actions.updateEquipmentReminderSettings();
  await settled(store);
  expect(getState().equipmentReminderSetting.data).toHaveLength(data.length + 1);
});

test('a late "Retry" changes only those times that no later save has replaced', async () => {
  const { actions, getState, requests } = await signedIn();
  const stored = () => getState().eventReminderSetting.data.map(({ interval }) => interval);
  const retries: (() => unknown)[] = [];
  // Only the second save fails, so `retries[0]` is its retry.
  requests.failures.subscribe(({ retry }) => void retries.push(retry));
  actions.changeEventReminderSetting(0, 24);
  actions.addEventReminderSetting();
  actions.changeEventReminderSetting(1, 168);
  await actions.updateEventReminderSettings();
  actions.setEventReminderFormData();
  actions.deleteEventReminderSetting(1);
  actions.changeEventReminderSetting(0, 48);
  standIn.failNext(/PUT .*reminderSettings/, 'offline', /GET .*reminderSettings/);
  await actions.updateEventReminderSettings();
  actions.setEventReminderFormData();
  actions.changeEventReminderSetting(0, 72);
  await actions.updateEventReminderSettings();
  expect(stored()).toEqual([72, 168]);
  // The failed save had turned 24 into 48 and removed 168. Since then 24 has become 72, so 48
  // isn't put in its place, but 168 is still removed.
  await retries[0]!();
  expect(stored()).toEqual([72]);
});

test('times of which only the reply to their save is lost aren’t called unsaved', async () => {
  const { actions, getState } = await signedIn();
  actions.changeEventReminderSetting(0, 24);
  // Here the PUT takes effect and just its answer goes missing.
  standIn.failNext(/PUT .*reminderSettings/, 'replyLost');
  expect(await actions.updateEventReminderSettings()).toMatchObject({ ok: true });
  expect(getState().eventReminderSetting.data).toMatchObject([{ interval: 24 }]);
});

test.each([
  [1, '1 hour '],
  [23, '23 hours '],
  [36, '1 day '],
  [167, '6 days '],
  [336, '2 weeks '],
])('%i hours are "%s"', (hours, text) => {
  // The remainder is cut off, not rounded: 36 hours give 1 day, and 167, an hour short of a week,
  // give 6 days.
  const { interval, unit } = getReminderIntervalAndUnit(hours);
  expect(interval + unit).toBe(text);
});
