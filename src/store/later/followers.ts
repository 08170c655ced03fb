import type { GetMessageLikesQuery, MessagesQuery } from '@/api/graphql/operations';
import type { LoadState, RefreshState } from '../kit/loads';
import { slice } from '../kit/slice';
import { noopActionCreator } from './noopActionCreator';

type GiftMessage = MessagesQuery['getMessages']['edges'][number]['node'];
type GiftLike = GetMessageLikesQuery['getMessageLikes']['edges'][number]['node'];
interface Messages<Row> extends RefreshState<Row[]> {
  pageInfo: { hasNextPage?: boolean; endCursor?: string };
}
const emptyList = { loading: false, loaded: false, refreshing: false, refreshed: false, data: [], pageInfo: {} };
export const giftMessagesSlice = slice('giftMessages', (): Messages<GiftMessage> => emptyList, {});
export const giftMessageLikesSlice = slice('giftMessageLikes', (): Messages<GiftLike> => emptyList, {});
export const fetchGiftMessages = noopActionCreator();

const emptyAddress = {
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
export const giftMessageSlice = slice(
  'giftMessage',
  (): LoadState<Partial<GiftMessage>> & { shippingAddressFormData: typeof emptyAddress } => ({
    loading: false,
    loaded: false,
    data: {},
    shippingAddressFormData: emptyAddress,
  }),
  {},
);
export const fetchGiftMessage = noopActionCreator<[id: string]>();
