/*
 * Handles one request to follow the team: it is selected or fetched by id, then approved or
 * refused. Both answers run through `answer`, which keeps separate flags for each, takes the row
 * out of the list slice and leaves a status message behind. An application that is already gone
 * counts as answered, so the user sees a message instead of an error.
 */
import { isGone } from '@/api/errors';
import type { FollowerApplicationRecord, FollowersResult } from '@/api/records';
import { get } from '@/api/rest';
import { t } from '@/i18n/t';
import { type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice, storeError } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { replaceValues } from '../kit/writeRecipes';
import { currentTeamId, teamPath } from '../shared/paths';
import { refetchFollowerQueries } from './queries';

/** A request to follow the team, as a notification opens it: by its id. */
interface FollowerApplication extends LoadState<Partial<FollowerApplicationRecord>> {
  /**
   * Each answer has its own pair of flags, so a failed approval doesn't touch those of a refusal.
   */
  approving?: boolean;
  approved?: boolean;
  disapproving?: boolean;
  disapproved?: boolean;
  /** The result of the last answer. The app shows its message once. */
  status: FollowersResult;
}
/**
 * Code 0 stands for "nothing to report"; a finished answer sets 200.
 */
const noStatus = { code: 0, message: '' };
const initial = (): FollowerApplication => ({ loaded: false, data: {}, status: noStatus });

const application = slice(
  'followerApplication',
  initial,
  {
    ...loadReducers<FollowerApplication>(),
    // A selected record counts as fully loaded, and the error of an earlier load goes.
    SELECT: (s, { data }: { data: FollowerApplicationRecord }) =>
      set(s, { loading: false, loaded: true, data, error: undefined }),
    APPROVE: { approving: true, error: undefined },
    APPROVE_SUCCESS: { approving: false, approved: true },
    APPROVE_FAIL: storeError({ approving: false, approved: false }),
    DISAPPROVE: { disapproving: true, error: undefined },
    DISAPPROVE_SUCCESS: { disapproving: false, disapproved: true },
    DISAPPROVE_FAIL: storeError({ disapproving: false, disapproved: false }),
    SET_STATUS: (s, { status }: { status: FollowersResult }) => set(s, { status }),
    CLEAR_STATUS: { status: noStatus },
    CLEAR: initial,
  },
  { SET_STATUS: 'kolvane/followerApplications/SET_STATUS', CLEAR_STATUS: 'kolvane/followerApplications/CLEAR_STATUS' },
);

export { application as followerApplicationSlice };

export const selectFollowerApplication = (data: FollowerApplicationRecord) =>
  application.SELECT({ data, subject: data.id });
export const setFollowerApplicationStatus = (status: FollowersResult) => application.SET_STATUS({ status });
export const clearFollowerApplicationStatus = () => application.CLEAR_STATUS();
export const clearFollowerApplication = () => application.CLEAR();

export const fetchFollowerApplication = (id: number): Thunk =>
  read(application, {
    subject: () => id,
    begin: 'LOAD',
    need: currentTeamId,
    send: (s) => get(teamPath(s, `followerApplications/${id}`)),
  });

type Applicant = Pick<FollowerApplicationRecord, 'id' | 'name'>;

/**
 * `begin` chooses the reducers, the message and the end of the path: for id 7, `'APPROVE'`
 * requests `followerApplications/7/approve`.
 */
function answer(begin: 'APPROVE' | 'DISAPPROVE', { id, name }: Applicant): WriteThunk {
  // Shared by the two steps below: `send` may replace it, and `then` reads it afterwards.
  let message = t(begin === 'APPROVE' ? 'approvedFollowerApplication' : 'disapprovedFollowerApplication', {
    userName: name,
  });
  return write(application, {
    subject: () => id,
    input: () => [],
    failureText: () => t('notSaved.followerAnswer', { name }),
    ...replaceValues(`followerApplications/${id}`),
    changes: 'follower',
    canRepeat: 'once',
    begin,
    need: currentTeamId,
    async send(s, readReply) {
      try {
        // This GET changes data on the server, unlike the one in `fetchFollowerApplication`, so it
        // must not be used just to look something up.
        await readReply.last(get(teamPath(s, `followerApplications/${id}/${begin.toLowerCase()}`)));
      } catch (error) {
        // Any other error makes the write fail, and `then` must not remove the row in that case.
        if (!isGone(error)) throw error;
        message = t('label.alreadyAnswered'); // nobody can tell how
      }
    },
    then(_, actions, _dispatch, s) {
      // The row goes only at this point, after the answer went through. A failed answer leaves it
      // in the list to be tried again.
      actions.deleteFollowerApplication({ id });
      actions.setFollowerApplicationStatus({ code: 200, message });
      void refetchFollowerQueries(s, ['followers', 'summary', 'applications']);
    },
  });
}
export const approveFollowerApplication = (applicant: Applicant) => answer('APPROVE', applicant);
export const disapproveFollowerApplication = (applicant: Applicant) => answer('DISAPPROVE', applicant);
