// Messages of followers, with or without a gift, and what Japanese teams collect: points and coupons.
import { connection, type Page } from '../kit/paging.ts';
import { found, refuse } from '../kit/refusal.ts';
import type { Asking } from '../kit/router.ts';
import type { Row } from '../tables.ts';
import { comments, contentUser, countComments, likes, likesOf } from '../talk.ts';
import { coupons } from './coupons.ts';

type Gift = Row<'gifts'>;
/** An accepted gift is soon on its way. */
const PACKING = 30_000;

function giftMessage(gift: Gift, asking: Asking) {
  const packed = gift.status === 'ACCEPTED' && Date.now() > Date.parse(gift.updatedAt) + PACKING;
  const sender = asking.store.get('followers', gift.followerId);
  return {
    ...gift,
    commentsCount: countComments(asking.store, 'gift', gift.id),
    ...likesOf(asking, 'gift', gift.id),
    user: contentUser(asking, { userId: 0, followerId: gift.followerId }),
    images: gift.images.map((url, i) => ({ id: i + 1, userId: sender?.userId ?? 0, url, createdAt: gift.createdAt })),
    products: gift.products.length
      ? {
          id: gift.productsId,
          status: packed ? 'IN_DELIVERY' : gift.status,
          approvalDeadline: gift.approvalDeadline,
          shippingInfo: gift.shippingInfo,
          data: gift.products.map(({ images, ...product }) => ({ ...product, images: images.map((src) => ({ src })) })),
        }
      : null,
  };
}
const answer =
  (from: Gift['status'][], status: Gift['status']) =>
  ({ id, shippingInfo }: { id: string; shippingInfo?: object }, { store, teamId }: Asking) => {
    const gift = found(store.find('gifts', { teamId, productsId: Number(id) }));
    if (!from.includes(gift.status)) refuse(400, 'This gift has already been answered');
    store.change('gifts', gift, { status, shippingInfo });
    return true;
  };

const giftComments = comments('gift');
const giftLikes = likes('gift');
const withMessage = <Comment extends { contentId: number }>(comment: Comment) => ({
  ...comment,
  messageId: comment.contentId,
});
const like = (change: typeof giftLikes.add) => (of: { messageID: string }, asking: Asking) => {
  change(of, asking);
  return giftMessage(found(asking.store.get('gifts', Number(of.messageID))), asking);
};

/** By the first digit of the postal code. */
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

export const rewardFields = {
  getMessages: ({ pageParam }: { pageParam: Page }, asking: Asking) =>
    connection(asking.store.where('gifts', { teamId: asking.teamId }), pageParam, (gift) => giftMessage(gift, asking)),
  getMessage: ({ id }: { id: string }, asking: Asking) => {
    const gift = asking.store.find('gifts', { teamId: asking.teamId, id: Number(id) });
    return gift ? giftMessage(gift, asking) : null;
  },
  getComments: (args: { messageId: string; pageParam: Page }, asking: Asking) => {
    const { edges, ...page } = giftComments.list(args, asking);
    return { ...page, edges: edges.map((edge) => ({ ...edge, node: withMessage(edge.node) })) };
  },
  createComment: (args: Parameters<typeof giftComments.add>[0], asking: Asking) =>
    withMessage(giftComments.add(args, asking)),
  deleteComment: (args: { id: string }, asking: Asking) => withMessage(giftComments.remove(args, asking)),
  getMessageLikes: giftLikes.list,
  likeMessage: like(giftLikes.add),
  unlikeMessage: like(giftLikes.remove),
  acceptGift: answer(['SENDED'], 'ACCEPTED'),
  rejectGift: answer(['SENDED'], 'REJECTED'),
  receivedGift: answer(['ACCEPTED', 'IN_DELIVERY'], 'DELIVERED'),

  getAddressFromZipCode: ({ zipcode }: { zipcode: string }) => {
    const digits = zipcode.replace(/\D/g, '');
    if (digits.length !== 7) refuse(404);
    const region = Number(digits[0]);
    const address = streets[Number(digits[6]) % streets.length];
    return { country: '日本', prefecture: prefectures[region], city: cities[region], address };
  },
  getFenwixTeamDetailUrl: () => null,
  coupons: () => ({ edges: coupons().map((node) => ({ node })) }),
  getTeamCard: (_: object, { store, teamId }: Asking) => card(store.find('pointCards', { teamId })),
  createTeamCard: (_: object, { store, teamId }: Asking) =>
    card(
      store.find('pointCards', { teamId }) ??
        store.add('pointCards', { teamId, barcode: `A${String(teamId).padStart(12, '2900000')}B`, points: 100 }),
    ),
};
const card = (row: Row<'pointCards'> | undefined) =>
  row ? { ...row, displayCode: row.barcode.slice(1, -1).replace(/(\d{4})(?=\d)/g, '$1 ') } : null;
