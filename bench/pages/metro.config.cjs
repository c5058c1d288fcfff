const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);
// The camera's reader, as in the app.
config.resolver.assetExts.push('wasm');

module.exports = config;
