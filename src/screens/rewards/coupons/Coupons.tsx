/*
 * Lists the coupons and decides what a tap on one does: load the list again, ask for the
 * questionnaires, open a banner's page or unfold the coupon. `useCoupons` supplies the rows and
 * their loading state, and `press` makes the choice. The unfolded coupon is local state, drawn
 * over the list by `OpenCoupon`, while the flags of the two dialogs live in the store. Both
 * dialogs wait until there are coupons to show.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Pressable, Text, View } from 'react-native';
import { FetchCouponsDocument } from '@/api/graphql/operations';
import { Button } from '@/components/buttons/Button';
import { ModalBox } from '@/components/dialogs/ModalBox';
import { List } from '@/components/lists/List';
import { FastImage } from '@/components/media/FastImage';
import { t } from '@/i18n/t';
import { CouponTickets } from '@/img/scenes/rewards';
import { useOnBlur, useOnFocus } from '@/navigation/focus';
import type { Screen } from '@/navigation/screen';
import { ActionType, addUserActivity } from '@/platform/analytics';
import { openServerLink } from '@/platform/openPage';
import { useStore } from '@/store/kit/hooks';
import { useQuery } from '@/store/kit/useQuery';
import { styles } from '@/theme/theme';
import { imageURL } from '@/utils/images';
import { BarcodeView } from './BarcodeView';
import { CARD_HEIGHT, CARD_WIDTH, type Coupon } from './coupon';
import { OpenCoupon } from './OpenCoupon';
import { hasAnsweredQuestionnaires, onPressQuestionnaire } from './questionnaire';

/**
 * `useCoupons` drops coupons of other types. `OpenCoupon` would otherwise draw them as barcodes,
 * as it does with every type but `code`.
 */
const KNOWN_TYPES = ['codabar', 'code', 'banner'];

export const Coupons: Screen = ({ route, ...context }) => {
  const s = useStyles();
  const { actions } = context;
  const { coupons, refetch, ...status } = useCoupons();
  const hasAnswered = useStore(hasAnsweredQuestionnaires);
  const { couponFirstTime, questionnaireModal } = useStore((state) => state.coupons);
  /** `top` is where its card stands in the window. */
  const [opened, setOpened] = useState<{ coupon: Coupon; top?: number }>();
  // Without this the coupon would still be unfolded, and the display bright, after another screen
  // has covered this one.
  useOnBlur(() => setOpened(undefined));
  // A link or a push message opens this screen without having read the flag.
  const [isFlagRead, setFlagRead] = useState(false);
  // Until the flag has been read, the greeting is held back by `isFlagRead`, so that a value not
  // yet loaded can't bring it up again.
  useOnFocus(() => actions.getCouponFirstTime().then(() => setFlagRead(true)));

  const showQuestionnaireDialog = (isOpen: boolean) => actions.change('coupons.questionnaireModal', isOpen);
  function press(coupon: Coupon, top?: number) {
    // A dummy is out of date if the questions are answered but the newer list has failed or is
    // still on its way. Asking again would be pointless then, so the tap loads the list. A dummy
    // in an up-to-date list goes on to the dialog.
    const isFromBeforeAnswers = coupon.dummy && hasAnswered && (status.error || status.refreshing);
    if (isFromBeforeAnswers) return void refetch();
    const logTap = (component: string) =>
      void addUserActivity(route.name, `coupons/${component}`, `Coupon-${coupon.couponId}`, ActionType.Tap);
    // A dummy never unfolds, even for a user who has answered everything.
    if (coupon.dummy || !hasAnswered) {
      logTap('questionnaireModal');
      showQuestionnaireDialog(true);
    } else if (coupon.couponType === 'banner') {
      logTap('imageBanner');
      void openServerLink(coupon.code); // a banner's page is in `code`, not in `url`
    } else {
      logTap('coupon');
      setOpened({ coupon, top });
    }
  }
  // The dialog's flag is in the store and would outlive a change of screen, so it is cleared
  // before the questions open.
  function answer() {
    showQuestionnaireDialog(false);
    onPressQuestionnaire(context);
  }

  // The open coupon is matched by its id, since `useCoupons` builds new objects on each render and
  // a comparison of objects would fail.
  const row = (coupon: Coupon) => (
    <View style={s.row}>
      {coupon.couponType === 'banner' ? (
        <ImageBanner data={coupon} onPress={() => press(coupon)} />
      ) : (
        <BarcodeView
          data={coupon}
          isOpen={opened?.coupon.couponId === coupon.couponId}
          onPress={(top) => press(coupon, top)}
        />
      )}
    </View>
  );
  return (
    <>
      <List
        of={status}
        rows={coupons}
        row={row}
        empty={{ title: 'emptyCouponsContent', icon: 'coupons' }}
        onRefresh={refetch}
      />
      {opened && <OpenCoupon {...opened} onClosed={() => setOpened(undefined)} />}
      <CouponDialog
        texts="couponQuestionnaire"
        isOpen={questionnaireModal && coupons.length > 0}
        onPress={answer}
        onClose={() => showQuestionnaireDialog(false)}
      />
      <CouponDialog
        texts="couponRedeem"
        isOpen={hasAnswered && isFlagRead && couponFirstTime && coupons.length > 0}
        onPress={() => actions.setCouponFirstTime()}
        onClose={() => actions.setCouponFirstTime()}
      />
    </>
  );
};

