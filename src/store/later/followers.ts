import type { GetMessageLikesQuery, MessagesQuery } from '@/api/graphql/operations';
import type { FollowerApplicationRecord, FollowerRecord } from '@/api/records';
import type { LoadState, RefreshState } from '../kit/loads';
import { slice } from '../kit/slice';
import { noopActionCreator } from './noopActionCreator';

interface Status {
  code: number;
  message: string;
}
interface Page {
  query: string;
  limit: number;
  offset: number;
}
const status: Status = { code: 0, message: '' };
const page: Page = { query: '', limit: 10, offset: 0 };

interface Followers extends LoadState<FollowerRecord[]>, Page {
  formData: { email: string; id: string }[];
  status: Status;
}
export const followersSlice = slice(
  'followers',
  (): Followers => ({ loaded: false, data: [], formData: [], status, ...page }),
  {},
);
export const fetchFollowers = noopActionCreator();
export const followerSlice = slice(
  'follower',
  (): LoadState<Partial<FollowerRecord>> => ({ loaded: false, data: {} }),
  {},
);

export const followerApplicationsSlice = slice(
  'followerApplications',
  (): LoadState<FollowerApplicationRecord[]> & Page => ({ loaded: false, data: [], ...page }),
  {},
);
export const fetchFollowerApplications = noopActionCreator();
interface FollowerApplication extends LoadState<Partial<FollowerApplicationRecord>> {
  approving?: boolean;
  approved?: boolean;
  disapproving?: boolean;
  disapproved?: boolean;
  status: Status;
}
export const followerApplicationSlice = slice(
  'followerApplication',
  (): FollowerApplication => ({ loaded: false, data: {}, status }),
  {},
);
export const fetchFollowerApplication = noopActionCreator<[id: number]>();

/** The URL of the team's page on Fenwix. */
export const fenwixSlice = slice(
  'fenwix',
  (): LoadState<{ teamUrl?: string }> => ({ loading: false, loaded: false, data: {} }),
  {},
);
export const fetchFenwixTeamUrl = noopActionCreator();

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
