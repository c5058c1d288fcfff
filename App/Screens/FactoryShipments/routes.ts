import { defineRoutes } from '@/Store/routes';

export default defineRoutes({});
