/** What app.json can't say: it depends on the settings of the build (docs/settings.md). */
module.exports = ({ config }) => {
  const facebook = process.env.EXPO_PUBLIC_FACEBOOK_APP_ID;
  const maps = process.env.EXPO_PUBLIC_MAPS_KEY;
  return withPush({
    ...config,
    ...(facebook && { scheme: [config.scheme, `fb${facebook}`] }), // where its sign-in page returns to
    ...(maps && { android: { ...config.android, config: { googleMaps: { apiKey: maps } } } }),
  });
};

/** Firebase's plugin fails without the service files, so it is added only with them. */
function withPush(config) {
  const { GOOGLE_SERVICES_JSON: json, GOOGLE_SERVICES_PLIST: plist } = process.env;
  if (!json !== !plist) throw new Error('Set both GOOGLE_SERVICES_JSON and GOOGLE_SERVICES_PLIST, or neither.');
  // The channel is named in firebase.json: named here too, Android's manifests would conflict.
  const notifications = [
    'expo-notifications',
    { icon: './src/img/app/ic_notification.png', color: '#19d96e', enableRemoteNotifications: !!plist },
  ];
  if (!json) return { ...config, plugins: [...config.plugins, notifications] };
  return {
    ...config,
    android: { ...config.android, googleServicesFile: json },
    ios: { ...config.ios, googleServicesFile: plist },
    plugins: [
      ...config.plugins,
      notifications,
      '@react-native-firebase/app',
      ['expo-build-properties', { ios: { useFrameworks: 'dynamic' } }], // Firebase's Swift packages need them
    ],
  };
}
