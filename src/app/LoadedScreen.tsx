import { Component, type ReactNode, useState } from 'react';
import { ErrorView } from '@/components/ErrorView';
import { Spinner } from '@/components/Spinner';
import { useAwaited } from '@/components/useAwaited';
import { t } from '@/i18n/t';
import type { ScreenProps } from '@/screens/kit/screen';
import { loadedScreen, loadScreen } from './screens';

interface LoadedScreenProps extends ScreenProps {
  component: string;
}

/** A row of the screen table, drawn: a spinner while it loads, a way on where it fails. */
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

/** Keeps a screen that fails to itself. */
class Guard extends Component<GuardProps, { error?: unknown }> {
  override state: { error?: unknown } = {};
  static getDerivedStateFromError = (error: unknown) => ({ error });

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
