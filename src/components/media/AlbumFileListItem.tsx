/*
 * Draws one album file as a pressable square. While its status is 'Encoding' the square shows a
 * processing notice; otherwise it shows the thumbnail, then the duration if it is a video, then
 * the caller's children on top. Both variants share one spoken name, worked out before rendering,
 * because the picture itself has none. During encoding a long press does nothing and children are
 * left out, but a normal press still reaches onPress.
 */
import dayjs from 'dayjs';
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { t } from '@/i18n/t';
import { maxTextScale } from '@/theme/maxTextScale';
import { styles, useTheme } from '@/theme/theme';
import { formatVideoDuration } from '@/utils/dates';
import { Icon } from '../icons/Icon';
import { FastImage } from './FastImage';

interface AlbumFile {
  title: string;
  user?: { name: string };
  /** When it was taken, if that is known. */
  sortAt?: string | null;
  createdAt?: string;
  status: string;
  /**
   * Read only for videos that have finished encoding.
   */
  duration: number;
  thumbnail: { url: string } | null;
  metadata: { originType: string | null } | null;
}
interface AlbumFileListItemProps {
  albumFile: AlbumFile;
  /**
   * Called without the press event, so a handler with optional parameters doesn't receive one by
   * accident.
   */
  onPress: () => unknown;
  onLongPress?: () => unknown;
  /** Makes it a check box for screen readers. */
  checked?: boolean;
  disabled?: boolean;
  /** Rendered over the thumbnail. */
  children?: ReactNode;
}

/** A square album thumbnail that fills its column. */
export function AlbumFileListItem(props: AlbumFileListItemProps) {
  const { albumFile, onPress, onLongPress, checked, disabled, children } = props;
  const s = useStyles();
  const { secondaryText } = useTheme();
  const { title, user, sortAt, createdAt, status, duration, thumbnail, metadata } = albumFile;
  // A file counts as a video unless its metadata says otherwise: 'image/jpeg' gives false, while
  // missing metadata or a null originType gives true.
  const isVideo = metadata?.originType?.includes('video') ?? true;
  const isEncoding = status === 'Encoding';
  // An empty sortAt also falls back to createdAt. With neither, the day is simply left out of the
  // name.
  const date = sortAt || createdAt;
  const day = date && dayjs(date).format('YYYY/MM/DD');
  // A title is used alone. Without one, the parts that exist are joined: a photo by Ann from 1 May
  // 2024 gives the word for photo, then "Ann, 2024/05/01"; with no user and no date only the word
  // is left.
  const name = title || [t(isVideo ? 'video' : 'photo'), user?.name, day].filter(Boolean).join(', ');
  return (
    <Pressable
      role={checked === undefined ? 'button' : 'checkbox'}
      aria-checked={checked}
      disabled={disabled}
      accessibilityLabel={isEncoding ? `${name}, ${t('albumFile.processing')}` : name}
      style={({ pressed }) => [s.cell, pressed && s.pressed]}
      onPress={() => onPress()}
      onLongPress={onLongPress && !isEncoding ? () => onLongPress() : undefined}
    >
      {isEncoding ? (
        <View style={s.processing}>
          <Icon name="cloud-upload" size={32} color={secondaryText} />
          <Text maxFontSizeMultiplier={maxTextScale.column} style={s.text}>
            {t('albumFile.processing')}
          </Text>
        </View>
      ) : (
        <>
          <FastImage uri={thumbnail?.url} />
          {isVideo && (
            <LinearGradient colors={['transparent', 'rgba(0, 0, 0, 0.7)']} locations={[0.6, 1]} style={s.over}>
              <Text style={s.duration}>{formatVideoDuration(duration)}</Text>
            </LinearGradient>
          )}
          {children}
        </>
      )}
    </Pressable>
  );
}

/**
 * The gradient layer covers the whole square but stays transparent down to 60% of its height, so
 * just the strip behind the white duration gets darker.
 */
const useStyles = styles((colors) => ({
  cell: { aspectRatio: 1, overflow: 'hidden', backgroundColor: colors.content },
  pressed: { opacity: 0.7 },
  processing: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 4 },
  text: { fontSize: 12, color: colors.secondaryText },
  over: { ...StyleSheet.absoluteFill, alignItems: 'flex-end', justifyContent: 'flex-end' },
  duration: { margin: 4, fontSize: 12, color: '#ffffff' },
}));
