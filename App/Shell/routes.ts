import type { Routes } from '@/Store/routes';

/** Every screen of the app by route name. The first one is shown at the start. */
export const routes: Routes = {};
