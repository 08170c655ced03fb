/*
 * Measures its own area, makes a `FieldLayout` from it and draws the field and its children with
 * that one layout, so they stay aligned. Before the first layout event nothing is drawn, and a
 * change of size computes the layout anew. The drawing lets touches through.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FieldDrawing } from '../../field/BaseballField';
import { createFieldLayout, type FieldLayout, viewBoxOf } from './fieldLayout';

/** The field, as large as the room between the bars allows. The children lie over it. */
export function RecorderField({ children }: { children: (layout: FieldLayout) => ReactNode }) {
  const [layout, setLayout] = useState<FieldLayout>();
  return (
    <View
      testID="recorderField"
      style={s.field}
      onLayout={({ nativeEvent: { layout: area } }) => setLayout(createFieldLayout(area.width, area.height))}
    >
      {layout && (
        <>
          <View aria-hidden pointerEvents="none" style={StyleSheet.absoluteFill}>
            <FieldDrawing viewBox={viewBoxOf(layout)} />
          </View>
          {children(layout)}
        </>
      )}
    </View>
  );
}

const s = StyleSheet.create({ field: { flex: 1, overflow: 'hidden' } });
