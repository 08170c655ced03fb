import type { ReactNode } from 'react';
import { column, layoutMetrics } from '@/theme/layoutMetrics';
import { useTheme } from '@/theme/theme';
import { ScrollView } from './ScrollView';

/** A scrolling page that leaves room for the floating button below its content. */
export function ScrollPage({ children }: { children: ReactNode }) {
  const { background } = useTheme();
  return (
    <ScrollView
      style={{ backgroundColor: background }}
      contentContainerStyle={{ ...column, paddingBottom: layoutMetrics.actionButtonPaddingBottom }}
    >
      {children}
    </ScrollView>
  );
}
