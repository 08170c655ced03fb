import { ErrorView } from '@/components/ErrorView';
import { snackbar } from '@/components/snackbar';

/** The error views. */
export const Failed = () => (
  <ErrorView
    error={{ code: 404, message: 'The requested resource is not available.' }}
    buttonText="retry"
    handleOnPress={() => snackbar('retry')}
    category="video"
  />
);
