import type { ReactNode } from 'react';
import { Text } from 'react-native';
import { ScrollView } from '@/components/layout/ScrollView';
import { t } from '@/i18n/t';
import { styles } from '@/theme/theme';

/** For a game that has no score yet: the choice of how to keep it. The children are the buttons. */
export function ScoreModeChoice({ children }: { children: ReactNode }) {
  const s = useStyles();
  return (
    <ScrollView style={s.page} contentContainerStyle={s.content}>
      <Text role="heading" style={s.heading}>
        {t('selectScoreMode')}
      </Text>
      {children}
    </ScrollView>
  );
}

const useStyles = styles((colors) => ({
  page: { backgroundColor: colors.background },
  content: { flexGrow: 1, justifyContent: 'center', alignSelf: 'center', width: '100%', maxWidth: 560, padding: 16 },
  heading: {
    marginBottom: 24,
    fontSize: 18,
    lineHeight: 25,
    fontWeight: '700',
    textAlign: 'center',
    color: colors.primaryText,
  },
}));
