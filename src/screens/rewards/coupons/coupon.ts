import type { FetchCouponsQuery } from '@/api/graphql/operations';

export type Coupon = FetchCouponsQuery['coupons']['edges'][number]['node'];

export const CARD_WIDTH = 343;
export const CARD_HEIGHT = 192;
export const CODE_PANEL_HEIGHT = 136;
/** How much of the code panel shows above the card of a folded coupon. */
export const CODE_PANEL_STRIP = 24;
