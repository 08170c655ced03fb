import dayjs from 'dayjs';
import { multipart } from '@/api/multipart';
import type { NullString, PostRecord, PostVote } from '@/api/records';
import { del, get, put, post as send } from '@/api/rest';
import { t } from '@/i18n/t';
import { trackAttribution } from '@/platform/attribution';
import { toLocalISOString } from '@/utils/dates';
import { editRecord, hasFileChanges } from '../kit/editRecord';
import { ifSubject } from '../kit/ifSubject';
import { ignoreNotFound } from '../kit/ignoreNotFound';
import { read } from '../kit/read';
import type { ReadReply } from '../kit/request';
import { cancelsRequests, set, slice, storeData, storeError, subjectOf } from '../kit/slice';
import type { Actions, RootState, Thunk } from '../kit/types';
import { type ResendInfo, type WriteThunk, write } from '../kit/write';
import { findSentRecord } from '../shared/findSentRecord';
import { currentTeamId, postPath, postRequest, teamPath } from '../shared/paths';
import { type ReloadedPost, withReaction, withReloadedPost } from './postChanges';
import {
  blankPost,
  changedPost,
  choiceTypeOf,
  editedPostFields,
  hasNewChoices,
  initialChoice,
  newPost,
  type PostForm,
  postName,
} from './postForm';

/** The open post, and the form of a new or changed one. */
interface PostState {
  loading: boolean;
  loaded: boolean;
  updatedAt?: number;
  error?: unknown;
  data: PostRecord;
  formData: PostForm;
  choiceType: 'text' | 'schedule';
  pollEndsAtEnable: boolean;
  /** Whether saving a change notifies the team. */
  notifyTeam: boolean;
  /** The index of the choice whose voters are shown first. */
  pressedChoice: number;
  /** The document that is being viewed. */
  pdfFile: { url?: string; fileName?: string };
  /** The post's index in the list that it was opened from. */
  selectingIndex?: number;
  /** Its votes are being loaded again; taps on choices don't count meanwhile. */
  voting: boolean;
}
const initial = (): PostState => {
  const blank = blankPost();
  return {
    loading: false,
    loaded: false,
    data: blank,
    formData: blank,
    choiceType: 'text',
    pollEndsAtEnable: false,
    notifyTeam: true,
    pressedChoice: 0,
    pdfFile: {},
    voting: false,
  };
};

const begun = { loading: true, error: undefined };
const done = { loading: false, loaded: true };
const failed = { loading: false, loaded: false };
const addChoiceTo = (s: PostState) =>
  set(s, { formData: { ...s.formData, choices: [...s.formData.choices, initialChoice()] } });

interface Vote {
  choiceId: number;
  user: { id: number; name: string; profileImage: NullString };
}
const without = (votes: PostVote[], user: number) => votes.filter(({ userId }) => userId.Int64 !== user);
const withVotes = ({ data }: PostState, choiceId: number, change: (votes: PostVote[]) => PostVote[]): PostRecord => ({
  ...data,
  choices: data.choices.map((choice) =>
    choice.id.Int64 === choiceId ? { ...choice, votes: change(choice.votes) } : choice,
  ),
});

