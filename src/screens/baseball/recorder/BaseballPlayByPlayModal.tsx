/*
 * Shows the recorder of one game: a bar on top, a content area and a row of tabs below. The outer
 * component overrides the visibility context, and the inner one loads the game, keeps what is half
 * entered and holds the index of the selected tab. As long as useRecordedGame returns a
 * placeholder, that takes the place of the tab contents. The first tab stays mounted behind the
 * others, which are mounted anew at each opening, and a cover lies over the content while the
 * store is busy.
 */
import { type ReactNode, useContext, useEffect, useMemo, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { IconButton } from '@/components/buttons/IconButton';
import { Icon, type IconName } from '@/components/icons/Icon';
import { Hideable } from '@/components/layout/Hideable';
import { NavigationBar } from '@/components/layout/NavigationBar';
import { openMenu } from '@/components/menus/menu';
import { type TextKey, t } from '@/i18n/t';
import { useIsFocused } from '@/navigation/focus';
import type { Screen, ScreenContext, ScreenProps } from '@/navigation/screen';
import { useOwnForm } from '@/navigation/useOwnForm';
import { useTopBar } from '@/navigation/useTopBar';
import { isAnimation, isRecorderBusy } from '@/store/baseball/baseballPlaysState';
import { useStore, VisibilityContext } from '@/store/kit/hooks';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles, useTheme } from '@/theme/theme';
import { BaseballPlayByPlayStats } from './BaseballPlayByPlayStats';
import { BaseballPlayByPlayScore } from './field/BaseballPlayByPlayScore';
import { FieldInViewContext } from './field/FieldInViewContext';
import { GameCounts } from './GameCounts';
import { BaseballPlayByPlayLineups } from './lineups/BaseballPlayByPlayLineups';
import { RecordedPlays } from './plays/BaseballPlayByPlayPlays';
import { recorderMenu } from './recorderMenu';
import { useRecordedGame } from './useRecordedGame';

interface TabProps extends ScreenContext {
  gameId: number;
}
/**
 * A tab is rendered through a function rather than stored as an element, because it needs the game
 * and the screen context that are known only when the recorder is open.
 */
interface RecorderTab {
  label: TextKey;
  /** Missing where the bar shows the state of the game. */
  title?: TextKey;
  icon: IconName;
  render: (props: TabProps) => ReactNode;
}

/**
 * The order matters: TabContents keeps index 0 mounted and tells it whether it is in view, and the
 * recorder opens on it. Another entry moved to the front would get that treatment instead of the
 * field. The labels serve as React keys in the tab bar, so they must differ.
 */
const tabs: readonly RecorderTab[] = [
  { label: 'score', icon: 'sports-baseball', render: (props) => <BaseballPlayByPlayScore {...props} /> },
  {
    label: 'myTeam',
    title: 'baseballPlayByPlayLineups',
    icon: 'people',
    render: (props) => <BaseballPlayByPlayLineups {...props} side="us" />,
  },
  {
    label: 'opponent',
    title: 'baseballPlayByPlayOpponentLineups',
    icon: 'people-outline',
    render: (props) => <BaseballPlayByPlayLineups {...props} side="opponent" />,
  },
  {
    label: 'plays',
    title: 'baseballPlayByPlayPlays',
    icon: 'format-list-bulleted',
    render: (props) => <RecordedPlays {...props} />,
  },
  {
    label: 'baseballStats',
    title: 'baseballPlayByPlayStats',
    icon: 'equalizer',
    render: (props) => <BaseballPlayByPlayStats {...props} />,
  },
];

/**
 * The recorder of a baseball or softball game, over its score page. Each play's reply brings what it shows. If the score
 * and the event followed each play too, the next one would have to wait on a slow network.
 */
export const BaseballPlayByPlayModal: Screen<{ gameId: number }> = (props) => {
  // Recorder is a component of its own because a context is read from the nearest provider above
  // the caller. Hooks called here would still get the outer value.
  const visibility = useContext(VisibilityContext);
  // The other fields of the outer context are kept, and isInView answers false for everything
  // below. The memo keeps the object the same between renders, so its consumers are not rendered
  // again without a change.
  const withoutReloads = useMemo(() => ({ ...visibility, isInView: () => false }), [visibility]);
  return (
    <VisibilityContext value={withoutReloads}>
      <Recorder {...props} />
    </VisibilityContext>
  );
};

