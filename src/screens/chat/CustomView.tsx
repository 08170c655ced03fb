/*
 * Draws the attachment of a chat bubble. A location comes first and excludes the rest; otherwise a
 * file shows its name to download it, with its picture above if it has one. Until the upload is
 * done, the picture is read from the local path, and neither viewing nor downloading starts.
 */
import { useState } from 'react';
import { Pressable, Text } from 'react-native';
import type { ChatMessage } from '@/api/records';
import { Icon } from '@/components/icons/Icon';
import { FastImage } from '@/components/media/FastImage';
import { ImageViewer } from '@/components/media/ImageViewer';
import { t } from '@/i18n/t';
import { openPosition } from '@/platform/openMap';
import { MapThumbnail } from '@/platform/PlaceMap';
import { useAppStore } from '@/store/kit/hooks';
import { styles } from '@/theme/theme';
import { imageURL } from '@/utils/images';

interface CustomViewProps {
  message: ChatMessage;
  /** The bubble's text colour. */
  color: string;
  /** The file hasn't been uploaded yet. */
  isLocal: boolean;
  /**
   * Passed to the inner pressables, because they take the touch themselves and the bubble around
   * them wouldn't notice a long press.
   */
  onLongPress: () => void;
}

/**
 * Wraps a plain string in the nullable form that the download and the image viewer get their
 * attachments in.
 */
const valid = (text: string) => ({ String: text, Valid: true });

/** What a bubble shows other than text: a location's map, or a file with its picture. */
export function CustomView({ message: { location, image, file }, color, isLocal, onLongPress }: CustomViewProps) {
  const s = useStyles();
  const { actions, getState } = useAppStore();
  // Undefined until the picture is first tapped, so the viewer isn't mounted for pictures nobody
  // opens. Closing sets it to false, which hides the viewer but keeps it mounted.
  const [isViewing, setViewing] = useState<boolean>();
  if (location) {
    return (
      <Pressable
        role="button"
        aria-label={t('label.openMap')}
        style={s.map}
        onPress={() => openPosition(location)}
        onLongPress={onLongPress}
      >
        {/* Covered by the map, where there is one. */}
        <Icon name="place" size={32} color={color} />
        <Text style={{ color }}>{t('label.openMap')}</Text>
        <MapThumbnail latitude={location.latitude} longitude={location.longitude} />
      </Pressable>
    );
  }
  // A message with text alone ends here and adds nothing to its bubble.
  if (!file) return null;

  const attachment = { name: valid(file.name), fileType: valid(file.type), url: valid(file.url) };
  const download = () => {
    // One download runs at a time. The state is read at the tap, so this component needn't render
    // as a download proceeds, and a tap during one is ignored.
    if (isLocal || getState().download.loading) return;
    actions.clearDownload();
    void actions.downloadFile(attachment);
  };
  // An uploaded picture is requested through `imageURL` with 640, not in the form stored in the
  // message. Picture and file name are separate buttons: the first opens the viewer, the second
  // downloads.
  return (
    <>
      {!!image && (
        <Pressable
          role="button"
          aria-label={t('photo')}
          onPress={() => isLocal || setViewing(true)}
          onLongPress={onLongPress}
        >
          <FastImage uri={isLocal ? image : imageURL(image, 640)} style={s.image} />
        </Pressable>
      )}
      <Pressable role="button" style={s.file} onPress={download} onLongPress={onLongPress}>
        <Icon name="cloud-download" size={16} color={color} />
        <Text numberOfLines={1} style={[s.fileName, { color }]}>
          {file.name}
        </Text>
      </Pressable>
      {isViewing !== undefined && (
        <ImageViewer visible={isViewing} files={[attachment]} onRequestClose={() => setViewing(false)} />
      )}
    </>
  );
}

/**
 * The picture has a fixed size, so the bubble keeps its height while the picture loads.
 */
const useStyles = styles(() => ({
  map: { width: 150, height: 100, alignItems: 'center', justifyContent: 'center', gap: 4 },
  image: { width: 200, height: 150 },
  file: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44, paddingHorizontal: 12 },
  fileName: { width: 110, fontSize: 14, textDecorationLine: 'underline' },
}));
