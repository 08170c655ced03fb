import { slice } from '../kit/slice';

const initial = () => ({ loading: false, loaded: false });

export const eventRepetitionSettingsSlice = slice('eventRepetitionSettings', initial, {});
