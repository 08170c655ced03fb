import { type ReactNode, useRef } from 'react';
import { Text } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { ModalBox } from '@/components/dialogs/ModalBox';
import type { TextKey } from '@/i18n/t';
import { styles } from '@/theme/theme';

interface PopModalProps {
  isVisible: boolean;
  image: ReactNode;
  title: string;
  description: string;
  primaryBtnText: TextKey;
  flatBtnText: TextKey;
  /** These two run once the box has gone, so that they can open a dialog. */
  onClickPrimaryBtn: () => unknown;
  onClickFlatBtn: () => unknown;
  /** Either button was pressed, or the backdrop: the owner sets `isVisible` to false. */
  onClosed: () => void;
}

/** A dialog with a picture and two choices. */
export function PopModal({ isVisible, image, title, description, onClosed, ...buttons }: PopModalProps) {
  const s = useStyles();
  const choice = useRef<() => unknown>(undefined);
  const close = (run?: () => unknown) => {
    choice.current = run;
    onClosed();
  };
  return (
    <ModalBox
      isOpen={isVisible}
      image={image}
      title={title}
      onClose={() => close()}
      onClosed={() => choice.current?.()}
    >
      <Text style={s.description}>{description}</Text>
      <Button text={buttons.primaryBtnText} onPress={() => close(buttons.onClickPrimaryBtn)} />
      <Button type="flat" text={buttons.flatBtnText} onPress={() => close(buttons.onClickFlatBtn)} />
    </ModalBox>
  );
}

const useStyles = styles((colors) => ({
  description: { marginBottom: 8, fontSize: 15, lineHeight: 22, textAlign: 'center', color: colors.primaryText },
}));
