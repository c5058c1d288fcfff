import { Linking } from 'react-native';

/** Opens the dialler; fails on terminals that have none. */
export async function dial(phoneNumber: string): Promise<void> {
  await Linking.openURL(`tel:${phoneNumber.replace(/[^\d+*#,;]/g, '')}`);
}
