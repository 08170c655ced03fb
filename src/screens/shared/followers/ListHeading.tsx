import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { useWordWidth } from '@/components/text/useWordWidth';
import { styles } from '@/theme/theme';

/** A heading above rows, with room for a button at its right, or below it if a large text leaves too little. */
export function ListHeading({ title, children }: { title: string; children?: ReactNode }) {
  const s = useStyles();
  return (
    <View style={s.head}>
      <Text role="heading" style={[s.title, { minWidth: useWordWidth() }]}>
        {title}
      </Text>
      {children}
    </View>
  );
}

const useStyles = styles((colors) => ({
  head: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center', // a single line
    gap: 8,
    minHeight: 52,
    paddingVertical: 6,
    paddingHorizontal: 16,
  },
  title: {
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: 100,
    fontSize: 14,
    lineHeight: 20,
    fontWeight: '600',
    color: colors.secondaryText,
  },
}));
