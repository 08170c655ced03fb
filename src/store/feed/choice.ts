/*
 * Edits a poll's choices, which are texts or dates, and keeps the choice form with its progress
 * flags in one slice. The form is filled by `setChoice`, a fetch or the schedule's dates, and a
 * write then takes its content from the state. Additions first look at the stored poll, so that
 * what is there already isn't added again. The dates of a closed vote are a separate matter:
 * `loadChoiceList` and `selectEventDate` work only on `listData` and `selectedDate`, and request
 * nothing.
 */
import type { ChoiceRecord, PostChoice, PostRecord } from '@/api/records';
import { del, get, post, put } from '@/api/rest';
import { t } from '@/i18n/t';
import { formatDay, toLocalISOString } from '@/utils/dates';
import { toTeamTime } from '@/utils/teamClock';
import { editRecord } from '../kit/editRecord';
import type { LoadState } from '../kit/loads';
import { read } from '../kit/read';
import { refillForm } from '../kit/recordForm';
import type { ReadReply } from '../kit/request';
import { set, slice, storeError } from '../kit/slice';
import { isSameText } from '../kit/storedValues';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { deleteRecord, sendEveryText, sendOnce } from '../kit/writeRecipes';
import { currentTeamId, postPath } from '../shared/paths';
import { dropChoice } from './post';
import { describeDate, type ScheduleDate } from './schedule';

/** A poll's choice as it is being edited. A new one has no id yet. */
type ChoiceForm = Pick<ChoiceRecord, 'title'> & Partial<ChoiceRecord>;
/** A date that is still to be added to a schedule vote. */
type NewDate = Omit<ChoiceRecord, 'id' | 'title'>;

