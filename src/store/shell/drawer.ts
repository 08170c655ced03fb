import { slice } from '../kit/slice';

const initial = () => ({ loading: false, loaded: false });

export const drawerSlice = slice('drawer', initial, {});
