import { authenticateAsync, hasHardwareAsync, isEnrolledAsync } from 'expo-local-authentication';
import { Platform } from 'react-native';

/** Whether the phone's owner has touched the sensor, or looked at it; a cancel counts as no. */
export async function recogniseOwner(reason: string): Promise<boolean> {
  if (!(await hasHardwareAsync()) || !(await isEnrolledAsync())) return false;
  const { success } = await authenticateAsync({
    promptMessage: Platform.OS === 'android' ? '权限认证' : reason,
    promptDescription: reason,
    cancelLabel: '取消',
    fallbackLabel: '',
    disableDeviceFallback: true,
  });
  return success;
}
