/*
 * Keeps one item of equipment beside the form that adds or edits it, and sends the reads and
 * writes for both. Selecting or loading fills `data`, `setEquipmentFormData` copies that into the
 * form, and creating or updating sends what the form holds at that time. An update needs the form
 * to be filled for the same id first. The three writes also need a current team, and a deletion
 * works from its arguments alone, without the form.
 */
import type { EquipmentRecord } from '@/api/records';
import { del, get, post, put } from '@/api/rest';
import { editRecord } from '../kit/editRecord';
import type { LoadState } from '../kit/loads';
import { read } from '../kit/read';
import { fillForm, refillForm } from '../kit/recordForm';
import type { ReadReply } from '../kit/request';
import { cancelsRequests, set, slice, storeError, subjectOf } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type SendInfo, type WriteThunk, write } from '../kit/write';
import { createRecord, deleteRecord } from '../kit/writeRecipes';
import { notDeletedText, notSavedText } from '../shared/failureTexts';
import { findSentRecord, knownOrNone } from '../shared/findSentRecord';
import { currentTeamId, teamPath, teamRequest } from '../shared/paths';

type EquipmentForm = Omit<EquipmentRecord, 'id'> & { id?: number };
/** The item of equipment that is shown, and the add or edit form. */
interface EquipmentState extends LoadState<EquipmentForm> {
  formData: EquipmentForm;
  /**
   * Absent while the form is blank, as clearing the form removes it too.
   */
  formOriginal?: EquipmentForm;
  creating: boolean;
  created: boolean;
  updating: boolean;
  updated: boolean;
}
/**
 * `teamMemberId` 0 means no owner. There is no `id`, which tells a new item's form from that of a
 * stored one.
 */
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
  LOAD_SUCCESS: (s, { data }: { data: EquipmentForm }) =>
    set(s, { loading: false, loaded: true, updatedAt: Date.now(), data, ...refillForm(s, data) }),
  LOAD_FAIL: storeError({ loading: false, loaded: false, data: blank }),
  // Shows the copy that the caller has, without a request, so `updatedAt` is left as it was.
  SELECT: (s, { data }: { data: EquipmentForm }) => set(s, { loading: false, loaded: true, data }),
  // If item 7 is loaded and the form is asked for 9, it gets blank fields with id 9, and never the
  // values of 7 under another id.
  SET_FORM_DATA: (s, { id }: { id: number }) =>
    set(s, { ...fillForm(s.data.id === id ? s.data : { ...blank, id }), error: undefined }),
  CLEAR_FORMDATA: { formData: blank, formOriginal: undefined, error: undefined },
  CREATE: { creating: true, error: undefined },
  // The slice may hold other equipment by now, whose page is open.
  CREATE_SUCCESS: (s, { data }: { data: EquipmentForm }) =>
    set(s, { creating: false, created: true, updatedAt: Date.now(), data: subjectOf(s) ? s.data : data }),
  CREATE_FAIL: storeError({ creating: false, created: false }),
  UPDATE: { updating: true, error: undefined },
  UPDATE_SUCCESS: (s, { data }: { data: EquipmentForm }) =>
    set(s, { updating: false, updated: true, updatedAt: Date.now(), data, ...refillForm(s, data) }),
  UPDATE_FAIL: storeError({ updating: false, updated: false }),
  DELETE: { error: undefined },
  /** The form may hold another one by now. */
  DELETE_SUCCESS: cancelsRequests((s) => set(s, { loaded: false, data: blank })),
  DELETE_FAIL: storeError({}),
  CLEAR: initial,
});

export { equipment as equipmentSlice };

/**
 * The subject marks whose page is open. A creation that finishes meanwhile sees it and leaves
 * `data` alone.
 */
export const selectEquipment = (data: EquipmentForm) => equipment.SELECT({ data, subject: data.id });
/** Fills the form with the equipment of this id, as far as it is loaded. */
export const setEquipmentFormData = (id: number) => equipment.SET_FORM_DATA({ id });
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

/**
 * Shared by creating and updating, which both send the form and name the item in the failure text
 * as it was typed.
 */
const ofForm = {
  input: (s: RootState) => [s.equipment.formData],
  failureText: (s: RootState) => notSavedText(s.equipment.formData.name),
};

/** The form's equipment, if the server has created it and only the reply was lost. */
async function findSentEquipment(s: RootState, readReply: ReadReply, info: SendInfo) {
  // Reads the team's whole list, as a creation without a reply leaves no id to ask for. Only the
  // fields that the form sets are compared, so the owner's name and picture play no part.
  const stored = await readReply<EquipmentRecord[] | null>(get(teamPath(s, 'equipments')));
  const { name, description, required, teamMemberId } = s.equipment.formData;
  const typed = { name, description, required, teamMemberId };
  return findSentRecord(stored, ({ equipments }) => knownOrNone(equipments, info), info, typed);
}

export const createEquipment = (): WriteThunk =>
  write(equipment, {
    ...ofForm,
    changes: 'equipment',
    begin: 'CREATE',
    need: currentTeamId,
    ...createRecord({
      form: 'equipment.formData',
      find: findSentEquipment,
      send: (s) => post(teamPath(s, 'equipments'), body(s)),
      // The id comes from the stored record, since the form of a new item has none.
      update: (s, { id }) => put(path(s, id), body(s)),
    }),
    // With an item's page open only the form is emptied, so the page keeps its content. Otherwise
    // the whole slice goes back to its start, including the item just created.
    clearForm: (actions, dispatch) =>
      dispatch((_, getState) =>
        subjectOf(getState().equipment) ? actions.clearEquipmentFormData() : actions.clearEquipment(),
      ),
  });
export const updateEquipment = (id: number): WriteThunk =>
  write(equipment, {
    subject: () => id,
    ...ofForm,
    changes: 'equipment',
    begin: 'UPDATE',
    // Without the id check, a form that has moved on to other equipment would be written over this
    // one.
    need: (s) => currentTeamId(s) && s.equipment.formData.id === id,
    ...editRecord({
      record: () => `equipment/${id}`,
      form: 'equipment.formData',
      // Reads the item from the same path that `send` writes to, so both concern the same record.
      load: (s, readReply) => readReply<EquipmentRecord>(get(path(s, id))),
      send: (s) => put(path(s, id), body(s)),
    }),
  });
export const deleteEquipment = ({ id, name }: Pick<EquipmentRecord, 'id' | 'name'>): WriteThunk =>
  write(equipment, {
    // The item to delete need not be the one in the slice. That is why the id and the name for the
    // failure text come from the arguments.
    subject: () => id,
    failureText: () => notDeletedText(name),
    ...deleteRecord('equipment', `equipment/${id}`),
    begin: 'DELETE',
    need: currentTeamId,
    send: (s) => del(path(s, id)),
  });
