/** What app.json can't say: it depends on the settings of the build (docs/settings.md). */
module.exports = ({ config }) => {
  const facebook = process.env.EXPO_PUBLIC_FACEBOOK_APP_ID;
  const maps = process.env.EXPO_PUBLIC_MAPS_KEY;
  return {
    ...config,
    ...(facebook && { scheme: [config.scheme, `fb${facebook}`] }), // where its sign-in page returns to
    ...(maps && { android: { ...config.android, config: { googleMaps: { apiKey: maps } } } }),
  };
};
