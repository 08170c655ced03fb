// Firebase's native modules are linked only into a project that `expo prebuild` gave its service file (app.config.js).
// Without the file and its setup, `pod install` refuses them. The generated project decides, not the environment, so
// that builds from Xcode and Android Studio link the same.
const { existsSync } = require('node:fs');
const { join } = require('node:path');
const { name } = require('./app.json').expo;

const has = (path) => existsSync(join(__dirname, path));
const platforms = {
  ...(!has('android/app/google-services.json') && { android: null }),
  ...(!has(`ios/${name}/GoogleService-Info.plist`) && { ios: null }),
};

module.exports = {
  dependencies: {
    '@react-native-firebase/app': { platforms },
    '@react-native-firebase/messaging': { platforms },
  },
};
