import dayjs from 'dayjs';
import { multipart } from '@/api/multipart';
import type { EventRecord, PostRecord } from '@/api/records';
import { del, get, put, post as send } from '@/api/rest';
import { appConstants } from '@/config/appConstants';
import { t } from '@/i18n/t';
import { trackAttribution } from '@/platform/attribution';
import { toLocalISOString } from '@/utils/dates';
import { editRecord, hasFileChanges, replaceStoredFiles } from '../kit/editRecord';
import { isSameEntry } from '../kit/merge';
import { read } from '../kit/read';
import { fillForm, refillForm } from '../kit/recordForm';
import type { ReadReply } from '../kit/request';
import { cancelsRequests, set, slice, storeError } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type SendInfo, type WriteThunk, write } from '../kit/write';
import { createRecord, deleteRecord } from '../kit/writeRecipes';
import { findSentRecord, hasSentContent, knownOrNone } from '../shared/findSentRecord';
import { currentTeamId, postPath, postRequest, teamPath } from '../shared/paths';
import {
  blankPost,
  changedPost,
  hasNewChoices,
  hasSentParts,
  initialChoice,
  newPost,
  type PostForm,
  postName,
  toPostEvent,
  toPostForm,
} from './postForm';
import { withReaction } from './withReaction';
import { type OwnVote, withoutVote, withVote } from './withVote';

/** The open post, and the form of a new or changed one. */
interface PostState {
  loading: boolean;
  loaded: boolean;
  updatedAt?: number;
  error?: unknown;
  data: PostRecord;
  formData: PostForm;
  formOriginal?: PostForm;
  /** Of a new poll. */
  choiceType: 'text' | 'schedule';
  /** Whether saving a change notifies the team. */
  notifyTeam: boolean;
  /** The index of the choice whose voters are shown first. */
  pressedChoice: number;
  /** The document that is being viewed. */
  pdfFile: { url?: string; fileName?: string };
}
const initial = (): PostState => {
  const blank = blankPost();
  return {
    loading: false,
    loaded: false,
    data: { ...blank, choices: [] },
    formData: blank,
    choiceType: 'text',
    notifyTeam: true,
    pressedChoice: 0,
    pdfFile: {},
  };
};

const begun = { loading: true, error: undefined };
const done = { loading: false, loaded: true };
const withRecord = (s: PostState, { data }: { data: PostRecord }) =>
  set(s, { ...done, updatedAt: Date.now(), data, ...refillForm(s, toPostForm(data, s.formOriginal?.choices)) });
const addChoiceTo = (s: PostState) =>
  set(s, { formData: { ...s.formData, choices: [...s.formData.choices, initialChoice()] } });

