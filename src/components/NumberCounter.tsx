import { useEffect, useState } from 'react';
import { Text } from 'react-native';
import { currencyFormat } from '@/utils/numbers';

interface NumberCounterProps {
  /** Shown at first. */
  fromValue?: number;
  /** A whole number. */
  toValue: number;
  fontSize?: number;
  color?: string;
}

const STEP = 10; // milliseconds

/** Counts to its value whenever that changes: fast at first, then slower. */
export function NumberCounter({ fromValue = 0, toValue, fontSize = 16, color = '#ffffff' }: NumberCounterProps) {
  const [shown, setShown] = useState(fromValue);
  useEffect(() => {
    if (shown === toValue) return;
    const timer = setTimeout(() => setShown(nextStep(shown, toValue)), STEP);
    return () => clearTimeout(timer);
  }, [shown, toValue]);
  return (
    <Text aria-label={currencyFormat(toValue)} style={{ fontSize, color, fontVariant: ['tabular-nums'] }}>
      {currencyFormat(shown)}
    </Text>
  );
}

/** A quarter of the way, at least 1. */
export function nextStep(from: number, to: number) {
  const way = (to - from) / 4;
  return from + (way < 0 ? Math.floor(way) : Math.ceil(way));
}
