/*
 * Picks what to show from the stage that `stageOf` derives from the store. A stage with an entry
 * in the table gets its own view, and every other one gets the spinner. The retry buttons only
 * start an action; the view changes once the store yields another stage.
 */
import { Linking } from 'react-native';
import { Empty } from '@/components/feedback/Empty';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { appConfig } from '@/config/appConfig';
import { Embedded } from '@/navigation/Embedded';
import { useOnFocus } from '@/navigation/focus';
import type { ScreenProps } from '@/navigation/screen';
import { useStore } from '@/store/kit/hooks';
import { type Stage, stageOf } from './session';

/** The screen before the tabs: a spinner, sign-in, or why the app can't start. */
export function Root(props: ScreenProps) {
  const { actions, getState } = props;
  const stage = useStore(stageOf);
  const error = useStore(({ auth }) => auth.error);
  // The user came back from creating or finding a first team.
  useOnFocus(() => getState().auth.scene === 'onboarding' && actions.toggleAuthScene('welcome'));
  // Functions rather than elements, so that a render creates only the view of the current stage.
  const views: Partial<Record<Stage, () => React.ReactNode>> = {
    offline: () => <RetryView onPress={actions.fetchMeIfNeeded} />,
    sessionFailed: () => <ErrorView error={error} buttonText="retry" handleOnPress={actions.fetchMeIfNeeded} />,
    // The arrow drops whatever arguments the press handler is given, so the action is called with
    // none.
    applicationFailed: () => <RetryView onPress={() => actions.fetchTeamMemberApplicationByUserId()} />,
    teamsFailed: () => <RetryView onPress={actions.fetchMyTeams} />,
    maintenance: () => (
      <ErrorView
        error={error}
        buttonText="systemStatus"
        handleOnPress={() => Linking.openURL(appConfig.statusPageAddress).catch(() => {})}
      />
    ),
    signIn: () => <Embedded component="Login" {...props} />,
  };
  // The `?.` covers stages that have no entry above.
  return views[stage]?.() ?? <LoadingSpinner />;
}

const RetryView = ({ onPress }: { onPress: () => unknown }) => (
  <Empty title="networkRequestFailed" content="checkYourConnection" button="retry" onPress={onPress} />
);
