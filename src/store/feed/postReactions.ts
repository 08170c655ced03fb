import { slice } from '../kit/slice';

const initial = () => ({ loading: false, loaded: false });

export const postReactionsSlice = slice('postReactions', initial, {});
