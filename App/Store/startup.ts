import { createAction } from '@reduxjs/toolkit';

/** The store holds again what it held before the app was closed. */
export const startup = createAction('STARTUP');
