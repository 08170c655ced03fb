import { render } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { DialogHost } from '@/components/dialogs/dialogs';
import { PageMessages } from '@/components/feedback/snackbar';
import { configureStore } from '@/store';
import { StoreContext } from '@/store/kit/hooks';

/** Renders a single component, with a store and the hosts of the messages and dialogs that it may open. */
export async function renderComponent(element: ReactNode) {
  const store = configureStore();
  await render(
    <StoreContext value={store}>
      {element}
      <PageMessages />
      <DialogHost />
    </StoreContext>,
  );
  return store;
}
