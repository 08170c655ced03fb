export const viewerScreens = {};
