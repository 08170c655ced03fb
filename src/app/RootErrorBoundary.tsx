import { Component, type ReactNode } from 'react';
import { ErrorView } from '@/components/feedback/ErrorView';
import { t } from '@/i18n/t';
import { reportCrash } from '@/platform/reportCrash';

/**
 * Catches what fails to render outside a screen: bars, the side menu, dialogs. On phones React's render errors don't
 * reach the global error handler, so they are reported here.
 */
export class RootErrorBoundary extends Component<{ children: ReactNode }, { hasFailed: boolean }> {
  override state = { hasFailed: false };
  static getDerivedStateFromError = () => ({ hasFailed: true });

  override componentDidCatch(error: unknown) {
    void reportCrash(error);
  }

  override render() {
    if (!this.state.hasFailed) return this.props.children;
    const retry = () => this.setState({ hasFailed: false });
    return <ErrorView message={t('errorOccurred')} buttonText="retry" handleOnPress={retry} />;
  }
}
