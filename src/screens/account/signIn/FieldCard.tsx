import type { ReactNode } from 'react';
import { View } from 'react-native';

/** Draws a form's rows as a card. */
export const FieldCard = ({ children }: { children: ReactNode }) => (
  <View style={{ alignSelf: 'stretch', borderRadius: 8, overflow: 'hidden', marginVertical: 8 }}>{children}</View>
);
