import { isOutOfReach, isPassing } from '@/api/errors';
import { appConstants } from '@/config/appConstants';
import { isSame, isSameEntry } from './merge';
import { hasCommonTarget, hasSameEntry, isSameDraft } from './otherWrites';
import type { Reply } from './request';
import type { RequestContext, WriteIdentity } from './requestContext';
import type { RootState } from './types';
import type { SendInfo } from './write';

interface Attempt {
  identity: WriteIdentity;
  /** The store as it is sent. */
  state: RootState;
  input: (state: RootState) => readonly unknown[];
  /** Each tap is sent, so an equal one isn't an attempt at the same. */
  isTap: boolean;
  record: string | undefined;
  isRetry: boolean;
  /** The form has closed, somebody else has undone this, and the server refuses it by now. */
  tellRefused: (error: unknown) => void;
}

/**
 * Finds out which earlier attempts at the same the server may have carried out although no reply came. `note` keeps for
 * the next one how this attempt has ended.
 */
export function findEarlierAttempts(context: RequestContext, attempt: Attempt) {
  const { identity, state, input, isTap, record, isRetry, tellRefused } = attempt;
  const { draft, kind, targets, teamId } = identity;
  const { session } = context;
  const { unconfirmed, savedRecords, newestWrites, undone } = context.historyOf(teamId);
  const unanswered = isTap ? [] : findUnanswered(context, identity, state);
  const [oldest = state, ...later] = unanswered.map(({ sentFrom }) => sentFrom);
  const attempts = [oldest, ...later] as const;
  // Of new records, `unansweredWrites` knows which may be stored.
  const doubts = targets.length || draft ? targets : [kind];
  const isDoubtful = (it: string) => doubts.includes(it) || (record && it.startsWith(`${record}/`));
  // A form that closes when it is sent leaves its picked files out of `input`.
  const isSameInput = (sent: RootState) =>
    sent === state || (isSameEntry(input(sent), input(state)) && (!draft || isSame(sent.files.data, state.files.data)));
  const keyOf = (id: unknown) => `${kind}/${id}`;

  const info: SendInfo = {
    targets,
    mayBeStored: isRetry || !!unanswered.length || [...unconfirmed].some(isDoubtful),
    attempts,
    firstSentAt: Math.min(identity.madeAt, ...unanswered.map(({ identity: { madeAt } }) => madeAt)),
    isUnchanged: attempts.every(isSameInput),
    followUp(work) {
      const changed = (saved: unknown) => saved && context.freshness.changed(identity.changes, { teamId });
      const isNewest = () => targets.every((it) => newestWrites.get(it) === identity.order);
      const failed = (error: unknown) => isPassing(error) || isOutOfReach(error) || tellRefused(error);
      const isSignedIn = () => context.session === session;
      let allowLogout = () => {};
      const logoutAllowed = new Promise<void>((resolve) => {
        allowLogout = resolve;
      });
      context.followUps.add(logoutAllowed);
      void logoutAllowed.then(() => context.followUps.delete(logoutAllowed));
      void work({ isNewest, isSignedIn, allowLogout }).then(changed, failed).then(allowLogout);
    },
    undone: {
      all: () => findUndone(context, identity).map(({ putBack }) => putBack),
      add: (putBack) => undone.add({ by: identity, putBack }),
    },
    isOther: (id) => savedRecords.has(keyOf(id)) && (!draft || savedRecords.get(keyOf(id)) !== draft.name),
  };

  function note(reply: Reply<unknown>, isUnanswered: boolean) {
    if (reply.ok) {
      for (const it of findUndone(context, identity)) undone.delete(it);
      for (const it of unanswered) context.unansweredWrites.delete(it);
      if (draft) context.lateWrites.delete(draft);
      for (const it of doubts) unconfirmed.delete(it);
      savedRecords.set(keyOf((reply.data as { id?: unknown } | undefined)?.id), draft?.name);
    } else if (isUnanswered && isPassing(reply.error)) {
      for (const it of doubts) unconfirmed.add(it);
      if (!isTap && !unanswered.some((it) => !it.identity.isLeft && isSameInput(it.sentFrom)))
        context.unansweredWrites.add({ identity, sentFrom: state });
    }
  }
  return { info, note };
}

/**
 * What earlier writes of these values may have undone of others' changes. Not only attempts at the same: the user may have gone
 * on in the form.
 */
export const findUndone = (context: RequestContext, identity: WriteIdentity) =>
  [...context.historyOf(identity.teamId).undone].filter(
    ({ by }) => by.kind === identity.kind && hasCommonTarget(by, identity) && isRecent(by, identity),
  );

/** The earlier attempts of the same user at the same, or with the same form. Some are of an earlier session. */
function findUnanswered(context: RequestContext, identity: WriteIdentity, { auth }: RootState) {
  const late = identity.draft && context.lateWrites.get(identity.draft);
  return [...(late ? [late] : []), ...context.unansweredWrites].filter(
    ({ identity: other, sentFrom }) =>
      other.kind === identity.kind &&
      other.teamId === identity.teamId &&
      sentFrom.auth.user?.id === auth.user?.id &&
      (isSameDraft(other, identity) || isEnteredAgain(other, identity)),
  );
}

const isRecent = (earlier: WriteIdentity, it: WriteIdentity) =>
  it.madeAt - earlier.madeAt < appConstants.ENTERED_AGAIN_TIME;
/** The user was told that it wasn't saved, and has entered it again. Later, the same words are news again. */
const isEnteredAgain = (earlier: WriteIdentity, it: WriteIdentity) =>
  isRecent(earlier, it) && hasSameEntry(earlier, it);