/** The usable coupons with their loading state. Those of an earlier visit stay usable while the network is bad. */
function useCoupons() {
  const { data, error, loading, refetch } = useQuery(FetchCouponsDocument, {});
  // The server replaces its dummy coupons once the questionnaires are answered.
  const profile = useStore(({ currentTeam, auth }) => [currentTeam, auth.user]);
  // Starts with the current profile, so the effect's first run doesn't ask a second time.
  const askedProfile = useRef(profile);
  // Lets the effect call the latest `refetch` without listing it as a dependency, which could run
  // the effect for other reasons than a new profile.
  const askAgain = useEffectEvent(refetch);
  useEffect(() => {
    // Compares by identity, and so relies on `useStore` returning the same array while the team
    // and the user are unchanged.
    if (profile !== askedProfile.current) void askAgain();
    askedProfile.current = profile;
  }, [profile]);

  const coupons = (data?.coupons?.edges ?? [])
    .map(({ node }) => ({ ...node, id: node.couponId }))
    .filter(({ couponType }) => KNOWN_TYPES.includes(couponType));
  // `loading` and `refreshing` exclude each other: the first means that there is nothing to show
  // yet, the second that older coupons stay on screen meanwhile. After an error `loaded` is false
  // even if older data is held.
  return {
    coupons,
    refetch,
    error,
    loaded: !!data && !error,
    loading: loading && !data,
    refreshing: loading && !!data,
  };
}

/**
 * The picture has no text of its own, so the link is named after the coupon, or by a general word
 * if the name is empty.
 */
function ImageBanner({ data, onPress }: { data: Coupon; onPress: () => void }) {
  const s = useStyles();
  return (
    <Pressable role="link" aria-label={data.name || t('coupon')} style={s.banner} onPress={onPress}>
      <FastImage uri={imageURL(data.image, CARD_WIDTH)} />
    </Pressable>
  );
}

interface CouponDialogProps {
  /** The start of its three text keys. */
  texts: 'couponQuestionnaire' | 'couponRedeem';
  isOpen: boolean;
  onPress: () => void;
  onClose: () => void;
}

/**
 * `texts` is completed to three keys, such as `couponRedeemTitle`, `couponRedeemContent` and
 * `couponRedeemButton`, which must all exist. The button only calls `onPress`, so the caller has
 * to close the dialog there too.
 */
function CouponDialog({ texts, isOpen, onPress, onClose }: CouponDialogProps) {
  const s = useStyles();
  return (
    <ModalBox isOpen={isOpen} image={<CouponTickets />} title={t(`${texts}Title`)} onClose={onClose}>
      <Text style={s.dialogText}>{t(`${texts}Content`)}</Text>
      <Button text={`${texts}Button`} onPress={onPress} />
    </ModalBox>
  );
}

const useStyles = styles((colors) => ({
  row: { alignItems: 'center', paddingHorizontal: 8, paddingVertical: 12 },
  banner: {
    width: '100%',
    maxWidth: CARD_WIDTH,
    aspectRatio: CARD_WIDTH / CARD_HEIGHT,
    borderRadius: 4,
    overflow: 'hidden',
  },
  dialogText: { fontSize: 15, lineHeight: 22, textAlign: 'center', color: colors.secondaryText },
}));
