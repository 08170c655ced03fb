const [modules, ...others] = require('jest-expo/jest-preset').transformIgnorePatterns;

/** @type {import('jest').Config} */
module.exports = {
  preset: 'jest-expo',
  transformIgnorePatterns: [modules.replace('(?!(', '(?!(@shopify|'), ...others],
  setupFiles: ['react-native-gesture-handler/jestSetup', '@shopify/flash-list/jestSetup', './test/globals.ts'],
  setupFilesAfterEnv: ['./test/setup.ts'],
  testEnvironment: '<rootDir>/test/environment.js',
  resolver: 'react-native-reanimated/jest/resolver',
  moduleNameMapper: {
    '^@/(.*)$': '<rootDir>/src/$1',
    // The chat's SDK as CommonJS, and with the build that uses the global WebSocket, which leads to the stand-in.
    '^firebase/(auth|database)$': '<rootDir>/node_modules/firebase/$1/dist/index.cjs.js',
    '^@firebase/(database|util)$': '<rootDir>/node_modules/@firebase/$1/dist/index.cjs.js',
  },
  testPathIgnorePatterns: ['/node_modules/', '/dist/', '/e2e/', '/bench/'],
  testTimeout: 30000,
  reporters: ['default', '<rootDir>/test/summaryReporter.js'],
};
