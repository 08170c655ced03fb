// The ad server, with placeholder ads.
import type { AdContent, AdDecision, AdDecisions } from '../../src/api/records/index.ts';
import { json, list, number, readFields, text } from '../kit/fieldTypes.ts';

const placementFields = { divName: text, count: number };

const cards: AdContent[] = [
  {
    ctTitle: 'Riverside Sports',
    ctSubtitle: 'Everything for the new season',
    ctAdTitle: 'Team kits from 15 pieces',
    ctDescription: 'Shirts, caps and bags in your own colours, printed around the corner.',
    ctCta: 'cta1',
  },
  {
    ctTitle: 'Corner Physio',
    ctSubtitle: 'Back on the field',
    ctAdTitle: 'First check-up free for clubs',
    ctDescription: 'Sore shoulder after the weekend? Drop in on Mondays, no appointment needed.',
    ctCta: 'cta2',
  },
];
const recommendations: AdContent[] = [
  { ctTitle: '10 % off balls', ctDescription: 'Show this at the till until the end of the month.', ctLabel: 'coupon' },
  { ctTitle: 'Team shop', ctDescription: 'Caps and scarves in your colours.', ctLabel: 'shop' },
  { ctTitle: 'Photo contest', ctDescription: 'Send us the picture of your season.', ctLabel: 'campaign' },
];

const site = process.env.EXPO_PUBLIC_WEB_SITE ?? 'https://www.kolvane.example';
/** By a recommendation's label: the pages of the web site that the app has screens for. */
const ownPages: Partial<Record<string, string>> = { coupon: `${site}/coupons`, campaign: `${site}/campaigns` };

/** The image format depends on the placement: card, box or wide banner. */
function contents(placement: string): AdContent[] {
  const picture = (kind: string, i = 0) => `media:drawn/ad-${kind}-${i}.png`;
  if (placement === 'recommend')
    return recommendations.map((card, i) => ({ ...card, ctBannerFileURL: picture('box', i), ctPriority: i + 1 }));
  if (/^home(Premium|Infeed)$/.test(placement))
    return cards.map((card, i) => ({
      ...card,
      ctIconFileURL: picture('icon', i),
      ctBannerFileURL: picture('card', i),
      ...(placement === 'homeInfeed' && { ctVideoFile: 'media:drawn/clip.mp4' }),
    }));
  return [0, 1, 2].map((i) => ({ imageUrl: picture(/Rectangle|Upcoming/.test(placement) ? 'box' : 'banner', i) }));
}

export function decideAds(body: unknown): AdDecisions {
  const { placements } = readFields({ placements: list(json({})) }, body);
  const decisions = placements.map((placement) => {
    const { divName, count } = readFields(placementFields, placement);
    const ads = contents(divName).map(
      (data, i): AdDecision => ({
        adId: i + 1,
        flightId: i + 1,
        clickUrl: ownPages[data.ctLabel ?? ''] ?? 'media:page/ad',
        impressionUrl: 'media:page/seen',
        contents: [{ data }],
      }),
    );
    return [divName, count ? ads.slice(0, count) : (ads[0] ?? null)];
  });
  return { decisions: Object.fromEntries(decisions) };
}
