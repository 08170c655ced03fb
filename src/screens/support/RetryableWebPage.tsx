/*
 * Shows a web page that, when it fails to load, gives way to a network error with a retry button.
 */
import { ErrorView } from '@/components/feedback/ErrorView';
import { t } from '@/i18n/t';
import { WebPage, type WebPageProps } from '@/platform/WebPage';

/**
 * `renderError` comes after the spread, so it wins over one passed in by a caller.
 */
export const RetryableWebPage = (props: WebPageProps) => (
  <WebPage
    {...props}
    renderError={(retry) => <ErrorView message={t('networkRequestFailed')} buttonText="retry" handleOnPress={retry} />}
  />
);
