import { viewerScreens } from './viewerScreens';

export const screens = {
  ...viewerScreens,
};
