import type { ExpoConfig } from 'expo/config';
import {
  AndroidConfig,
  withAndroidManifest,
  withAndroidStyles,
  withAppBuildGradle,
} from 'expo/config-plugins';
import { displayName } from './App/Platform/displayName.ts';
import { withLanPrinters } from './modules/printer/withLanPrinters.ts';

const { UPDATES_URL, UPDATES_CERTIFICATE, EXPO_PUBLIC_PUSH_KEY = '' } = process.env;

if (UPDATES_URL && !(UPDATES_URL.startsWith('https://') && UPDATES_CERTIFICATE)) {
  throw new Error('Hot updates need an https address and a certificate by which phones check them.');
}

const androidPackage = 'com.suolan.staff';
const cameraPermission = `${displayName}需要使用相机，用于扫码和拍摄布匹、单据`;
const photosPermission = `${displayName}需要访问照片，用于上传布匹、单据的图片`;
const locationPermission = `${displayName}需要获取位置，用于记录登录和工序的地点`;

const config: ExpoConfig = {
  name: displayName,
  slug: 'suolan',
  version: '1.0.0',
  platforms: ['android', 'ios', 'web'],
  orientation: 'portrait',
  userInterfaceStyle: 'light',
  icon: './App/Images/Native/icon.png',
  runtimeVersion: { policy: 'appVersion' },
  updates: UPDATES_URL
    ? {
        url: UPDATES_URL,
        // The app asks by itself, and shows how far the download is.
        checkAutomatically: 'NEVER',
        codeSigningCertificate: UPDATES_CERTIFICATE,
        codeSigningMetadata: { keyid: 'main', alg: 'rsa-v1_5-sha256' },
      }
    : { enabled: false },
  android: {
    package: androidPackage,
    // The push service asks for more than it needs, and React Native for what only its developer menu does.
    blockedPermissions: [
      'ACCESS_BACKGROUND_LOCATION',
      'READ_PHONE_STATE',
      'GET_TASKS',
      'SYSTEM_ALERT_WINDOW',
    ].map((name) => `android.permission.${name}`),
    adaptiveIcon: {
      foregroundImage: './App/Images/Native/adaptive-front.png',
      monochromeImage: './App/Images/Native/adaptive-single.png',
      backgroundColor: '#1F78EE',
    },
  },
  ios: {
    bundleIdentifier: 'com.suolan.staff',
    supportsTablet: false,
    entitlements: { 'aps-environment': 'production' },
    // The camera, the photo library and the menus over texts speak the languages that an app names.
    infoPlist: { CFBundleDevelopmentRegion: 'zh-Hans', CFBundleLocalizations: ['zh-Hans'] },
  },
  plugins: [
    [
      'expo-splash-screen',
      { image: './App/Images/Native/splash.png', imageWidth: 150, backgroundColor: '#ffffff' },
    ],
    [
      'expo-image-picker',
      {
        cameraPermission,
        photosPermission,
        microphonePermission: false,
      },
    ],
    [
      'expo-media-library',
      // Only adds pictures.
      {
        photosPermission,
        savePhotosPermission: `${displayName}需要把报告、单据保存到相册`,
        granularPermissions: [],
      },
    ],
    ['expo-camera', { cameraPermission, microphonePermission: false, recordAudioAndroid: false }],
    [
      'expo-location',
      {
        locationWhenInUsePermission: locationPermission,
        // Never asked for, but the App Store wants a reason for whatever the package could ask.
        locationAlwaysAndWhenInUsePermission: locationPermission,
        locationAlwaysPermission: locationPermission,
        locationFullAccuracyPermission: false,
        motionUsagePermission: false,
      },
    ],
    // Keeps secrets out of backups: no other phone could read them.
    'expo-secure-store',
    ['expo-local-authentication', { faceIDPermission: `${displayName}通过面容识别快速登录` }],
  ],
  web: { favicon: './App/Images/Native/favicon.png', output: 'single', bundler: 'metro', lang: 'zh-CN' },
};

/** The screens are light. On a dark phone Android would write white on them, wherever a text names no colour. */
const light = withAndroidStyles(withLanPrinters(config), (styles) => {
  const theme = styles.modResults.resources.style?.find(({ $ }) => $.name === 'AppTheme');
  if (!theme) throw new Error('The Android project has no AppTheme.');
  theme.$.parent = 'Theme.AppCompat.Light.NoActionBar';
  return styles;
});

/** The code gun types into a focused field, for which Android would open the keyboard whenever the user comes back. */
const quiet = withAndroidManifest(light, (manifest) => {
  const activity = AndroidConfig.Manifest.getMainActivityOrThrow(manifest.modResults);
  activity.$['android:windowSoftInputMode'] = 'stateUnchanged|adjustResize';
  return manifest;
});

/** The push service reads its settings from the Android manifest. */
export default withAppBuildGradle(quiet, (gradle) => {
  gradle.modResults.contents = gradle.modResults.contents.replace(
    'defaultConfig {',
    `defaultConfig {
        manifestPlaceholders = [
            JPUSH_PKGNAME: '${androidPackage}',
            JPUSH_APPKEY: '${EXPO_PUBLIC_PUSH_KEY}',
            JPUSH_CHANNEL: 'app',
        ]
        proguardFile '../../modules/push/proguard-rules.pro'`,
  );
  return gradle;
});
