// Dialogs and action sheets, the same on phones and in the browser. They close when the screen under them goes, so
// open one after navigating, not before.

import type { ReactNode } from 'react';
import { useContext, useRef, useState } from 'react';
import { Pressable, type PressableInstance, Text, View } from 'react-native';
import { t } from '@/i18n/t';
import { styles, useTheme } from '@/theme/theme';
import { shortId } from '@/utils/ids';
import { createObservable, useObservable } from '@/utils/observable';
import { BottomModal, SheetScroll } from './dialogs/BottomModal';
import { ModalBox } from './dialogs/ModalBox';
import { Icon, type IconName } from './Icon';
import { selectedButtonProps } from './selectedButtonProps';
import { SnackbarHost } from './snackbar';
import { say, type Words } from './words';

export { snackbar } from './snackbar';

export interface Choice {
  text: string;
  run: () => unknown;
  icon?: IconName;
  /** In lists to choose from: the present value. */
  selected?: boolean;
  danger?: boolean;
}
interface Dialog {
  id: string;
  image?: ReactNode;
  title?: string;
  message?: string;
  choices: readonly Choice[];
  /** A box in the middle with buttons; else a sheet of rows at the lower edge. */
  isBox?: boolean;
}

const dialogs = createObservable<readonly Dialog[]>([]);

/** Returns a function that closes the dialog again. */
function openDialog(dialog: Omit<Dialog, 'id'>) {
  const id = shortId();
  dialogs.set([...dialogs.get(), { ...dialog, id }]);
  return () => drop(id);
}
const drop = (id: string) => dialogs.set(dialogs.get().filter((dialog) => dialog.id !== id));
const isStillOpen = (id: string) => dialogs.get().some((dialog) => dialog.id === id);

/** Closes all dialogs and action sheets without running any of their choices. */
export function closeDialogs() {
  if (dialogs.get().length) dialogs.set([]);
}

/** One of several things to do, or to pick. What was chosen runs when the sheet has gone. */
export const choose = (title: string, choices: readonly Choice[], message?: string) =>
  openDialog({ title, message, choices });

interface ConfirmOptions {
  title?: Words;
  yes?: Words;
  no?: Words;
  /** What follows can't be taken back. */
  danger?: boolean;
  onNo?: () => unknown;
}
/** "Are you sure?" */
export const confirm = (text: string, run: () => unknown, options: ConfirmOptions = {}) =>
  openDialog({
    isBox: true,
    title: say(options.title ?? 'confirmation'),
    message: text,
    choices: [
      { text: say(options.no ?? 'cancel'), run: () => options.onNo?.() },
      { text: say(options.yes ?? 'ok'), run, danger: options.danger },
    ],
  });

/** Says something that the user has to have seen. */
export const alert = (text: string, title?: string, run: () => unknown = () => {}, image?: ReactNode) =>
  openDialog({ isBox: true, image, title, message: text, choices: [{ text: t('ok'), run }] });

/** Where dialogs and snackbars appear; the app has one. */
export function Questions() {
  return (
    <>
      {useObservable(dialogs).map((dialog) =>
        dialog.isBox ? <Box key={dialog.id} {...dialog} /> : <Sheet key={dialog.id} {...dialog} />,
      )}
      <SnackbarHost />
    </>
  );
}

function Sheet({ id, title = '', message, choices }: Dialog) {
  const s = useStyles();
  return (
    <BottomModal name={title} onClosed={() => drop(id)}>
      {(close) => (
        <>
          {title ? (
            <Text role="heading" style={s.title}>
              {title}
            </Text>
          ) : null}
          {message ? <Text style={s.message}>{message}</Text> : null}
          {choices.map((choice, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: two choices may read the same, and the list never changes
            <ChoiceLine key={index} {...choice} onPress={() => close(choice.run)} />
          ))}
          <Pressable
            accessibilityRole="button"
            style={({ pressed }) => [s.choice, s.cancel, pressed && s.pressed]}
            onPress={() => close()}
          >
            <Text style={[s.text, s.quiet]}>{t('cancel')}</Text>
          </Pressable>
        </>
      )}
    </BottomModal>
  );
}

function ChoiceLine({ text, icon, selected, danger, onPress }: Choice & { onPress: () => void }) {
  const s = useStyles();
  const colors = useTheme();
  const scrollTo = useContext(SheetScroll);
  const line = useRef<PressableInstance>(null);
  const show = (y: number) => {
    scrollTo(y - ABOVE);
    line.current?.focus(); // else the first line takes it, and scrolls back
  };
  return (
    <Pressable
      ref={line}
      accessibilityRole="button"
      {...selectedButtonProps(selected)}
      style={({ pressed }) => [s.choice, pressed && s.pressed]}
      onLayout={selected ? ({ nativeEvent }) => show(nativeEvent.layout.y) : undefined}
      onPress={onPress}
    >
      {icon && <Icon name={icon} color={danger ? colors.errorText : colors.secondaryText} />}
      <Text style={[s.text, danger && s.danger]}>{text}</Text>
      {selected && <Icon name="check" color={colors.mainText} />}
    </Pressable>
  );
}
/** What stays in sight above the present value of a long list. */
const ABOVE = 160;

function Box({ id, image, title = '', message, choices }: Dialog) {
  const s = useStyles();
  const [isOpen, setOpen] = useState(true);
  const first = choices[0]!; // the way out: "Cancel", or "OK" where there is nothing to decide
  const close = ({ run }: Choice) => {
    if (!isOpen || !isStillOpen(id)) return; // a second tap while it fades out
    setOpen(false);
    run();
  };
  return (
    <ModalBox isOpen={isOpen} image={image} title={title} onClose={() => close(first)} onClosed={() => drop(id)}>
      {message ? <Text style={s.words}>{message}</Text> : null}
      <View style={s.buttons}>
        {choices.map((choice) => (
          <Pressable
            key={choice.text}
            accessibilityRole="button"
            style={({ pressed }) => [s.button, pressed && s.pressed]}
            onPress={() => close(choice)}
          >
            <Text style={[s.buttonText, choice.danger && s.danger, choice === first && choices.length > 1 && s.quiet]}>
              {choice.text}
            </Text>
          </Pressable>
        ))}
      </View>
    </ModalBox>
  );
}

const useStyles = styles((colors) => ({
  title: {
    fontSize: 16,
    lineHeight: 22,
    fontWeight: '700',
    color: colors.primaryText,
    paddingHorizontal: 24,
    paddingBottom: 8,
  },
  message: { fontSize: 14, lineHeight: 20, color: colors.secondaryText, paddingHorizontal: 24, paddingBottom: 12 },
  choice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    minHeight: 52,
    paddingHorizontal: 24,
    paddingVertical: 8,
    outlineOffset: -3,
  },
  text: { flex: 1, fontSize: 16, lineHeight: 22, color: colors.primaryText },
  cancel: { borderTopWidth: 1, borderTopColor: colors.divider, marginTop: 8 },
  quiet: { color: colors.secondaryText, fontWeight: '400' },
  danger: { color: colors.errorText },
  pressed: { backgroundColor: colors.selectedRow },
  words: { fontSize: 15, lineHeight: 22, color: colors.primaryText },
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    gap: 8,
    marginRight: -12,
    marginBottom: -12,
  },
  button: {
    minWidth: 64,
    minHeight: 44,
    borderRadius: 8,
    paddingHorizontal: 12,
    alignItems: 'center',
    justifyContent: 'center',
  },
  buttonText: { fontSize: 15, fontWeight: '700', color: colors.mainText },
}));
