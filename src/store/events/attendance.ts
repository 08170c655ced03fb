import { slice } from '../kit/slice';

const initial = () => ({ loading: false, loaded: false });

export const attendanceSlice = slice('attendance', initial, {});
