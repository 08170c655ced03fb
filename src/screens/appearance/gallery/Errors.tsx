import { ErrorView } from '@/components/feedback/ErrorView';
import { showSnackbar } from '@/components/feedback/snackbar';

/** The error views. */
export const Errors = () => (
  <ErrorView
    error={{ code: 404, message: 'The requested resource is not available.' }}
    buttonText="retry"
    handleOnPress={() => showSnackbar('retry')}
    category="video"
  />
);
