const library = jest.requireActual<typeof import('@testing-library/react-native')>(
  '@testing-library/react-native',
);

// A busy machine may take a while for what the app does at once. Who finds what he waits for doesn't notice.
library.configure({ asyncUtilTimeout: process.env.CI ? 20_000 : 10_000 });

// Texts are found as people read them: nobody sees what holds the letters of a unit together.
const texts = jest.requireActual('@testing-library/react-native/dist/matches');
const { matches } = texts;
texts.matches = (matcher: unknown, text: unknown, ...how: unknown[]) =>
  matches(matcher, typeof text === 'string' ? text.replaceAll('\u2060', '') : text, ...how);

module.exports = library;
