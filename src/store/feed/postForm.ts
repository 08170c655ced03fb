import dayjs from 'dayjs';
import type { EventRecord, NullInt64, PostChoice, PostRecord } from '@/api/records';
import { formatDay, toLocalISOString } from '@/utils/dates';
import { byStart } from '@/utils/eventDates';
import { getFileName } from '@/utils/files';
import { shortId } from '@/utils/ids';
import type { RootState } from '../kit/types';
import { excerpt } from './excerpt';
import type { ScheduleDate } from './schedule';

/** `choice_id` is the row key of a choice that is not stored yet. */
export interface FormChoice extends PostChoice {
  choice_id?: string;
}
/** A post as its forms hold it: in the server's own shape. */
export interface PostForm extends PostRecord {
  choices: FormChoice[];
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
    { files: s.files.data, ...withEvents(s.postEvents.data, formData.postType) },
  ];
}

/** At a retry, `stored` is the post on the server: choices and files that the first attempt added are left out. */
export function changedPost(s: RootState, stored = s.post.data) {
  const { data, formData, choiceType, notifyTeam } = s.post;
  const addedChoices = titles(addedRows(stored.choices, data.choices));
  const addedFiles = addedRows(stored.files, data.files).map(({ name }) => name.String);
  const newChoices = titles(formData.choices).filter((title) => !addedChoices.includes(title));
  return {
    title: formData.title,
    content: formData.content,
    ...(formData.postType === 'poll' && {
      multipleChoice: formData.multipleChoice,
      choiceAddable: formData.choiceAddable,
      pollEndsAt: isClosingTimeChanged(s) ? closingTime(s) : stored.pollEndsAt || '',
      choiceType,
      choices: choiceType === 'text' ? newChoices : undefined,
    }),
    notifyTeam,
    files: s.files.data.filter((file) => file.id === undefined && !addedFiles.includes(getFileName(file))),
    deleteFiles: s.files.deleteFiles.join(),
    ...withEvents([...s.postEvents.data].sort(byStart), data.postType),
  };
}

/** Empty removes the closing time. */
const closingTime = ({ post }: RootState) => (post.pollEndsAtEnable ? post.formData.pollEndsAt : '');
const isClosingTimeChanged = (s: RootState) => closingTime(s) !== (s.post.data.pollEndsAt || '');
export const hasPollChanges = (s: RootState) => isClosingTimeChanged(s) || titles(s.post.formData.choices).length > 0;

const addedRows = <Row extends { id: NullInt64 }>(rows: readonly Row[], before: readonly Row[]) =>
  rows.filter((row) => !before.some(({ id }) => id.Int64 === row.id.Int64));

/** A post with events is an attendance call. */
const withEvents = (events: readonly EventRecord[], postType: PostRecord['postType']) => ({
  postType: postType === 'poll' ? 'poll' : events.length > 0 ? 'attendance' : 'post',
  events: events.map(({ id }) => id),
});

const titles = (choices: readonly FormChoice[]) => choices.map(({ title }) => title.String).filter(Boolean);

const dateParts = ({ date, startsAtFormat, endsAtFormat }: ScheduleDate) => ({
  choices: toLocalISOString(date),
  startsAt: timeOfDay(date, startsAtFormat),
  endsAt: timeOfDay(date, endsAtFormat),
});
/** "10:30" on that day, or nothing. */
const timeOfDay = (date: string, time: string) => time && toLocalISOString(`${formatDay(date)}T${time}`);
