import { slice } from '../kit/slice';

const initial = () => ({ loading: false, loaded: false });

export const teamsSlice = slice('teams', initial, {});
