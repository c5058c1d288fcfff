import type { ExpoConfig } from 'expo/config';
import { displayName } from './App/Platform/displayName.ts';

const config: ExpoConfig = {
  name: displayName,
  slug: 'suolan',
  version: '1.0.0',
  platforms: ['android', 'ios', 'web'],
  orientation: 'portrait',
  userInterfaceStyle: 'light',
  android: { package: 'com.suolan.staff' },
  ios: { bundleIdentifier: 'com.suolan.staff', supportsTablet: false },
  web: { output: 'single', bundler: 'metro', lang: 'zh-CN' },
};

export default config;
