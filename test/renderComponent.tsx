import { render } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { DialogHost } from '@/components/dialogs/dialogs';
import { configureStore } from '@/store';
import { StoreContext } from '@/store/kit/hooks';

/** Renders a single component, with a store and the host of the dialogs that it may open. */
export async function renderComponent(element: ReactNode) {
  const store = configureStore();
  await render(
    <StoreContext value={store}>
      {element}
      <DialogHost />
    </StoreContext>,
  );
  return store;
}
