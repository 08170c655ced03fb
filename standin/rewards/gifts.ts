// Followers' messages and gifts, and the point cards and coupons of Japanese teams.

import { commentResolvers, countComments, getLikeSummary, likeResolvers, toContentUser } from '../commentsAndLikes.ts';
import { orNotFound, refuse } from '../kit/httpError.ts';
import { type PageParams, toConnection } from '../kit/paging.ts';
import type { RequestContext } from '../kit/router.ts';
import type { Row } from '../tables.ts';
import { getCoupons } from './coupons.ts';

type Gift = Row<'gifts'>;
/** An accepted gift shows as in delivery after this time. */
const SHIPPING_DELAY_MS = 30_000;

/**
 * Joins a gift row with its comment count, likes and sender. The order of the spreads matters:
 * `images` and `products` come after `...gift` and replace the row's plain lists with the nested
 * shape. A message without products gets null for `products`, not an empty parcel.
 */
function toGiftMessage(gift: Gift, context: RequestContext) {
  // Delivery is worked out on reading and the row stays ACCEPTED: with the last update at
  // 12:00:00, the gift reads IN_DELIVERY once 12:00:30 has passed. None of the status resolvers
  // below writes IN_DELIVERY.
  const isShipped = gift.status === 'ACCEPTED' && Date.now() > Date.parse(gift.updatedAt) + SHIPPING_DELAY_MS;
  const sender = context.store.get('followers', gift.followerId);
  return {
    ...gift,
    commentsCount: countComments(context.store, 'gift', gift.id),
    ...getLikeSummary(context, 'gift', gift.id),
    user: toContentUser(context, { userId: 0, followerId: gift.followerId }),
    images: gift.images.map((url, i) => ({ id: i + 1, userId: sender?.userId ?? 0, url, createdAt: gift.createdAt })),
    products: gift.products.length
      ? {
          id: gift.productsId,
          status: isShipped ? 'IN_DELIVERY' : gift.status,
          approvalDeadline: gift.approvalDeadline,
          shippingInfo: gift.shippingInfo,
          data: gift.products.map(({ images, ...product }) => ({ ...product, images: images.map((src) => ({ src })) })),
        }
      : null,
  };
}
/** A follower's messages go when the follower is removed. */
const getNewestFirst = ({ store, teamId }: RequestContext) =>
  store
    .where('gifts', { teamId })
    .filter(({ followerId }) => store.get('followers', followerId))
    .toSorted((a, b) => Date.parse(b.createdAt) - Date.parse(a.createdAt));
/**
 * Makes a resolver that moves a gift from one of the allowed statuses to the given one. The check
 * reads the stored status, not the one that `toGiftMessage` shows.
 */
const giftStatusResolver =
  (allowedStatuses: Gift['status'][], status: Gift['status']) =>
  ({ id, shippingInfo }: { id: string; shippingInfo?: object }, { store, teamId }: RequestContext) => {
    // The id here is the `productsId` that `toGiftMessage` returns as `products.id`, not the
    // message's own id. Searching with the team as well means that another team's gift isn't
    // found.
    const gift = orNotFound(store.find('gifts', { teamId, productsId: Number(id) }));
    // Comes before the update, so a second `acceptGift` finds ACCEPTED, gets a 400 and changes
    // nothing.
    if (!allowedStatuses.includes(gift.status)) refuse(400, 'This gift has already been answered');
    // A call without shipping details, such as a rejection, keeps those already saved.
    store.update('gifts', gift, { status, shippingInfo: shippingInfo ?? gift.shippingInfo });
    return true;
  };

/**
 * `toGiftMessage` counts comments and likes under the same 'gift' kind, so the name has to change
 * in all these places together.
 */
const giftComments = commentResolvers('gift');
const giftLikes = likeResolvers('gift');
const withMessageId = <Comment extends { contentId: number }>(comment: Comment) => ({
  ...comment,
  messageId: comment.contentId,
});
/**
 * The like is changed before the message is built, so that the returned summary already reflects
 * it.
 */
const likeMessageResolver =
  (change: typeof giftLikes.add) => (args: { messageID: string }, context: RequestContext) => {
    change(args, context);
    return toGiftMessage(orNotFound(context.store.get('gifts', Number(args.messageID))), context);
  };

