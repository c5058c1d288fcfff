import { View } from 'react-native';

/** A camera for tests, which read codes with `fireEvent(screen.getByTestId('camera'), 'barcodeScanned', { data })`. */
export const CameraView = (props: object) => <View testID="camera" {...props} />;
