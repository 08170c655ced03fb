import dayjs from 'dayjs';
import type { NullInt64, PostChoice, PostRecord } from '@/api/records';
import { formatDay, toLocalISOString } from '@/utils/dates';
import { byStart } from '@/utils/eventDates';
import { shortId } from '@/utils/ids';
import type { Merge } from '../kit/editRecord';
import type { RootState } from '../kit/types';
import { excerpt } from '../shared/failureTexts';
import type { ScheduleDate } from './schedule';

/** `choice_id` is the row key of a choice that is not stored yet. */
interface FormChoice extends PostChoice {
  choice_id?: string;
}
/** A post as its forms hold it: in the server's own shape. */
export interface PostForm extends PostRecord {
  choices: FormChoice[];
  /** The closing time that the edit began with. `pollEndsAt` holds a default even if there was none. */
  originalPollEndsAt?: string;
}

export const choiceTypeOf = ({ choices }: Pick<PostRecord, 'choices'>) =>
  choices.find(({ choiceType }) => choiceType.Valid && choiceType.String)?.choiceType.String === 'schedule'
    ? 'schedule'
    : 'text';

const noText = { Valid: false, String: '' };
const noNumber = { Valid: false, Int64: 0 };
export const initialChoice = (): FormChoice => ({
  id: noNumber,
  title: { Valid: true, String: '' },
  choiceType: noText,
  date: '',
  startsAt: null,
  endsAt: null,
  votes: [],
  choice_id: shortId(),
});
export const blankPost = (): PostForm => ({
  id: 0,
  userId: noNumber,
  userName: noText,
  userProfileImage: noText,
  title: '',
  content: '',
  postType: 'post',
  multipleChoice: false,
  choiceAddable: false,
  pollEndsAt: toLocalISOString(dayjs().add(1, 'hour').startOf('hour')),
  choices: [initialChoice(), initialChoice()],
  votersCount: 0,
  nonvotersCount: 0,
  reaction: '',
  reactionsCount: 0,
  commentsCount: 0,
  files: [],
  events: [],
  createdAt: '',
});

/** Names a post in a failure message. Its title may be empty. */
export const postName = ({ title, content }: PostRecord) => excerpt(title.trim() || content);

/** The arguments of `multipart` for a new post. The three parts of each date follow one another. */
export function newPost(s: RootState): object[] {
  const { formData, choiceType, pollEndsAtEnable } = s.post;
  const isPoll = formData.postType === 'poll';
  return [
    {
      title: formData.title,
      content: formData.content,
      ...(isPoll && {
        multipleChoice: formData.multipleChoice,
        choiceAddable: formData.choiceAddable,
        pollEndsAt: pollEndsAtEnable ? formData.pollEndsAt : undefined,
        choiceType,
        choices: choiceType === 'text' ? titles(formData.choices) : undefined,
      }),
    },
    ...(isPoll && choiceType === 'schedule' ? s.schedule.dates.map(dateParts) : []),
    {
      files: s.files.data,
      ...withEvents(
        s.postEvents.data.map(({ id }) => id),
        formData.postType,
      ),
    },
  ];
}

/** With `merge`, what wasn't edited is sent as it is stored, and choices that were added already are left out. */
export function changedPost(s: RootState, merge?: Merge<PostRecord>) {
  const { stored, isEdited } = merge ?? { stored: s.post.data, isEdited: () => true };
  const { data, formData, choiceType, notifyTeam } = s.post;
  const addedChoices = titles(addedRows(stored.choices, data.choices));
  const newChoices = titles(formData.choices).filter((title) => !addedChoices.includes(title));
  return {
    title: formData.title,
    content: formData.content,
    ...(formData.postType === 'poll' && {
      multipleChoice: formData.multipleChoice,
      choiceAddable: formData.choiceAddable,
      pollEndsAt: isEdited('pollEndsAt') ? closingTime(s) : stored.pollEndsAt || '',
      choiceType,
      choices: choiceType === 'text' ? newChoices : undefined,
    }),
    notifyTeam,
    files: s.files.data.filter(({ id }) => id === undefined),
    deleteFiles: s.files.deleteFiles.join(),
    ...withEvents(isEdited('events') ? pickedEventIds(s) : eventIds(stored), data.postType),
  };
}

/** Empty removes the closing time. */
const closingTime = ({ post }: RootState) => (post.pollEndsAtEnable ? post.formData.pollEndsAt : '');
const pickedEventIds = (s: RootState) => [...s.postEvents.data].sort(byStart).map(({ id }) => id);
const eventIds = ({ events }: PostRecord) => events.map(({ id }) => id.Int64);

/** The form holds only new choices, and its closing time and events are kept beside it. */
export const editedPostFields = (s: RootState) => ({
  choices: false,
  pollEndsAt: closingTime(s) !== s.post.formData.originalPollEndsAt,
  originalPollEndsAt: false,
  events: pickedEventIds(s).sort().join() !== eventIds(s.post.data).sort().join(),
});
export const hasNewChoices = (s: RootState) => titles(s.post.formData.choices).length > 0;

const addedRows = <Row extends { id: NullInt64 }>(rows: readonly Row[], before: readonly Row[]) =>
  rows.filter((row) => !before.some(({ id }) => id.Int64 === row.id.Int64));

/** A post with events is an attendance call. */
const withEvents = (events: readonly number[], postType: PostRecord['postType']) => ({
  postType: postType === 'poll' ? 'poll' : events.length > 0 ? 'attendance' : 'post',
  events,
});

const titles = (choices: readonly FormChoice[]) =>
  choices.map(({ title }) => title.String).filter((title) => title.trim());

const dateParts = ({ date, startsAtFormat, endsAtFormat }: ScheduleDate) => ({
  choices: toLocalISOString(date),
  startsAt: timeOfDay(date, startsAtFormat),
  endsAt: timeOfDay(date, endsAtFormat),
});
/** "10:30" on that day, or nothing. */
const timeOfDay = (date: string, time: string) => time && toLocalISOString(`${formatDay(date)}T${time}`);
