// Dialogs and action sheets, the same on phones and in the browser. They close when the screen under them goes, so
// open one after navigating, not before.

import type { ReactNode } from 'react';
import { useContext, useRef, useState } from 'react';
import { Pressable, type PressableInstance, Text, View } from 'react-native';
import { t } from '@/i18n/t';
import { styles, useTheme } from '@/theme/theme';
import { shortId } from '@/utils/ids';
import { createObservable, useObservable } from '@/utils/observable';
import { selectedButtonProps } from '../buttons/selectedButtonProps';
import { Icon, type IconName } from '../icons/Icon';
import { type DisplayText, resolveText } from '../text/displayText';
import { BottomModal, SheetScrollContext } from './BottomModal';
import { ModalBox } from './ModalBox';

export interface DialogOption {
  text: string;
  run: () => unknown;
  icon?: IconName;
  /** Marks the current value. */
  selected?: boolean;
  danger?: boolean;
}
interface Dialog {
  id: string;
  image?: ReactNode;
  title?: string;
  message?: string;
  choices: readonly DialogOption[];
  /** A centred dialog with buttons instead of a bottom sheet. */
  isBox?: boolean;
}

const dialogs = createObservable<readonly Dialog[]>([]);

/** Returns a function that closes the dialog again. */
function openDialog(dialog: Omit<Dialog, 'id'>) {
  const id = shortId();
  dialogs.set([...dialogs.get(), { ...dialog, id }]);
  return () => removeDialog(id);
}
const removeDialog = (id: string) => dialogs.set(dialogs.get().filter((dialog) => dialog.id !== id));
const isStillOpen = (id: string) => dialogs.get().some((dialog) => dialog.id === id);

/** Closes all dialogs and action sheets without running any of their choices. */
export function closeDialogs() {
  if (dialogs.get().length) dialogs.set([]);
}

/** Opens an action sheet. The choice runs after the sheet has closed. */
export const showActionSheet = (title: string, choices: readonly DialogOption[], message?: string) =>
  openDialog({ title, message, choices });

interface ConfirmOptions {
  title?: DisplayText;
  yes?: DisplayText;
  no?: DisplayText;
  /** Styles the confirm button as destructive. */
  danger?: boolean;
  onNo?: () => unknown;
  /** Shown above the title. */
  image?: ReactNode;
}
export const confirm = (text: string, run: () => unknown, options: ConfirmOptions = {}) =>
  openDialog({
    isBox: true,
    image: options.image,
    title: resolveText(options.title ?? 'confirmation'),
    message: text,
    choices: [
      { text: resolveText(options.no ?? 'cancel'), run: () => options.onNo?.() },
      { text: resolveText(options.yes ?? 'ok'), run, danger: options.danger },
    ],
  });

/** A dialog with only an "OK" button. `image` is shown above the title. */
export const alert = (text: string, title?: string, run: () => unknown = () => {}, image?: ReactNode) =>
  openDialog({ isBox: true, image, title, message: text, choices: [{ text: t('ok'), run }] });

/** Renders the open dialogs. Mount it once. */
export function DialogHost() {
  return useObservable(dialogs).map((dialog) =>
    dialog.isBox ? <AlertDialog key={dialog.id} {...dialog} /> : <ActionSheet key={dialog.id} {...dialog} />,
  );
}

function ActionSheet({ id, title = '', message, choices }: Dialog) {
  const s = useStyles();
  return (
    <BottomModal name={title} onClosed={() => removeDialog(id)}>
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
            <SheetOption key={index} {...choice} onPress={() => close(choice.run)} />
          ))}
          <Pressable
            accessibilityRole="button"
            style={({ pressed }) => [s.choice, s.cancel, pressed && s.pressed]}
            onPress={() => close()}
          >
            <Text style={[s.text, s.secondary]}>{t('cancel')}</Text>
          </Pressable>
        </>
      )}
    </BottomModal>
  );
}

function SheetOption({ text, icon, selected, danger, onPress }: DialogOption & { onPress: () => void }) {
  const s = useStyles();
  const colors = useTheme();
  const scrollTo = useContext(SheetScrollContext);
  const row = useRef<PressableInstance>(null);
  const show = (y: number) => {
    scrollTo(y - SCROLL_MARGIN);
    row.current?.focus(); // otherwise the first row gets the focus and scrolls the sheet back
  };
  return (
    <Pressable
      ref={row}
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
/** The space left above the selected row when a long sheet scrolls to it. */
const SCROLL_MARGIN = 160;

function AlertDialog({ id, image, title = '', message, choices }: Dialog) {
  const s = useStyles();
  const [isOpen, setOpen] = useState(true);
  const first = choices[0]!; // also runs on Escape, back and a backdrop tap
  const close = ({ run }: DialogOption) => {
    if (!isOpen || !isStillOpen(id)) return; // a second tap while it fades out
    setOpen(false);
    run();
  };
  return (
    <ModalBox
      isOpen={isOpen}
      image={image}
      title={title}
      onClose={() => close(first)}
      onClosed={() => removeDialog(id)}
    >
      {message ? <Text style={s.body}>{message}</Text> : null}
      <View style={s.buttons}>
        {choices.map((choice) => (
          <Pressable
            key={choice.text}
            accessibilityRole="button"
            style={({ pressed }) => [s.button, pressed && s.pressed]}
            onPress={() => close(choice)}
          >
            <Text
              style={[s.buttonText, choice.danger && s.danger, choice === first && choices.length > 1 && s.secondary]}
            >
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
  secondary: { color: colors.secondaryText, fontWeight: '400' },
  danger: { color: colors.errorText },
  pressed: { backgroundColor: colors.selectedRow },
  body: { fontSize: 15, lineHeight: 22, color: colors.primaryText },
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
