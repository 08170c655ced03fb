/*
 * Draws a screen's top bar: buttons on the left, a title that shrinks to fit, and buttons on the
 * right. `TopBar` redraws whenever the screen's `bar` changes, and turns each entry into an icon,
 * text, logo or badge button. Icon and text buttons send the host a handler's name together with
 * the screen. The title's size is estimated from text widths before layout, so the numbers in that
 * calculation must agree with the styles at the end.
 */
import { useSyncExternalStore } from 'react';
import { Pressable, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { IconButton } from '@/components/buttons/IconButton';
import type { IconName } from '@/components/icons/Icon';
import { TeamLogo } from '@/components/icons/TeamLogo';
import { useIsNarrow } from '@/components/rows/Row';
import { type TextKey, t } from '@/i18n/t';
import type { BarButton, BarIcon, TopBarHandlers } from '@/navigation/useTopBar';
import { useStore } from '@/store/kit/hooks';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles, useTheme } from '@/theme/theme';
import { useObservable } from '@/utils/observable';
import { BOLD_WIDTH, isJapaneseCharacter, textWidth } from '@/utils/text';
import { useHost } from '../host/HostContext';
import type { ScreenInstance } from '../host/screenInstance';
import { AnimatedTeamLogo } from './AnimatedTeamLogo';
import { type BadgeRoute, RightButton } from './RightButton';

/** Each icon button's icon, accessibility label and handler. */
const icons: Record<Exclude<BarIcon, BadgeRoute | 'drawer' | 'teamLogo'>, [IconName, TextKey, keyof TopBarHandlers]> = {
  back: ['arrow-back', 'label.back', 'onPressBack'],
  close: ['close', 'label.close', 'onPressClose'],
  kebabMenu: ['more-vert', 'label.more', 'onPressMenu'],
  meatballsMenu: ['more-horiz', 'label.more', 'onPressMenu'],
  share: ['share', 'share', 'onPressShare'],
  download: ['download', 'download', 'onPressDownload'],
  search: ['search', 'label.search', 'onPressSearch'],
  settings: ['settings', 'settings', 'onPressSettings'],
  help: ['help-outline', 'label.help', 'onPressHelp'],
};

const ICON_WIDTH = 48;
/**
 * The bar's padding of 4 and the title's margin of 12, each on both sides: 2 * 4 + 2 * 12 = 32.
 */
const MARGINS = 32;
const MIN_TITLE_SIZE = 13;
/**
 * Two lines hold a long title. A word that is too long for one makes it smaller still, while it can be read; Japanese
 * breaks anywhere.
 */
function sizeOfTitle(title: string, room: number, isNarrow: boolean) {
  // Undefined leaves the size of 20 from the `title` style in force. Counting with 21 keeps a
  // little spare: a title 10 wide needs a room of 210.
  if (21 * textWidth(title) <= room) return undefined;
  // The lookahead splits before each character from U+2E80 on without removing it, so each one
  // counts as a word.
  const words = title.split(/\s|(?=[\u2e80-\uffff])/);
  // The largest size at which the widest word fits on one line: 16 for a room of 200 and a word
  // 12.5 wide.
  const fitting = Math.floor(room / Math.max(...words.map(textWidth)));
  let fontSize = Math.max(MIN_TITLE_SIZE, Math.min(17, fitting));
  // A smaller size makes the same room hold more letters: 208 holds 13 at size 16, but 16 at size
  // 13.
  while (isNarrow && fontSize > MIN_TITLE_SIZE && countLines(words, room / fontSize) > 2) fontSize--;
  return { fontSize, lineHeight: fontSize + 3 };
}
/** The room is in letters that are as wide as they are high. */
function countLines(words: string[], room: number) {
  let [lines, line] = [0, room];
  for (const word of words) {
    const width = textWidth(word);
    [lines, line] = line + width > room ? [lines + 1, width] : [lines, line + width];
    if (word < '\u2e80') line += textWidth(' ');
  }
  return lines;
}
/**
 * A text button takes two paddings of 12, plus 15 per letter width, a little above its font size
 * of 14. A label 4 wide at scale 1 takes 24 + 60 = 84.
 */
const buttonWidth = (it: BarButton, scale: number) =>
  typeof it === 'object' ? 24 + 15 * textWidth(t(it.text).toUpperCase()) * scale : ICON_WIDTH;

