import { useState } from 'react';
import { Pressable, View } from 'react-native';
import { IconButton } from '@/components/buttons/IconButton';
import { StatusChip } from '@/components/feedback/StatusChip';
import { FastImage } from '@/components/media/FastImage';
import { ImageViewer } from '@/components/media/ImageViewer';
import { Pager } from '@/components/media/Pager';
import { t } from '@/i18n/t';
import { styles, useTheme } from '@/theme/theme';

/** An offer's pictures in a strip. A tap opens them in full screen. */
export function OfferPictures({ urls }: { urls: readonly string[] }) {
  const s = useStyles();
  const { imageCountText, imageCountBackground } = useTheme().matchmaking;
  const [current, setCurrent] = useState(0);
  const [isOpen, setOpen] = useState(false);
  const index = Math.min(current, urls.length - 1); // the host may have removed some
  const nullString = (text = '') => ({ Valid: true, String: text });
  return (
    <View style={s.strip}>
      <Pager count={urls.length} index={index} onIndex={setCurrent}>
        {(i) => (
          <Pressable
            role="button"
            aria-label={t('label.picture', { number: i + 1, count: urls.length })}
            style={s.picture}
            onPress={() => setOpen(true)}
          >
            <FastImage uri={urls[i]} />
          </Pressable>
        )}
      </Pager>
      <View pointerEvents="none" style={s.count}>
        <StatusChip icon="image" text={`${urls.length}`} color={imageCountBackground} textColor={imageCountText} />
      </View>
      {index > 0 && (
        <View style={[s.arrow, s.left]}>
          <IconButton
            icon="chevron-left"
            name={t('label.previous')}
            color={imageCountText}
            onPress={() => setCurrent(index - 1)}
          />
        </View>
      )}
      {index < urls.length - 1 && (
        <View style={[s.arrow, s.right]}>
          <IconButton
            icon="chevron-right"
            name={t('label.next')}
            color={imageCountText}
            onPress={() => setCurrent(index + 1)}
          />
        </View>
      )}
      <ImageViewer
        visible={isOpen}
        files={urls.map((url) => ({ url: nullString(url), name: nullString(), fileType: nullString() }))}
        getImageUrl={({ url }) => url.String}
        selectImageIndex={index}
        disableDownload
        onRequestClose={() => setOpen(false)}
      />
    </View>
  );
}

const useStyles = styles((colors) => ({
  strip: { height: 196, backgroundColor: colors.divider },
  picture: { flex: 1, outlineOffset: -3 },
  count: { position: 'absolute', top: 8, right: 8 },
  arrow: { position: 'absolute', top: 76, borderRadius: 22, backgroundColor: colors.matchmaking.imageCountBackground },
  left: { left: 8 },
  right: { right: 8 },
}));
