import { Linking } from 'react-native';
import { Empty } from '@/components/Empty';
import { ErrorView } from '@/components/ErrorView';
import { Spinner } from '@/components/Spinner';
import { appConfig } from '@/config/appConfig';
import { useAppears } from '@/screens/kit/appear';
import type { ScreenProps } from '@/screens/kit/screen';
import { useStore } from '@/store/kit/use';
import { LoadedScreen } from './LoadedScreen';
import { type Stage, stageOf } from './session';

/** The screen before the tabs: a spinner, sign-in, or why the app can't start. */
export function Root(props: ScreenProps) {
  const { actions, getState } = props;
  const stage = useStore(stageOf);
  const error = useStore(({ auth }) => auth.error);
  // The user came back from creating or finding a first team.
  useAppears(() => getState().auth.scene === 'onboarding' && actions.toggleAuthScene('welcome'));
  const views: Partial<Record<Stage, () => React.ReactNode>> = {
    offline: () => <Retry onPress={actions.fetchMeIfNeeded} />,
    teamsFailed: () => <Retry onPress={actions.fetchMyTeams} />,
    maintenance: () => (
      <ErrorView
        error={error}
        buttonText="systemStatus"
        handleOnPress={() => Linking.openURL(appConfig.statusPageAddress).catch(() => {})}
      />
    ),
    signIn: () => <LoadedScreen component="Login" {...props} />,
  };
  return views[stage]?.() ?? <Spinner />;
}

const Retry = ({ onPress }: { onPress: () => unknown }) => (
  <Empty title="networkRequestFailed" content="checkYourConnection" button="retry" onPress={onPress} />
);
