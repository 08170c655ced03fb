import type { ChoiceRecord, PostChoice, PostRecord } from '@/api/records';
import { del, get, post, put } from '@/api/rest';
import { t } from '@/i18n/t';
import { formatDay, toLocalISOString } from '@/utils/dates';
import { ifSubject } from '../kit/ifSubject';
import { ignoreNotFound } from '../kit/ignoreNotFound';
import type { LoadState } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice, storeError } from '../kit/slice';
import type { Actions, Dispatch, RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { currentTeamId, postPath } from '../shared/paths';
import type { ScheduleDate } from './schedule';

/** A poll's choice as it is being edited. A new one has no id yet. */
type ChoiceForm = Pick<ChoiceRecord, 'title'> & Partial<ChoiceRecord>;
/** A date that is still to be added to a schedule vote. */
type NewDate = Omit<ChoiceRecord, 'id' | 'title'>;

interface ChoiceState extends LoadState<ChoiceForm> {
  /** The dates that are added in one request. */
  newDates: NewDate[];
  /** The dates of a closed schedule vote, one of which becomes an event. */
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

/** An empty `…Format` means no time, whatever `startsAt` or `endsAt` holds. */
const times = ({ date, startsAt, startsAtFormat, endsAt, endsAtFormat }: ScheduleDate) => ({
  date: toLocalISOString(date),
  startsAt: startsAtFormat ? toLocalISOString(startsAt) : null,
  endsAt: endsAtFormat ? toLocalISOString(endsAt) : null,
});

const choice = slice('choice', initial, {
  SELECT: (s, { data }: { data: ChoiceForm }) => set(s, { loaded: true, data }),
  LOAD: { loading: true, error: undefined },
  /** A deletion's reply has no body. */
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

const choicePath = (s: RootState, postId: number, id: number) => postPath(s, `/choices/${id}`, postId);

export const fetchChoice = (postId: number, id: number): Thunk =>
  read(choice, { subject: () => id, begin: 'LOAD', need: currentTeamId, send: (s) => get(choicePath(s, postId, id)) });

const reloadPoll = (postId: number) => (_: unknown, actions: Actions, dispatch: Dispatch) => {
  dispatch(ifSubject('post', postId, () => actions.fetchPost(postId)));
  actions.refreshPosts();
};

const notSaved = ({ choice: { data } }: RootState) =>
  data.choiceType === 'schedule' ? t('notSaved.choiceDates') : t('notSaved.choice', { title: data.title });

const sendChoice = (s: RootState, postId: number) =>
  post(postPath(s, '/choices', postId), [{ title: s.choice.data.title, choiceType: 'text' }]);

/** Adds the text that was typed below the poll. */
export const createChoice = (postId: number): WriteThunk =>
  write(choice, {
    input: (s) => [postId, s.choice.data.title],
    failureText: notSaved,
    begin: 'CREATE',
    need: currentTeamId,
    send: (s) => sendChoice(s, postId),
    async resend(s, readReply) {
      const { choices } = await readReply<PostRecord>(get(postPath(s, '', postId)));
      return choices.some(({ title }) => title.String === s.choice.data.title) ? undefined : sendChoice(s, postId);
    },
    then: reloadPoll(postId),
  });

export const createChoices = (postId: number): WriteThunk =>
  write(choice, {
    input: (s) => [postId, s.schedule.dates],
    failureText: 'notSaved.choiceDates',
    begin: 'CREATE',
    need: currentTeamId,
    send: (s) => post(postPath(s, '/choices', postId), s.choice.newDates),
    async resend(s, readReply) {
      const { choices } = await readReply<PostRecord>(get(postPath(s, '', postId)));
      const added = choices.filter(({ id }) => !s.post.data.choices.some((it) => it.id.Int64 === id.Int64));
      const isStored = s.choice.newDates.every(({ date }) =>
        added.some((it) => formatDay(it.date) === formatDay(date)),
      );
      return isStored ? undefined : post(postPath(s, '/choices', postId), s.choice.newDates);
    },
    then: reloadPoll(postId),
  });

export const updateChoice = (postId: number, id: number): WriteThunk =>
  write(choice, {
    subject: () => id,
    input: (s) => [s.choice.data, s.schedule.dates],
    failureText: notSaved,
    overwrites: () => `choice/${id}`,
    begin: 'UPDATE',
    need: (s) => currentTeamId(s) && s.choice.data.id === id,
    send: (s) => put(choicePath(s, postId, id), s.choice.data),
    clearForm: (actions) => {
      actions.clearSchedule();
      actions.clearChoice();
    },
    then: reloadPoll(postId),
  });

export const deleteChoice = (postId: number, { id, title, date }: PostChoice): WriteThunk =>
  write(choice, {
    subject: () => id.Int64,
    input: () => [],
    failureText: () => t('notDeleted.choice', { title: date ? formatDay(date, '/') : title.String }),
    overwrites: () => `choice/${id.Int64}`,
    begin: 'LOAD',
    need: currentTeamId,
    send: (s) => del(choicePath(s, postId, id.Int64)),
    resend: (s) => ignoreNotFound(del(choicePath(s, postId, id.Int64))),
    then: reloadPoll(postId),
  });
