import type { EquipmentRecord } from '@/api/records';
import { del, post, put } from '@/api/rest';
import type { Loads } from '../kit/loads';
import { read } from '../kit/read';
import { cancelsRequests, set, slice, storeData, storeError } from '../kit/slice';
import type { Actions, RootState, Thunk } from '../kit/types';
import { write } from '../kit/write';
import { reloadEvents } from '../shared/reloadEvents';
import { ofTeam, team, teamPath } from '../shared/subjects';

export type EquipmentForm = Omit<EquipmentRecord, 'id'> & { id?: number };
/** One thing that the team has: as it is shown, and as its form holds it. */
export interface EquipmentState extends Loads<EquipmentForm> {
  formData: EquipmentForm;
  creating: boolean;
  created: boolean;
  updating: boolean;
  updated: boolean;
  menuVisible?: boolean;
}
const blank: EquipmentForm = {
  name: '',
  description: '',
  required: false,
  memberName: '',
  memberProfileImage: '',
  teamMemberId: 0,
};
const initial = (): EquipmentState => ({
  loaded: false,
  data: blank,
  formData: blank,
  creating: false,
  created: false,
  updating: false,
  updated: false,
});

const equipment = slice('equipment', initial, {
  LOAD: { loading: true, error: undefined },
  LOAD_SUCCESS: storeData({ loading: false, loaded: true }),
  LOAD_FAIL: storeError({ loading: false, loaded: false, data: blank, formData: blank }),
  SELECT: cancelsRequests((s, { data }: { data: EquipmentForm }) => set(s, { loading: false, loaded: true, data })),
  SET_FORM_DATA: (s, { data }: { data: EquipmentForm }) => set(s, { formData: data }),
  CLEAR_FORMDATA: { formData: blank },
  TOGGLE_MENU_VISIBLE: (s, { visible }: { visible: boolean }) => set(s, { menuVisible: visible }),
  CREATE: { creating: true, error: undefined },
  CREATE_SUCCESS: storeData({ creating: false, created: true }),
  CREATE_FAIL: storeError({ creating: false, created: false }),
  UPDATE: { updating: true, error: undefined },
  UPDATE_SUCCESS: storeData({ updating: false, updated: true }),
  UPDATE_FAIL: storeError({ updating: false, updated: false }),
  DELETE: { error: undefined },
  DELETE_SUCCESS: {},
  DELETE_FAIL: storeError({}),
  CLEAR: initial,
});

export { equipment as equipmentSlice };

export const selectEquipment = (data: EquipmentForm) => equipment.SELECT({ data });
export const setEquipmentFormData = (data: EquipmentForm) => equipment.SET_FORM_DATA({ data });
export const clearEquipmentFormData = () => equipment.CLEAR_FORMDATA();
export const toggleEquipmentMenu = (visible: boolean) => equipment.TOGGLE_MENU_VISIBLE({ visible });
export const clearEquipment = () => equipment.CLEAR();

export const fetchEquipment = (id: number): Thunk => read(equipment, { begin: 'LOAD', ...ofTeam(`equipments/${id}`) });

/** Without an owner the record names none. */
const body = ({ equipment: { formData } }: RootState) => ({
  ...formData,
  teamMemberId: formData.teamMemberId || undefined,
});
const path = (s: RootState, id?: number) => teamPath(s, `equipments/${id}`);
const reload = (eventId: number) => (_: unknown, actions: Actions) => {
  if (eventId > 0) {
    actions.refreshEvent(eventId);
    actions.fetchReadyEquipments(eventId);
    actions.fetchNotReadyEquipments(eventId);
    actions.fetchUnconfirmedEquipments(eventId);
  }
  actions.fetchEquipments();
  actions.fetchMyTeams();
  reloadEvents(actions);
};

// `eventId`: the event whose readiness the change may touch.

export const createEquipment = (eventId = 0): Thunk =>
  write(equipment, {
    begin: 'CREATE',
    need: team,
    send: (s) => post(teamPath(s, 'equipments'), body(s)),
    input: (s) => [s.equipment.formData],
    clearForm: (actions) => actions.clearEquipment(),
    then: reload(eventId),
  });
export const updateEquipment = (eventId = 0): Thunk =>
  write(equipment, {
    begin: 'UPDATE',
    need: team,
    send: (s) => put(path(s, s.equipment.formData.id), body(s)),
    then: reload(eventId),
  });
export const deleteEquipment = (eventId = 0): Thunk =>
  write(equipment, {
    begin: 'DELETE',
    need: (s) => team(s) && s.equipment.loaded,
    send: (s) => del(path(s, s.equipment.data.id)),
    input: (s) => [s.equipment.data, s.equipment.formData],
    clearForm: (actions) => actions.clearEquipment(),
    then: reload(eventId),
  });
