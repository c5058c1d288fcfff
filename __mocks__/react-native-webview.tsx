import { View } from 'react-native';

/** Tests have no browser to show pages in. */
export const WebView = () => <View />;
