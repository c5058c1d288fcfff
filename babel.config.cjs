module.exports = (api) => {
  // What is imported loads when it is first used: the start needs less than half of it. Tests load it all at once.
  const lazily = { disableImportExportTransform: false, lazyImports: (name) => name !== 'expo' };
  return { presets: [['babel-preset-expo', api.env('test') ? {} : lazily]] };
};
