// Addresses, identifiers and credentials. What differs between builds comes from the environment (see docs/settings.md);
// a service without its settings is left alone, and the app works on.
import { getApiHost } from './apiHost';

const { protocol, domain } = getApiHost();
const site = process.env.EXPO_PUBLIC_WEB_SITE ?? 'https://www.kolvane.example';
const stagingSite = process.env.EXPO_PUBLIC_STAGING_SITE;
const standInURL = process.env.EXPO_PUBLIC_API_HOST ? undefined : `${protocol}://${domain}`;
const helpCentre = process.env.EXPO_PUBLIC_HELP_CENTRE ?? standInURL ?? 'https://help.kolvane.example';
const helpDeskHost = process.env.EXPO_PUBLIC_HELP_DESK_HOST;
const tips = process.env.EXPO_PUBLIC_TIPS_SITE ?? 'https://tips.kolvane.example';
const sibling = process.env.EXPO_PUBLIC_FENWIX_SITE ?? 'https://www.fenwix.example';
const shopURL = process.env.EXPO_PUBLIC_SHOP ?? 'https://shop.kolvane.example';
const teamOrderURL = process.env.EXPO_PUBLIC_TEAM_ORDER ?? 'https://order.kolvane.example';
const pemdoStores = process.env.EXPO_PUBLIC_PEMDO_STORES ?? 'https://stores.pemdo.example';
const sandreltStores = process.env.EXPO_PUBLIC_SANDRELT_STORES ?? 'https://stores.sandrelt.example';
const pointsHelp = process.env.EXPO_PUBLIC_POINTS_HELP_CENTRE ?? 'https://help.pemdo.example';
const pointsSite = process.env.EXPO_PUBLIC_POINTS_SITE ?? 'https://points.pemdo.example';
const pointsOffice = process.env.EXPO_PUBLIC_POINTS_OFFICE ?? 'https://office.pemdo.example';
const imageHost = process.env.EXPO_PUBLIC_IMAGE_HOST;
const adHost = process.env.EXPO_PUBLIC_AD_SERVER;
const shopLogin = `${protocol}://${domain}/v1/shopify?return_to=`;

/** The names and values of a setting like "homePremium:123,homeInfeed:124". */
const pairs = (text = '') =>
  text
    .split(',')
    .filter(Boolean)
    .map((pair) => pair.split(':').map((part) => part.trim()));
const eventTokens: Partial<Record<string, string>> = Object.fromEntries(
  pairs(process.env.EXPO_PUBLIC_ATTRIBUTION_TOKENS),
);

/** For each place where an ad can stand: the ad type that it accepts, and its zone at the ad server. */
const adPlacements = {
  homePremium: { type: 4003, android: 300977, ios: 300978 },
  homeInfeed: { type: 4003, android: 233048, ios: 233037 },
  homeMediumRectangle: { type: 5, android: 233049, ios: 233038 },
  homeFeedBanner: { type: 23, android: 233050, ios: 233039 },
  homeUpcomingBanner: { type: 2114, android: 233051, ios: 233040 },
  notificationsBanner: { type: 22, android: 233052, ios: 233041 },
  eventsBanner: { type: 23, android: 233053, ios: 233042 },
  eventsMediumRectangle: { type: 5, android: 255184, ios: 255180 },
  eventDetailBanner: { type: 23, android: 255182, ios: 255178 },
  attendanceBanner: { type: 23, android: 255183, ios: 255179 },
  statsTopBanner: { type: 23, android: 233057, ios: 233046 },
  statsSectionBanner: { type: 23, android: 233058, ios: 233047 },
  leaderboardMediumRectangle: { type: 5, android: 255185, ios: 255181 },
  recommend: { type: 6989, android: 304783, ios: 304784 },
  campaignsMediumRectangle: { type: 5, android: 244874, ios: 244873 },
};
export type AdPlacement = keyof typeof adPlacements;

/** An id for each placement, as the ad server takes them: in a list. */
const adIds = (id: 'type' | 'android' | 'ios', setting?: string) =>
  Object.fromEntries([
    ...Object.entries(adPlacements).map(([placement, ids]) => [placement, [ids[id]]]),
    ...pairs(setting).map(([placement, own]) => [placement, [Number(own)]]),
  ]) as Record<AdPlacement, number[]>;

