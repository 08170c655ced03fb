import { GraphQLError } from '@/api/errors';
import {
  AcceptGiftDocument,
  GetAddressFromZipCodeDocument,
  type GetAddressFromZipCodeQuery,
  ReceivedGiftDocument,
  RejectGiftDocument,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { t } from '@/i18n/t';
import { ifSubject } from '../kit/ifSubject';
import { type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice } from '../kit/slice';
import type { Actions, Dispatch, RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { currentTeamId } from '../shared/paths';
import {
  type GiftMessage,
  type GiftProducts,
  type MessageLikeState,
  requestGiftMessage,
  type ShippingInfo,
  withMessageLike,
} from './messageRecord';

/** The open message, and the form for a gift's shipping address. */
interface GiftMessageState extends LoadState<GiftMessage | null> {
  /** A gift is being accepted, rejected or marked as received. */
  updating: boolean;
  shippingAddressFormData: ShippingInfo;
  /** The postal code whose lookup has failed. */
  failedZip?: string;
}

const emptyAddress: ShippingInfo = {
  firstName: '',
  lastName: '',
  country: '',
  zip: '',
  city: '',
  province: '',
  address1: '',
  address2: '',
  phoneNumber: '',
};
const initial = (): GiftMessageState => ({
  loading: false,
  loaded: false,
  updating: false,
  data: null,
  shippingAddressFormData: emptyAddress,
});

interface FoundAddress {
  zipcode: string;
  data: GetAddressFromZipCodeQuery['getAddressFromZipCode'];
}
function withFoundAddress(s: GiftMessageState, { zipcode, data }: FoundAddress) {
  const form = s.shippingAddressFormData;
  if (form.zip !== zipcode) return s; // the user has changed the code, or left the form, since asking
  const found = { country: data.country, province: data.prefecture, city: data.city + data.address };
  return set(s, { shippingAddressFormData: { ...form, ...found } });
}

const giftMessage = slice('giftMessage', initial, {
  ...loadReducers<GiftMessageState>(),
  SELECT_GIFT_MESSAGE: (s, { data }: { data: GiftMessage }) => set(s, { data, loaded: true, error: undefined }),
  CHANGE_LIKE_STATE: (s, like: MessageLikeState) => set(s, { data: s.data && withMessageLike(s.data, like) }),
  CHANGE_STATUS: { updating: true },
  CHANGE_STATUS_SUCCESS: { updating: false },
  CHANGE_STATUS_FAIL: { updating: false },
  LOAD_SHIPPING_ADDRESS: { failedZip: undefined },
  LOAD_SHIPPING_ADDRESS_SUCCESS: withFoundAddress,
  LOAD_SHIPPING_ADDRESS_FAIL: (s, { zipcode }: { zipcode: string }) => set(s, { failedZip: zipcode }),
  CLEAR_SHIPPING_ADDRESS: { shippingAddressFormData: emptyAddress, failedZip: undefined },
});

export { giftMessage as giftMessageSlice };
export const selectGiftMessage = (data: GiftMessage) => giftMessage.SELECT_GIFT_MESSAGE({ data, subject: data.id });
export const changeMessageLikeState = (like: MessageLikeState) => giftMessage.CHANGE_LIKE_STATE(like);
export const clearShippingAddress = () => giftMessage.CLEAR_SHIPPING_ADDRESS();

export const fetchGiftMessage = (id: string): Thunk =>
  read(giftMessage, { subject: () => id, begin: 'LOAD', need: currentTeamId, send: (s) => requestGiftMessage(s, id) });

export const getAddressFromZipCode = (zipcode: string): Thunk =>
  read(giftMessage, {
    begin: 'LOAD_SHIPPING_ADDRESS',
    with: { zipcode },
    need: currentTeamId,
    async send(s) {
      const reply = await request(GetAddressFromZipCodeDocument, { zipcode }, currentTeamId(s));
      if (!reply.getAddressFromZipCode?.prefecture) throw new Error('No address');
      return reply.getAddressFromZipCode;
    },
  });

interface StatusChange {
  failureText: 'notSaved.giftAnswer' | 'notSaved.giftReceipt';
  input: (s: RootState) => unknown;
  send: (s: RootState, giftId: string) => Promise<unknown>;
  /** Whether the server's gift shows this change, as it does when only the reply was lost. */
  isStored: (gift: GiftProducts, s: RootState) => boolean;
}

function changeStatus({ id, products, follower }: GiftMessage, change: StatusChange): WriteThunk {
  const send = async (s: RootState) => void (await change.send(s, products!.id));
  function reload(actions: Actions, dispatch: Dispatch) {
    dispatch(ifSubject('giftMessage', id, () => actions.fetchGiftMessage(id)));
    void actions.fetchGiftMessages();
  }
  return write(giftMessage, {
    input: (s) => [id, change.input(s)],
    failureText: () => t(change.failureText, { name: follower.name }),
    overwrites: () => `messages/${id}/status`,
    begin: 'CHANGE_STATUS',
    need: (s) => currentTeamId(s) && products,
    send,
    async resend(s) {
      const gift = (await requestGiftMessage(s, id)).products;
      if (!gift || !change.isStored(gift, s)) await send(s);
      return undefined;
    },
    then: (_, actions, dispatch) => reload(actions, dispatch),
    // Another administrator may have answered first.
    otherwise: (error, actions, dispatch) => error instanceof GraphQLError && reload(actions, dispatch),
  });
}

/** Gifts are delivered only within Japan. */
const addressToSend = (s: RootState): ShippingInfo => ({ ...s.giftMessage.shippingAddressFormData, country: '日本' });

/** Accepts the gift with the address in the form. */
export const approveGiftMessage = (message: GiftMessage) =>
  changeStatus(message, {
    failureText: 'notSaved.giftAnswer',
    input: (s) => s.giftMessage.shippingAddressFormData,
    send: (s, id) => request(AcceptGiftDocument, { id, shippingInfo: addressToSend(s) }, currentTeamId(s)),
    isStored: ({ shippingInfo }, s) =>
      Object.entries(addressToSend(s)).every(([field, text]) => shippingInfo?.[field as keyof ShippingInfo] === text),
  });

export const cancelGiftMessage = (message: GiftMessage) =>
  changeStatus(message, {
    failureText: 'notSaved.giftAnswer',
    input: () => 'REJECTED',
    send: (s, id) => request(RejectGiftDocument, { id }, currentTeamId(s)),
    isStored: ({ status }) => status === 'REJECTED',
  });

export const receivedGiftMessage = (message: GiftMessage) =>
  changeStatus(message, {
    failureText: 'notSaved.giftReceipt',
    input: () => 'DELIVERED',
    send: (s, id) => request(ReceivedGiftDocument, { id }, currentTeamId(s)),
    isStored: ({ status }) => status === 'DELIVERED',
  });
