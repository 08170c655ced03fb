import { Text, View } from 'react-native';
import type { ScreenProps } from '@/screens/kit/screen';
import { styles } from '@/theme/theme';

/** Stands where a screen is still to be built, so that the ways to it and back can be walked. */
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
