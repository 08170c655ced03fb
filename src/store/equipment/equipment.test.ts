/*
 * Follows one scoreboard from creation to deletion, while the user is going to the event. Each
 * write is awaited and then settled before the lists are checked, as they follow it with a reload.
 */
import { settled, signedIn } from '../../../test/signedIn';

const { standIn } = globalThis;

test('equipment is ready for an event once its owner comes; without an owner nobody knows', async () => {
  const store = await signedIn();
  const { actions, getState } = store;
  const event = getState().unrespondedEvents.data[0]!;
  actions.selectEvent(event);
  await actions.fetchAttendance(event.id);
  await actions.createAttendance(event.id, true);
  // The lists are fetched just this once, so later changes in them must come from the writes
  // themselves.
  await Promise.all([
    actions.fetchReadyEquipments(event.id),
    actions.fetchUnconfirmedEquipments(event.id),
    actions.fetchEquipments(),
  ]);
  const ann = standIn.store.where('members', { name: 'Ann Baker' })[0]!;
  actions.clearEquipmentFormData();
  actions.change('equipment.formData.name', 'Scoreboard');
  actions.change('equipment.formData.teamMemberId', ann.id);
  await actions.createEquipment();
  await settled(store);
  const names = (key: 'readyEquipments' | 'unconfirmedEquipments') => getState()[key].data.map(({ name }) => name);
  expect(names('readyEquipments')).toContain('Scoreboard');
  // No equipment was selected, so creating it resets the whole slice and not only the form.
  expect(getState().equipment).toMatchObject({ loaded: false, formData: { name: '' } });

  const board = getState().equipments.data.find(({ name }) => name === 'Scoreboard')!;
  actions.selectEquipment(board);
  actions.setEquipmentFormData(board.id);
  // 0 stands for no owner, which moves the scoreboard from the ready list to the unconfirmed one.
  actions.change('equipment.formData.teamMemberId', 0);
  await actions.updateEquipment(board.id);
  await settled(store);
  expect(names('readyEquipments')).not.toContain('Scoreboard');
  expect(names('unconfirmedEquipments')).toContain('Scoreboard');
  await actions.deleteEquipment(board);
  await settled(store);
  expect(getState().equipments.data.map(({ id }) => id)).not.toContain(board.id);
  expect(getState().equipment.loaded).toBe(false);
});
