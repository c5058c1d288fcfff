/*
 * Registers one route, whose screen is required inside a function, not imported up front.
 */
import { defineRoutes, page } from '@/Store/routes';
import type { LineToMake } from './CreateProduct';

export default defineRoutes({
  CreateProduct: page<LineToMake>(() => require('./CreateProduct').CreateProduct),
});
