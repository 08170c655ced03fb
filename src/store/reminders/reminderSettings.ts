import { slice } from '../kit/slice';

const initial = () => ({ loading: false, loaded: false });

export const reminderSettingsSlice = slice('reminderSettings', initial, {});
