import { locate } from './locate';

const PATIENCE = 3000;

/** Where the phone is. Fails when that isn't known within three seconds. */
export function getLongitudeAndLatitude(): Promise<[longitude: number, latitude: number]> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error('定位请求超时')), PATIENCE);
    locate()
      .then(resolve, reject)
      .finally(() => clearTimeout(timer));
  });
}
