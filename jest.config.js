import expo from 'jest-expo/jest-preset.js';

// Jest takes this one only for the whole run.
const { passWithNoTests: _, ...preset } = expo;

const transformed = [
  '(jest-|jpush-)?react-native',
  '@react-native(-community|-async-storage)?',
  '@react-navigation',
  '@shopify/flash-list',
  '@sentry',
  'expo(nent)?',
  '@expo(nent)?/.*',
  'react-redux',
  '@reduxjs/toolkit',
  'redux',
  'immer',
  'reselect',
  'standard-navigation',
].join('|');

// A build without this key does without push notifications.
process.env.EXPO_PUBLIC_PUSH_KEY = 'tests';

// Phones tell the time of their company: elsewhere it would be another day for some hours.
process.env.TZ = 'Asia/Shanghai';

const common = {
  moduleNameMapper: {
    // Node reads files as a browser does.
    '^@/Platform/readFile$': '<rootDir>/App/Platform/readFile.web',
    '^@/(.*)$': '<rootDir>/App/$1',
    ...preset.moduleNameMapper,
  },
  modulePathIgnorePatterns: ['<rootDir>/dist'],
  // Settings of a build are read through a module of Expo's.
  transformIgnorePatterns: ['/node_modules/(?!expo/virtual/)'],
};

export default {
  projects: [
    {
      ...preset,
      ...common,
      displayName: 'app',
      setupFiles: [...preset.setupFiles, '@shopify/flash-list/jestSetup'],
      setupFilesAfterEnv: ['<rootDir>/scripts/lettingGo.js'],
      // Sound files keep their names, so that a test can tell which one was heard.
      transform: {
        '\\.mp3$': '@react-native/jest-preset/jest/assetFileTransformer.js',
        ...preset.transform,
      },
      testMatch: ['<rootDir>/{App,schema,scripts}/**/*.test.{ts,tsx}'],
      transformIgnorePatterns: [`/node_modules/(?!(${transformed})/?)`],
    },
    {
      ...common,
      displayName: 'browser',
      testEnvironment: 'node',
      testMatch: ['<rootDir>/e2e/**/*.test.ts'],
      globalSetup: '<rootDir>/e2e/setup.ts',
    },
    {
      ...common,
      displayName: 'checks',
      testEnvironment: 'node',
      testMatch: ['<rootDir>/{checks,server}/**/*.test.ts'],
    },
  ],
  // A busy machine may take its time.
  testTimeout: 120_000,
  reporters: ['default', '<rootDir>/scripts/reporter.js'],
};
