import { GraphQLError } from '@/api/errors';
import {
  ApplyMatchOfferDocument,
  ApproveMatchOfferApplicationDocument,
  CancelMatchOfferApplicationByHostDocument,
  DisapproveMatchOfferApplicationDocument,
  GetMatchOfferApplicationsDocument,
  GetMatchOfferDocument,
  WithdrawMatchOfferApplicationDocument,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { t } from '@/i18n/t';
import { type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice, storeData, storeError } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { currentTeamId } from '../shared/paths';
import { offerPageParam, toOfferPage } from './offerList';
import {
  ApplyStatus,
  isAppliedApplication,
  type MatchOfferApplicationRecord,
  type MatchOfferRecord,
} from './offerModel';

type Application = MatchOfferApplicationRecord;
type OwnApplication = NonNullable<MatchOfferRecord['application']>;
/** All applications for one offer. */
type Applications = LoadState<Application[]>;

const applications = slice(
  'matchOfferApplications',
  (): Applications => ({ loading: false, loaded: false, data: [] }),
  {
    ...loadReducers<Applications>(),
    LOAD_SUCCESS: storeData({ loading: false, loaded: true, error: undefined }),
    REFRESH_FAIL: storeError({}),
    APPLY: {},
    APPLY_SUCCESS: (s, _: { data: OwnApplication }) => s,
    APPLY_FAIL: {},
    WITHDRAW: {},
    WITHDRAW_SUCCESS: {},
    WITHDRAW_FAIL: {},
    DECIDE: {},
    DECIDE_SUCCESS: (s, { data }: { data: Application }) =>
      set(s, { data: s.data.map((row) => (row.id === data.id ? { ...row, ...data } : row)) }),
    DECIDE_FAIL: {},
  },
);

export { applications as matchOfferApplicationsSlice };

const ALL = offerPageParam({}, 999999);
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

const applicationOf = (matchOfferId: string) => `matchOffers/${matchOfferId}/application`;
const titleOf = ({ matchOffer: { data } }: RootState, id: string) => (data?.id === id ? data.title : '');
async function loadOwnApplication(s: RootState, id: string) {
  const offer = (await request(GetMatchOfferDocument, { id }, currentTeamId(s))).getMatchOffer;
  return offer && isAppliedApplication(offer) ? offer.application : undefined;
}

/** The current team applies for a game. */
export function applyMatchOffer(matchOfferId: string): WriteThunk<OwnApplication> {
  async function send(s: RootState): Promise<OwnApplication> {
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
    overwrites: () => applicationOf(matchOfferId),
    begin: 'APPLY',
    need: currentTeamId,
    send,
    resend: async (s) => (await loadOwnApplication(s, matchOfferId)) ?? send(s),
    then(application, actions) {
      actions.setApplySuccessData(application, matchOfferId);
      void actions.refreshMatchOffer(matchOfferId); // a reply that is still on its way may be older
      void actions.refreshTeamProfileAppliedMatchOffers();
    },
    otherwise: (error, _, dispatch) => dispatch(reloadIfRefused(error, matchOfferId)),
  });
}

/** The current team takes its application back. */
export function withdrawMatchOfferApplication(applicationId: string, matchOfferId: string): WriteThunk {
  async function send(s: RootState) {
    await request(WithdrawMatchOfferApplicationDocument, { offerApplicationId: applicationId }, currentTeamId(s));
    return undefined;
  }
  return write(applications, {
    input: () => [applicationId],
    failureText: (s) => t('notSaved.matchOfferWithdrawal', { title: titleOf(s, matchOfferId) }),
    overwrites: () => applicationOf(matchOfferId),
    begin: 'WITHDRAW',
    need: currentTeamId,
    send,
    resend: async (s) => ((await loadOwnApplication(s, matchOfferId))?.id === applicationId ? send(s) : undefined),
    then(_, actions) {
      actions.setWithdrawApplicationSuccessData(matchOfferId);
      void actions.refreshMatchOffer(matchOfferId); // a reply that is still on its way may be older
      void actions.refreshTeamProfileAppliedMatchOffers();
    },
    otherwise: (error, _, dispatch) => dispatch(reloadIfRefused(error, matchOfferId)),
  });
}

/** The server refuses what somebody else has decided first, such as closing the offer. The page then shows it. */
const reloadIfRefused =
  (error: unknown, matchOfferId: string): Thunk<void> =>
  (_dispatch, _getState, actions) => {
    if (!(error instanceof GraphQLError)) return;
    void actions.refreshMatchOffer(matchOfferId);
    void actions.refreshMatchOfferApplications(matchOfferId);
  };

/** What a decision needs to know of an application. */
type Decided = Pick<Application, 'id' | 'matchOfferId' | 'team'>;

/** The host team's decision about an application. */
function decide(
  { id, matchOfferId, team }: Decided,
  applyStatus: number,
  send: (variables: { offerApplicationId: string }, teamId?: number) => Promise<Application>,
): WriteThunk<Application> {
  const sendDecision = (s: RootState) => send({ offerApplicationId: id }, currentTeamId(s));
  return write(applications, {
    subject: () => matchOfferId,
    input: () => [id, applyStatus],
    failureText: () => t('notSaved.matchOfferDecision', { team: team.name }),
    record: () => `matchOfferApplications/${id}`,
    overwrites: () => `matchOfferApplications/${id}/status`,
    begin: 'DECIDE',
    need: currentTeamId,
    send: sendDecision,
    async resend(s) {
      const stored = (await ofOffer(matchOfferId).send(s)).find((row) => row.id === id);
      return stored?.applyStatus === applyStatus ? stored : sendDecision(s);
    },
    then(_, actions) {
      void actions.refreshMatchOfferApplications(matchOfferId);
      void actions.refreshMatchOffer(matchOfferId);
      void actions.refreshCalendarMatchOffers();
      void actions.refreshCurrentTeamMatchOffers();
    },
    otherwise: (error, _, dispatch) => dispatch(reloadIfRefused(error, matchOfferId)),
  });
}

/** The reply names the chat room that the server opens for the two teams. */
export const approveMatchOfferApplication = (application: Decided) =>
  decide(
    application,
    ApplyStatus.APPROVED,
    async (variables, teamId) =>
      (await request(ApproveMatchOfferApplicationDocument, variables, teamId)).approveMatchOfferApplication,
  );
export const disapproveMatchOfferApplication = (application: Decided) =>
  decide(application, ApplyStatus.DISAPROVED, async (variables, teamId) => {
    const reply = await request(DisapproveMatchOfferApplicationDocument, variables, teamId);
    return { chatRoomId: null, ...reply.disapproveMatchOfferApplication };
  });
/** Takes an approval back. */
export const cancelMatchOfferApplicationByHost = (application: Decided) =>
  decide(
    application,
    ApplyStatus.CANCELED_BY_HOST,
    async (variables, teamId) =>
      (await request(CancelMatchOfferApplicationByHostDocument, variables, teamId)).cancelMatchOfferApplicationByHost,
  );
