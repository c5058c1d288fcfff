import { mutation } from './mutation';

// What any kind of record takes: files, comments and the values of the company's own fields.

/** Adds `file` or `files` to the list that `attribute` names, as in `logistics_images`. */
export const createAttachment = mutation('createAttachment', 'attachment { ...attachmentSimple }');

export const deleteAttachment = mutation('deleteAttachment');

export const createComment = mutation('createComment');

export const saveOptionalValues = mutation('saveOptionalValues');

/** Gives a select field of the company's another list of choices. */
export const updateOptionalColumn = mutation('updateOptionalColumn');
