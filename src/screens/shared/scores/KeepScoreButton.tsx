import { View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { styles } from '@/theme/theme';

/** Below the dashes of a game that has no score yet. */
export function KeepScoreButton({ onPress }: { onPress: () => void }) {
  const s = useStyles();
  return (
    <View style={s.row}>
      <Button text="recentEndGamesWidget.createScoreButton" onPress={onPress} />
    </View>
  );
}

const useStyles = styles((colors) => ({
  row: { paddingHorizontal: 16, paddingTop: 8, paddingBottom: 16, backgroundColor: colors.content },
}));
