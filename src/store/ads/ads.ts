import { slice } from '../kit/slice';

const initial = () => ({ loading: false, loaded: false });

export const adsSlice = slice('ads', initial, {});
