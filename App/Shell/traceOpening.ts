import { getLongitudeAndLatitude } from '@/Platform/position';
import type { createTrace } from '@/Screens/Staff/queries';

type CreateTrace = NonNullable<(typeof createTrace)['gives']>;

/** Records where the app was opened. Fails when the position or the server can't be had. */
export async function traceOpening(createTrace: CreateTrace) {
  const [longitude, latitude] = await getLongitudeAndLatitude();
  await createTrace({ variables: { input: { action: 'App_open', trace: { longitude, latitude } } } });
}
