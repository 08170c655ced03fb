/*
 * Shows a horizontal row of recommended offers and follows the one that is pressed. The offers
 * come from the ads in the store; each card reports its impression through a hook. A press
 * resolves the link's redirects first, because a link that ends at the website's campaigns or
 * coupons opens a screen of the app, while others go to openServerLink.
 */
import { FlatList, Platform, Pressable, Text, View } from 'react-native';
import type { AdDecision } from '@/api/records';
import { FastImage } from '@/components/media/FastImage';
import { appConfig } from '@/config/appConfig';
import { t, translateDynamic } from '@/i18n/t';
import type { ScreenContext } from '@/navigation/screen';
import { openServerLink } from '@/platform/openPage';
import { adSizes } from '@/screens/shared/ads/adViews';
import { adContentOf } from '@/screens/shared/ads/useAd';
import { useImpression } from '@/screens/shared/ads/useImpression';
import { useStore } from '@/store/kit/hooks';
import { isJPTeam } from '@/store/shared/selectors';
import { styles } from '@/theme/theme';

/** Recommended offers, which exist only in Japan. */
export function Recommendations(context: ScreenContext) {
  const s = useStyles();
  // Undefined until the ads have loaded, for a team that isJPTeam rejects, and when the decisions
  // hold no such list.
  const ads = useStore((state) =>
    state.ads.loaded && isJPTeam(state) ? state.ads.data.decisions?.recommend : undefined,
  );
  // Covers an empty list as well as a missing one, so the heading never stands without cards.
  if (!ads?.length) return null;
  return (
    <View style={s.section}>
      <Text role="heading" style={s.head}>
        {t('recommendAds.sectionTitle')}
      </Text>
      <FlatList
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={s.cards}
        data={ads}
        keyExtractor={({ adId }) => String(adId)}
        renderItem={({ item }) => <Recommend ad={item} {...context} />}
      />
    </View>
  );
}

function Recommend({ ad, ...context }: { ad: AdDecision } & ScreenContext) {
  const s = useStyles();
  const { ctBannerFileURL, ctTitle, ctDescription, ctLabel } = adContentOf(ad);
  useImpression(ad.impressionUrl);
  // Without a ctLabel this stays empty. The condition below turns that into null, since React
  // Native can't draw a bare string outside a Text, not even an empty one.
  const label = ctLabel && translateDynamic(`recommendAds.label.${ctLabel}`);
  return (
    <Pressable
      role="link"
      style={({ pressed }) => [s.card, pressed && s.pressed]}
      onPress={() => void follow(context, ad.clickUrl)}
    >
      <View style={s.picture}>
        <FastImage uri={ctBannerFileURL} resizeMode="contain" />
      </View>
      <View style={s.texts}>
        <Text numberOfLines={2} style={s.title}>
          {ctTitle}
        </Text>
        <Text numberOfLines={1} style={s.about}>
          {ctDescription}
        </Text>
        {label ? <Text style={s.label}>{label}</Text> : null}
      </View>
    </Pressable>
  );
}

/** The URL after redirects. Browsers hide it for other origins. */
const finalUrlOf = (url: string) =>
  fetch(url).then(
    (reply) => reply.url,
    () => (Platform.OS === 'web' ? url : undefined),
  );

/** Links to the website's campaigns or coupons open the app's own screens. */
async function follow({ navigator }: ScreenContext, url: string) {
  const { webSite } = appConfig.textSettings;
  // Whole addresses are compared, so one with a query behind it is no match. A match saves the
  // request that would look for redirects.
  const isOwnPage = url === `${webSite}/campaigns` || url === `${webSite}/coupons`;
  // A request that fails gives undefined on a phone, and then nothing opens. In a browser it gives
  // the link itself, which goes on to be opened as it is.
  const end = isOwnPage ? url : await finalUrlOf(url);
  // Example: a click link that redirects to the website's campaigns gets here with that address as
  // its end and opens the app's screen.
  if (end === `${webSite}/campaigns`) return navigator.push('campaigns');
  if (end === `${webSite}/coupons`) return navigator.push('coupon');
  // Opens the original link and not its end, so the redirects are followed once more there.
  if (end) await openServerLink(url);
}

/**
 * The title's minimum height of 42 is two lines of 21, the most it can show. A title of one line
 * takes the same room, so the descriptions of neighbouring cards stay level.
 */
const useStyles = styles((colors) => ({
  section: { gap: 8 },
  head: { paddingHorizontal: 16, fontSize: 16, lineHeight: 22, fontWeight: '600', color: colors.primaryText },
  cards: { gap: 16, paddingHorizontal: 16 },
  card: {
    width: adSizes.mediumRectangle.width,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: colors.content,
  },
  pressed: { opacity: 0.7 },
  picture: { height: adSizes.mediumRectangle.height },
  texts: { gap: 4, padding: 8, paddingTop: 4 },
  title: { minHeight: 42, fontSize: 16, lineHeight: 21, color: colors.primaryText },
  about: { fontSize: 14, lineHeight: 20, color: colors.secondaryText },
  label: {
    alignSelf: 'flex-start',
    paddingHorizontal: 4,
    paddingVertical: 2,
    borderRadius: 2,
    overflow: 'hidden',
    fontSize: 12,
    lineHeight: 16,
    color: colors.primaryText,
    backgroundColor: colors.recommend.itemBackgroundColor,
  },
}));
