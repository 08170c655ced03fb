import { useRef } from 'react';
import { Pressable, type PressableInstance, StyleSheet, Text, View } from 'react-native';
import { t } from '@/i18n/t';
import { maxTextScale } from '@/theme/maxTextScale';
import { CouponDetails } from './CouponDetails';
import { CARD_WIDTH, CODE_PANEL_STRIP, type Coupon } from './coupon';

interface BarcodeViewProps {
  data: Coupon;
  /** `OpenCoupon` has taken its place. */
  isOpen: boolean;
  /** Gets the distance of the card from the top of the window. */
  onPress: (top?: number) => void;
}

/** A folded coupon in the list: its card, with the edge of the code panel behind it. The code itself isn't drawn. */
export function BarcodeView({ data, isOpen, onPress }: BarcodeViewProps) {
  const ticket = useRef<PressableInstance>(null);
  return (
    <Pressable
      role="button"
      style={[s.ticket, isOpen && s.hidden]}
      ref={ticket}
      onPress={() => onPress(ticket.current?.getBoundingClientRect?.().top)}
    >
      <View style={s.strip} />
      <CouponDetails data={data} style={s.card}>
        <Text maxFontSizeMultiplier={maxTextScale.column} style={[s.label, { color: data.colors.text }]}>
          {t('useCoupon')}
        </Text>
      </CouponDetails>
    </Pressable>
  );
}

const s = StyleSheet.create({
  ticket: { width: '100%', maxWidth: CARD_WIDTH },
  hidden: { opacity: 0 },
  strip: {
    height: CODE_PANEL_STRIP,
    marginHorizontal: 8,
    borderTopLeftRadius: 4,
    borderTopRightRadius: 4,
    backgroundColor: '#ffffff',
  },
  card: { borderRadius: 4 },
  label: { position: 'absolute', top: 8, right: 12, fontSize: 12, fontWeight: '700' },
});
