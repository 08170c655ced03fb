/*
 * Shows a post's pictures as a grid in a rounded frame and lays a count over the last one when
 * there are more than four.
 */
import { StyleSheet, Text, View } from 'react-native';
import { CardMediaGrid } from '@/components/media/CardMediaGrid';

interface PostCardMediaProps {
  /** Image URLs. */
  files: readonly string[];
  /**
   * The index counts within files, so the caller's own list has to be in the same order.
   */
  onPress: (index: number) => void;
}

/** The first four pictures of a post; the last of them says how many more there are. */
export function PostCardMedia({ files, onPress }: PostCardMediaProps) {
  // Seven pictures give "+3"; with four or fewer the result is zero or negative and no overlay is
  // drawn.
  const further = files.length - 4;
  return (
    <View style={styles.frame}>
      <CardMediaGrid isEven files={files} height={180} onPress={onPress}>
        {further > 0 && (
          <View style={styles.dimmer}>
            <Text style={styles.further}>{`+${further}`}</Text>
          </View>
        )}
      </CardMediaGrid>
    </View>
  );
}

/**
 * Starting at 50% from the left and top and ending at the other two edges, the dimmer covers the
 * bottom right quarter. Its margins move it one unit off the centre lines.
 */
const styles = StyleSheet.create({
  frame: { marginTop: 12, marginHorizontal: 16, borderRadius: 8, overflow: 'hidden' },
  dimmer: {
    position: 'absolute',
    left: '50%',
    top: '50%',
    right: 0,
    bottom: 0,
    marginLeft: 1,
    marginTop: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  further: { fontSize: 24, lineHeight: 31, fontWeight: '400', color: '#fafafa' },
});
