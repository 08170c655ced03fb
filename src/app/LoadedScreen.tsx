import { Component, type ReactNode, useState } from 'react';
import { ErrorView } from '@/components/ErrorView';
import { Spinner } from '@/components/Spinner';
import { useAwaited } from '@/components/useAwaited';
import { t } from '@/i18n/t';
import { reportCrash } from '@/platform/crash';
import type { ScreenProps } from '@/screens/kit/screen';
import { loadedScreen, loadScreen } from './screens';

interface LoadedScreenProps extends ScreenProps {
  component: string;
}

/** Renders a screen of the screen table: a spinner while its code loads, an error view with "Retry" if it fails. */
export const LoadedScreen = (props: LoadedScreenProps) => (
  <Guard {...props}>
    <Row key={props.component} {...props} />
  </Guard>
);

function Row({ component, ...props }: LoadedScreenProps) {
  const [cached] = useState(() => loadedScreen(component));
  const [loading] = useState(() => (cached ? undefined : loadScreen(component)));
  const Screen = useAwaited(loading) ?? cached;
  return Screen ? <Screen {...props} /> : <Spinner />;
}

interface GuardProps extends LoadedScreenProps {
  children: ReactNode;
}

/** An error boundary, so that one failing screen doesn't take the app down. */
class Guard extends Component<GuardProps, { error?: unknown }> {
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
