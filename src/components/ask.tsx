// Questions and short messages over whatever is shown. Callable from anywhere.
import { useSyncExternalStore } from 'react';
import { Modal, Pressable, ScrollView, Text, View } from 'react-native';
import { type TextKey, t } from '@/i18n/t';
import { styles, useTheme } from '@/theme/theme';
import { Icon } from './Icon';

export interface Choice {
  text: string;
  run: () => void;
  selected?: boolean;
  danger?: boolean;
}
interface Shown {
  title?: string;
  message?: string;
  choices?: Choice[];
  box?: boolean;
}

let question: Shown | undefined;
let message = '';
const listeners = new Set<() => void>();
const show = () => {
  for (const listener of listeners) listener();
};
const ask = (next?: Shown) => {
  question = next;
  show();
};

// One of several things to do or to pick.
export const choose = (title: string, choices: Choice[]) => ask({ title, choices });
// "Are you sure?"
export const confirm = (text: string, run: () => void) =>
  ask({
    box: true,
    title: t('confirmation'),
    message: text,
    choices: [
      { text: t('cancel'), run: () => {} },
      { text: t('ok'), run },
    ],
  });
export const alert = (text: string) => ask({ box: true, message: text, choices: [{ text: t('ok'), run: () => {} }] });
export function snackbar(key: TextKey, ms = 2000) {
  message = t(key);
  show();
  setTimeout(() => {
    message = '';
    show();
  }, ms);
}

const subscribe = (listener: () => void) => {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
};

export function Questions() {
  const s = useStyles();
  const colors = useTheme();
  const now = useSyncExternalStore(subscribe, () => question);
  const said = useSyncExternalStore(subscribe, () => message);
  const close = () => ask();
  const row = ({ text, run, selected, danger }: Choice) => (
    <Pressable
      key={text}
      accessibilityRole="button"
      accessibilityState={{ selected }}
      style={({ pressed }) => [now?.box ? s.button : s.choice, pressed && s.pressed]}
      onPress={() => {
        close();
        run();
      }}
    >
      <Text style={[s.text, now?.box && s.strong, danger && s.danger]}>{text}</Text>
      {selected && <Icon name="check" color={colors.mainColor} />}
    </Pressable>
  );
  return (
    <>
      <Modal visible={!!now} transparent animationType="fade" onRequestClose={close}>
        <Pressable accessible={false} style={[s.veil, now?.box && s.centre]} onPress={close}>
          <View role="dialog" aria-modal style={now?.box ? s.box : s.sheet} onStartShouldSetResponder={() => true}>
            {now?.title ? <Text style={s.title}>{now.title}</Text> : null}
            {now?.message ? <Text style={s.message}>{now.message}</Text> : null}
            {now?.box ? (
              <View style={s.buttons}>{now.choices?.map(row)}</View>
            ) : (
              <ScrollView style={{ maxHeight: 400 }}>{now?.choices?.map(row)}</ScrollView>
            )}
          </View>
        </Pressable>
      </Modal>
      {said ? (
        <View style={s.bar}>
          <Text role="status" style={s.said}>
            {said}
          </Text>
        </View>
      ) : null}
    </>
  );
}

const useStyles = styles((colors) => ({
  veil: { flex: 1, backgroundColor: colors.overlay, justifyContent: 'flex-end' },
  centre: { justifyContent: 'center', alignItems: 'center', padding: 32 },
  sheet: {
    backgroundColor: colors.content,
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    paddingTop: 20,
    paddingBottom: 24,
  },
  box: {
    width: '100%',
    maxWidth: 320,
    backgroundColor: colors.content,
    borderRadius: 12,
    paddingTop: 20,
    paddingBottom: 8,
  },
  title: { fontSize: 17, fontWeight: '700', color: colors.primaryText, paddingHorizontal: 24, paddingBottom: 8 },
  message: { fontSize: 15, lineHeight: 22, color: colors.secondaryText, paddingHorizontal: 24, paddingBottom: 12 },
  choice: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 24,
  },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', paddingHorizontal: 8 },
  button: {
    minHeight: 44,
    minWidth: 64,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 8,
  },
  pressed: { backgroundColor: colors.selectedRow },
  text: { fontSize: 16, color: colors.primaryText },
  strong: { fontWeight: '700', color: colors.mainColor },
  danger: { color: colors.errorText },
  bar: {
    position: 'absolute',
    left: 16,
    right: 16,
    bottom: 32,
    backgroundColor: colors.toastBackgroundColor,
    borderRadius: 8,
    padding: 16,
  },
  said: { color: colors.toastTextColor, fontSize: 14 },
}));
