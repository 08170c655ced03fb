const { withAppBuildGradle } = require('expo/config-plugins');

/** What app.json can't say: it depends on the settings of the build (docs/settings.md). */
module.exports = ({ config }) => {
  const facebook = process.env.EXPO_PUBLIC_FACEBOOK_APP_ID;
  const maps = process.env.EXPO_PUBLIC_MAPS_KEY;
  const base = {
    ...config,
    ...(facebook && { scheme: [config.scheme, `fb${facebook}`] }), // where its sign-in page returns to
    ...(maps && { android: { ...config.android, config: { googleMaps: { apiKey: maps } } } }),
  };
  return withReleaseKey(withBuildNumber(withPush(withSiteLinks(base))));
};

/** The stores take each build number once. */
function withBuildNumber(config) {
  const { BUILD_NUMBER: number, APPLE_TEAM_ID: appleTeamId } = process.env;
  if (number && !/^[1-9]\d*$/.test(number)) throw new Error('BUILD_NUMBER must be a whole number from 1.');
  return {
    ...config,
    android: { ...config.android, ...(number && { versionCode: Number(number) }) },
    ios: { ...config.ios, ...(number && { buildNumber: number }), ...(appleTeamId && { appleTeamId }) },
  };
}

/** Read when Gradle builds, so that no password ends up in a file. */
const RELEASE_KEY = `
        release {
            if (System.getenv('ANDROID_KEYSTORE')) {
                storeFile file(System.getenv('ANDROID_KEYSTORE'))
                storePassword System.getenv('ANDROID_KEYSTORE_PASSWORD')
                keyAlias System.getenv('ANDROID_KEY_ALIAS')
                keyPassword System.getenv('ANDROID_KEY_PASSWORD') ?: System.getenv('ANDROID_KEYSTORE_PASSWORD')
            }
        }`;

/** Expo's template signs release builds with the debug key, which Google refuses. */
function withReleaseKey(config) {
  return withAppBuildGradle(config, (project) => {
    const { contents } = project.modResults;
    if (contents.includes('signingConfigs.release')) return project; // generated earlier
    const signed = contents.replace(/(\n {8}release \{[^}]*)signingConfigs\.debug/, '$1signingConfigs.release');
    if (signed === contents) throw new Error("Expo's Gradle template has changed: adapt withReleaseKey.");
    project.modResults.contents = signed.replace('signingConfigs {', `$&${RELEASE_KEY}`);
    return project;
  });
}

/** The paths of the public site that name a screen (src/app/links.ts). Team pages and invitations stay in the browser. */
const LINKED_PATHS = [
  '/teams/.*/.*/..*',
  '/teams/.*/matchOffersList',
  '/teams/.*/videosList',
  '/updateEmail',
  '/campaigns',
  '/coupons',
  '/membersShop',
];

/** The systems hand the app only those web links that it claims. For iOS the site itself lists the paths. */
function withSiteLinks(config) {
  const sites = [process.env.EXPO_PUBLIC_WEB_SITE, process.env.EXPO_PUBLIC_STAGING_SITE].filter(Boolean);
  if (!sites.length) return config;
  const hosts = sites.map((site) => new URL(site).hostname);
  const data = hosts.flatMap((host) => LINKED_PATHS.map((pathPattern) => ({ scheme: 'https', host, pathPattern })));
  const filter = { action: 'VIEW', autoVerify: true, category: ['BROWSABLE', 'DEFAULT'], data };
  return {
    ...config,
    android: { ...config.android, intentFilters: [filter] },
    ios: { ...config.ios, associatedDomains: hosts.map((host) => `applinks:${host}`) },
  };
}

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