const post = slice(
  'post',
  initial,
  {
    SELECT: cancelsRequests((s, { data, index }: { data: PostRecord; index?: number }) =>
      set(s, { ...done, voting: false, error: undefined, data, selectingIndex: index }),
    ),
    LOAD: cancelsRequests((s) => set(s, { ...begun, voting: false })),
    LOAD_SUCCESS: storeData(done),
    LOAD_FAIL: storeError(failed),
    CREATE: begun,
    CREATE_SUCCESS: (s, { data }: { data: PostRecord }) => ({
      ...set(s, { ...done, data, updatedAt: Date.now() }),
      subject: data.id,
    }),
    CREATE_FAIL: storeError({ loading: false }),
    UPDATE: begun,
    UPDATE_SUCCESS: storeData(done),
    /** `loaded` stays, so the page goes on showing the unchanged post. */
    UPDATE_FAIL: storeError({ loading: false }),
    DELETE_SUCCESS: (s) => set(s, { ...done, updatedAt: Date.now() }),
    ADD_CHOICE: addChoiceTo,
    ADD_EDIT_CHOICE: addChoiceTo,
    SELECT_EDIT_POLL: (s, { data }: { data: PostRecord }) =>
      set(s, { loaded: true, pollEndsAtEnable: !!data.pollEndsAt, data }),
    /** The form holds only new choices; stored ones are edited one by one. */
    SET_FORMDATA: (s) =>
      set(s, {
        choiceType: choiceTypeOf(s.data),
        formData: {
          ...s.data,
          pollEndsAt: s.data.pollEndsAt || toLocalISOString(dayjs().add(1, 'hour').startOf('minute')),
          originalPollEndsAt: s.data.pollEndsAt || '',
          choices: [initialChoice()],
        },
      }),
    CLOSE_POLL: (s) =>
      set(s, { pollEndsAtEnable: true, formData: { ...s.formData, pollEndsAt: toLocalISOString(dayjs()) } }),
    VOTE: { voting: true, error: undefined },
    VOTE_DONE: { voting: false },
    ADD_VOTE: (s, { choiceId, user: { id, name, profileImage } }: Vote) => {
      const vote: PostVote = {
        id: { Valid: false, Int64: 0 }, // known after the next load
        userId: { Valid: true, Int64: id },
        name: { Valid: true, String: name },
        profileImage,
      };
      return set(s, { data: withVotes(s, choiceId, (votes) => [...without(votes, id), vote]) });
    },
    REMOVE_VOTE: (s, { choiceId, user }: Vote) =>
      set(s, { data: withVotes(s, choiceId, (votes) => without(votes, user.id)) }),
    RENEW: (s, news: ReloadedPost) => set(s, { data: withReloadedPost(s.data, news) }),
    PRESS_CHOICE: (s, { index }: { index: number }) => set(s, { pressedChoice: index }),
    TOGGLE_REACTION: (s, { reaction }: { reaction: PostRecord['reaction'] }) =>
      set(s, { data: withReaction(s.data, reaction) }),
    CLEAR: initial,
  },
  { TOGGLE_REACTION: 'zorpa/post/TOGGLE_REACTION' },
);

export { post as postSlice };

/** Opens a list's copy of a post, without a request. */
export const selectPost = (data: PostRecord, index?: number) => post.SELECT({ data, index, subject: data.id });
export const selectEditPoll = (data: PostRecord) => post.SELECT_EDIT_POLL({ data });
export const setPostFormData = () => post.SET_FORMDATA();
export const addChoice = () => post.ADD_CHOICE();
export const addEditChoice = () => post.ADD_EDIT_CHOICE();
export const closePoll = () => post.CLOSE_POLL();
export const onPressChoice = (index: number) => post.PRESS_CHOICE({ index });
export const togglePostReaction = (reaction: PostRecord['reaction']) => post.TOGGLE_REACTION({ reaction });
export const clearPost = () => post.CLEAR();

/** The user's vote shows before the server has it. */
export const addVote =
  (choiceId: number): Thunk<void> =>
  (dispatch, getState) => {
    const { user } = getState().auth;
    if (user) dispatch(post.ADD_VOTE({ choiceId, user }));
  };
export const removeVote =
  (choiceId: number): Thunk<void> =>
  (dispatch, getState) => {
    const { user } = getState().auth;
    if (user) dispatch(post.REMOVE_VOTE({ choiceId, user }));
  };

export const fetchPost = (id?: number): Thunk => read(post, { begin: 'LOAD', ...postRequest('', id) });
/** Reloads the post without a spinner. It stays on the screen if that fails. */
export const refreshVotes = (id?: number): Thunk =>
  read(post, { begin: 'VOTE', ...postRequest('', id), ok: 'LOAD_SUCCESS', fail: 'UPDATE_FAIL', end: 'VOTE_DONE' });
/** Updates the open post and its rows in the lists in the background. A failure leaves them as they are. */
export const renewPost = (): Thunk => (dispatch, getState) => {
  const before = getState().post.data;
  return dispatch(
    read(post, {
      when: (s) => s.post.loaded && !s.post.loading,
      ...postRequest(''),
      ok: 'RENEW',
      with: { before },
      then: (data, actions) => actions.renewInLists({ before, data }),
    }),
  );
};

