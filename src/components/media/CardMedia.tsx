/*
 * Lays an event card's pictures out in a CardMediaGrid, with an optional strip over them. The
 * strip appears for a title, for more than four files, or for both. With a title it is a band
 * across the full width; with the count alone it shrinks to a badge in the bottom right corner.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { NullString } from '@/api/records';
import { imageURL } from '@/utils/images';
import { Icon } from '../icons/Icon';
import { CardMediaGrid } from './CardMediaGrid';

interface CardMediaProps {
  files: readonly { url: NullString }[];
  /** Shown over the pictures. */
  title?: string;
  /**
   * Gets the position in files, counted from zero.
   */
  onPress?: (index: number) => void;
}

/** The picture strip of an event card. Shows the count when there are more than four. */
export function CardMedia({ files, title, onPress }: CardMediaProps) {
  // The grid has room for four. With 7 files it shows the first four and the strip says 7, the
  // total and not the 3 left over.
  const isMore = files.length > 4;
  return (
    <CardMediaGrid files={files.map(({ url }) => imageURL(url.String, 640))} height={150} onPress={onPress}>
      {(title || isMore) && (
        <View style={[styles.over, title ? styles.band : styles.corner]}>
          {title ? (
            <Text numberOfLines={1} style={styles.title}>
              {title}
            </Text>
          ) : null}
          {isMore && (
            <>
              <Icon name="image" color={WHITE} />
              <Text style={styles.count}>{files.length}</Text>
            </>
          )}
        </View>
      )}
    </CardMediaGrid>
  );
}

const WHITE = '#fafafa';
/**
 * The title takes the free width of the band, which pushes the icon and count to the right edge
 * and cuts a long title short.
 */
const styles = StyleSheet.create({
  over: { position: 'absolute', bottom: 0, right: 0, flexDirection: 'row', alignItems: 'center', gap: 4 },
  band: { left: 0, paddingTop: 24, paddingBottom: 16, paddingHorizontal: 16, backgroundColor: 'rgba(0, 0, 0, 0.55)' },
  corner: { paddingHorizontal: 8, margin: 10, borderRadius: 14, backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  title: { flex: 1, fontSize: 24, color: WHITE },
  count: { fontSize: 20, lineHeight: 28, fontWeight: '500', color: WHITE },
});
