import { render } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Questions } from '@/components/ask';
import { configureStore } from '@/store';
import { StoreContext } from '@/store/kit/use';

/** Renders a single component, with a store and the host of the dialogs that it may open. */
export async function draw(piece: ReactNode) {
  const store = configureStore();
  await render(
    <StoreContext value={store}>
      {piece}
      <Questions />
    </StoreContext>,
  );
  return store;
}
