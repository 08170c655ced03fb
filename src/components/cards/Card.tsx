/*
 * Draws a titled panel around the children it is given. The header row appears when there is a
 * title or an action, the subtitle follows it, and the texts pass through `resolveText` just
 * before they are drawn. Styles come from the shared sheet, while the action's icon takes its
 * colour from the theme directly.
 */
import type { ReactNode } from 'react';
import { Pressable, Text, View } from 'react-native';
import { useSharedStyles } from '@/theme/shared';
import { useTheme } from '@/theme/theme';
import { Icon, type IconName } from '../icons/Icon';
import { type DisplayText, resolveText } from '../text/displayText';

interface CardProps {
  /**
   * Without a title, an action still gets the header row, in which an empty View remains the first
   * child.
   */
  title?: DisplayText;
  subtitle?: DisplayText;
  /** A button to the right of the title. */
  action?: { text: DisplayText; icon?: IconName; run: () => void };
  children?: ReactNode;
}

/** A read-only section of a page, such as a score or the weather. */
export function Card({ title, subtitle, action, children }: CardProps) {
  const s = useSharedStyles();
  const colors = useTheme();
  return (
    <View style={s.card}>
      {(title || action) && (
        <View style={s.cardHeader}>
          <View style={{ flexShrink: 1 }}>
            {title && (
              <Text role="heading" style={s.title}>
                {resolveText(title)}
              </Text>
            )}
          </View>
          {action && (
            <Pressable accessibilityRole="button" style={s.addScoreBtn} onPress={action.run}>
              {action.icon && <Icon name={action.icon} size={18} color={colors.stepByStepTitle} />}
              <Text style={s.addScoreBtnTxt}>{resolveText(action.text)}</Text>
            </Pressable>
          )}
        </View>
      )}
      {subtitle && <Text style={[s.subTitleTxt, { paddingTop: 0 }]}>{resolveText(subtitle)}</Text>}
      {children}
    </View>
  );
}
