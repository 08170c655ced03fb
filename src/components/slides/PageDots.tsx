import { View } from 'react-native';
import { useTheme } from '@/theme/theme';

/** A page indicator. */
export function PageDots({ count, index }: { count: number; index: number }) {
  const { tutorial } = useTheme();
  return (
    <View aria-hidden style={{ flexDirection: 'row', justifyContent: 'center', gap: 16 }}>
      {Array.from({ length: count }, (_, i) => {
        const backgroundColor = i === index ? tutorial.activeDot : tutorial.inactiveDot;
        // biome-ignore lint/suspicious/noArrayIndexKey: the dots are all there is to them
        return <View key={i} style={{ width: 12, height: 12, borderRadius: 6, backgroundColor }} />;
      })}
    </View>
  );
}
