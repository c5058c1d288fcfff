import type { ExpoConfig } from 'expo/config';
import { displayName } from './App/Platform/displayName.ts';

const config: ExpoConfig = {
  name: displayName,
  slug: 'suolan',
  version: '1.0.0',
  platforms: ['android', 'ios', 'web'],
  orientation: 'portrait',
  userInterfaceStyle: 'light',
  icon: './App/Images/Native/icon.png',
  android: {
    package: 'com.suolan.staff',
    adaptiveIcon: {
      foregroundImage: './App/Images/Native/adaptive-front.png',
      monochromeImage: './App/Images/Native/adaptive-single.png',
      backgroundColor: '#1F78EE',
    },
  },
  ios: { bundleIdentifier: 'com.suolan.staff', supportsTablet: false },
  plugins: [
    [
      'expo-splash-screen',
      { image: './App/Images/Native/splash.png', imageWidth: 150, backgroundColor: '#ffffff' },
    ],
    [
      'expo-image-picker',
      {
        cameraPermission: `${displayName}需要使用相机，用于扫码和拍摄布匹、单据`,
        photosPermission: `${displayName}需要访问照片，用于上传布匹、单据的图片`,
        microphonePermission: false,
      },
    ],
    [
      'expo-location',
      { locationWhenInUsePermission: `${displayName}需要获取位置，用于记录登录和工序的地点` },
    ],
  ],
  web: { favicon: './App/Images/Native/favicon.png', output: 'single', bundler: 'metro', lang: 'zh-CN' },
};

export default config;
