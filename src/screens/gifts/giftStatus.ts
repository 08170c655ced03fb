import type { GiftStatus } from '@/api/graphql/operations';

const statusKeys = {
  SENDED: 'gift.status.unconfirmed',
  ACCEPTED: 'gift.status.preparingAndDelivering',
  IN_DELIVERY: 'gift.status.preparingAndDelivering',
  DELIVERED: 'gift.status.delivered',
  CANCELED: 'gift.status.canceled',
  REJECTED: 'gift.status.canceled',
} as const satisfies Record<GiftStatus, string>;

/** The text key of a status. The same key followed by "Spec" explains it. */
export const giftStatus = (status: GiftStatus) => statusKeys[status] ?? statusKeys.SENDED;

export const isOnItsWay = (status: GiftStatus) => status === 'ACCEPTED' || status === 'IN_DELIVERY';
