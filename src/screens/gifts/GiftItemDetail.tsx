/*
 * Shows a product handed over whole in the route, with its first picture on the page and all of
 * them in a viewer that opens on a press.
 */
import { useState } from 'react';
import { Pressable, Text } from 'react-native';
import { Form } from '@/components/layout/Form';
import { FastImage } from '@/components/media/FastImage';
import { ImageViewer } from '@/components/media/ImageViewer';
import { t } from '@/i18n/t';
import type { Screen } from '@/navigation/screen';
import type { GiftProduct } from '@/store/gifts/messageRecord';
import { styles } from '@/theme/theme';

/**
 * Fills the name and file type, which a product's pictures don't have.
 */
const noText = { Valid: false, String: '' };

export const GiftItemDetail: Screen<{ product: GiftProduct }> = ({ route }) => {
  const s = useStyles();
  const [isViewing, setViewing] = useState(false);
  const { title, detail, images } = route.product;
  // The viewer's files hold their texts as `Valid` and `String`, so a `src` of 'a.jpg' becomes `{
  // Valid: true, String: 'a.jpg' }`. Without images the list is empty, there is nothing to press,
  // and the viewer stays closed.
  const files = (images ?? []).map(({ src }) => ({
    url: { Valid: true, String: src },
    name: noText,
    fileType: noText,
  }));
  return (
    <Form>
      {files[0] && (
        <Pressable role="button" aria-label={t('photo')} style={s.picture} onPress={() => setViewing(true)}>
          <FastImage uri={files[0].url.String} resizeMode="contain" />
        </Pressable>
      )}
      <Text role="heading" style={s.title}>
        {title}
      </Text>
      <Text style={s.detail}>{detail}</Text>
      <ImageViewer
        disableDownload
        visible={isViewing}
        files={files}
        getImageUrl={({ url }) => url.String}
        onRequestClose={() => setViewing(false)}
      />
    </Form>
  );
};

const useStyles = styles((colors) => ({
  picture: { width: '100%', aspectRatio: 1 },
  title: { padding: 16, fontSize: 20, lineHeight: 27, color: colors.primaryText },
  detail: { paddingHorizontal: 16, fontSize: 14, lineHeight: 20, color: colors.secondaryText },
}));
