import type { ReactNode } from 'react';
import { View } from 'react-native';

/** The rows of a form as a card on the page. */
export const Fields = ({ children }: { children: ReactNode }) => (
  <View style={{ alignSelf: 'stretch', borderRadius: 8, overflow: 'hidden', marginVertical: 8 }}>{children}</View>
);
