import type { ChoiceRecord, PostChoice } from '@/api/records';
import { del, get, post, put } from '@/api/rest';
import { local } from '@/utils/dates';
import type { Loads } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice, storeError } from '../kit/slice';
import type { Actions, Thunk } from '../kit/types';
import { write } from '../kit/write';
import { postPath, team } from '../shared/subjects';
import type { ScheduleDate } from './schedule';

/** A choice of the open poll as it is being written: a new one has no id yet. */
export type ChoiceForm = Pick<ChoiceRecord, 'title'> & Partial<ChoiceRecord>;
/** A day to vote for that is still to be added. */
export type NewDate = Omit<ChoiceRecord, 'id' | 'title'>;

export interface ChoiceState extends Loads<ChoiceForm> {
  /** Days that are added all at once. */
  newDates: NewDate[];
  /** The days of a closed vote, one of which becomes an event. */
  listData: (PostChoice & { selected?: boolean })[];
  selectedDate?: PostChoice;
  creating: boolean;
  created: boolean;
  updating: boolean;
  updated: boolean;
}
const blank = { title: '' };
const initial = (): ChoiceState => ({
  loading: false,
  loaded: false,
  data: blank,
  newDates: [],
  listData: [],
  creating: false,
  created: false,
  updating: false,
  updated: false,
});

/** Where the picker shows no time there is none, whatever it held before. */
const times = ({ date, startsAt, startsAtFormat, endsAt, endsAtFormat }: ScheduleDate) => ({
  date: local(date),
  startsAt: startsAtFormat ? local(startsAt) : null,
  endsAt: endsAtFormat ? local(endsAt) : null,
});

const choice = slice('choice', initial, {
  SELECT: (s, { data }: { data: ChoiceForm }) => set(s, { loaded: true, data }),
  LOAD: { loading: true, error: undefined },
  /** A deleted one leaves an empty form. */
  LOAD_SUCCESS: (s, { data = blank }: { data?: ChoiceForm }) =>
    set(s, { loading: false, loaded: true, updatedAt: Date.now(), data }),
  LOAD_FAIL: storeError({ loading: false, loaded: false }),
  CREATE: { creating: true, error: undefined },
  CREATE_SUCCESS: (s) => set(s, { creating: false, created: true, updatedAt: Date.now(), data: blank }),
  CREATE_FAIL: storeError({ creating: false, created: false }),
  UPDATE: { updating: true, error: undefined },
  UPDATE_SUCCESS: (s) => set(s, { updating: false, updated: true, updatedAt: Date.now() }),
  UPDATE_FAIL: storeError({ updating: false, updated: false }),
  CONVERT_SCHEDULE_CHOICE: (s, { date }: { date: ScheduleDate }) =>
    set(s, { loaded: true, data: { ...s.data, ...times(date) } }),
  CONVERT_SCHEDULE_CHOICES: (s, { dates, postId }: { dates: ScheduleDate[]; postId: number }) =>
    set(s, {
      loaded: true,
      newDates: dates.map((date) => ({ postId, choiceType: 'schedule', ...times(date) })),
    }),
  LOAD_LIST: (s, { listData }: { listData: PostChoice[] }) => set(s, { listData }),
  SELECT_DATE: (s, { rowIndex }: { rowIndex: number }) => {
    const listData = s.listData.map((row, i) => ({ ...row, selected: i === rowIndex && !row.selected }));
    return set(s, { listData, selectedDate: listData.find(({ selected }) => selected) });
  },
  CLEAR: initial,
});

export { choice as choiceSlice };

export const setChoice = (data: ChoiceForm) => choice.SELECT({ data });
export const setChoiceBySchedule = (date: ScheduleDate) => choice.CONVERT_SCHEDULE_CHOICE({ date });
export const setChoicesBySchedule = (dates: ScheduleDate[], postId: number) =>
  choice.CONVERT_SCHEDULE_CHOICES({ dates, postId });
export const loadChoiceList = (listData: PostChoice[]) => choice.LOAD_LIST({ listData });
export const selectEventDate = (rowIndex: number) => choice.SELECT_DATE({ rowIndex });
export const clearChoice = () => choice.CLEAR();

export const fetchChoice = (id: number): Thunk =>
  read(choice, { begin: 'LOAD', need: team, send: (s) => get(postPath(s, `/choices/${id}`)) });

const reloadPoll = (_: unknown, actions: Actions) => {
  actions.fetchPost();
  actions.refreshPosts();
};

/** Adds what was typed below the poll. When that fails it stands there again, unless more was typed. */
export const createChoice = (): Thunk => (dispatch, getState, actions) => {
  const typed = getState().choice.data;
  return dispatch(
    write(choice, {
      begin: 'CREATE',
      need: team,
      send: (s) => post(postPath(s, '/choices'), [{ choiceType: 'text', ...typed }]),
      then: reloadPoll,
      otherwise: () => {
        if (!getState().choice.data.title) actions.setChoice(typed);
      },
    }),
  );
};
export const createChoices = (): Thunk =>
  write(choice, {
    begin: 'CREATE',
    need: team,
    send: (s) => post(postPath(s, '/choices'), s.choice.newDates),
    then: reloadPoll,
  });

export const updateChoice = (): Thunk =>
  write(choice, {
    begin: 'UPDATE',
    need: (s) => team(s) && s.choice.loaded && !s.choice.loading, // else it is still another one
    send: (s) => put(postPath(s, `/choices/${s.choice.data.id}`, s.choice.data.postId), s.choice.data),
    input: (s) => [s.choice.data],
    clearForm: (actions) => {
      actions.clearSchedule();
      actions.clearChoice();
    },
    then: reloadPoll,
  });
export const deleteChoice = ({ id }: PostChoice): Thunk =>
  write(choice, {
    begin: 'LOAD',
    need: team,
    send: (s) => del(postPath(s, `/choices/${id.Int64}`)),
    then: reloadPoll,
  });
