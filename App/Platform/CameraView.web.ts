import { setZXingModuleOverrides } from 'barcode-detector';
import { Asset } from 'expo-asset';

// Browsers read codes by a library, which would load its larger part from a stranger's server.
const reader = Asset.fromModule(require('zxing-wasm/reader/zxing_reader.wasm'));
setZXingModuleOverrides({ locateFile: () => reader.uri });

export { CameraView } from 'expo-camera';
