import { configure } from '@testing-library/react-native';
import { cloneElement, type ReactElement } from 'react';
import { ScrollView, type ScrollViewProps, type ViewProps } from 'react-native';
import { storage } from '@/api/storage';
import { appConstants } from '@/config/appConstants';
import { loadTranslations } from '@/i18n/t';

jest.mock('react-native-worklets', () => require('react-native-worklets/src/mock'));
jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);
jest.mock('expo-crypto', () => {
  const { createHash, webcrypto } = require('node:crypto');
  return {
    CryptoDigestAlgorithm: { SHA256: 'sha256' },
    digestStringAsync: async (algorithm: string, text: string) => createHash(algorithm).update(text).digest('hex'),
    getRandomValues: (bytes: Uint8Array) => webcrypto.getRandomValues(bytes),
  };
});
// Files are read as in a browser: a picked file is a data: URL here.
jest.mock('@/platform/files', () => require('@/platform/files.web'));
jest.mock('@/platform/uploadFile', () => require('@/platform/uploadFile.web'));
// Tests have no XMLHttpRequest.
jest.mock('@/api/sendFiles', () => ({
  sendFiles: (address: string, request: RequestInit) => require('@/api/rest').fetchWithTimeout(address, request),
}));
jest.mock('react-native-safe-area-context', () => require('react-native-safe-area-context/jest/mock').default);
jest.mock('react-native-drawer-layout', () => require('./drawerMock'));
jest.mock('@/platform/WebPage', () => ({ WebPage: () => null }));
jest.mock('@/platform/PlaceMap', () => ({ PlaceMap: () => null, MapThumbnail: () => null }));
jest.mock('@/platform/Video', () => require('./videoMock'));
// Without a phone there is no address book.
jest.mock('expo-contacts', () => ({ requestPermissionsAsync: async () => ({ granted: false }) }));
jest.mock('expo-network', () => ({ getNetworkStateAsync: jest.fn(async () => ({ type: 'CELLULAR' })) }));
jest.mock('expo-cellular', () => ({ getCarrierNameAsync: jest.fn(async () => 'Demo Mobile') }));
jest.mock('expo-brightness', () => {
  let level = 0.4;
  return {
    getBrightnessAsync: async () => level,
    setBrightnessAsync: async (next: number) => {
      level = next;
    },
    restoreSystemBrightnessAsync: jest.fn(async () => {}),
  };
});
jest.mock('@/platform/push', () => require('./pushAndLinkMocks'));
jest.mock('@/platform/links', () => require('./pushAndLinkMocks'));
// The chat's SDK is loaded only when a test opens the chat. A test of the sign-in at the app's start unmocks this.
jest.mock('@/app/keepChatSignedIn', () => ({ keepChatSignedIn: () => () => {} }));

// React Native's mock leaves out the style of the content, which says whether that takes taps.
const { render } = ScrollView.prototype;
ScrollView.prototype.render = function (this: { props: ScrollViewProps }) {
  const view = render.call(this) as ReactElement<{ children: [ReactElement, ReactElement<ViewProps>] }>;
  const [refreshControl, content] = view.props.children;
  return cloneElement(view, {}, refreshControl, cloneElement(content, { style: this.props.contentContainerStyle }));
};

configure({ asyncUtilTimeout: 5000 }); // CI machines may be slow
beforeAll(() => loadTranslations('en'));
// A slow test would meet what the app does by itself behind a message that something has failed.
beforeAll(() => Object.assign(appConstants, { REPEAT_DELAY: 60_000 }));
beforeEach(() => globalThis.standIn.reset());
// The stand-in's ids begin anew, so these would be taken for the next test's games.
beforeEach(() => Promise.all(['recordedBaseballGames', 'unsavedPlays'].map(storage.delete)));
// Marks the walkthrough as seen; its own tests undo this.
beforeEach(() => storage.save('launchApp', { launched: true }));
// The whole app runs in many tests, and updates by itself when a reply or a message comes. React would log each time.
const { error } = console;
console.error = (...args: unknown[]) => {
  if (!String(args[0]).includes('was not wrapped in act(')) error(...args);
};
// Every test would otherwise log which outside services are off.
console.info = () => {};
