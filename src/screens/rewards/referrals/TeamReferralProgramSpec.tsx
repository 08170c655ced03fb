import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { SpecView } from '@/components/text/SpecView';
import { useOnFocus } from '@/navigation/focus';
import type { Screen } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';

/** The rules of the referral programme. */
export const TeamReferralProgramSpec: Screen = ({ actions }) => {
  const { loaded, loading, error, data } = useStore(({ referralProgram }) => referralProgram);
  // The form for a new team leads here too, and without a current team nothing has loaded the programme.
  useOnFocus(() => loaded || loading || actions.fetchReferralProgram());
  if (loading || !(loaded || error)) return <LoadingSpinner />;
  if (error) return <ErrorView error={error} buttonText="retry" handleOnPress={actions.fetchReferralProgram} />;
  return <SpecView items={data.descriptionText.split('\n')} />;
};
