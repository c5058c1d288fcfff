import { note } from '@/Data/connection/request';
import { getLongitudeAndLatitude } from '@/Platform/position';
import { createTrace } from '@/Screens/Staff/queries';

/** Records where the app was opened. Fails when the position or the server can't be had. */
export async function traceOpening() {
  const [longitude, latitude] = await getLongitudeAndLatitude();
  await note(createTrace.document, { input: { action: 'App_open', trace: { longitude, latitude } } });
}
