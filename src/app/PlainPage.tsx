import { Text, View } from 'react-native';
import type { ScreenProps } from '@/navigation/screen';
import { styles } from '@/theme/theme';

/** Shown in place of a screen that isn't built yet, so that navigation to it and back can be tried. */
export function PlainPage({ route }: ScreenProps) {
  const s = useStyles();
  return (
    <View style={s.page}>
      <Text style={s.text}>{route.component}</Text>
    </View>
  );
}

const useStyles = styles((colors) => ({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  text: { fontSize: 16, color: colors.hintText },
}));