function Recorder({ route: { gameId }, ...context }: ScreenProps<{ gameId: number }>) {
  const s = useStyles();
  const { navigationText } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const { isSent, layer } = useStore(({ baseballPlays }) => {
    const { subject, loadedLastPlay, pitchings, layer } = baseballPlays;
    const isLoaded = subject === gameId && loadedLastPlay;
    // True when the loaded plays belong to this game, no counted pitches are left, and the open
    // layer, if there is one, is just an animation. With two pitches counted it is false, and
    // keepSaved is not called.
    return { isSent: isLoaded && !pitchings.length && (!layer || isAnimation(baseballPlays)), layer };
  });
  // The pitches that are counted, and a play that is half entered.
  const { keepSaved } = useOwnForm(['baseballPlays'], { isOnDevice: true, sendsUncovered: true });
  // biome-ignore lint/correctness/useExhaustiveDependencies: the end of a sent play's animation changes the slice too
  useEffect(() => {
    if (isSent) keepSaved();
  }, [isSent, layer, keepSaved]);
  const placeholder = useRecordedGame(context, gameId);
  const [selected, setSelected] = useState(0);
  // The index comes only from mapping over tabs, so it is always in range. The first tab has no
  // title, and GameCounts fills the bar there once the placeholder is gone.
  const { title } = tabs[selected]!;
  // Shared by the back action and the more button, so going back offers the menu instead of
  // leaving the recorder at once.
  const openRecorderMenu = () => openMenu(recorderMenu(context, gameId));
  useTopBar({ hidden: true, onPressBack: openRecorderMenu });
  return (
    <View style={s.page}>
      <NavigationBar
        title={title && t(title)}
        right={<IconButton icon="more-vert" name={t('label.more')} color={navigationText} onPress={openRecorderMenu} />}
      >
        {!title && !placeholder && <GameCounts />}
      </NavigationBar>
      <View style={s.content}>
        {placeholder ?? <TabContents selected={selected} gameId={gameId} {...context} />}
        <BusyCover />
      </View>
      <View role="tablist" style={[s.tabBar, { paddingBottom: bottom }]}>
        {tabs.map(({ label, icon }, i) => (
          <TabButton key={label} label={label} icon={icon} isSelected={i === selected} onPress={() => setSelected(i)} />
        ))}
      </View>
    </View>
  );
}

/** The field stays as it is while another tab is shown. */
function TabContents({ selected, ...props }: TabProps & { selected: number }) {
  // Both conditions are needed: a screen pushed on top takes the focus but leaves the first tab
  // selected, and another tab hides the field without taking the focus.
  const isFocused = useIsFocused();
  return (
    <>
      <Hideable isHidden={selected !== 0} style={StyleSheet.absoluteFill}>
        <FieldInViewContext value={isFocused && selected === 0}>{tabs[0]!.render(props)}</FieldInViewContext>
      </Hideable>
      {selected !== 0 && <LoadedTab key={selected} selected={selected} {...props} />}
    </>
  );
}

/** Loads what it shows each time it opens, and again when the menu has ended the half inning. */
function LoadedTab({ selected, ...props }: TabProps & { selected: number }) {
  // Used as a key, so a new id remounts the contents. When it goes from 41 to 42, effects that
  // load on mount run again, such as the refresh in BaseballPlayByPlayStats, and the tab's local
  // state is lost.
  const lastPlayId = useStore(({ baseballPlays }) => baseballPlays.lastPlay.current.id);
  return (
    <View key={lastPlayId} style={{ flex: 1 }}>
      {tabs[selected]!.render(props)}
    </View>
  );
}

/**
 * While a play is undone or redone, a half inning ended or a player replaced, the field still shows the situation before. What
 * was entered there would overtake that.
 */
function BusyCover() {
  const s = useStyles();
  // Being busy is not enough for the cover: it stays away while creating, played and play are all
  // set. If one of the three is missing, a busy recorder is covered.
  const isBusy = useStore((state) => {
    const { creating, played, play } = state.baseballPlays;
    return isRecorderBusy(state) && !(creating && played && play);
  });
  return (
    isBusy && (
      <View style={s.cover}>
        <ActivityIndicator size="large" color="white" />
      </View>
    )
  );
}

interface TabButtonProps {
  label: TextKey;
  icon: IconName;
  isSelected: boolean;
  onPress: () => void;
}

function TabButton({ label, icon, isSelected, onPress }: TabButtonProps) {
  const s = useStyles();
  const colors = useTheme();
  const color = isSelected ? colors.mainText : colors.hintText;
  // Below 360 points the label drops to size 10 and ignores the system's text size, so that it has
  // a chance to fit its share of the row. At exactly 360 it keeps size 11 and scales up to the
  // fixed limit.
  const isNarrow = useWindowDimensions().width < 360;
  return (
    <Pressable role="tab" aria-selected={isSelected} aria-label={t(label)} style={s.tab} onPress={onPress}>
      <Icon name={icon} color={color} allowFontScaling={false} />
      <Text
        numberOfLines={1}
        allowFontScaling={!isNarrow}
        maxFontSizeMultiplier={maxTextScale.fixed}
        style={[s.tabText, isNarrow && s.smallText, { color }]}
      >
        {t(label)}
      </Text>
    </Pressable>
  );
}

/**
 * The cover fills just the content view that it is rendered in, so the navigation bar and the tabs
 * can still be pressed while the store is busy.
 */
const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  content: { flex: 1 },
  cover: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
  tabBar: { flexDirection: 'row', borderTopWidth: 1, borderTopColor: colors.divider, backgroundColor: colors.tabBar },
  tab: { flex: 1, height: 50, alignItems: 'center', justifyContent: 'center', gap: 1, outlineOffset: -3 },
  tabText: { fontSize: 11 },
  smallText: { fontSize: 10 },
}));
