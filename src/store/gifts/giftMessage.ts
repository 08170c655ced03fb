/*
 * Keeps the gift message that is open together with the address form for its gift, and sends the
 * answer to that gift. The message comes in by selection or by a load, and a postal code lookup
 * can fill part of the form. Accepting reads the address from the form in the state, so the form
 * must be filled before and not be cleared until then. The answers are written through the slice
 * of the message list, which tracks the messages being answered, while `changes` names this
 * slice's key.
 */
import {
  AcceptGiftDocument,
  GetAddressFromZipCodeDocument,
  type GetAddressFromZipCodeQuery,
  type GiftStatus,
  ReceivedGiftDocument,
  RejectGiftDocument,
} from '@/api/graphql/operations';
import { request } from '@/api/graphql/request';
import { t } from '@/i18n/t';
import { type LoadState, loadReducers } from '../kit/loads';
import { read } from '../kit/read';
import { set, slice } from '../kit/slice';
import type { RootState, Thunk } from '../kit/types';
import { type WriteThunk, write } from '../kit/write';
import { replaceValues, sendOnce } from '../kit/writeRecipes';
import { currentTeamId } from '../shared/paths';
import { giftMessagesSlice } from './giftMessages';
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
  data: null,
  shippingAddressFormData: emptyAddress,
});

/**
 * The lookup hands on its starting form with the result, because the reducer needs both to tell
 * what was typed in the meantime.
 */
interface FoundAddress {
  /** The form as it was when the lookup began. */
  form: ShippingInfo;
  found: NonNullable<GetAddressFromZipCodeQuery['getAddressFromZipCode']>;
}
/** Fills the fields that the user hasn't changed since. */
function withFoundAddress(s: GiftMessageState, { data: { form, found } }: { data: FoundAddress }) {
  const now = s.shippingAddressFormData;
  // The postal code was edited during the lookup, so the address found belongs to another code and
  // is dropped.
  if (now.zip !== form.zip) return s;
  // The form has no field for `found.address`, so it is appended to the city without a space.
  const address = { country: found.country, province: found.prefecture, city: found.city + found.address };
  // Compares with the form at the start of the lookup, not with an empty one. If the user types a
  // city while the lookup runs, only country and province are filled; a city that stood there
  // before is replaced.
  const isUntouched = ([field]: [string, string]) =>
    now[field as keyof ShippingInfo] === form[field as keyof ShippingInfo];
  const filled = Object.fromEntries(Object.entries(address).filter(isUntouched));
  return set(s, { shippingAddressFormData: { ...now, ...filled } });
}

const giftMessage = slice('giftMessage', initial, {
  ...loadReducers<GiftMessageState>(),
  // A message picked from elsewhere counts as loaded at once, and an earlier error is cleared.
  SELECT_GIFT_MESSAGE: (s, { data }: { data: GiftMessage }) => set(s, { data, loaded: true, error: undefined }),
  // Without an open message `data` stays null. A like of another message changes nothing either,
  // as `withMessageLike` compares the ids.
  CHANGE_LIKE_STATE: (s, like: MessageLikeState) => set(s, { data: s.data && withMessageLike(s.data, like) }),
  LOAD_SHIPPING_ADDRESS: { failedZip: undefined },
  LOAD_SHIPPING_ADDRESS_SUCCESS: withFoundAddress,
  // `zipcode` is what `getAddressFromZipCode` passes in `with`. Beginning another lookup or
  // clearing the form removes it again.
  LOAD_SHIPPING_ADDRESS_FAIL: (s, { zipcode }: { zipcode: string }) => set(s, { failedZip: zipcode }),
  CLEAR_SHIPPING_ADDRESS: { shippingAddressFormData: emptyAddress, failedZip: undefined },
});

export { giftMessage as giftMessageSlice };
export const selectGiftMessage = (data: GiftMessage) => giftMessage.SELECT_GIFT_MESSAGE({ data, subject: data.id });
export const changeMessageLikeState = (like: MessageLikeState) =>
  giftMessage.CHANGE_LIKE_STATE({ ...like, forSubject: like.id });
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
      const found = reply.getAddressFromZipCode;
      // A reply without a prefecture can't fill the form. Throwing makes it a failed lookup, so
      // that the code ends up in `failedZip`.
      if (!found?.prefecture) throw new Error('No address');
      return { form: s.giftMessage.shippingAddressFormData, found };
    },
  });

