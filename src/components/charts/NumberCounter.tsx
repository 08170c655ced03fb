import { useEffect, useState } from 'react';
import { Text } from 'react-native';
import { useReducedMotion } from '@/platform/animated';
import { currencyFormat } from '@/utils/numbers';

interface NumberCounterProps {
  fromValue?: number;
  /** Must be an integer. */
  toValue: number;
  fontSize?: number;
  color?: string;
}

const STEP_MS = 10;

/** Counts towards `toValue`, slowing down as it gets closer. */
export function NumberCounter({ fromValue = 0, toValue, fontSize = 16, color = '#ffffff' }: NumberCounterProps) {
  const [shown, setShown] = useState(fromValue);
  const isStill = useReducedMotion();
  useEffect(() => {
    if (shown === toValue) return;
    const timer = setTimeout(() => setShown(nextStep(shown, toValue)), STEP_MS);
    return () => clearTimeout(timer);
  }, [shown, toValue]);
  return (
    <Text aria-label={currencyFormat(toValue)} style={{ fontSize, color, fontVariant: ['tabular-nums'] }}>
      {currencyFormat(isStill ? toValue : shown)}
    </Text>
  );
}

/** Moves a quarter of the remaining distance, and at least 1. */
export function nextStep(from: number, to: number) {
  const delta = (to - from) / 4;
  return from + (delta < 0 ? Math.floor(delta) : Math.ceil(delta));
}
