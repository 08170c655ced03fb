/*
 * Renders the translated heading of a questionnaire page, in the shared title style without bottom
 * padding.
 */
import { Text } from 'react-native';
import { type TextKey, t } from '@/i18n/t';
import { useSharedStyles } from '@/theme/shared';

export function QuestionnaireTitle({ text }: { text: TextKey }) {
  const s = useSharedStyles();
  return (
    <Text role="heading" style={[s.title, { paddingBottom: 0 }]}>
      {t(text)}
    </Text>
  );
}
