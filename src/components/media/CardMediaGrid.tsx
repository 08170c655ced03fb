/*
 * Arranges up to four pictures by their number: one fills the grid, two stand side by side, three
 * form a large one beside a column of two, and four make two rows. The tile function draws each
 * place and leaves out those without a file, so the arrangements needn't check for them. Anything
 * passed as children lies over the whole grid.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { t } from '@/i18n/t';
import { FastImage } from './FastImage';

interface CardMediaGridProps {
  /** Image URLs. Only the first four are shown. */
  files: readonly string[];
  /**
   * Shared by the rows: at 150 with four pictures, each row gets (150 - 2) / 2 = 74.
   */
  height: number;
  /** With three pictures, gives both columns the same width. */
  isEven?: boolean;
  /**
   * Without it the tiles are announced as images and can't be pressed.
   */
  onPress?: (index: number) => void;
  /** Rendered over the pictures; lets touches through. */
  children?: ReactNode;
}

/** One to four pictures in a fixed arrangement. */
export function CardMediaGrid({ files, height, isEven, onPress, children }: CardMediaGridProps) {
  // Gives false past the end of files. With one picture, tile(1) therefore draws nothing and
  // tile(0) stretches over the row.
  const tile = (index: number, isWide = false) =>
    index < files.length && (
      <Pressable
        role={onPress ? 'button' : 'img'}
        accessibilityLabel={t('label.picture', { number: index + 1, count: files.length })}
        disabled={!onPress}
        onPress={() => onPress?.(index)}
        style={isWide ? styles.wide : styles.tile}
      >
        <FastImage uri={files[index]} />
      </Pressable>
    );
  return (
    <View style={[styles.grid, { height }]}>
      {files.length === 3 ? (
        <View style={styles.row}>
          {tile(0, !isEven)}
          <View style={styles.column}>
            {tile(1)}
            {tile(2)}
          </View>
        </View>
      ) : (
        <View style={styles.row}>
          {tile(0)}
          {tile(1)}
        </View>
      )}
      {files.length > 3 && (
        <View style={styles.row}>
          {tile(2)}
          {tile(3)}
        </View>
      )}
      {children && (
        <View pointerEvents="none" style={StyleSheet.absoluteFill}>
          {children}
        </View>
      )}
    </View>
  );
}

/**
 * With three pictures in a width of 302, the gap leaves 300: the wide tile takes 200 and the
 * column 100, or 150 each if isEven is set.
 */
const styles = StyleSheet.create({
  grid: { gap: 2, overflow: 'hidden' },
  row: { flex: 1, flexDirection: 'row', gap: 2 },
  column: { flex: 1, gap: 2 },
  wide: { flex: 2 },
  tile: { flex: 1 },
});
