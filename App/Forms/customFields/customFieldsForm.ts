import { defineForm } from '../defineForm';
import { dynamicGPLCompose } from './dynamicGPLCompose';

/** The form of a company's own fields alone, which it takes as its property `fields`. */
export const customFieldsForm = defineForm<Record<string, unknown>>()({
  composeGpl: dynamicGPLCompose,
  fields: [],
});
