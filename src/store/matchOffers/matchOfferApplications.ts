/*
 * Reads the applications for one match offer and sends the changes to them: a team applies or
 * withdraws, and the host approves, disapproves or cancels. Reads replace the whole list in the
 * slice. Writes go through `write` with a `find` that looks on the server for the wanted outcome
 * and a `send` that makes the change. The results of applying and withdrawing are put on the open
 * offer by actions of the match offer slice, while a decision hands its result to the caller's
 * callback.
 */
import {
  ApplyMatchOfferDocument,
  ApproveMatchOfferApplicationDocument,
  CancelMatchOfferApplicationByHostDocument,
  DisapproveMatchOfferApplicationDocument,
  GetMatchOfferApplicationsDocument,
  WithdrawMatchOfferApplicationDocument,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { t } from '@/i18n/t';
import { type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import type { ReadReply } from '../kit/request';
import { slice, storeData, storeError } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { replaceValues, sendOnce } from '../kit/writeRecipes';
import { currentTeamId } from '../shared/paths';
import { offerPageParam, toOfferPage } from './offerList';
import {
  ApplyStatus,
  isAppliedApplication,
  type MatchOfferApplicationRecord,
  type MatchOfferRecord,
} from './offerModel';
import { requestOffer } from './requests';

type Application = MatchOfferApplicationRecord;
/**
 * An offer's `application` may be null, which means there is none; this is the type once that is
 * ruled out.
 */
type OwnApplication = NonNullable<MatchOfferRecord['application']>;
/** All applications for one offer. */
type Applications = LoadState<Application[]>;

/**
 * The spread must stay first, because the LOAD_SUCCESS below it replaces the one from
 * `loadReducers`. The empty entries change no state, but they give `write` the actions that it
 * dispatches by name.
 */
const applications = slice(
  'matchOfferApplications',
  (): Applications => ({ loading: false, loaded: false, data: [] }),
  {
    ...loadReducers<Applications>(),
    LOAD_SUCCESS: storeData({ loading: false, loaded: true, error: undefined }),
    REFRESH_FAIL: storeError({}),
    APPLY: {},
    // The new application isn't added to this list. The parameter is there to type the action's
    // payload, and `applyMatchOffer` passes the application on to the open offer.
    APPLY_SUCCESS: (s, _: { data: OwnApplication }) => s,
    APPLY_FAIL: {},
    WITHDRAW: {},
    WITHDRAW_SUCCESS: {},
    WITHDRAW_FAIL: {},
    DECIDE: {},
    // Leaves the rows alone; a caller that wants to show the decision gets the application through
    // `onDecided`.
    DECIDE_SUCCESS: (s, _: { data: Application }) => s,
    DECIDE_FAIL: {},
  },
);

export { applications as matchOfferApplicationsSlice };

/**
 * No cursor and a huge page size, so that one request brings the whole list. Nothing here fetches
 * a second page.
 */
const ALL = offerPageParam({}, 999999);
/**
 * Describes the read for the fetch and the refresh. `decision` also calls its `send` directly, to
 * look at the server's current rows without storing them in the slice.
 */
const ofOffer = (matchOfferId: string) => ({
  subject: () => matchOfferId,
  need: currentTeamId,
  async send(s: RootState) {
    const reply = await request(GetMatchOfferApplicationsDocument, { matchOfferId, pageParam: ALL }, currentTeamId(s));
    return toOfferPage(reply.getMatchOfferApplications).rows;
  },
});
export const fetchMatchOfferApplications = (matchOfferId: string): Thunk =>
  read(applications, { begin: 'LOAD', ...ofOffer(matchOfferId) });
/** Reloads them without a spinner, if they are still the loaded ones. */
export const refreshMatchOfferApplications = (matchOfferId: string): Thunk =>
  read(applications, { ...ofOffer(matchOfferId), ok: 'LOAD_SUCCESS', fail: 'REFRESH_FAIL' });

/**
 * Applying and withdrawing use the same path, for example `matchOffers/12/application`, because
 * they change the same value.
 */
const applicationOf = (matchOfferId: string) => `matchOffers/${matchOfferId}/application`;
/**
 * Only the open offer's title is at hand. If another offer is open, the message goes without a
 * title so that it can't name the wrong one.
 */
const titleOf = ({ matchOffer: { data } }: RootState, id: string) => (data?.id === id ? data.title : '');
/**
 * Asks the server instead of the store, which may be behind. Undefined means that the team has no
 * standing application: when applying, that nothing has been sent yet; when withdrawing, that the
 * work is already done.
 */
async function readOwnApplication(s: RootState, readReply: ReadReply, id: string) {
  const offer = await readReply(requestOffer(s, id));
  return isAppliedApplication(offer) ? offer.application : undefined;
}

/** The current team applies for a game. `onApplied` also runs after a retry. */
export function applyMatchOffer(matchOfferId: string, onApplied?: () => unknown): WriteThunk<OwnApplication> {
  // Needs a signed-in user and a current team; `need` below names the team. The null `chatRoomId`
  // stands before the spread, so it fills in only when the reply has no such field.
  async function apply(s: RootState): Promise<OwnApplication> {
    const input = { matchOfferId, userId: s.auth.user!.id, teamId: currentTeamId(s)! };
    const variables = { matchOfferApplicationInput: input };
    return {
      chatRoomId: null,
      ...(await request(ApplyMatchOfferDocument, variables, currentTeamId(s))).applyMatchOffer,
    };
  }
  return write(applications, {
    input: () => [matchOfferId],
    failureText: (s) => t('notSaved.matchOfferApplication', { title: titleOf(s, matchOfferId) }),
    ...replaceValues(applicationOf(matchOfferId)),
    changes: 'matchOfferApplication',
    canRepeat: 'once',
    begin: 'APPLY',
    need: currentTeamId,
    ...sendOnce({ find: (s, readReply) => readOwnApplication(s, readReply, matchOfferId), send: apply }),
    // The offer is updated first, so `onApplied` runs when the application already shows on it.
    then(application, actions) {
      actions.setApplySuccessData(application, matchOfferId);
      onApplied?.();
    },
  });
}

/** The current team takes its application back. */
export const withdrawMatchOfferApplication = (applicationId: string, matchOfferId: string): WriteThunk =>
  write(applications, {
    input: () => [applicationId],
    failureText: (s) => t('notSaved.matchOfferWithdrawal', { title: titleOf(s, matchOfferId) }),
    ...replaceValues(applicationOf(matchOfferId)),
    changes: 'matchOfferApplication',
    canRepeat: 'once',
    begin: 'WITHDRAW',
    need: currentTeamId,
    ...sendOnce({
      // True means already withdrawn. For application `7`, an offer that still carries `7` gives
      // false; one with no application, or with a newer `9`, gives true.
      find: async (s, readReply) => (await readOwnApplication(s, readReply, matchOfferId))?.id !== applicationId,
      send: (s) =>
        request(WithdrawMatchOfferApplicationDocument, { offerApplicationId: applicationId }, currentTeamId(s)),
    }),
    then: (_, actions) => actions.setWithdrawApplicationSuccessData(matchOfferId),
  });

/** What a decision needs to know of an application. */
type Decided = Pick<Application, 'id' | 'matchOfferId' | 'team'>;
/**
 * The parameters have the order in which `request` takes them after the document, so the decisions
 * below can pass their arguments straight on.
 */
type SendDecision = (variables: { offerApplicationId: string }, teamId?: number) => Promise<Application>;

/** Makes the action for one of the host's decisions. `onDecided` also runs after a retry. */
const decision =
  (applyStatus: number, decide: SendDecision) =>
  ({ id, matchOfferId, team }: Decided, onDecided?: (application: Application) => unknown): WriteThunk<Application> =>
    write(applications, {
      // Ties the write to the offer whose applications are listed, with the same subject as the
      // reads of that list.
      subject: () => matchOfferId,
      // The status is part of the input, so approving and disapproving the same application count
      // as different inputs.
      input: () => [id, applyStatus],
      failureText: () => t('notSaved.matchOfferDecision', { team: team.name }),
      ...replaceValues(`matchOfferApplications/${id}`, () => ['status']),
      changes: 'matchOfferApplication',
      canRepeat: 'once',
      begin: 'DECIDE',
      need: currentTeamId,
      ...sendOnce({
        // A row counts only if it already has the wanted status. When approving application `7`, a
        // row `7` that is still undecided gives undefined, just like a missing row.
        find: async (s, readReply) =>
          (await readReply(ofOffer(matchOfferId).send(s))).find(
            (row) => row.id === id && row.applyStatus === applyStatus,
          ),
        send: (s) => decide({ offerApplicationId: id }, currentTeamId(s)),
      }),
      then: onDecided,
    });

/** The reply names the chat room that the server opens for the two teams. */
export const approveMatchOfferApplication = decision(
  ApplyStatus.APPROVED,
  async (...args) => (await request(ApproveMatchOfferApplicationDocument, ...args)).approveMatchOfferApplication,
);
/**
 * The null fills in `chatRoomId`, which `Application` requires, if the reply doesn't bring one.
 */
export const disapproveMatchOfferApplication = decision(ApplyStatus.DISAPROVED, async (...args) => ({
  chatRoomId: null,
  ...(await request(DisapproveMatchOfferApplicationDocument, ...args)).disapproveMatchOfferApplication,
}));
/** Takes an approval back. */
export const cancelMatchOfferApplicationByHost = decision(
  ApplyStatus.CANCELED_BY_HOST,
  async (...args) =>
    (await request(CancelMatchOfferApplicationByHostDocument, ...args)).cancelMatchOfferApplicationByHost,
);