interface StatusChange {
  failureText: 'notSaved.giftAnswer' | 'notSaved.giftReceipt';
  /** The gift's status afterwards. */
  status: GiftStatus;
  /**
   * What the answer depends on besides its status, such as the address for an acceptance.
   */
  input?: (s: RootState) => unknown;
  /**
   * `giftId` is the id of `products`, not that of the message.
   */
  send: (s: RootState, giftId: string) => Promise<unknown>;
  /** Whether the server's gift shows this change, as it does when only the reply was lost. Default: by its status. */
  isStored?: (gift: GiftProducts, s: RootState) => boolean;
}

/**
 * The shared write behind accepting, rejecting and confirming receipt. It takes the message as the
 * caller shows it, and uses that message's gift both for the request and for the result.
 */
const changeStatus = ({ id, products, follower }: GiftMessage, change: StatusChange): WriteThunk => {
  const { failureText, status, input, send, isStored = (gift) => gift.status === status } = change;
  return write(giftMessagesSlice, {
    subject: () => id,
    input: (s) => [status, input?.(s)],
    failureText: () => t(failureText, { name: follower.name }),
    canRepeat: 'once',
    ...replaceValues(`messages/${id}/status`),
    changes: 'giftMessage',
    begin: 'ANSWER',
    with: { messageId: id },
    // Falsy without a team or without a gift. The `products!` in `send` relies on this check.
    need: (s) => currentTeamId(s) && products,
    ...sendOnce({
      // Reads the message from the server again and returns it only if its gift already shows the
      // change; otherwise the result is falsy. A message that is gone makes `requestGiftMessage`
      // throw.
      async find(s, readReply) {
        const stored = await readReply(requestGiftMessage(s, id));
        return stored.products && isStored(stored.products, s) && stored;
      },
      async send(s) {
        await send(s, products!.id);
        // The reply to the request isn't used. The result is the gift as passed in with the new
        // status, so a gift in the message becomes the same gift marked `ACCEPTED`, for example.
        return { id, products: { ...products!, status } };
      },
    }),
  });
};

/** Gifts are delivered only within Japan. */
const addressToSend = (s: RootState): ShippingInfo => ({ ...s.giftMessage.shippingAddressFormData, country: '日本' });

/** Accepts the gift with the address in the form. */
export const approveGiftMessage = (message: GiftMessage) =>
  changeStatus(message, {
    failureText: 'notSaved.giftAnswer',
    status: 'ACCEPTED',
    // The form is part of the input, so acceptances with different addresses have different
    // inputs.
    input: (s) => s.giftMessage.shippingAddressFormData,
    // `addressToSend` overrides the form's country, so a country filled in by the lookup isn't
    // what is sent.
    send: (s, id) => request(AcceptGiftDocument, { id, shippingInfo: addressToSend(s) }, currentTeamId(s)),
    // Compares the address and not the status: a gift accepted with another address doesn't count
    // as this change. One differing field is enough for false, and so is a gift without shipping
    // info, since undefined equals none of the texts.
    isStored: ({ shippingInfo }, s) =>
      Object.entries(addressToSend(s)).every(([field, text]) => shippingInfo?.[field as keyof ShippingInfo] === text),
  });

/**
 * Passes no `isStored`, so a gift whose status is already `REJECTED` counts as stored.
 */
export const cancelGiftMessage = (message: GiftMessage) =>
  changeStatus(message, {
    failureText: 'notSaved.giftAnswer',
    status: 'REJECTED',
    send: (s, id) => request(RejectGiftDocument, { id }, currentTeamId(s)),
  });

/**
 * Like a rejection, this is recognised by the status alone, but it has a failure text of its own.
 */
export const receivedGiftMessage = (message: GiftMessage) =>
  changeStatus(message, {
    failureText: 'notSaved.giftReceipt',
    status: 'DELIVERED',
    send: (s, id) => request(ReceivedGiftDocument, { id }, currentTeamId(s)),
  });
