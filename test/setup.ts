import { loadTranslations } from '@/i18n/t';

jest.mock('react-native-worklets', () => require('react-native-worklets/src/mock'));
jest.mock('@react-native-async-storage/async-storage', () =>
  require('@react-native-async-storage/async-storage/jest/async-storage-mock'),
);

beforeAll(() => loadTranslations('en'));
beforeEach(() => globalThis.standIn.reset());
