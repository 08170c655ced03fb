/*
 * Covers the field with a dark layer that holds a step's own controls and a cancel button. While
 * the play is being sent, a spinner appears over those controls and cancelling is disabled;
 * disabling the controls themselves is left to the step.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { FieldButton } from '../field/FieldButton';
import { type FieldLayout, pitchButtonPlace, toPoint } from '../field/fieldLayout';

interface DimmedProps {
  layout: FieldLayout;
  /** The play is being sent. */
  isBusy: boolean;
  onCancel: () => void;
  children: ReactNode;
}

/** A step of a play's entry, over the darkened field. */
export function Dimmed({ layout, isBusy, onCancel, children }: DimmedProps) {
  const { x, y } = toPoint(layout, pitchButtonPlace);
  return (
    <View style={s.layer}>
      {children}
      {isBusy && (
        <ActivityIndicator
          size="large"
          color="white"
          style={[s.spinner, { left: x - SPINNER / 2, top: y - SPINNER / 2 }]}
        />
      )}
      <View style={s.cancel}>
        <FieldButton text="cancel" disabled={isBusy} onPress={onCancel} />
      </View>
    </View>
  );
}

/**
 * The spinner's box has this fixed size so that subtracting half of it centres the spinner on the
 * pitch button's place.
 */
const SPINNER = 48;
const s = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.6)' },
  spinner: { position: 'absolute', width: SPINNER, height: SPINNER },
  cancel: { position: 'absolute', left: 10, bottom: 12 },
});
