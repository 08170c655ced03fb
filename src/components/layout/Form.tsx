import {
  type ComponentRef,
  createContext,
  Fragment,
  type ReactNode,
  type Ref,
  useCallback,
  useContext,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import { Platform, Text, View } from 'react-native';
import { movable } from '@/platform/animateNext';
import { column } from '@/theme/layoutMetrics';
import { styles } from '@/theme/theme';
import { HelpButton } from '../buttons/HelpButton';
import { LoadingSpinner } from '../feedback/LoadingSpinner';
import { useRefreshControl } from '../lists/useRefreshControl';
import { RowHeightContext } from '../rows/Row';
import { type DisplayText, resolveText } from '../text/displayText';
import { AboveKeyboard } from './AboveKeyboard';
import { ScrollView } from './ScrollView';

interface FormProps {
  /** Shows a spinner in place of the page. */
  busy?: boolean;
  /** Leaves no space below the content. */
  isFlush?: boolean;
  refreshing?: boolean;
  onRefresh?: () => void;
  ref?: Ref<ComponentRef<typeof ScrollView>>;
  children: ReactNode;
}

/** Scrolls a part of the form into view. */
export const RevealContext = createContext((_part: ComponentRef<typeof View>) => {});

const ScrollLockContext = createContext((_isLocked: boolean) => {});
/** For something inside a `Form` that is dragged: on iOS the page would scroll along with it. */
export const useScrollLock = () => useContext(ScrollLockContext);

/** Elsewhere the scroll view makes room for the keyboard itself. */
const KeyboardFrame = Platform.OS === 'android' ? AboveKeyboard : Fragment;

const REVEAL_MARGIN = 40;
/** What is wrong with a field stands below it, and both are to be seen. */
const FIELD_HEIGHT = 64;
const REVEAL_INTERVAL_MS = 500;

/** The scroll view of forms, settings pages and menus. Keeps the focused input above the keyboard. */
export function Form({ busy, isFlush, refreshing, onRefresh, ref, children }: FormProps) {
  const s = useStyles();
  const refreshControl = useRefreshControl(refreshing, onRefresh);
  const [isLocked, setLocked] = useState(false);
  const page = useRef<ComponentRef<typeof ScrollView>>(null);
  const offset = useRef(0);
  useImperativeHandle(ref, () => page.current!);
  const revealedAt = useRef(0);
  const reveal = useCallback((part: ComponentRef<typeof View>) => {
    if (Date.now() - revealedAt.current < REVEAL_INTERVAL_MS) return; // the first of several stays in view
    revealedAt.current = Date.now();
    const frame = page.current as unknown as ComponentRef<typeof View>;
    frame?.measureInWindow((_x, top, _width, height) =>
      part.measureInWindow((_partX, y) => {
        const isInView = y >= top + FIELD_HEIGHT && y < top + height - REVEAL_MARGIN;
        if (!isInView) page.current?.scrollTo({ y: offset.current + y - top - height / 2 });
      }),
    );
  }, []);
  if (busy) return <LoadingSpinner />;
  return (
    <KeyboardFrame>
      <ScrollView
        ref={page}
        scrollEventThrottle={100}
        onScroll={({ nativeEvent }) => {
          offset.current = nativeEvent.contentOffset.y;
        }}
        scrollEnabled={!isLocked}
        style={s.page}
        contentContainerStyle={[s.column, !isFlush && s.content]}
        refreshControl={refreshControl}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="interactive"
        automaticallyAdjustKeyboardInsets
      >
        <RevealContext value={reveal}>
          <ScrollLockContext value={setLocked}>{children}</ScrollLockContext>
        </RevealContext>
      </ScrollView>
    </KeyboardFrame>
  );
}

interface SectionProps {
  title?: DisplayText;
  note?: DisplayText;
  /** Uses the smaller row height of menus. */
  menu?: boolean;
  onHelp?: () => void;
  children?: ReactNode;
}

/** A group of rows with an optional heading and footnote. */
export function Section({ title, note, menu, onHelp, children }: SectionProps) {
  const s = useStyles();
  return (
    <View style={s.section} {...movable}>
      {title && (
        <View style={s.head}>
          <Text role="heading" style={[s.title, !onHelp && s.wholeLine]}>
            {resolveText(title)}
          </Text>
          {onHelp && <HelpButton of={title} onPress={onHelp} />}
        </View>
      )}
      <View style={s.rows}>
        <RowHeightContext value={menu ? 48 : 60}>{children}</RowHeightContext>
      </View>
      {note && <Note>{resolveText(note)}</Note>}
    </View>
  );
}

/** Small print between or below sections. */
export function Note({ children }: { children: ReactNode }) {
  const s = useStyles();
  return <Text style={s.note}>{children}</Text>;
}

const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  column,
  content: { paddingBottom: 48 },
  section: { marginTop: 16 },
  head: { flexDirection: 'row', alignItems: 'center', minHeight: 36, paddingLeft: 16 },
  title: {
    flexShrink: 1,
    paddingVertical: 6,
    fontSize: 14,
    lineHeight: 20,
    fontWeight: '600',
    color: colors.secondaryText,
  },
  wholeLine: { paddingRight: 16 },
  rows: { overflow: 'hidden' }, // clips the first row's top border
  note: { fontSize: 12, lineHeight: 17, color: colors.secondaryText, marginHorizontal: 16, marginTop: 8 },
}));