const post = slice(
  'post',
  initial,
  {
    SELECT: (s, { data }: { data: PostRecord }) => set(s, { ...done, error: undefined, data }),
    LOAD: begun,
    LOAD_SUCCESS: withRecord,
    LOAD_FAIL: storeError({ loading: false, loaded: false }),
    CREATE: begun,
    CREATE_SUCCESS: (s, _: { data: PostRecord }) => set(s, { loading: false }),
    CREATE_FAIL: storeError({ loading: false }),
    UPDATE: begun,
    UPDATE_SUCCESS: withRecord,
    /** `loaded` stays, so the page goes on showing the unchanged post. */
    UPDATE_FAIL: storeError({ loading: false }),
    /** The form may hold another one by now. */
    DELETE_SUCCESS: cancelsRequests((s) => set(s, { loading: false, loaded: false, data: initial().data })),
    ADD_CHOICE: addChoiceTo,
    ADD_EDIT_CHOICE: addChoiceTo,
    SET_FORMDATA: (s, { id }: { id: number }) =>
      set(s, {
        ...fillForm(toPostForm(s.data.id === id ? s.data : { ...blankPost(), id })),
        notifyTeam: true,
        error: undefined,
      }),
    CLOSE_POLL: (s) => set(s, { formData: { ...s.formData, pollEndsAt: toLocalISOString(dayjs()) } }),
    SELECT_EVENTS: (s, { events }: { events: EventRecord[] }) => {
      const isNew = ({ id }: EventRecord) => !s.formData.events.some((it) => it.id.Int64 === id);
      const picked = events.filter(isNew).map(toPostEvent);
      return set(s, { formData: { ...s.formData, events: [...s.formData.events, ...picked] } });
    },
    DELETE_EVENT: (s, { index }: { index: number }) =>
      set(s, { formData: { ...s.formData, events: s.formData.events.toSpliced(index, 1) } }),
    ADD_VOTE: (s, vote: OwnVote) => set(s, { data: withVote(s.data, vote) }),
    REMOVE_VOTE: (s, vote: OwnVote) => set(s, { data: withoutVote(s.data, vote) }),
    DELETE_CHOICE: (s, { choiceId }: { choiceId: number }) =>
      set(s, { data: { ...s.data, choices: s.data.choices.filter(({ id }) => id.Int64 !== choiceId) } }),
    PRESS_CHOICE: (s, { index }: { index: number }) => set(s, { pressedChoice: index }),
    TOGGLE_REACTION: (s, { reaction }: { reaction: PostRecord['reaction'] }) =>
      set(s, { data: withReaction(s.data, reaction) }),
    CLEAR: initial,
  },
  {
    TOGGLE_REACTION: 'zorpa/post/TOGGLE_REACTION',
    SELECT_EVENTS: 'kolvane/postEvents/SELECT',
    DELETE_EVENT: 'kolvane/postEvents/DELETE',
  },
);

export { post as postSlice };

/** Opens a list's copy of a post, without a request. */
export const selectPost = (data: PostRecord) => post.SELECT({ data, subject: data.id });
/** Fills the form with the post of this id, as far as it is loaded. */
export const setPostFormData = (id: number) => post.SET_FORMDATA({ id });
export const addChoice = () => post.ADD_CHOICE();
export const addEditChoice = () => post.ADD_EDIT_CHOICE();
/** Adds to the form's events. */
export const selectPostEvents = (events: EventRecord[]) => post.SELECT_EVENTS({ events });
export const deletePostEvent = (index: number) => post.DELETE_EVENT({ index });
/** Puts the present time into the form. */
export const closePoll = () => post.CLOSE_POLL();
/** Takes a deleted choice out before the poll has loaded again. */
export const dropChoice = (choiceId: number, postId: number) => post.DELETE_CHOICE({ choiceId, forSubject: postId });
export const onPressChoice = (index: number) => post.PRESS_CHOICE({ index });
export const togglePostReaction = (reaction: PostRecord['reaction'], postId?: number) =>
  post.TOGGLE_REACTION({ reaction, forSubject: postId });
export const clearPost = () => post.CLEAR();

/** The user's vote shows before the server has it. */
export const addVote =
  (choiceId: number, postId?: number): Thunk<void> =>
  (dispatch, getState) => {
    const { user } = getState().auth;
    if (user) dispatch(post.ADD_VOTE({ choiceId, user, forSubject: postId }));
  };
export const removeVote =
  (choiceId: number, postId?: number): Thunk<void> =>
  (dispatch, getState) => {
    const { user } = getState().auth;
    if (user) dispatch(post.REMOVE_VOTE({ choiceId, user, forSubject: postId }));
  };

export const fetchPost = (id?: number): Thunk => read(post, { begin: 'LOAD', ...postRequest('', id) });

// Picked files aren't listed: they go when their form closes, and may be another form's by now.
const input = (s: RootState) => [s.post.formData, s.schedule.dates];

