import { Text, View } from 'react-native';
import { displayName } from '@/Platform/displayName';

export function App() {
  return (
    <View>
      <Text>{displayName}</Text>
    </View>
  );
}
