/*
 * Draws a gift as a card with a status chip, its products and, for administrators, a way to the
 * shipping address. The gift comes in through `products`, and the card itself remembers only
 * whether its list is expanded. Presses go out through the navigator: the chip opens an overlay,
 * while a product or the address is handed whole to the screen that is pushed.
 */
import { useState } from 'react';
import { Pressable, Text, View } from 'react-native';
import { StatusChip } from '@/components/feedback/StatusChip';
import { Icon } from '@/components/icons/Icon';
import { FastImage } from '@/components/media/FastImage';
import { t } from '@/i18n/t';
import type { Navigator } from '@/navigation/screen';
import type { GiftProduct, GiftProducts } from '@/store/gifts/messageRecord';
import { useStore } from '@/store/kit/hooks';
import { isAdministrator } from '@/store/shared/selectors';
import { styles, useTheme } from '@/theme/theme';
import { isValueFullyObject } from '@/utils/collections';
import { giftStatus, isOnItsWay } from './giftStatus';

/**
 * Up to two products are shown without a toggle. With five, the collapsed card shows the first 2
 * and the expanded one all 5.
 */
const COLLAPSED_COUNT = 2;

/** A gift's products and status. */
export function GiftCard({ products, navigator }: { products: GiftProducts; navigator: Navigator }) {
  const s = useStyles();
  const { giftMessage: colors, secondaryText } = useTheme();
  // The address row needs this, a `shippingInfo` and the approval of `isValueFullyObject`; if one
  // is lacking, the row is left out, not disabled.
  const isAdmin = useStore(isAdministrator);
  // Starts collapsed again whenever the card is mounted anew.
  const [isExpanded, setExpanded] = useState(false);
  // `status` decides the chip's text and colour. 'SENDED' and what `isOnItsWay` accepts count as
  // in progress; a status added later gets the colour for done unless it is included there.
  const { status, shippingInfo, data } = products;
  return (
    <View style={s.card}>
      <View style={s.header}>
        <Text style={s.heading}>{t('gift.title')}</Text>
        <StatusChip
          text={t(giftStatus(status))}
          color={status === 'SENDED' || isOnItsWay(status) ? colors.statusInProgress : colors.statusDone}
          onPress={() => navigator.showOverlay('GiftStatusDetail', { status })}
        />
      </View>
      {(isExpanded ? data : data.slice(0, COLLAPSED_COUNT)).map((product, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: products have no id, and their order never changes
        <GiftItem key={index} data={product} onPress={() => navigator.push('giftItemDetail', { product })} />
      ))}
      {data.length > COLLAPSED_COUNT && (
        <Pressable
          role="button"
          aria-expanded={isExpanded}
          hitSlop={7}
          style={s.more}
          onPress={() => setExpanded(!isExpanded)}
        >
          <Text style={s.secondary}>{t(isExpanded ? 'gift.closeMoreGift' : 'seeMore')}</Text>
          <Icon name={isExpanded ? 'expand-less' : 'expand-more'} size={20} color={secondaryText} />
        </Pressable>
      )}
      {isAdmin && shippingInfo && isValueFullyObject(shippingInfo, ['address2']) && (
        <Pressable
          role="button"
          style={s.address}
          onPress={() => navigator.push('giftShippingAddressDetail', { shippingInfo })}
        >
          <Text style={s.title}>{t('gift.shippingAddress')}</Text>
          <Icon name="chevron-right" color={secondaryText} />
        </Pressable>
      )}
    </View>
  );
}

/**
 * Shows the first picture only. A product without `images`, or with an empty list, gets a row of
 * text alone.
 */
function GiftItem({ data: { title, quantity, images }, onPress }: { data: GiftProduct; onPress: () => void }) {
  const s = useStyles();
  return (
    <Pressable role="button" style={s.item} onPress={onPress}>
      {images?.[0] && <FastImage uri={images[0].src} resizeMode="contain" style={s.picture} />}
      <View style={s.texts}>
        <Text numberOfLines={2} style={s.title}>
          {title}
        </Text>
        <Text style={s.secondary}>{`${t('gift.productCounts')}: ${quantity}`}</Text>
      </View>
    </Pressable>
  );
}

/**
 * `more` is 30 high, and its `hitSlop` of 7 above and below makes 44 to touch, the `minHeight` of
 * the other rows. The negative margin of `address` takes 8 from the card's padding of 12.
 */
const useStyles = styles((colors) => ({
  card: {
    gap: 8,
    marginTop: 8,
    marginHorizontal: 16,
    padding: 12,
    borderRadius: 8,
    backgroundColor: colors.giftMessage.giftCard,
  },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  heading: { fontSize: 16, fontWeight: '700', color: colors.primaryText },
  item: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 44 },
  picture: { width: 56, height: 56 },
  texts: { flex: 1, gap: 2 },
  title: { fontSize: 15, lineHeight: 21, color: colors.primaryText },
  secondary: { fontSize: 13, color: colors.secondaryText },
  more: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 30,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: colors.hintText,
    borderRadius: 4,
  },
  address: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 44,
    marginBottom: -8,
  },
}));