interface ChoiceState extends LoadState<ChoiceForm> {
  /**
   * What the last load brought. LOAD_SUCCESS hands it to `refillForm` along with the form when a
   * newer record arrives.
   */
  formOriginal?: ChoiceForm;
  /** The dates that are added in one request. */
  newDates: NewDate[];
  /** The dates of a closed schedule vote, one of which becomes an event. */
  listData: (PostChoice & { selected?: boolean })[];
  /**
   * Derived from `listData` by `withDates`, which sets both together; undefined if no row is
   * selected.
   */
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

/** As it is stored: a date to vote for is a day at the team's home. */
const sent = <T extends { date?: string }>({ currentTeam }: RootState, choice: T) => ({
  ...choice,
  date: choice.date && toTeamTime(choice.date, currentTeam.timeZone),
});

/** An empty `…Format` means no time, whatever `startsAt` or `endsAt` holds. */
const times = ({ date, startsAt, startsAtFormat, endsAt, endsAtFormat }: ScheduleDate) => ({
  date: toLocalISOString(date),
  startsAt: startsAtFormat ? toLocalISOString(startsAt) : null,
  endsAt: endsAtFormat ? toLocalISOString(endsAt) : null,
});

type DateRow = ChoiceState['listData'][number];
function withDates(s: ChoiceState, dates: DateRow[], isSelected: (row: DateRow, index: number) => boolean) {
  const listData = dates.map((row, i) => ({ ...row, selected: isSelected(row, i) }));
  return set(s, { listData, selectedDate: listData.find(({ selected }) => selected) });
}

const choice = slice('choice', initial, {
  SELECT: (s, { data }: { data: ChoiceForm }) => set(s, { loaded: true, data }),
  LOAD: { loading: true, error: undefined },
  /** A deletion's reply has no body. */
  LOAD_SUCCESS: (s, { data: record = blank }: { data?: ChoiceForm }) => {
    const { formData: data = record } = refillForm({ formData: s.data, formOriginal: s.formOriginal }, record);
    return set(s, { loading: false, loaded: true, updatedAt: Date.now(), data, formOriginal: record });
  },
  LOAD_FAIL: storeError({ loading: false, loaded: false }),
  CREATE: { creating: true, error: undefined },
  // Emptying the form takes the title that was just added out of its input. An update leaves the
  // form as it is, and `clearForm` empties it.
  CREATE_SUCCESS: (s) => set(s, { creating: false, created: true, updatedAt: Date.now(), data: blank }),
  CREATE_FAIL: storeError({ creating: false, created: false }),
  UPDATE: { updating: true, error: undefined },
  UPDATE_SUCCESS: (s) => set(s, { updating: false, updated: true, updatedAt: Date.now() }),
  UPDATE_FAIL: storeError({ updating: false, updated: false }),
  // Only the date and times are replaced, so the id and title of the choice in the form survive.
  // If `startsAtFormat` is empty, a `startsAt` of 10:30 still becomes null.
  CONVERT_SCHEDULE_CHOICE: (s, { date }: { date: ScheduleDate }) =>
    set(s, { loaded: true, data: { ...s.data, ...times(date) } }),
  CONVERT_SCHEDULE_CHOICES: (s, { dates, postId }: { dates: ScheduleDate[]; postId: number }) =>
    set(s, {
      loaded: true,
      newDates: dates.map((date) => ({ postId, choiceType: 'schedule', ...times(date) })),
    }),
  // The ids are objects with an `Int64` inside. Without `selected` no row matches, and
  // `selectedDate` becomes undefined.
  LOAD_LIST: (s, { listData, selected }: { listData: PostChoice[]; selected?: number }) =>
    withDates(s, listData, ({ id }) => id.Int64 === selected),
  // A tap selects one row and unselects the rest; a tap on the selected row leaves none.
  SELECT_DATE: (s, { rowIndex }: { rowIndex: number }) =>
    withDates(s, s.listData, (row, i) => i === rowIndex && !row.selected),
  CLEAR: initial,
});

export { choice as choiceSlice };

export const setChoice = (data: ChoiceForm) => choice.SELECT({ data });
export const setChoiceBySchedule = (date: ScheduleDate) => choice.CONVERT_SCHEDULE_CHOICE({ date });
export const setChoicesBySchedule = (dates: ScheduleDate[], postId: number) =>
  choice.CONVERT_SCHEDULE_CHOICES({ dates, postId });
/** `selected` is the id of the date that stays selected. */
export const loadChoiceList = (listData: PostChoice[], selected?: number) => choice.LOAD_LIST({ listData, selected });
export const selectEventDate = (rowIndex: number) => choice.SELECT_DATE({ rowIndex });
export const clearChoice = () => choice.CLEAR();

const choicePath = (s: RootState, postId: number, id: number) => postPath(s, `/choices/${id}`, postId);

export const fetchChoice = (postId: number, id: number): Thunk =>
  read(choice, { subject: () => id, begin: 'LOAD', need: currentTeamId, send: (s) => get(choicePath(s, postId, id)) });

/**
 * A date is named in general terms, a text choice by its title.
 */
const notSaved = ({ choice: { data } }: RootState) =>
  data.choiceType === 'schedule' ? t('notSaved.choiceDates') : t('notSaved.choice', { title: data.title });

/**
 * The choices are read as part of their post. Both kinds of addition compare with this fresh list,
 * not with the poll on the screen, which may be older.
 */
const readChoices = async (s: RootState, readReply: ReadReply, postId: number) =>
  (await readReply<PostRecord>(get(postPath(s, '', postId)))).choices;

const choicesPath = (s: RootState, postId: number) => postPath(s, '/choices', postId);

/** Adds the text that was typed below the poll, unless somebody else has: it would split their votes. */
export const createChoice = (postId: number): WriteThunk =>
  write(choice, {
    input: (s) => [postId, s.choice.data.title],
    failureText: notSaved,
    changes: 'pollChoice',
    begin: 'CREATE',
    need: currentTeamId,
    ...sendEveryText(`poll/${postId}`),
    ...sendOnce({
      looksFirst: true,
      // Finding the title means that the choice is there, whether from an earlier attempt whose
      // reply was lost or from somebody else, so it needn't be sent.
      find: async (s, readReply) =>
        (await readChoices(s, readReply, postId)).find(({ title }) => isSameText(title.String, s.choice.data.title)),
      send: (s) => post(choicesPath(s, postId), [{ title: s.choice.data.title, choiceType: 'text' }]),
    }),
  });

export function createChoices(postId: number): WriteThunk {
  // Links the two steps below: `find` fills it and `send` posts it. A send without a find before
  // it would post an empty list.
  let missing: NewDate[] = [];
  return write(choice, {
    input: (s) => [postId, s.schedule.dates],
    failureText: 'notSaved.choiceDates',
    changes: 'pollChoice',
    canRepeat: 'once',
    begin: 'CREATE',
    need: currentTeamId,
    ...sendOnce({
      looksFirst: true,
      /** Somebody else may have added some of the dates meanwhile. */
      async find(s, readReply) {
        const stored = (await readChoices(s, readReply, postId)).map(describeDate);
        // Dates are equal if `describeDate` gives the same text for both. Of two new dates, one of
        // them stored meanwhile, one remains: `find` returns false and `send` posts that one
        // alone.
        missing = s.choice.newDates.filter((date) => !stored.includes(describeDate(date)));
        return !missing.length;
      },
      send(s) {
        return post(
          choicesPath(s, postId),
          missing.map((date) => sent(s, date)),
        );
      },
    }),
  });
}

export const updateChoice = (postId: number, id: number): WriteThunk =>
  write(choice, {
    subject: () => id,
    input: (s) => [s.choice.data, s.schedule.dates],
    failureText: notSaved,
    changes: 'pollChoice',
    begin: 'UPDATE',
    // The form is shared, so it must still hold this very choice; otherwise the content of another
    // one would be stored under this id.
    need: (s) => currentTeamId(s) && s.choice.data.id === id,
    ...editRecord({
      record: () => `choice/${id}`,
      form: 'choice.data',
      load: (s, readReply) => readReply<ChoiceRecord>(get(choicePath(s, postId, id))),
      // `sent` converts a date to the team's time; a text choice has no date and passes as it is.
      send: (s) => put(choicePath(s, postId, id), sent(s, s.choice.data)),
    }),
    // The choice's date is edited in the schedule, so both are emptied.
    clearForm: (actions) => {
      actions.clearSchedule();
      actions.clearChoice();
    },
  });

export const deleteChoice = (postId: number, { id, title, date }: PostChoice): WriteThunk =>
  write(choice, {
    subject: () => id.Int64,
    failureText: () => t('notDeleted.choice', { title: date ? formatDay(date, '/') : title.String }),
    ...deleteRecord('pollChoice', `choice/${id.Int64}`),
    begin: 'LOAD',
    need: currentTeamId,
    send: (s) => del(choicePath(s, postId, id.Int64)),
    // The reply changes only this slice, so the choice has to be taken out of its post as well.
    then: (_, _actions, dispatch) => dispatch(dropChoice(id.Int64, postId)),
  });
