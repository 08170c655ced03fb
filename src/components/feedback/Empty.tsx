/*
 * Fills a page or list that has nothing to show with an icon, a title and optional extras, or puts
 * a short note inside a page. Texts arrive as `DisplayText` and are resolved while rendering. The
 * full version is a scroll view even when its content is short, so that pull to refresh works on
 * an empty page too.
 */
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { column } from '@/theme/layoutMetrics';
import { styles, useTheme } from '@/theme/theme';
import { Button } from '../buttons/Button';
import { Icon, type IconName } from '../icons/Icon';
import { ScrollView } from '../layout/ScrollView';
import { useRefreshControl } from '../lists/useRefreshControl';
import { balanced } from '../text/balanced';
import { type DisplayText, resolveText } from '../text/displayText';

/**
 * The wording alone, apart from the behaviour, so that texts can be defined away from the
 * component that shows them.
 */
export interface EmptyTexts {
  title: DisplayText;
  content?: DisplayText;
  button?: DisplayText;
  icon?: IconName;
}
interface EmptyProps extends EmptyTexts {
  /**
   * The button needs both this and `button`; with one of them missing it is left out.
   */
  onPress?: () => void;
  disabled?: boolean;
  refreshing?: boolean;
  onRefresh?: () => void;
  /** Stands above the empty state, and scrolls with it. */
  top?: ReactNode;
  /** Other ways to begin, below the button. */
  children?: ReactNode;
}

/** The empty state of a list or page, with an optional button. */
export function Empty({
  title,
  content,
  button,
  icon = 'KolvaneLogo',
  onPress,
  disabled,
  top,
  children,
  ...refresh
}: EmptyProps) {
  const s = useStyles();
  const colors = useTheme();
  // `refresh` is what remains of the props after the named ones, which is `refreshing` and
  // `onRefresh`. A new prop has to be named in the parameters, or it ends up in there unnoticed.
  const refreshControl = useRefreshControl(refresh.refreshing, refresh.onRefresh);
  return (
    <ScrollView style={s.page} contentContainerStyle={s.scrolled} refreshControl={refreshControl}>
      {top}
      <View style={s.content}>
        <Icon name={icon} size={80} color={colors.emptyLogo} />
        <View style={s.texts}>
          <Text role="heading" {...balanced} style={s.title}>
            {resolveText(title)}
          </Text>
          {content && (
            <Text {...balanced} style={s.text}>
              {resolveText(content)}
            </Text>
          )}
        </View>
        {button && onPress && <Button text={button} disabled={disabled} onPress={onPress} />}
        {children}
      </View>
    </ScrollView>
  );
}

/** Says inside a page that a part of it has no rows yet. */
export function EmptyNote({ text }: { text: DisplayText }) {
  // Neither scrolls nor fills its parent, so it can stand between other parts of a page.
  const s = useStyles();
  return <Text style={s.note}>{resolveText(text)}</Text>;
}

/**
 * `flexGrow` lets short content fill the height and be centred, while long content still scrolls.
 * The bottom padding exceeds the top one by 72 - 24 = 48, which lifts the centred content by 24.
 */
const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  scrolled: { ...column, flexGrow: 1 },
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 24,
    paddingHorizontal: 32,
    paddingTop: 24,
    paddingBottom: 72,
  },
  texts: { gap: 12, maxWidth: 420 },
  title: { fontSize: 17, lineHeight: 24, fontWeight: '600', color: colors.primaryText, textAlign: 'center' },
  text: { fontSize: 15, lineHeight: 22, color: colors.secondaryText, textAlign: 'center' },
  note: { padding: 32, fontSize: 15, lineHeight: 22, color: colors.secondaryText, textAlign: 'center' },
}));
