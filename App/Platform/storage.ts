import AsyncStorage from '@react-native-async-storage/async-storage';

/** What the device keeps between starts, readable by anyone who has the device: secrets go to `secureStorage`. */
export const storage = {
  get: (key: string) => AsyncStorage.getItem(key),
  set: (key: string, value: string) => AsyncStorage.setItem(key, value),
  remove: (key: string) => AsyncStorage.removeItem(key),
  keys: () => AsyncStorage.getAllKeys(),
};
