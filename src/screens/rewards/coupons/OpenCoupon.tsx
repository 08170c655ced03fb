/*
 * Unfolds a coupon over the list and folds it back before it goes away. One animated value,
 * `stage`, runs from 0 to 1 and drives the position of the ticket, the offset of the card and the
 * height of the terms. Closing only sets `isOpen` to false; the effect then plays the same stages
 * backwards and calls `onClosed` at the end. The parent must therefore keep this component mounted
 * until that call. The code panel comes first in the ticket, so the card covers it until it slides
 * down.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { Animated, StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { IconButton } from '@/components/buttons/IconButton';
import { Barcode } from '@/components/codes/Barcode';
import { Backdrop } from '@/components/dialogs/Backdrop';
import { Overlay } from '@/components/dialogs/Overlay';
import { ScrollView } from '@/components/layout/ScrollView';
import { LinkedText } from '@/components/text/LinkedText';
import { Bullet } from '@/components/text/SpecView';
import { appConfig } from '@/config/appConfig';
import { t } from '@/i18n/t';
import { useReducedMotion } from '@/platform/animated';
import { layoutMetrics } from '@/theme/layoutMetrics';
import { useFullBrightness } from '../useFullBrightness';
import { CodeView } from './CodeView';
import { CouponDetails } from './CouponDetails';
import { CARD_HEIGHT, CARD_WIDTH, CODE_PANEL_HEIGHT, CODE_PANEL_STRIP, type Coupon } from './coupon';

const DURATION_MS = 900;
/** The animation's stages: in the list, slid to the top, unfolded a little too far, and at rest. */
const KEYFRAMES = [0, 0.4, 0.82, 1];

interface OpenCouponProps {
  coupon: Coupon;
  /** The distance of the list's card from the top of the window. The coupon slides up from there, and back. */
  top?: number;
  /**
   * Called when the coupon is folded again, not when the close button is pressed.
   */
  onClosed: () => void;
}

/** A coupon as it is shown at the till: the code rises from behind the card, and the terms unfold below it. */
export function OpenCoupon({ coupon, top, onClosed }: OpenCouponProps) {
  const [isOpen, setOpen] = useState(true);
  // The initialiser runs once, so the same value lasts through all renders. A new one per render
  // would throw the animation back to the start.
  const [stage] = useState(() => new Animated.Value(0));
  const isStill = useReducedMotion();
  const { height } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  // Ends with the press on close, while the folding is still to be played.
  useFullBrightness(isOpen);

  const finishClosing = useEffectEvent(onClosed);
  // Runs on mount to unfold, and again when `isOpen` turns false. With reduced motion the duration
  // is 0, but closing still goes through the callback, so `onClosed` isn't skipped.
  useEffect(() => {
    const animation = Animated.timing(stage, {
      toValue: isOpen ? 1 : 0,
      duration: isStill ? 0 : DURATION_MS,
      useNativeDriver: false,
    });
    // `finished` is false when the cleanup stops the animation, so an interrupted run never
    // reports the coupon as closed.
    animation.start(({ finished }) => finished && !isOpen && finishClosing());
    return () => animation.stop();
  }, [isOpen, isStill, stage]);

  const foldedTop = Math.max(layoutMetrics.couponModalBarcodeTop, insets.top + 80); // leaves room for the close button
  // The close button stands 56 above this. Where the inset decides, that is insets.top + 80 - 24 -
  // 56, exactly the edge of the safe area.
  const codeTop = foldedTop - 24;
  // 136 - 8 = 128: the card still covers the lowest 8 of the panel, which the panel's bottom
  // padding keeps free of the code.
  const cardOffset = CODE_PANEL_HEIGHT - 8;
  // What is left under the card, less a margin of 16. With a height of 800, a bottom inset of 34
  // and `codeTop` at 100, it is 800 - 34 - 16 - (100 + 128 + 192) = 330. The lower bound of 0
  // covers short windows.
  const termsHeight = Math.max(0, height - insets.bottom - 16 - (codeTop + cardOffset + CARD_HEIGHT));
  // Needs one value for each entry of `KEYFRAMES`. The card's offset, for example, goes 24, 24,
  // 152, 128: folded during the slide, then 24 too far, then back.
  const animate = (...outputRange: number[]) => stage.interpolate({ inputRange: KEYFRAMES, outputRange });
  const close = () => setOpen(false);
  return (
    <Overlay open name={coupon.name} onClose={close}>
      {(progress) => (
        <>
          <Backdrop progress={progress} />
          <Animated.View style={[s.ticket, { top: animate(top ?? foldedTop, foldedTop, codeTop - 16, codeTop) }]}>
            <View style={s.codePanel}>
              <CouponCode coupon={coupon} />
            </View>
            <Animated.View
              style={[s.card, { marginTop: animate(CODE_PANEL_STRIP, CODE_PANEL_STRIP, cardOffset + 24, cardOffset) }]}
            >
              <CouponDetails data={coupon} />
              <Animated.View style={{ maxHeight: animate(0, 0, termsHeight, termsHeight) }}>
                <Terms coupon={coupon} />
              </Animated.View>
            </Animated.View>
          </Animated.View>
          <View style={[s.close, { top: codeTop - 56 }]}>
            <IconButton icon="close" color="#ffffff" name={t('closeCouponButton')} onPress={close} />
          </View>
        </>
      )}
    </Overlay>
  );
}

function CouponCode({ coupon }: { coupon: Coupon }) {
  if (coupon.couponType === 'code') return <CodeView data={coupon} />;
  // A null or empty code falls back to the configured one, so the barcode gets a value either way.
  const code = coupon.code || appConfig.defaultCouponCode;
  return (
    <Barcode value={code} text={code} format="codabar" width={1.65} height={56} attentionText={coupon.attention} />
  );
}

function Terms({ coupon: { disclaimer, colors, backgroundColor } }: { coupon: Coupon }) {
  // The terms come as one string with tabs between the items: "a\tb" gives two bullets, and a
  // missing text gives none.
  const items = disclaimer ? disclaimer.split('\t') : [];
  return (
    <ScrollView style={{ backgroundColor }} contentContainerStyle={[s.terms, { borderTopColor: colors.separate }]}>
      {items.map((item, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: two items may read the same, and the list never changes
        <Bullet key={index} color={colors.accent}>
          <LinkedText style={[s.term, { color: colors.text }]} linkColor={colors.link}>
            {item}
          </LinkedText>
        </Bullet>
      ))}
    </ScrollView>
  );
}

/**
 * The limit of 96% takes effect in windows narrower than about 357. At 320 the ticket is about 307
 * wide.
 */
const s = StyleSheet.create({
  ticket: { alignSelf: 'center', width: CARD_WIDTH, maxWidth: '96%' },
  codePanel: {
    position: 'absolute',
    left: 8,
    right: 8,
    height: CODE_PANEL_HEIGHT,
    paddingBottom: 8,
    justifyContent: 'center',
    borderRadius: 4,
    overflow: 'hidden',
    backgroundColor: '#ffffff',
  },
  card: { borderRadius: 4, overflow: 'hidden', boxShadow: '0 0 4px rgba(0, 0, 0, 0.25)' },
  terms: { marginHorizontal: 16, paddingVertical: 8, borderTopWidth: 1 },
  term: { fontSize: 14, lineHeight: 22 },
  close: { position: 'absolute', right: 32, padding: 2, borderRadius: 24, backgroundColor: '#757575' },
});
