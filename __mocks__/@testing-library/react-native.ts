const library = jest.requireActual<typeof import('@testing-library/react-native')>(
  '@testing-library/react-native',
);

// A busy machine may take a while for what the app does at once. Who finds what he waits for doesn't notice.
library.configure({ asyncUtilTimeout: process.env.CI ? 20_000 : 10_000 });

module.exports = library;
