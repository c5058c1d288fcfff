import { getLongitudeAndLatitude } from '@/Platform/position';

/** Where something was done; none when the phone can't tell, which mustn't keep anybody from doing it. */
export async function traceOfHere() {
  try {
    const [longitude, latitude] = await getLongitudeAndLatitude();
    return { longitude, latitude };
  } catch {
    return null;
  }
}
