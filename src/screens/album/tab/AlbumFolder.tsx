import { Pressable, StyleSheet, Text, View } from 'react-native';
import { FastImage } from '@/components/media/FastImage';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles } from '@/theme/theme';

interface AlbumFolderProps {
  image?: string | null;
  name: string;
  onPress: () => unknown;
}

/** A folder's cover with its name. It fills its parent. */
export function AlbumFolder({ image, name, onPress }: AlbumFolderProps) {
  const s = useStyles();
  return (
    <Pressable role="button" style={({ pressed }) => [s.folder, pressed && s.pressed]} onPress={() => onPress()}>
      <FastImage uri={image || undefined} />
      <View style={s.shade}>
        <View style={s.caption}>
          <Text numberOfLines={3} maxFontSizeMultiplier={maxTextScale.fixed} style={s.name}>
            {name}
          </Text>
        </View>
      </View>
    </Pressable>
  );
}

const useStyles = styles(() => ({
  folder: { flex: 1, backgroundColor: '#607d8b' },
  pressed: { opacity: 0.7 },
  shade: { ...StyleSheet.absoluteFill, justifyContent: 'flex-end', backgroundColor: 'rgba(0, 0, 0, 0.2)' },
  /** The padding isn't the text's own, where browsers would show the line after its last. */
  caption: { padding: 6, backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  name: { fontSize: 14, fontWeight: '600', textAlign: 'center', color: '#ffffff' },
}));
