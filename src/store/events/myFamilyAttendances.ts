import { slice } from '../kit/slice';

const initial = () => ({ loading: false, loaded: false });

export const myFamilyAttendancesSlice = slice('myFamilyAttendances', initial, {});
