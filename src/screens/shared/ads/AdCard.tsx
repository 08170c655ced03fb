/*
 * Shows an ad in the form of a post: a head with icon and names, the media given as children, then
 * the description and a call to action. Head, text and button share one function that opens the
 * ad's link, while the media lie between the pressable parts and keep their own touches. Drawing
 * the card also passes the ad's impression address to the hook that handles it.
 */
import type { ReactNode } from 'react';
import { Pressable, Text, View } from 'react-native';
import type { AdContent, AdDecision } from '@/api/records';
import { Avatar } from '@/components/icons/Avatar';
import { useWordWidth } from '@/components/text/useWordWidth';
import { translateDynamic } from '@/i18n/t';
import { openServerLink } from '@/platform/openPage';
import { styles } from '@/theme/theme';
import { adContentOf } from './useAd';
import { useImpression } from './useImpression';

interface AdCardProps {
  ad: AdDecision;
  /** Its picture or video, as wide as the card. */
  children: ReactNode;
}

/** An ad that looks like a post. A tap outside the media opens its link. */
export function AdCard({ ad, children }: AdCardProps) {
  const s = useStyles();
  // What is left in `content` after the named fields carries the title and code that the call to
  // action needs.
  const { ctIconFileURL, ctTitle, ctSubtitle, ctDescription, ...content } = adContentOf(ad);
  useImpression(ad.impressionUrl);
  const open = () => void openServerLink(ad.clickUrl);
  // The lower area takes taps but is kept out of the accessibility tree and the tab order as one
  // element, so that its texts and the link inside it can be reached singly. The head already
  // offers the same link to those users.
  return (
    <View style={s.card}>
      <Pressable role="link" style={({ pressed }) => [s.head, pressed && s.pressed]} onPress={open}>
        <Avatar picture={ctIconFileURL} text={ctTitle} />
        <View style={s.names}>
          <Text numberOfLines={1} style={s.title}>
            {ctTitle}
          </Text>
          <Text numberOfLines={1} style={s.subtitle}>
            {ctSubtitle}
          </Text>
        </View>
      </Pressable>
      {children}
      <Pressable accessible={false} tabIndex={-1} style={s.texts} onPress={open}>
        {ctDescription ? <Text style={s.about}>{ctDescription}</Text> : null}
        <CtaAd {...content} onPress={open} />
      </Pressable>
    </View>
  );
}

/** The call to action. */
function CtaAd({ ctAdTitle, ctCta, onPress }: Pick<AdContent, 'ctAdTitle' | 'ctCta'> & { onPress: () => void }) {
  const s = useStyles();
  // The title keeps at least this width. Since the row wraps, a button that no longer fits beside
  // it goes to the next line instead of squeezing it.
  const minWidth = useWordWidth();
  // Without a title the button is left out too, even if a code for it came along. The hooks stand
  // above this return, as they must run in each render.
  if (!ctAdTitle) return null;
  // The code becomes part of a translation key: 'more' would look up `homePremium.more`. A missing
  // code or an empty translation gives no button.
  const text = ctCta && translateDynamic(`homePremium.${ctCta}`);
  return (
    <View style={s.cta}>
      <Text numberOfLines={3} style={[s.ctaTitle, { minWidth }]}>
        {ctAdTitle}
      </Text>
      {text ? (
        <Text role="link" style={s.button} onPress={onPress}>
          {text}
        </Text>
      ) : null}
    </View>
  );
}

/**
 * The hidden overflow makes the media, which run to the card's edges, follow its rounded corners.
 */
const useStyles = styles((colors) => ({
  card: { borderRadius: 8, overflow: 'hidden', backgroundColor: colors.content },
  pressed: { opacity: 0.7 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 16, padding: 16 },
  names: { flex: 1 },
  title: { fontSize: 16, lineHeight: 22, color: colors.primaryText },
  subtitle: { fontSize: 12, lineHeight: 16, color: colors.secondaryText },
  texts: { gap: 8, padding: 16 },
  about: { fontSize: 14, lineHeight: 20, color: colors.secondaryText },
  cta: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 24, rowGap: 8 },
  button: {
    paddingHorizontal: 16,
    paddingVertical: 5,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: colors.mainColor,
    fontSize: 13,
    lineHeight: 18,
    fontWeight: '700',
    color: colors.mainText,
  },
  ctaTitle: { flex: 1, fontSize: 16, lineHeight: 22, fontWeight: '600', color: colors.primaryText },
}));
