import { slice } from '../kit/slice';

const initial = () => ({ loading: false, loaded: false });

export const teamMembersWithoutMyFamilySlice = slice('teamMembersWithoutMyFamily', initial, {});
