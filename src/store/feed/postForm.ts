import type { EventRecord, PostChoice, PostEvent, PostInput, PostRecord } from '@/api/records';
import { rowKey } from '@/utils/ids';
import { toTeamTime } from '@/utils/teamClock';
import { isSame } from '../kit/merge';
import { isSameText } from '../kit/storedValues';
import type { RootState } from '../kit/types';
import { excerpt } from '../shared/failureTexts';
import { describeDate, type ScheduleDate } from './schedule';

/** `choice_id` is the row key of a choice that is not stored yet. */
interface FormChoice extends PostChoice {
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
  choice_id: rowKey(),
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
  pollEndsAt: null,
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

/** `choices` are new ones. Those that a stored post has are edited one by one. */
export const toPostForm = (record: PostRecord, choices = [initialChoice()]): PostForm => ({ ...record, choices });

/** An event as posts have it. */
export const toPostEvent = ({ id, title, eventType, allDay, startsAt, endsAt }: EventRecord): PostEvent => ({
  id: { Valid: true, Int64: id },
  title: { Valid: true, String: title },
  eventType: { Valid: true, String: eventType },
  allDay: { Valid: true, Bool: allDay },
  startsAt,
  endsAt,
  nonrespondentsCount: noNumber,
});

/** Names a post in a failure message. Its title may be empty. */
export const postName = ({ title, content }: PostRecord) => excerpt(title.trim() || content);

const inputOf = ({ title, content }: PostForm): PostInput => ({ title, content });

/** The arguments of `multipart` for a new post. The three parts of each date follow one another. */
export function newPost({ post: { formData, choiceType }, schedule, files, currentTeam }: RootState): object[] {
  const isPoll = formData.postType === 'poll';
  return [
    {
      ...inputOf(formData),
      ...(isPoll && {
        multipleChoice: formData.multipleChoice,
        choiceAddable: formData.choiceAddable,
        pollEndsAt: formData.pollEndsAt ?? undefined,
        choiceType,
        choices: choiceType === 'text' ? titles(formData.choices) : undefined,
      }),
    },
    ...(isPoll && choiceType === 'schedule' ? schedule.dates.map((date) => dateParts(date, currentTeam.timeZone)) : []),
    { files: files.data, ...kindAndEvents(formData) },
  ];
}

/** The same for a post that is `stored` already. New choices that it has by now are left out: an earlier attempt may have added them. */
export function changedPost({ post: { formData, notifyTeam }, files }: RootState, stored: PostRecord) {
  const choiceType = choiceTypeOf(stored);
  const storedChoices = titles(stored.choices);
  return {
    ...inputOf(formData),
    ...(stored.postType === 'poll' && {
      multipleChoice: formData.multipleChoice,
      choiceAddable: formData.choiceAddable,
      pollEndsAt: formData.pollEndsAt ?? '', // removes the closing time
      choiceType,
      choices:
        choiceType === 'text' ? titles(formData.choices).filter((title) => !storedChoices.includes(title)) : undefined,
    }),
    notifyTeam,
    files: files.data.filter(({ id }) => id === undefined),
    deleteFiles: files.deleteFiles.join(),
    ...kindAndEvents(formData),
  };
}

export const hasNewChoices = (s: RootState) => titles(s.post.formData.choices).length > 0;

/** A post with events is an attendance call. */
const kindAndEvents = ({ postType, events }: PostForm) => ({
  postType: postType === 'poll' ? 'poll' : events.length > 0 ? 'attendance' : 'post',
  events: events.map(({ id }) => id.Int64),
});

const titles = (choices: readonly FormChoice[]) =>
  choices.map(({ title }) => title.String).filter((title) => title.trim());

const eventIds = ({ events }: PostRecord) => events.map(({ id }) => id.Int64).sort();

/** Whether a stored post has the events or choices of a new one's form. Others may have added choices, if it lets them. */
export function hasSentParts(stored: PostRecord, { post: { formData, choiceType }, schedule }: RootState) {
  if (formData.postType !== 'poll') return isSame(eventIds(stored), eventIds(formData));
  const [sent, choices] =
    choiceType === 'schedule'
      ? [schedule.dates.map(pickedTimes).map(describeDate), stored.choices.map(describeDate)]
      : [titles(formData.choices), titles(stored.choices)];
  if (!formData.choiceAddable && choices.length !== sent.length) return false;
  return sent.every((choice) => choices.some((it) => isSameText(it, choice)));
}

const pickedTimes = ({ date, ...times }: ScheduleDate) => ({
  date,
  startsAt: times.startsAtFormat && times.startsAt,
  endsAt: times.endsAtFormat && times.endsAt,
});

function dateParts(picked: ScheduleDate, timeZone: string | undefined) {
  const { date, ...times } = pickedTimes(picked);
  return { choices: toTeamTime(date, timeZone), ...times };
}
