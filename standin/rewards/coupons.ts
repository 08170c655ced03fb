// Sample coupons from partner shops.
const colors = { text: '#333333', link: '#1f6fb2', accent: '#c8372d', separate: '#dddddd' };
/**
 * Each coupon spreads these first, so a field it sets itself wins and one it leaves out still
 * arrives with a value, often null or an empty string. The spread is shallow: a coupon that
 * changes `colors` replaces the whole object, so it has to give all four keys, as 'uniform' does.
 */
const couponDefaults = {
  code: null,
  backgroundColor: '#ffffff',
  url: null,
  imageBorderColor: '#dddddd',
  subImage: '',
  subContent: '',
  discountNotation: 'OFF',
  attention: 'レジでこの画面をお見せください。',
  codeTemplate: null,
  dummy: false,
  colors,
};

export function getCoupons() {
  // Worked out at each call as 60 days of 86,400,000 ms from now, so the coupons are always
  // current when they are asked for. All three share this one string.
  const endsAt = new Date(Date.now() + 60 * 86_400_000).toISOString();
  return [
    {
      ...couponDefaults,
      couponId: 'ball',
      code: 'A29012345678B',
      name: '試合球・練習球',
      image: 'media:drawn/ad-icon-balls.png',
      subContent: 'ペムドスポーツ全店',
      backgroundColor: '#fff3d6',
      discountPrice: '10%',
      disclaimer: '他の割引との併用はできません。\t一回のお会計につき一枚までご利用いただけます。',
      couponType: 'codabar',
      displayOrder: 1,
      endsAt,
    },
    {
      ...couponDefaults,
      couponId: 'uniform',
      code: 'TEAM-2040',
      url: 'media:page/ad',
      backgroundColor: '#14418f',
      colors: { text: '#ffffff', link: '#bcd9ff', accent: '#ffd54f', separate: '#5878b3' },
      name: 'チームユニフォーム',
      image: 'media:drawn/ad-icon-shirt.png',
      discountPrice: '2,000円',
      attention: 'ご注文フォームにコードを入力してください。',
      codeTemplate: 'クーポンコード',
      disclaimer: '15着以上のご注文が対象です。',
      couponType: 'code',
      displayOrder: 2,
      endsAt,
    },
    {
      ...couponDefaults,
      couponId: 'physio',
      code: 'media:page/ad',
      name: 'スポーツ整体 初回体験',
      image: 'media:drawn/ad-card-tape-ja.png',
      subContent: '平日限定',
      discountPrice: '半額',
      discountNotation: '',
      attention: '',
      disclaimer: '要予約。',
      couponType: 'banner',
      displayOrder: 3,
      endsAt,
    },
  ];
}
