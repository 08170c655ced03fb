// The generic components in their states. In development builds only: /gallery?page=rows&theme=kolvane-light&lang=ja
import { type ReactNode, Suspense, use, useState } from 'react';
import { Pressable, Text, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { SafeAreaProvider, useSafeAreaInsets } from 'react-native-safe-area-context';
import { DialogHost } from '@/components/dialogs/dialogs';
import { ScrollView } from '@/components/layout/ScrollView';
import { MenuHost } from '@/components/menus/menu';
import { langs, loadTranslations } from '@/i18n/t';
import { iconsReady } from '@/img/icons/iconSets';
import { configureStore } from '@/store';
import { StoreContext, useAppStore, useStore } from '@/store/kit/hooks';
import { styles, ThemeContext } from '@/theme/theme';
import { themeConfig } from '@/theme/themes';
import { Buttons } from './Buttons';
import { Colours } from './Colours';
import { Agendas, Days } from './Days';
import { Dialogs } from './Dialogs';
import { Displays } from './Displays';
import { Errors } from './Errors';
import { Icons } from './Icons';
import { Inputs } from './Inputs';
import { Media } from './Media';
import { Overlays } from './Overlays';
import { People } from './People';
import { Pictures } from './Pictures';
import { Reordering } from './Reordering';
import { Rows } from './Rows';
import { SmallComponents } from './SmallComponents';
import { States } from './States';
import { Tabbed } from './Tabbed';
import { Video } from './Video';

/**
 * The keys do double duty: each is the value that "page" takes in the address and the label of a
 * button in the bar, in this order. A name that isn't here falls back to Rows in Themed, so a
 * mistyped page shows rows and no error.
 */
const pages: Record<string, () => ReactNode> = {
  rows: Rows,
  inputs: Inputs,
  buttons: Buttons,
  people: People,
  states: States,
  tabs: Tabbed,
  displays: Displays,
  days: Days,
  agenda: Agendas,
  reordering: Reordering,
  small: SmallComponents,
  dialogs: Dialogs,
  overlays: Overlays,
  media: Media,
  video: Video,
  errors: Errors,
  icons: Icons,
  pictures: Pictures,
  colours: Colours,
};

/**
 * Read once, when the module loads. Where there is no location, the search is undefined and the
 * query stays empty, so the defaults below apply.
 */
const query = new URLSearchParams(globalThis.location?.search);

/**
 * Builds the store and waits for the texts and the icons together before anything is drawn.
 * Started suspends on this promise, so the pages can call t() in their first render. The title in
 * the event form starts as an empty string, which the input page then edits.
 */
async function start() {
  const store = configureStore();
  await Promise.all([loadTranslations(query.get('lang') ?? 'en'), iconsReady]);
  store.actions.setTheme(query.get('theme') ?? undefined);
  store.actions.change('event.formData.title', '');
  return store;
}

export function Gallery() {
  // The function itself is passed, not its result, so React calls it for the first state and keeps
  // that promise for later renders. The state has to live here, above Suspense: a component that
  // suspends before it has mounted loses its state, so inside Started each retry would begin a new
  // start and never settle.
  const [started] = useState(start);
  return (
    <Suspense>
      <Started started={started} />
    </Suspense>
  );
}

/**
 * Unwraps the promise with use(), which suspends up to the boundary in Gallery until the store is
 * ready. The store's hooks work from here down, and that is why Themed is a component of its own.
 */
function Started({ started }: { started: ReturnType<typeof start> }) {
  return (
    <GestureHandlerRootView style={{ flex: 1 }}>
      <SafeAreaProvider>
        <StoreContext value={use(started)}>
          <Themed />
        </StoreContext>
      </SafeAreaProvider>
    </GestureHandlerRootView>
  );
}

/**
 * The address gives the first language and page; later choices stay in this state and aren't
 * written back. A new language changes the key of Background, which remounts the bar and the page
 * so that they read their texts again. The page has its own key and starts with fresh state at
 * each switch. "bare" in the query, even without a value, leaves out the bar.
 */
function Themed() {
  const [lang, setLang] = useState(query.get('lang') ?? 'en');
  const [page, setPage] = useState(query.get('page') ?? 'rows');
  const Page = pages[page] ?? Rows;
  return (
    <ThemeContext value={useStore((state) => state.styles.theme)}>
      <Background key={lang}>
        {!query.has('bare') && <Bar page={page} onPage={setPage} lang={lang} onLang={setLang} />}
        <Page key={page} />
      </Background>
      <DialogHost />
      <MenuHost />
    </ThemeContext>
  );
}

/**
 * Takes its styles below ThemeContext. Themed can't do this itself, because a context read there
 * gives the value from above its own provider.
 */
function Background({ children }: { children: ReactNode }) {
  const s = useStyles();
  return <View style={s.page}>{children}</View>;
}

interface BarProps {
  page: string;
  onPage: (page: string) => void;
  lang: string;
  onLang: (lang: string) => void;
}

function Bar({ page, onPage, lang, onLang }: BarProps) {
  const s = useStyles();
  const { actions } = useAppStore();
  const { top } = useSafeAreaInsets();
  const theme = useStore((state) => state.styles.currentTheme);
  // The text is label and React key at once, so names must be unique within each mapped list.
  const choice = (text: string, chosen: boolean, run: () => void) => (
    <Pressable key={text} accessibilityRole="button" style={s.choice} onPress={run}>
      <Text style={[s.text, chosen && s.chosen]}>{text}</Text>
    </Pressable>
  );
  // The language is loaded first and reported afterwards; the other way round, the remount in
  // Themed could draw before the new texts are there. A theme goes through the store instead, and
  // its underline follows from currentTheme.
  return (
    <View style={[s.bar, { paddingTop: top }]}>
      <ScrollView horizontal showsHorizontalScrollIndicator={false}>
        {Object.keys(pages).map((name) => choice(name, name === page, () => onPage(name)))}
      </ScrollView>
      <ScrollView horizontal showsHorizontalScrollIndicator={false}>
        {themeConfig.map(({ themeName }) => choice(themeName, themeName === theme, () => actions.setTheme(themeName)))}
        {langs.map((name) => choice(name, name === lang, () => void loadTranslations(name).then(() => onLang(name))))}
      </ScrollView>
    </View>
  );
}

const useStyles = styles((colors) => ({
  page: { flex: 1, backgroundColor: colors.background },
  bar: { backgroundColor: colors.navigation },
  choice: { minHeight: 44, paddingHorizontal: 12, justifyContent: 'center' },
  text: { fontSize: 14, color: colors.navigationText },
  chosen: { fontWeight: '700', textDecorationLine: 'underline' },
}));
