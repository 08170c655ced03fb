// The ad server: the demo's shops advertise in the user's language.
import { createHash } from 'node:crypto';
import type { AdContent, AdDecision, AdDecisions } from '../../src/api/records/index.ts';
import { json, list, number, readFields, text } from '../kit/fieldTypes.ts';
import type { Store } from '../kit/store.ts';
import type { Product } from '../pictures/ad.ts';
import { parseLanguage } from '../texts.ts';

/**
 * Chooses ads for the placements that a request names and returns them keyed by `divName`.
 * `decideAds` finds the reader to settle the language, then lets `contents` pick by placement name
 * from the cards, the recommendations or the plain pictures. Picture URLs are put together from
 * layout, product and language, so each combination used here needs a picture behind it. The store
 * is only read.
 */
const adFields = { user: json<{ key?: string }>({}), placements: list(json({})) };
const placementFields = { divName: text, count: number };

/** The texts stand beside the picture, which shows shop, product and price. */
interface Ad extends AdContent {
  /**
   * Serves to build picture URLs; `contents` takes it off before the ad is sent.
   */
  product: Product;
}
/**
 * Position matters: `homePremium` takes the first card and `homeInfeed` the second, so both
 * languages need two entries in the same order.
 */
const cards: Record<'en' | 'ja', Ad[]> = {
  en: [
    {
      product: 'shirt',
      ctTitle: 'Riverside Sports',
      ctSubtitle: 'Everything for the new season',
      ctAdTitle: 'Team kits from 15 pieces',
      ctDescription: 'Shirts, caps and bags in your own colours, printed around the corner.',
      ctCta: 'cta1',
    },
    {
      product: 'tape',
      ctTitle: 'Corner Physio',
      ctSubtitle: 'Back on the field',
      ctAdTitle: 'First check-up free for clubs',
      ctDescription: 'Sore shoulder after the weekend? Drop in on Mondays, no appointment needed.',
      ctCta: 'cta2',
    },
  ],
  ja: [
    {
      product: 'shirt',
      ctTitle: 'ペムドスポーツ',
      ctSubtitle: '新シーズンの準備はこちらで',
      ctAdTitle: 'チームユニフォームは15着から',
      ctDescription: 'シャツ、キャップ、バッグをチームカラーで。店内工房でプリントします。',
      ctCta: 'cta1',
    },
    {
      product: 'tape',
      ctTitle: 'まちかど整体院',
      ctSubtitle: '早くグラウンドに戻ろう',
      ctAdTitle: 'チーム登録で初回半額',
      ctDescription: '週末の試合で肩を痛めたら、月曜日にお越しください。予約は不要です。',
      ctCta: 'cta2',
    },
  ],
};
/**
 * The order here becomes `ctPriority`, counted from 1, and decides which ads remain when a
 * placement asks for fewer.
 */
const recommendations: Record<'en' | 'ja', Ad[]> = {
  en: [
    {
      product: 'balls',
      ctTitle: '10 % off balls',
      ctDescription: 'Show this at the till until the end of the month.',
      ctLabel: 'coupon',
    },
    { product: 'cap', ctTitle: 'Team shop', ctDescription: 'Caps and scarves in your colours.', ctLabel: 'shop' },
    {
      product: 'camera',
      ctTitle: 'Photo contest',
      ctDescription: 'Send us the picture of your season.',
      ctLabel: 'campaign',
    },
  ],
  ja: [
    {
      product: 'balls',
      ctTitle: 'ボール10%OFF',
      ctDescription: '今月末まで、レジでこの画面をお見せください。',
      ctLabel: 'coupon',
    },
    {
      product: 'cap',
      ctTitle: 'チームショップ',
      ctDescription: 'チームカラーのキャップとタオルマフラー。',
      ctLabel: 'shop',
    },
    {
      product: 'camera',
      ctTitle: 'フォトコンテスト',
      ctDescription: '今シーズンの一枚をお送りください。',
      ctLabel: 'campaign',
    },
  ],
};
const VIDEO = 'media:drawn/clip.mp4';
/**
 * Plain pictures rotate through this list by the placement's position in the request: position 1
 * shows the shirt, and position 6 does too, as 6 % 5 is 1.
 */
const advertised: Product[] = ['balls', 'shirt', 'cap', 'tape', 'camera'];

/** By a recommendation's label: the pages of the web site that the app has screens for. */
const ownPages: Partial<Record<string, string>> = { coupon: 'coupons', campaign: 'campaigns' };
/**
 * Gives undefined for a label without a page, such as `shop`, and for ads without a label. The
 * caller then falls back to the general ad page.
 */
const ownPageOf = (label = '') =>
  ownPages[label] && `${process.env.EXPO_PUBLIC_WEB_SITE ?? 'https://www.kolvane.example'}/${ownPages[label]}`;

/** The image format depends on the placement: card, box or wide banner. `place` varies the plain pictures. */
function contents(placement: string, place: number, language: 'en' | 'ja'): AdContent[] {
  const picture = (layout: string, product: Product) => `media:drawn/ad-${layout}-${product}-${language}.png`;
  if (placement === 'recommend')
    return recommendations[language].map(({ product, ...ad }, i) => ({
      ...ad,
      ctBannerFileURL: picture('box', product),
      ctPriority: i + 1,
    }));
  if (placement === 'homePremium' || placement === 'homeInfeed') {
    // Decides both the card and whether a video goes with it. Without one, `ctVideoFile` is
    // undefined and drops out of the JSON.
    const hasVideo = placement === 'homeInfeed';
    const { product, ...ad } = cards[language][hasVideo ? 1 : 0]!;
    const icon = { ctIconFileURL: picture('icon', product) };
    return [{ ...ad, ...icon, ctBannerFileURL: picture('card', product), ctVideoFile: hasVideo ? VIDEO : undefined }];
  }
  // Matches part of the name, with case: any name holding `Rectangle` or `Upcoming` gets the box,
  // the rest the banner.
  const layout = /Rectangle|Upcoming/.test(placement) ? 'box' : 'banner';
  return [{ imageUrl: picture(layout, advertised[place % advertised.length]!) }];
}

export function decideAds(store: Store, body: unknown): AdDecisions {
  const { user, placements } = readFields(adFields, body);
  // The request identifies the reader by the SHA-256 of the email in lower-case hex, so each
  // user's address is hashed until one matches. With no key nobody matches.
  const reader = store.rows('users').find(({ email }) => createHash('sha256').update(email).digest('hex') === user.key);
  // Narrows to the two languages that the ad texts have; everything but Japanese reads English.
  const language = parseLanguage(reader?.locale) === 'ja' ? 'ja' : 'en';
  const decisions = placements.map((placement, place) => {
    const { divName, count } = readFields(placementFields, placement);
    // `adId` and `flightId` start again at 1 in each placement, so they are unique only within it.
    const ads = contents(divName, place, language).map(
      (data, i): AdDecision => ({
        adId: i + 1,
        flightId: i + 1,
        clickUrl: ownPageOf(data.ctLabel) || 'media:page/ad',
        impressionUrl: 'media:page/seen',
        contents: [{ data }],
      }),
    );
    // `count` also sets the shape of the answer. For `recommend`, 2 gives a list of the first two
    // ads, whereas 0 gives the first ad by itself, or null if there were none.
    return [divName, count ? ads.slice(0, count) : (ads[0] ?? null)];
  });
  // If two placements share a `divName`, the later one replaces the earlier.
  return { decisions: Object.fromEntries(decisions) };
}