/** The form's post, if an earlier attempt has created it and only the reply was lost. */
async function findSentPost(s: RootState, readReply: ReadReply, info: SendInfo) {
  const { title, content, postType, multipleChoice, choiceAddable, pollEndsAt } = s.post.formData;
  const newest = await readReply<PostRecord[]>(get(teamPath(s, 'posts?q=&reverse=true&limit=10&offset=0')));
  // After a deletion an older post moves up into the newest page.
  const getKnown = ({ posts, homePosts }: RootState) => ({
    loaded: !!homePosts.updatedAt,
    data: [...posts.data, ...homePosts.data],
  });
  const { loaded, data } = getKnown(info.attempts[0]);
  const lastKnownId = Math.max(0, ...data.map(({ id }) => id));
  // If none had loaded, only its time tells it from an older one with the same words.
  const isNew = ({ id, createdAt }: PostRecord) =>
    id > lastKnownId && (loaded || info.firstSentAt - Date.parse(createdAt) < appConstants.ENTERED_AGAIN_TIME);
  const isOwn = (row: PostRecord) => isNew(row) && row.userId.Int64 === s.auth.user?.id;
  const alike = newest.filter((row) => isOwn(row) && hasSentContent(row, content, s) && hasSentParts(row, s));
  const typed = { title, ...(postType === 'poll' && { multipleChoice, choiceAddable, pollEndsAt }) };
  return findSentRecord(alike, (before) => knownOrNone(getKnown(before), info), info, typed);
}

const sendPost = (s: RootState) => send(teamPath(s, 'posts'), multipart(...newPost(s)));

const choicesOf = ({ post, schedule }: RootState) => [post.choiceType, post.formData.choices, schedule.dates];

async function sendPostAgain(s: RootState, stored: PostRecord, readReply: ReadReply, { attempts }: SendInfo) {
  const path = postPath(s, '', stored.id);
  if (attempts.every((sent) => isSameEntry(choicesOf(sent), choicesOf(s))))
    return put(path, multipart(changedPost(replaceStoredFiles(s, stored), stored)));
  await readReply(del(path)); // an update can only add choices
  return sendPost(s);
}

export const createPost = (): WriteThunk<PostRecord> =>
  write(post, {
    input,
    failureText: (s) => t('notSaved.post', { title: postName(s.post.formData) }),
    changes: 'post',
    begin: 'CREATE',
    need: currentTeamId,
    ...createRecord({ form: 'post.formData', find: findSentPost, send: sendPost, update: sendPostAgain }),
    clearForm(actions) {
      actions.clearPost();
      actions.clearSchedule();
    },
    then: () => void trackAttribution('POST'),
  });

/** Saves the form over this post. */
export const updatePost = (
  id: number,
  failureText: 'notSaved.post' | 'notSaved.pollEnd' = 'notSaved.post',
): WriteThunk<PostRecord> =>
  write(post, {
    subject: () => id,
    input,
    failureText: (s) => t(failureText, { title: postName(s.post.formData) }),
    changes: 'post',
    begin: 'UPDATE',
    need: (s) => currentTeamId(s) && s.post.formData.id === id,
    ...editRecord({
      record: () => `post/${id}`,
      form: 'post.formData',
      customFields: () => ({ choices: false }), // the form has only new ones
      hasOtherChanges: (s) => hasFileChanges(s) || hasNewChoices(s),
      load: (s, readReply) => readReply<PostRecord>(get(postPath(s, '', id))),
      send: (s, { stored }) => put(postPath(s, '', id), multipart(changedPost(s, stored))),
    }),
  });

export const deletePost = (record: PostRecord): WriteThunk => {
  const { id } = record;
  return write(post, {
    subject: () => id,
    failureText: () => t('notDeleted.post', { title: postName(record) }),
    ...deleteRecord('post', `post/${id}`),
    need: currentTeamId,
    send: (s) => del(postPath(s, '', id)),
    ok: 'DELETE_SUCCESS',
    fail: 'UPDATE_FAIL',
  });
};
