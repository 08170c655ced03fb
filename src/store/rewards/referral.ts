import { getErrorMessage, isInputRefused } from '@/api/errors';
import type { TeamRecord } from '@/api/records';
import { get, post } from '@/api/rest';
import { type TextKey, t } from '@/i18n/t';
import { encodePath, hasStepUp } from '@/utils/paths';
import { slice, storeError } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { notSavedText } from '../shared/failureTexts';
import { currentTeamId, teamPath } from '../shared/paths';

/** The code of the team that invited this one, while it is being entered. */
interface ReferralState {
  creating?: boolean;
  created: boolean;
  data: { referralCode: string };
  error?: unknown;
}
const initial = (): ReferralState => ({ created: false, data: { referralCode: '' } });
const referral = slice('referral', initial, {
  CREATE: { creating: true, error: undefined },
  CREATE_SUCCESS: { creating: false, created: true },
  CREATE_FAIL: storeError({ creating: false, created: false }),
  CLEAR: initial,
});

export { referral as referralSlice };
export const clearReferral = () => referral.CLEAR();

/** After a late "Retry", another code may have been entered. */
const clearSentCode =
  (sent: RootState): Thunk<void> =>
  (_dispatch, getState, actions) => {
    if (getState().referral.data.referralCode === sent.referral.data.referralCode) actions.clearReferral();
  };

const refusalTexts = new Map<string, TextKey>([
  ['Invalid referral code', 'invalidReferralCode'],
  ['Invalid inviter (same invitee)', 'invalidInviter'],
]);
const refusal = (text: TextKey) => ({ code: 422, message: t(text) });

/** A code that the server refuses is cleared. After any other failure it stays, to be sent again. */
export const createReferral = (): WriteThunk =>
  write(referral, {
    input: (s) => [s.referral.data.referralCode],
    failureText: (s) => notSavedText(s.referral.data.referralCode),
    begin: 'CREATE',
    need: currentTeamId,
    async send(s, readReply) {
      const { referralCode } = s.referral.data;
      // These would send the request to another path.
      if (hasStepUp(referralCode) || ['', '.'].includes(referralCode)) throw refusal('invalidReferralCode');
      const { inviterCode } = await readReply.first<TeamRecord>(() => get(`teams/${currentTeamId(s)}`));
      if (inviterCode === referralCode) return;
      if (inviterCode) throw refusal('receiveReferralCodeCantEdit'); // another administrator was faster
      await readReply.last(post(teamPath(s, encodePath`referral/${referralCode}`))).catch((error: unknown) => {
        const text = refusalTexts.get(getErrorMessage(error));
        throw text ? refusal(text) : error;
      });
    },
    async then(_, actions, dispatch, sent) {
      await actions.refreshMyTeams();
      dispatch(clearSentCode(sent));
    },
    otherwise(error, actions, dispatch, sent) {
      if (!isInputRefused(error)) return;
      dispatch(clearSentCode(sent));
      void actions.refreshMyTeams(); // the team may have a code by now
    },
  });
