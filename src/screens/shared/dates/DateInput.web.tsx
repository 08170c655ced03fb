import { useContext, useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import { showSnackbar } from '@/components/feedback/snackbar';
import { useInput } from '@/navigation/useInput';
import { FormHostContext } from '@/navigation/useOwnForm';
import { useTheme } from '@/theme/theme';
import { formatDay, formatTimeOfDay } from '@/utils/dates';
import type { DateInputProps } from './DateInput';

/** A picker reports each date that it passes. */
const DEBOUNCE_MS = 600;

/** Browsers take "27" for the year 27. 1, 2, 19 and 20 are rather the start of a year that is still being typed. */
const withCentury = (date: string) =>
  date.replace(/^00(?!01|02|19|20)(\d\d)/, (_, year) => `${Number(year) > 68 ? 19 : 20}${year}`);

/**
 * A browser date or time input, invisible over the children until it is focused. What is typed is reported with Enter or
 * when the field is left: half-typed, a start in another year or hour would move the end along. What something else
 * interrupts meanwhile is reported once the form is back in view. What is no date, such as 02/31 or an emptied field,
 * stays in view, and the form's button leads back to it. `onClear` allows an emptied field.
 */
export function DateInput({
  mode,
  id,
  name,
  value,
  isEmpty,
  minuteInterval,
  disabled,
  isAlone,
  onPick,
  onClear,
  children,
}: DateInputProps) {
  const colors = useTheme();
  const input = useRef<HTMLInputElement>(null);
  const [isFocused, setFocused] = useState(false);
  const [isTyping, setTyping] = useState(false);
  const { whenInView, addCheck, isOpen } = useContext(FormHostContext)!;
  const [typed, setTyped] = useInput<string | undefined>(`${mode}: ${id}`, undefined);
  /** The browser reports no value then, so an interrupted form can't tell it from an emptied field. */
  const [isHalfTyped, setHalfTyped] = useState(typed === '' && !isEmpty);
  const day = formatDay(value);
  const time = formatTimeOfDay(value);
  const date = new Date(mode === 'date' ? `${withCentury(typed ?? '')}T${time}` : `${day}T${typed}`);
  const isComplete = date.getFullYear() >= 1000;
  const mayBeEmpty = isEmpty || !!onClear;
  const isUsable = isComplete || (mayBeEmpty && !typed);
  const isWrong = isHalfTyped || (typed !== undefined && !isUsable);
  const commit = useEffectEvent((isHalf = isHalfTyped) => {
    if (typed === undefined || isHalf || !isUsable) return;
    setTyped(undefined);
    if (isComplete) onPick(date);
    else if (!isEmpty) onClear?.();
  });
  // The form's button may wait for it. A first date moves nothing along either.
  const isReady = !isTyping || (isComplete && (isAlone || (isEmpty && mode === 'date')));
  useEffect(() => {
    if (typed === undefined || !isReady) return;
    const timer = setTimeout(() => whenInView(() => commit()), DEBOUNCE_MS);
    return () => clearTimeout(timer);
  }, [typed, isReady, whenInView]);

  const check = useEffectEvent(() => {
    if (!isWrong) return true;
    showSnackbar('label.wrongDate');
    input.current?.focus();
    return false;
  });
  useEffect(() => {
    const removeCheck = addCheck(() => check());
    return () => {
      removeCheck();
      if (isOpen()) setTyped(undefined); // only the field has gone, such as the times of an event that lasts all day
    };
  }, [addCheck, isOpen, setTyped]);

  const isShown = isFocused || isWrong;
  return (
    <View
      style={{
        minHeight: 44,
        minWidth: mode === 'date' ? 128 : isShown ? 120 : 64,
        justifyContent: 'center',
        alignItems: 'flex-end',
      }}
    >
      <View aria-hidden style={{ opacity: isShown ? 0 : 1 }}>
        {children}
      </View>
      <input
        ref={input}
        type={mode}
        aria-label={name}
        aria-invalid={isWrong && !isFocused}
        disabled={disabled}
        required={!mayBeEmpty}
        step={minuteInterval && minuteInterval * 60}
        value={typed ?? (isEmpty ? '' : mode === 'date' ? day : time)}
        onChange={(event) => {
          setHalfTyped(event.target.validity.badInput);
          setTyped(event.target.value);
        }}
        onClick={(event) => event.currentTarget.showPicker?.()}
        onFocus={() => setFocused(true)}
        onKeyDown={({ key }) => (key === 'Enter' ? commit() : setTyping(true))}
        onBlur={(event) => {
          setFocused(false);
          setTyping(false);
          const { badInput } = event.currentTarget.validity;
          setHalfTyped(badInput);
          whenInView(() => commit(badInput));
        }}
        style={{
          position: 'absolute',
          inset: 0,
          boxSizing: 'border-box',
          width: '100%',
          height: '100%',
          padding: 0,
          border: 0,
          opacity: isShown ? 1 : 0,
          cursor: 'pointer',
          font: '16px system-ui, sans-serif',
          color: isWrong && !isFocused ? colors.errorText : colors.primaryText,
          colorScheme: colors.drawerTheme,
          background: 'transparent',
        }}
      />
    </View>
  );
}
