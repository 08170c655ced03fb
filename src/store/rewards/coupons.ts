import { storage } from '@/api/storage';
import { type ReloadState, reloadActionCreators, reloadReducers } from '../kit/loads';
import { set, slice } from '../kit/slice';
import type { Thunk } from '../kit/types';
import { teamRequest } from '../shared/paths';

/** `data` is the REST list, as received. The coupon screen shows the GraphQL list, and uses only the two flags. */
interface CouponsState extends ReloadState<unknown[]> {
  /** The notice that greets a user with coupons hasn't been closed on this device. True until it has been read. */
  couponFirstTime: boolean;
  questionnaireModal: boolean;
}
const initial = (): CouponsState => ({
  loaded: false,
  refreshing: false,
  data: [],
  couponFirstTime: true,
  questionnaireModal: false,
});
const coupons = slice('coupons', initial, {
  ...reloadReducers<CouponsState>(),
  SET_COUPON_FIRST_TIME: (s, { couponFirstTime }: { couponFirstTime: boolean }) => set(s, { couponFirstTime }),
  CLEAR: initial,
});

export { coupons as couponsSlice };
export const {
  fetch: fetchCoupons,
  refresh: refreshCoupons,
  clear: clearCoupons,
} = reloadActionCreators(
  coupons,
  (s) => s.coupons,
  () => teamRequest('coupons'),
);

const STORAGE_KEY = 'couponFirstTime';
export const getCouponFirstTime = (): Thunk => async (dispatch) => {
  dispatch(coupons.SET_COUPON_FIRST_TIME({ couponFirstTime: (await storage.get<boolean>(STORAGE_KEY)) ?? true }));
};
export const setCouponFirstTime = () => {
  void storage.save(STORAGE_KEY, false);
  return coupons.SET_COUPON_FIRST_TIME({ couponFirstTime: false });
};