export const appConfig = {
  protocol,
  domain,
  apiURL: `${protocol}://${domain}/1/`,
  API_V2_URL: `${protocol}://${domain}/2/query`,
  /** The image service; `mediaDomain` is that of our own pictures, which it converts. */
  imgURL: `${imageHost ? `https://${imageHost}` : `${protocol}://${domain}`}/vandrelium/image/upload/`,
  mediaDomain: process.env.EXPO_PUBLIC_MEDIA_DOMAIN,
  standInMediaURL: standInURL && `${standInURL}/media/`,

  twitterURL: 'https://twitter.com/',
  instagramURL: 'https://www.instagram.com/',
  facebookURL: 'https://www.facebook.com/',

  shareURL: `${site}/teams/`,
  zendeskURL: `${helpCentre}/`,
  helpDeskApiURL: helpDeskHost ? `https://${helpDeskHost}/api/v2` : standInURL && `${standInURL}/helpdesk`,
  /** Only for `api/helpDesk.ts`. The stand-in needs none and gets none. */
  helpDeskCredential: helpDeskHost && process.env.EXPO_PUBLIC_HELP_DESK_CREDENTIAL,
  signUpAndLoginHelpURL: `${helpCentre}/hc/ja/categories/4405441959821`,
  memberWithoutAccountHelpURL: `${helpCentre}/hc/ja/articles/member-without-account`,
  baseBallPBPHelpURL: `${helpCentre}/hc/ja/sections/4405449092237`,
  softBallPBPHelpURL: `${helpCentre}/hc/ja/sections/10274618385305`,
  /** The usage guide, in Japanese. */
  tipsURL: `${tips}/`,
  createEventVideoURL: process.env.EXPO_PUBLIC_VIDEO_CREATE_EVENT ?? `${tips}/videos/create-event`,
  inviteMembersVideoURL: process.env.EXPO_PUBLIC_VIDEO_INVITE_MEMBERS ?? `${tips}/videos/invite-members`,
  statusPageAddress: process.env.EXPO_PUBLIC_STATUS_PAGE ?? 'https://status.kolvane.example',
  deepLinkHosts: [site, stagingSite].flatMap((address) => (address ? [new URL(address).host] : [])),
  shopURL,
  loginShopURL: `${shopLogin}${shopURL}`,
  teamOrderURL,
  loginTeamOrderURL: `${shopLogin}${teamOrderURL}`,
  FenwixURL: `${sibling}/login`,
  FenwixLPURL: `${sibling}/about`,
  /** Where an invitation leads while the team has no page of its own. */
  FenwixIntroURL: `${sibling}/whatis`,

  /** The pages about the team's point card. All but `issueTerms` are the retail partner's. */
  teamCardURLs: {
    issueTerms: `${protocol}://${domain}/terms_point.html`,
    pemdoStores: `${pemdoStores}/directory`,
    sandreltStores: `${sandreltStores}/directory`,
    otherStores: `${pointsHelp}/hc/ja/articles/23028764758169`,
    help: `${pointsHelp}/hc/ja`,
    rates: `${pointsHelp}/hc/ja/articles/23032723380377`,
    terms: `${pointsSite}/kv-sc`,
    inquiry: `${pointsOffice}/inquiry/`,
  },
  /** The barcode of a coupon that comes without a code of its own. */
  defaultCouponCode: process.env.EXPO_PUBLIC_DEFAULT_COUPON_CODE ?? 'A8029157462091853A',

  weatherProvider: process.env.EXPO_PUBLIC_WEATHER_PROVIDER ?? 'Kolvane Weather',
  weatherAppURL: process.env.EXPO_PUBLIC_WEATHER_APP ?? 'kolvane-weather://',
  weatherAppStoreURL: process.env.EXPO_PUBLIC_WEATHER_APP_STORE ?? 'https://weather.kolvane.example/ios',
  weatherPlayStoreURL: process.env.EXPO_PUBLIC_WEATHER_PLAY_STORE ?? 'https://weather.kolvane.example/android',

  parkingSite: process.env.EXPO_PUBLIC_PARKING_SITE ?? 'https://parking.kolvane.example',

  facebookAppId: process.env.EXPO_PUBLIC_FACEBOOK_APP_ID,

  KolvaneAnalyticsAPI: process.env.EXPO_PUBLIC_ANALYTICS_HOST
    ? `https://${process.env.EXPO_PUBLIC_ANALYTICS_HOST}/query`
    : undefined,
  analyticsEventsURL: process.env.EXPO_PUBLIC_ANALYTICS_EVENTS,
  crashReports: process.env.EXPO_PUBLIC_CRASH_REPORTS,

  attributionURL: process.env.EXPO_PUBLIC_ATTRIBUTION_EVENTS,
  ADJUST_APP_TOKEN: process.env.EXPO_PUBLIC_ATTRIBUTION_APP_TOKEN,
  ADJUST_ENV: 'production',
  ADJUST_EVENT_SIGNUP: eventTokens.SIGNUP,
  ADJUST_EVENT_LOGIN: eventTokens.LOGIN,
  ADJUST_EVENT_CREATE_TEAM: eventTokens.CREATE_TEAM,
  ADJUST_EVENT_INVITE: eventTokens.INVITE,
  ADJUST_EVENT_POST: eventTokens.POST,
  ADJUST_EVENT_CREATE_EVENT: eventTokens.CREATE_EVENT,
  ADJUST_EVENT_SHARE: eventTokens.SHARE,

  /** Without a real server or database, the stand-in carries the chat. */
  hasStandInChat: !process.env.EXPO_PUBLIC_FIREBASE_DATABASE_URL && !process.env.EXPO_PUBLIC_API_HOST,
  /** The chat's database and its sign-in. */
  FIREBASE: {
    apiKey: process.env.EXPO_PUBLIC_FIREBASE_API_KEY,
    authDomain: process.env.EXPO_PUBLIC_FIREBASE_AUTH_DOMAIN,
    databaseURL: process.env.EXPO_PUBLIC_FIREBASE_DATABASE_URL,
    projectId: process.env.EXPO_PUBLIC_FIREBASE_PROJECT_ID,
    storageBucket: process.env.EXPO_PUBLIC_FIREBASE_STORAGE_BUCKET,
    messagingSenderId: process.env.EXPO_PUBLIC_FIREBASE_SENDER_ID,
  },

  AD_UNIT_ID_ADMOB_BANNER: {
    android: process.env.EXPO_PUBLIC_AD_BANNER_ANDROID,
    ios: process.env.EXPO_PUBLIC_AD_BANNER_IOS,
  },
  /** Decides which ads are shown. Without a real server, the stand-in serves demo ads. */
  AD_SERVER: adHost ? `https://${adHost}/api/v2` : standInURL && `${standInURL}/api/v2`,
  KEVEL_NETWORK_ID: Number(process.env.EXPO_PUBLIC_AD_NETWORK || 10650),
  KEVEL_SITE_ID: {
    android: Number(process.env.EXPO_PUBLIC_AD_SITE_ANDROID || 1142561),
    ios: Number(process.env.EXPO_PUBLIC_AD_SITE_IOS || 1142560),
  },
  KEVEL_ZONE_IDS: {
    android: adIds('android', process.env.EXPO_PUBLIC_AD_ZONES_ANDROID),
    ios: adIds('ios', process.env.EXPO_PUBLIC_AD_ZONES_IOS),
  },
  KEVEL_AD_TYPES: adIds('type'),

  defaultTheme: 'kolvane-dark' as const,

  /** The values of the [[name]] placeholders in translated texts. */
  textSettings: {
    appLink: process.env.EXPO_PUBLIC_APP_LINK ?? `${site}/app`,
    webSite: site,
    confirmationPage: `${site}/confirmEmail/xxx`,
    mailDomain: process.env.EXPO_PUBLIC_MAIL_DOMAIN ?? 'kolvane.example',
    iosStore: process.env.EXPO_PUBLIC_IOS_STORE ?? `${site}/ios`,
    androidStore: process.env.EXPO_PUBLIC_ANDROID_STORE ?? `${site}/android`,
    accountLines: 'Email: xxx\nPassword: xxx',
  } as Record<string, string>,
};
