/*
 * Lays out the face of a coupon: its pictures on the left and its texts on the right, with
 * whatever the caller passes as `children` after them. The folded coupon in the list and the
 * unfolded one both use it, so a change here shows in both.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { FastImage } from '@/components/media/FastImage';
import { t } from '@/i18n/t';
import { formatDay } from '@/utils/dates';
import { thumbnail } from '@/utils/images';
import { CARD_HEIGHT, type Coupon } from './coupon';

/**
 * Leaves names of up to 18 characters alone. A longer one keeps its first 16 and gets three dots.
 */
export function truncateTail(name: string) {
  // Spreading splits by code point, so an emoji stored as two UTF-16 units isn't cut in half.
  const letters = [...name];
  return letters.length > 18 ? `${letters.slice(0, 16).join('')}...` : name;
}

interface CouponDetailsProps {
  data: Coupon;
  style?: StyleProp<ViewStyle>;
  /**
   * Drawn inside the card, so an absolutely positioned child is placed against the card's edges.
   */
  children?: ReactNode;
}

/** The card of a coupon, in the coupon's own colours. */
export function CouponDetails({ data, style, children }: CouponDetailsProps) {
  const { name, subContent, discountPrice, discountNotation, endsAt, image, subImage } = data;
  const ink = { color: data.colors.text };
  // The logo makes room when there is a second picture below it.
  const logoSize = subImage ? 40 : 96;
  return (
    <View style={[s.card, { backgroundColor: data.backgroundColor }, style]}>
      <View style={s.pictures}>
        <View style={[s.logo, { width: logoSize, height: logoSize, borderColor: data.imageBorderColor }]}>
          <FastImage uri={thumbnail(image)} />
        </View>
        {subImage ? <FastImage uri={subImage} resizeMode="contain" style={s.subImage} /> : null}
      </View>
      <View style={s.texts}>
        <Text style={[s.name, ink]}>{truncateTail(name)}</Text>
        {subContent ? <Text style={[s.small, ink]}>{subContent}</Text> : null}
        <Text style={[s.notation, ink]}>
          <Text style={s.price}>{discountPrice}</Text> {discountNotation}
        </Text>
        <Text style={[s.small, ink]}>{t('couponExpiration') + formatDay(endsAt, '/')}</Text>
      </View>
      {children}
    </View>
  );
}

/**
 * The logo's radius of 48 is half of its larger size, 96, so it is a circle at both sizes.
 */
const s = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    minHeight: CARD_HEIGHT,
    padding: 16,
    boxShadow: '0 0 4px rgba(0, 0, 0, 0.25)',
  },
  pictures: { width: 104, alignItems: 'center', gap: 8 },
  logo: { borderRadius: 48, borderWidth: 1, overflow: 'hidden', backgroundColor: '#ffffff' },
  subImage: { width: 112, height: 112 },
  texts: { flex: 1, gap: 6, paddingTop: 12 }, // clear of the label in the corner
  name: { fontSize: 16, lineHeight: 22, fontWeight: '700' },
  small: { fontSize: 12, lineHeight: 17 },
  notation: { fontSize: 16, fontWeight: '700' },
  price: { fontSize: 34 },
});
