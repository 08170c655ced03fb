import type { EquipmentRecord } from '@/api/records';
import { del, get, post, put } from '@/api/rest';
import { editRecord } from '../kit/editRecord';
import { ignoreNotFound } from '../kit/ignoreNotFound';
import type { LoadState } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice, storeData, storeError, subjectOf } from '../kit/slice';
import type { Actions, Dispatch, RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { notDeletedText, notSavedText } from '../shared/failureTexts';
import { findSentRecord } from '../shared/findSentRecord';
import { currentTeamId, teamPath, teamRequest } from '../shared/paths';
import { reloadEvents } from '../shared/reloadEvents';

export type EquipmentForm = Omit<EquipmentRecord, 'id'> & { id?: number };
/** The item of equipment that is shown, and the add or edit form. */
interface EquipmentState extends LoadState<EquipmentForm> {
  formData: EquipmentForm;
  creating: boolean;
  created: boolean;
  updating: boolean;
  updated: boolean;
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
  SELECT: (s, { data }: { data: EquipmentForm }) => set(s, { loading: false, loaded: true, data }),
  SET_FORM_DATA: (s, { data }: { data: EquipmentForm }) => set(s, { formData: data, error: undefined }),
  CLEAR_FORMDATA: { formData: blank, error: undefined },
  CREATE: { creating: true, error: undefined },
  // The slice may hold other equipment by now, whose page is open.
  CREATE_SUCCESS: (s, { data }: { data: EquipmentForm }) =>
    set(s, { creating: false, created: true, updatedAt: Date.now(), data: subjectOf(s) ? s.data : data }),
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

export const selectEquipment = (data: EquipmentForm) => equipment.SELECT({ data, subject: data.id });
export const setEquipmentFormData = (data: EquipmentForm) => equipment.SET_FORM_DATA({ data });
export const clearEquipmentFormData = () => equipment.CLEAR_FORMDATA();
export const clearEquipment = () => equipment.CLEAR();

export const fetchEquipment = (id: number): Thunk =>
  read(equipment, { subject: () => id, begin: 'LOAD', ...teamRequest(`equipments/${id}`) });

/** Without an owner, `teamMemberId` is left out. */
const body = ({ equipment: { formData } }: RootState) => ({
  ...formData,
  teamMemberId: formData.teamMemberId || undefined,
});
const path = (s: RootState, id: number) => teamPath(s, `equipments/${id}`);

/** Leaves the lists alone once they have turned to another event. */
const reloadReadiness =
  (eventId: number): Thunk<void> =>
  (_dispatch, getState, actions) => {
    actions.refreshEvent(eventId);
    if ((subjectOf(getState().readyEquipments) ?? eventId) !== eventId) return;
    actions.fetchReadyEquipments(eventId);
    actions.fetchNotReadyEquipments(eventId);
    actions.fetchUnconfirmedEquipments(eventId);
  };
const reload = (eventId: number) => (_: unknown, actions: Actions, dispatch: Dispatch) => {
  if (eventId > 0) dispatch(reloadReadiness(eventId));
  actions.fetchEquipments();
  actions.fetchMyTeams();
  reloadEvents(actions);
};

const ofForm = {
  input: (s: RootState) => [s.equipment.formData],
  failureText: (s: RootState) => notSavedText(s.equipment.formData.name),
};

const sendEquipment = (s: RootState) => post(teamPath(s, 'equipments'), body(s));

// `eventId`: the event whose readiness the change may touch.

export const createEquipment = (eventId = 0): WriteThunk =>
  write(equipment, {
    ...ofForm,
    begin: 'CREATE',
    need: currentTeamId,
    send: sendEquipment,
    /** After a lost reply it may have been created. */
    async resend(s, readReply, info) {
      const stored = await readReply<EquipmentRecord[] | null>(get(teamPath(s, 'equipments')));
      const { name, description } = s.equipment.formData;
      const isSame = (row: EquipmentRecord) => row.name === name && row.description === description;
      return findSentRecord(stored, s.equipments, info, isSame) ?? sendEquipment(s);
    },
    clearForm: (actions, dispatch) =>
      dispatch((_, getState) =>
        subjectOf(getState().equipment) ? actions.clearEquipmentFormData() : actions.clearEquipment(),
      ),
    then: reload(eventId),
  });
export const updateEquipment = (id: number, eventId = 0): WriteThunk =>
  write(equipment, {
    subject: () => id,
    ...ofForm,
    begin: 'UPDATE',
    need: (s) => currentTeamId(s) && s.equipment.formData.id === id,
    ...editRecord({
      record: () => `equipment/${id}`,
      form: 'equipment.formData',
      original: (s) => s.equipment.data,
      load: (s, readReply) => readReply<EquipmentRecord>(get(path(s, id))),
      send: (s) => put(path(s, id), body(s)),
    }),
    then: reload(eventId),
  });
export const deleteEquipment = ({ id, name }: Pick<EquipmentRecord, 'id' | 'name'>, eventId = 0): WriteThunk =>
  write(equipment, {
    subject: () => id,
    overwrites: () => `equipment/${id}`,
    input: (s) => [s.equipment.formData],
    failureText: () => notDeletedText(name),
    begin: 'DELETE',
    need: currentTeamId,
    send: (s) => del(path(s, id)),
    resend: (s) => ignoreNotFound(del(path(s, id))),
    clearForm: (actions) => actions.clearEquipment(),
    then: reload(eventId),
  });
