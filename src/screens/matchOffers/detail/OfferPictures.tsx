/*
 * Shows an offer's pictures one at a time in a pager, with arrows, a chip with the total and a
 * full-screen viewer. One position is shared by all of these: swiping and the arrows change it,
 * and the viewer opens at it. The viewer reports no position back, so closing it leaves the strip
 * where it was. The component expects at least one picture, which OfferPage makes sure of before
 * rendering it.
 */
import { useState } from 'react';
import { Pressable, View } from 'react-native';
import { IconButton } from '@/components/buttons/IconButton';
import { StatusChip } from '@/components/feedback/StatusChip';
import { Icon } from '@/components/icons/Icon';
import { FastImage } from '@/components/media/FastImage';
import { ImageViewer } from '@/components/media/ImageViewer';
import { Pager } from '@/components/media/Pager';
import { t } from '@/i18n/t';
import { styles, useTheme } from '@/theme/theme';

interface OfferPicturesProps {
  /** Empty for a picture that is still being uploaded. */
  urls: readonly string[];
}

/** An offer's pictures in a strip. A tap opens them in full screen. */
export function OfferPictures({ urls }: OfferPicturesProps) {
  const s = useStyles();
  const { hintText, matchmaking } = useTheme();
  const { imageCountText, imageCountBackground } = matchmaking;
  // The position last asked for, which may lie past the end after the list has shrunk. Use `index`
  // for display and for steps.
  const [current, setCurrent] = useState(0);
  const [isOpen, setOpen] = useState(false);
  // With `current` at 3 and two pictures left, this gives 1, the last one. The arrows count from
  // here too, so a tap on the left one goes to 0 at once instead of stepping down through
  // positions that no longer exist.
  const index = Math.min(current, urls.length - 1); // the host may have removed some
  // The viewer takes its files in the `{ Valid, String }` shape of nullable database strings, so
  // plain addresses are wrapped. Name and type are left blank, as only the address is read back
  // through `getImageUrl`.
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
            <Icon name="image" size={48} color={hintText} />
            <FastImage uri={urls[i] || undefined} style={s.fill} />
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
  picture: { flex: 1, alignItems: 'center', justifyContent: 'center', outlineOffset: -3 },
  fill: { position: 'absolute', width: '100%', height: '100%' },
  count: { position: 'absolute', top: 8, right: 8 },
  arrow: { position: 'absolute', top: 76, borderRadius: 22, backgroundColor: colors.matchmaking.imageCountBackground },
  left: { left: 8 },
  right: { right: 8 },
}));
