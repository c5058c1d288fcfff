import { StyleSheet, View } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { Notices } from '@/Components/Notices/Notices';
import store from '@/Store/store';
import { RootContainer } from './RootContainer';

export function App() {
  return (
    <SafeAreaProvider>
      <Provider store={store}>
        <View style={styles.app}>
          <RootContainer />
          <Notices />
        </View>
      </Provider>
    </SafeAreaProvider>
  );
}

const styles = StyleSheet.create({ app: { flex: 1 } });
