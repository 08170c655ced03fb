import { Component, type ReactNode, useContext, useEffectEvent, useLayoutEffect, useState } from 'react';
import { ErrorView } from '@/components/feedback/ErrorView';
import { LoadingSpinner } from '@/components/feedback/LoadingSpinner';
import { t } from '@/i18n/t';
import type { Screen, ScreenProps } from '@/navigation/screen';
import type { ComponentName } from '@/navigation/screenParams';
import { FormHostContext } from '@/navigation/useOwnForm';
import { reportCrash } from '@/platform/reportCrash';
import { useAwaited } from '@/utils/useAwaited';
import { loadedScreen, loadScreen } from './loadScreen';

interface LoadedScreenProps extends ScreenProps {
  component: ComponentName;
}

/** Renders a screen of the screen table: a spinner while its code loads, an error view with "Retry" if it fails. */
export const LoadedScreen = (props: LoadedScreenProps) => (
  <ScreenErrorBoundary {...props}>
    <ScreenContent key={props.component} {...props} />
  </ScreenErrorBoundary>
);

function ScreenContent({ component, ...props }: LoadedScreenProps) {
  const [cached] = useState(() => loadedScreen(component));
  const [loading] = useState(() => (cached ? undefined : loadScreen(component)));
  const Screen = useAwaited(loading) ?? cached;
  // Transparent, so that a sheet whose code is still loading doesn't blank the page under it.
  if (!Screen) return <LoadingSpinner backgroundColor="transparent" />;
  return Screen.prepare ? <PreparedScreen Prepared={Screen} {...props} /> : <Screen {...props} />;
}

/** Renders a screen once it is prepared. Both happen before anything is drawn. */
function PreparedScreen({ Prepared, ...props }: ScreenProps & { Prepared: Screen }) {
  const { hasBegun } = useContext(FormHostContext)!;
  const [isReady, setReady] = useState(hasBegun);
  const prepare = useEffectEvent(() => {
    if (!isReady) Prepared.prepare?.(props);
    setReady(true);
  });
  useLayoutEffect(() => prepare(), []);
  return isReady && <Prepared {...props} />;
}

interface ScreenErrorBoundaryProps extends LoadedScreenProps {
  children: ReactNode;
}

/** An error boundary, so that one failing screen doesn't take the app down. */
class ScreenErrorBoundary extends Component<ScreenErrorBoundaryProps, { error?: unknown }> {
  override state: { error?: unknown } = {};
  static getDerivedStateFromError = (error: unknown) => ({ error });

  override componentDidCatch(error: unknown) {
    void reportCrash(error);
  }

  override render() {
    const { error } = this.state;
    if (!error) return this.props.children;
    return (
      <ErrorView
        error={error}
        message={t('errorOccurred')}
        buttonText="retry"
        handleOnPress={() => this.setState({ error: undefined })}
        category="error"
        navigator={this.props.navigator}
      />
    );
  }
}
