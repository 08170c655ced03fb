import { type ReactNode, useContext, useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, Text, View } from 'react-native';
import { Button } from '@/components/buttons/Button';
import { ModalBox } from '@/components/dialogs/ModalBox';
import { SwitchField } from '@/components/fields/SwitchRow';
import { Icon } from '@/components/icons/Icon';
import { type TextKey, t } from '@/i18n/t';
import { styles } from '@/theme/theme';
import { FieldInViewContext } from '../field/FieldInViewContext';

interface GuideProps {
  /** How long the demonstration takes, in milliseconds. */
  duration: number;
  text: TextKey;
  onClose: (isNeverShownAgain: boolean) => void;
  /** Draws the demonstration. `clock` runs from 0 to `duration`. */
  children: (clock: Animated.Value) => ReactNode;
}

/** A short demonstration over the field, and then what to do. A tap skips the demonstration. */
export function Guide({ duration, text, onClose, children }: GuideProps) {
  const s = useStyles();
  const [clock] = useState(() => new Animated.Value(0));
  const [isDone, setDone] = useState(false);
  const [isNeverShownAgain, setNeverShownAgain] = useState(false);
  useEffect(() => {
    const timing = { toValue: duration, duration, delay: 100, easing: Easing.linear, useNativeDriver: false };
    const animation = Animated.timing(clock, timing);
    animation.start();
    const timer = setTimeout(setDone, duration + 300, true);
    return () => {
      clearTimeout(timer);
      animation.stop();
    };
  }, [clock, duration]);
  const [isClosed, setClosed] = useState(false);
  const close = () => setClosed(true);
  const isInView = useContext(FieldInViewContext);
  return (
    <View style={s.layer} onStartShouldSetResponder={() => true} onResponderRelease={() => setDone(true)}>
      {children(clock)}
      <ModalBox
        isOpen={isDone && !isClosed && isInView}
        title=""
        onClose={close}
        onClosed={() => isClosed && onClose(isNeverShownAgain)}
      >
        <Text style={s.text}>{t(text)}</Text>
        <Button text="ok" onPress={close} />
        <SwitchField label="dontShowThisAgain" value={isNeverShownAgain} onChange={setNeverShownAgain} />
      </ModalBox>
    </View>
  );
}

/** The finger that drags something in a demonstration. */
export const Finger = () => <Icon name="touch-app" size={56} color="white" allowFontScaling={false} style={finger} />;
const finger = { position: 'absolute', left: '45%', top: '45%' } as const;

/**
 * Interpolates the clock over moments, each with a value. Two values may share a moment only if the second is a
 * millisecond later.
 */
export const during = <T extends number | string>(clock: Animated.Value, moments: readonly (readonly [number, T])[]) =>
  clock.interpolate({
    inputRange: moments.map(([at]) => at),
    outputRange: moments.map(([, value]) => value) as number[],
    extrapolate: 'clamp',
  });

const useStyles = styles((colors) => ({
  layer: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.6)' },
  text: { fontSize: 17, lineHeight: 24, color: colors.primaryText },
}));
