import { slice } from '../kit/slice';

const initial = () => ({ loading: false, loaded: false });

export const postSlice = slice('post', initial, {});
