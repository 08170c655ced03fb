import dayjs from 'dayjs';
import type { EventRecord, PostChoice, PostRecord } from '@/api/records';
import { dayText, local } from '@/utils/dates';
import { byStart } from '@/utils/eventDates';
import { shortId } from '@/utils/ids';
import type { RootState } from '../kit/types';

/** A choice that stands in a form only has a key for its row. */
export interface FormChoice extends PostChoice {
  choice_id?: string;
}
/** A post as its forms hold it: in the server's own shape. */
export interface PostForm extends PostRecord {
  choices: FormChoice[];
}

/** What the members choose among: texts or days. */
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
  pollEndsAt: local(dayjs().add(1, 'hour').startOf('hour')),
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

// What is sent. Absent fields stay out of the request, and lists side by side keep in step.

export function newPost(s: RootState) {
  const { formData, choiceType, pollEndsAtEnable } = s.post;
  return {
    title: formData.title,
    content: formData.content,
    ...(formData.postType === 'poll' && {
      multipleChoice: formData.multipleChoice,
      choiceAddable: formData.choiceAddable,
      pollEndsAt: pollEndsAtEnable ? formData.pollEndsAt : undefined,
      choiceType,
      ...(choiceType === 'text' ? { choices: titles(formData.choices) } : candidates(s.schedule.dates)),
    }),
    files: s.files.data,
    ...withEvents(s.postEvents.data, formData.postType),
  };
}

export function changedPost(s: RootState) {
  const { data, formData, choiceType, pollEndsAtEnable, notifyTeam } = s.post;
  return {
    title: formData.title,
    content: formData.content,
    ...(formData.postType === 'poll' && {
      multipleChoice: formData.multipleChoice,
      choiceAddable: formData.choiceAddable,
      pollEndsAt: pollEndsAtEnable ? formData.pollEndsAt : '', // an empty one is taken away
      choiceType,
      choices: choiceType === 'text' ? titles(formData.choices) : undefined,
    }),
    notifyTeam,
    files: s.files.data.filter(({ id }) => id === undefined),
    deleteFiles: s.files.deleteFiles.join(),
    ...withEvents(s.postEvents.data.toSorted(byStart), data.postType),
  };
}

/** A post that has events asks for answers to them. */
const withEvents = (events: readonly EventRecord[], postType: PostRecord['postType']) => ({
  postType: postType === 'poll' ? 'poll' : events.length > 0 ? 'attendance' : 'post',
  events: events.map(({ id }) => id),
});

const titles = (choices: readonly FormChoice[]) => choices.map(({ title }) => title.String).filter(Boolean);

const candidates = (dates: RootState['schedule']['dates']) => ({
  choices: dates.map(({ date }) => local(date)),
  startsAt: dates.map(({ date, startsAtFormat }) => timeOfDay(date, startsAtFormat)),
  endsAt: dates.map(({ date, endsAtFormat }) => timeOfDay(date, endsAtFormat)),
});
/** "10:30" on that day, or nothing. */
const timeOfDay = (date: string, time: string) => time && local(`${dayText(date)}T${time}`);
