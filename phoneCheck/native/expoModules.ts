// The native side of Expo's packages. A module needs a fake only if the app can't go on without its answer.
import { getRandomValues, randomUUID } from 'node:crypto';
import { appConfig } from '../app.ts';
import { assetPath } from '../bundles.ts';
import { answerHarmlessly, moduleRegistry, nativeClass, silentEmitter } from './fallback.ts';
import { fileSystemModule } from './fileSystem.ts';
import { fetchModule, type HttpClient } from './network.ts';

/** Modules that this app is built without. Packages behave differently when they find one. */
const ABSENT = /Updates|ExpoGo$|DevLauncher|DevMenu|NativeModulesProxy|Observe|AppMetrics/;

/** Methods of the camera, video and image views. Expo copies them by name, so the fallback can't supply them. */
const VIEW_METHODS = [
  ...['record', 'stopRecording', 'toggleRecording', 'takePicture', 'pausePreview', 'resumePreview'],
  ...['getAvailableLenses', 'getAvailablePictureSizes', 'enterFullscreen', 'exitFullscreen', 'reloadAsync'],
];
const viewPrototype = Object.fromEntries(VIEW_METHODS.map((name) => [name, answerHarmlessly]));
/**
 * Answers for any view's name with the same prototype, so a new view needs no entry.
 */
const ViewPrototypes = new Proxy({}, { get: () => viewPrototype });

/**
 * The address has to end in `/photo.jpg`, because `fileSystemModule` treats only such a file as
 * existing.
 */
const picture = {
  uri: 'file:///cache/photo.jpg',
  fileName: 'photo.jpg',
  mimeType: 'image/jpeg',
  width: 800,
  height: 600,
};
/**
 * The camera and the photo library both answer at once with this one picture. `canceled` must be
 * false here, as the fallback reads as a cancelled dialog.
 */
const pickPicture = async () => ({ canceled: false, assets: [picture] });
const pdf = { uri: 'file:///cache/rules.pdf', name: 'rules.pdf', mimeType: 'application/pdf' };

/**
 * Each step returns the same context, so crops and resizes can be chained in any order. None of
 * them changes anything: the saved image is `picture`, still 800 by 600.
 */
function manipulateImage() {
  const image = { saveAsync: async () => picture };
  const context = { crop: () => context, resize: () => context, renderAsync: async () => image };
  return context;
}

const asset = { ...picture, id: '1', filename: 'photo.jpg', mediaType: 'photo', creationTime: 1, duration: 0 };
const mediaLibraryModule = {
  MediaType: { photo: 'photo', video: 'video' },
  SortBy: { creationTime: 'creationTime' },
  // The first page is also the last, so code that loads until there is no next page stops after
  // one call.
  getAssetsAsync: async () => ({ assets: [asset], hasNextPage: false }),
  createAssetAsync: async () => asset,
};

const people = [
  { familyName: 'Reed', givenName: 'Amy', emails: [{ address: 'amy.reed@example.com' }] },
  { familyName: '岡村', givenName: '凛', emails: [{ address: 'rin@example.com' }] },
];
/**
 * Assigned to the class itself, as the method is static. Being a real member, it is found before
 * the fallback, which would return an empty list.
 */
const Contact = Object.assign(nativeClass(), { getAllDetails: async () => people });

interface Options {
  http: HttpClient;
  /** Receives the file of each font that the app loads. */
  fonts: Map<string, string>;
  language: string;
}

/**
 * Builds the modules for one phone. The registry looks a name up in `ABSENT` first, then combines
 * the emitter and view prototypes with the fake from this list. A module that isn't listed still
 * exists and answers harmlessly, so an entry is needed only where a particular answer matters.
 */
export function expoModules({ http, fonts, language }: Options) {
  const fakes = {
    ExpoFetchModule: fetchModule(http),
    ExponentConstants: { manifest: JSON.stringify(appConfig), executionEnvironment: 'bare', appOwnership: null },
    ExpoApplication: {
      applicationId: 'app',
      applicationName: appConfig.name,
      nativeApplicationVersion: appConfig.version,
    },
    ExpoLocalization: { getLocales: () => [{ languageTag: language }] },
    ExpoBrightness: { getBrightnessAsync: async () => 0.5 },
    ExpoNetwork: { getNetworkStateAsync: async () => ({ type: 'CELLULAR', isConnected: true }) },
    ExpoCellular: { getCarrierNameAsync: async () => 'Demo Mobile' },
    ExpoFontLoader: {
      // No font counts as loaded at the start, so the app has to call `loadAsync`, which notes the
      // file under the font's name. Loading a name again replaces its file.
      getLoadedFonts: () => [],
      loadAsync: async (name: string, path: string) => fonts.set(name, path),
    },
    ExpoAsset: { downloadAsync: async (_url: string, hash: string) => assetPath(hash) },
    ExpoCrypto: { getRandomValues, randomUUID },
    ExpoPushTokenManager: { getDevicePushTokenAsync: async () => 'token' },
    ExpoNotificationsEmitter: { getLastNotificationResponse: () => null },
    NotificationsServerRegistrationModule: { getRegistrationInfoAsync: async () => null },
    ExponentImagePicker: { launchCameraAsync: pickPicture, launchImageLibraryAsync: pickPicture },
    ExpoImageManipulator: { manipulate: manipulateImage },
    ExpoDocumentPicker: { getDocumentAsync: async () => ({ canceled: false, assets: [pdf] }) },
    ExpoLocation: {
      requestForegroundPermissionsAsync: async () => ({ granted: true }),
      // Null has to be given explicitly: the fallback answers with an object, which would pass for
      // a position.
      getLastKnownPositionAsync: async () => null,
      getCurrentPositionAsync: async () => ({ coords: { latitude: 35.68, longitude: 139.76, heading: null } }),
    },
    ExpoMediaLibrary: mediaLibraryModule,
    ExpoContactsNext: { requestPermissionsAsync: async () => ({ granted: true }), Contact, ContactNext: Contact },
    FileSystem: fileSystemModule(http),
  };
  return {
    EventEmitter: nativeClass(),
    NativeModule: nativeClass(),
    SharedObject: nativeClass(),
    SharedRef: nativeClass(),
    uuidv4: randomUUID,
    // Every view gets the same empty config, whatever its name.
    getViewConfig: () => ({ validAttributes: {}, directEventTypes: {} }),
    modules: moduleRegistry(fakes, { ...silentEmitter, ViewPrototypes }, ABSENT),
  };
}