export function TopBar({ screen, hasBack }: { screen: ScreenInstance; hasBack: boolean }) {
  const s = useStyles();
  const host = useHost();
  const { navigationTitle } = useTheme();
  const bar = useSyncExternalStore(screen.bar.watch, screen.bar.get);
  const isCovered = !!useObservable(screen.cover);
  const team = useStore(({ currentTeam }) => currentTeam.name);
  const { top } = useSafeAreaInsets();
  const { width, fontScale } = useWindowDimensions();
  const isNarrow = useIsNarrow();
  // Stands below all hooks, so that hiding the bar doesn't change how many of them run.
  if (bar.hidden) return null;
  const color = bar.isBlack ? '#ffffff' : navigationTitle;
  const icon = ([name, label, press]: [IconName, TextKey, keyof TopBarHandlers]) => (
    <IconButton key={name} icon={name} name={t(label)} color={color} onPress={() => host.press(press, screen)} />
  );
  const button = (it: BarButton) => {
    if (typeof it === 'object')
      return (
        <TextButton
          key={it.text}
          {...it}
          disabled={it.disabled || isCovered}
          isReady={bar.hasAction}
          onPress={() => host.press('onPressAction', screen)}
        />
      );
    if (it === 'drawer') return <AnimatedTeamLogo key={it} />;
    if (it === 'teamLogo') return <LogoButton key={it} onPress={() => host.press('onPressAction', screen)} />;
    if (it === 'todos' || it === 'notifications' || it === 'chatRooms') return <RightButton key={it} route={it} />;
    return icon(icons[it]);
  };
  const title = screen.route.key === 'feed' && team ? team : bar.title;
  // An empty `left` array also replaces the back arrow; only a missing one falls back to
  // `hasBack`.
  const left = bar.left?.map(button) ?? (hasBack && icon(icons.back));
  const leftWidth = (bar.left?.length ?? Number(hasBack)) * ICON_WIDTH;
  const scale = Math.min(fontScale, maxTextScale.fixed);
  // Large text has no room to spare. Japanese letters are as wide in bold.
  const reserve = (fontScale > 1 || isNarrow) && !isJapaneseCharacter(title ?? '') ? BOLD_WIDTH : 1;
  // With a width of 360, a back arrow and one icon on the right, this is 360 - 48 - 32 - 48 = 232.
  // It is divided by `scale` below because the text is enlarged only after its size is chosen.
  const room = (bar.right ?? []).reduce((rest, it) => rest - buttonWidth(it, scale), width - leftWidth - MARGINS);
  return (
    <View role="banner" style={[s.bar, { minHeight: 56 + top, paddingTop: top }, bar.isBlack && s.black]}>
      {left}
      <Text
        role="heading"
        numberOfLines={2}
        maxFontSizeMultiplier={maxTextScale.fixed}
        style={[s.title, { color }, sizeOfTitle(title ?? '', room / scale / reserve, isNarrow)]}
      >
        {title}
      </Text>
      {bar.right?.map(button)}
    </View>
  );
}

interface TextButtonProps {
  text: TextKey;
  disabled?: boolean;
  /** The screen has loaded and takes the tap. */
  isReady?: boolean;
  onPress: () => void;
}
/**
 * Until `isReady`, presses are ignored but the label keeps its full opacity. Only `disabled` fades
 * it, which `TopBar` also sets while the screen is covered.
 */
function TextButton({ text, disabled, isReady, onPress }: TextButtonProps) {
  const s = useStyles();
  return (
    <Pressable
      accessibilityRole="button"
      disabled={disabled || !isReady}
      style={({ pressed }) => [s.button, pressed && s.pressed]}
      onPress={onPress}
    >
      <Text numberOfLines={1} maxFontSizeMultiplier={maxTextScale.fixed} style={[s.action, disabled && s.disabled]}>
        {t(text).toUpperCase()}
      </Text>
    </Pressable>
  );
}

/** Opens the team's public profile. */
function LogoButton({ onPress }: { onPress: () => void }) {
  const s = useStyles();
  const { id, name, logo } = useStore(({ currentTeam }) => currentTeam);
  // Without a team id nothing is drawn, though `TopBar` still counts 48 for the button.
  if (!id) return null;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('teamProfile.title')}
      style={s.button}
      onPress={onPress}
    >
      <TeamLogo logo={logo} name={name} size={32} />
    </Pressable>
  );
}

const useStyles = styles((colors) => ({
  bar: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 4, backgroundColor: colors.navigation },
  black: { backgroundColor: '#000000' },
  title: { flex: 1, marginHorizontal: 12, fontSize: 20, lineHeight: 24, fontWeight: '700' },
  button: { minWidth: 48, height: 48, paddingHorizontal: 12, alignItems: 'center', justifyContent: 'center' },
  action: { fontSize: 14, fontWeight: '700', color: colors.navigationText },
  pressed: { opacity: 0.6 },
  disabled: { opacity: 0.4 },
}));
