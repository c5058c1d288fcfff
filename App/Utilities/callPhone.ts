import { dial } from '@/Platform/phone';
import { Toast } from './Toast';

/** Opens the dialler with the number. */
export function callPhone(phoneNumber: string) {
  dial(phoneNumber).catch(() => Toast.fail('此设备无法拨打电话'));
}