/** Indexed by the first digit of the postal code, as is `cities`. */
const prefectures = [
  '北海道',
  '東京都',
  '神奈川県',
  '千葉県',
  '愛知県',
  '大阪府',
  '兵庫県',
  '広島県',
  '福岡県',
  '宮城県',
];
/**
 * Must stay in step with `prefectures`, one entry for each digit from 0 to 9, since a single index
 * reads both.
 */
const cities = [
  '札幌市中央区',
  '千代田区',
  '横浜市中区',
  '千葉市中央区',
  '名古屋市中区',
  '大阪市北区',
  '神戸市中央区',
  '広島市中区',
  '福岡市博多区',
  '仙台市青葉区',
];
const streets = ['本町', '港町', '桜丘', '緑が丘', '中央'];

/**
 * `giftStatusResolver` and `likeMessageResolver` are called while this object is built, so they
 * have to be declared above it. `toPointCardRecord` may stand below, because it is used only when
 * a request comes in.
 */
export const rewardResolvers = {
  getMessages: ({ pageParam }: { pageParam: PageParams }, context: RequestContext) =>
    toConnection(getNewestFirst(context), pageParam, (gift) => toGiftMessage(gift, context)),
  getMessage: ({ id }: { id: string }, context: RequestContext) => {
    // Searches the same list as `getMessages`, so a message of another team or of a removed
    // follower gives null here too.
    const gift = getNewestFirst(context).find((row) => row.id === Number(id));
    return gift ? toGiftMessage(gift, context) : null;
  },
  getComments: (args: { messageId: string; pageParam: PageParams }, context: RequestContext) => {
    const { edges, ...page } = giftComments.list(args, context);
    return { ...page, edges: edges.map((edge) => ({ ...edge, node: withMessageId(edge.node) })) };
  },
  createComment: (args: Parameters<typeof giftComments.add>[0], context: RequestContext) =>
    withMessageId(giftComments.add(args, context)),
  deleteComment: (args: { id: string }, context: RequestContext) => withMessageId(giftComments.remove(args, context)),
  getMessageLikes: giftLikes.list,
  likeMessage: likeMessageResolver(giftLikes.add),
  unlikeMessage: likeMessageResolver(giftLikes.remove),
  acceptGift: giftStatusResolver(['SENDED'], 'ACCEPTED'),
  rejectGift: giftStatusResolver(['SENDED'], 'REJECTED'),
  receivedGift: giftStatusResolver(['ACCEPTED', 'IN_DELIVERY'], 'DELIVERED'),

  // Makes up a plausible address from the digits: '530-0001' becomes 5300001, whose first digit 5
  // gives 大阪府 and 大阪市北区, and whose last digit 1 gives the street 港町. Hyphens and spaces are
  // dropped first; anything but seven digits is a 404.
  getAddressFromZipCode: ({ zipcode }: { zipcode: string }) => {
    const digits = zipcode.replace(/\D/g, '');
    if (digits.length !== 7) refuse(404);
    const region = Number(digits[0]);
    const address = streets[Number(digits[6]) % streets.length];
    return { country: '日本', prefecture: prefectures[region], city: cities[region], address };
  },
  coupons: () => ({ edges: getCoupons().map((node) => ({ node })) }),
  getTeamCard: (_: object, { store, teamId }: RequestContext) =>
    toPointCardRecord(store.find('pointCards', { teamId })),
  // Asking again returns the card the team already has. A new one gets its barcode by filling the
  // team's id up to 16 digits from the left: team 42 gets 2900000000000042.
  createTeamCard: (_: object, { store, teamId }: RequestContext) =>
    toPointCardRecord(
      store.find('pointCards', { teamId }) ??
        store.add('pointCards', { teamId, barcode: String(teamId).padStart(16, '2900000000000000'), points: 100 }),
    ),
};
/**
 * Puts a space after each four digits that have another digit behind them, so 2900000000000042
 * shows as '2900 0000 0000 0042' with no space at the end.
 */
const toPointCardRecord = (row: Row<'pointCards'> | undefined) =>
  row ? { ...row, displayCode: row.barcode.replace(/(\d{4})(?=\d)/g, '$1 ') } : null;
