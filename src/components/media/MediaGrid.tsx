import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { t } from '@/i18n/t';
import { FastImage } from './FastImage';

interface MediaGridProps {
  /** Where the pictures are; the first four have a tile. */
  files: readonly string[];
  height: number;
  /** The first of three is no wider than the others. */
  isEven?: boolean;
  /** Without it the tiles take no touches. */
  onPress?: (index: number) => void;
  /** Lies over the pictures and lets touches through. */
  children?: ReactNode;
}

/** Positions of the files by column. */
const columns = [
  [],
  [[0]],
  [[0], [1]],
  [[0], [1, 2]],
  [
    [0, 2],
    [1, 3],
  ],
] as const;

/** One to four pictures in a fixed arrangement. */
export function MediaGrid({ files, height, isEven, onPress, children }: MediaGridProps) {
  const count = Math.min(files.length, 4);
  return (
    <View style={[styles.row, { height }]}>
      {columns[count]!.map((column, i) => (
        <View key={column[0]} style={[styles.column, count === 3 && i === 0 && !isEven && styles.wide]}>
          {column.map((index) => (
            <Pressable
              key={index}
              role={onPress ? 'button' : 'img'}
              accessibilityLabel={t('label.picture', { number: index + 1, count: files.length })}
              disabled={!onPress}
              onPress={() => onPress?.(index)}
              style={styles.tile}
            >
              <FastImage uri={files[index]} />
            </Pressable>
          ))}
        </View>
      ))}
      {children && (
        <View pointerEvents="none" style={StyleSheet.absoluteFill}>
          {children}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 2, overflow: 'hidden' },
  column: { flex: 1, gap: 2 },
  wide: { flex: 2 },
  tile: { flex: 1 },
});