// Picked files aren't listed here or cleared below: they go when their form closes, and may be another form's by now.
const input = (s: RootState) => [s.post.formData];
const clearForm = (actions: Actions) => {
  actions.clearPost();
  actions.clearPostEvents();
};

const notSaved = (s: RootState) => t('notSaved.post', { title: postName(s.post.formData) });

const sendPost = (s: RootState) => send(teamPath(s, 'posts'), multipart(...newPost(s)));

/** The form's post, if the server has created it and only the reply was lost. */
async function findSentPost(s: RootState, readReply: ReadReply, info: ResendInfo) {
  const { title, content } = s.post.formData;
  const newest = await readReply<PostRecord[]>(get(teamPath(s, 'posts?q=&reverse=true&limit=10&offset=0')));
  // A deletion lowers `loaded`, and lets an older post move up into the newest page.
  const known = { loaded: !!s.homePosts.updatedAt, data: [...s.posts.data, ...s.homePosts.data] };
  const lastKnownId = Math.max(0, ...known.data.map(({ id }) => id));
  return findSentRecord(
    newest,
    known,
    info,
    (row) =>
      row.id > lastKnownId && row.userId.Int64 === s.auth.user?.id && row.title === title && row.content === content,
  );
}

export const createPost = (): WriteThunk<PostRecord> =>
  write(post, {
    input,
    failureText: notSaved,
    begin: 'CREATE',
    need: currentTeamId,
    send: sendPost,
    resend: async (s, ...about) => (await findSentPost(s, ...about)) ?? sendPost(s),
    clearForm: (actions) => {
      clearForm(actions);
      actions.clearSchedule();
    },
    then: (_, actions, _dispatch, { currentTeam }) => {
      actions.fetchPosts(true);
      actions.setActivityOutdated();
      if (!currentTeam.hasCreatedPost) actions.fetchMyTeams(); // updates `hasCreatedPost`
      trackAttribution('POST');
    },
  });

export const updatePost = (id: number): WriteThunk<PostRecord> =>
  write(post, {
    subject: () => id,
    input,
    failureText: notSaved,
    begin: 'UPDATE',
    need: (s) => currentTeamId(s) && s.post.formData.id === id,
    ...editRecord({
      record: () => `post/${id}`,
      form: 'post.formData',
      original: (s) => s.post.data,
      customFields: editedPostFields,
      hasOtherChanges: (s) => hasFileChanges(s) || hasNewChoices(s),
      load: (s, readReply) => readReply<PostRecord>(get(postPath(s, '', id))),
      send: (s, merge) => put(postPath(s, '', id), multipart(changedPost(s, merge))),
    }),
    clearForm: (actions) => {
      clearForm(actions);
      actions.fetchPost(id);
      actions.fetchPostEvents(id);
    },
    then: (_, actions, dispatch, before) => {
      dispatch(reloadReopenedPost(id, before.post.formData));
      actions.fetchPosts(true);
    },
  });

/** For a post that was opened again while its edit was under way. The events picked in a newer edit are kept. */
const reloadReopenedPost =
  (id: number, savedForm: PostForm): Thunk<void> =>
  (dispatch, getState, actions) => {
    const { post: state } = getState();
    if (subjectOf(state) !== id || state.loading) return;
    actions.renewPost();
    const isEditedAgain = state.formData.id === id && state.formData !== savedForm;
    if (!isEditedAgain) dispatch(ifSubject('postEvents', id, () => actions.fetchPostEvents(id)));
  };

/** With the post's `index` in a list its rows are removed; without, the lists are reloaded. */
export const deletePost = (record: PostRecord, index = -1): WriteThunk => {
  const { id } = record;
  return write(post, {
    subject: () => id,
    input: () => [],
    failureText: () => t('notDeleted.post', { title: postName(record) }),
    overwrites: () => `post/${id}`,
    need: currentTeamId,
    send: (s) => del(postPath(s, '', id)),
    resend: (s) => ignoreNotFound(del(postPath(s, '', id))),
    ok: 'DELETE_SUCCESS',
    fail: 'UPDATE_FAIL',
    clearForm: (actions) => actions.clearPost(),
    then: (_, actions) => {
      actions.setActivityOutdated();
      if (index < 0) return void actions.fetchPosts(true);
      actions.removeFromPosts(id);
      actions.removeFromHomePosts(id);
    },
  });
};
