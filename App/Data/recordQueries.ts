import { graphql } from './graphql';
import { mutation } from './mutation';

// What any kind of record takes: files, comments and the values of the company's own fields.

/** Adds `file` or `files` to the list that `attribute` names, as in `logistics_images`. */
export const createAttachment = mutation({
  property: 'createAttachment',
  document: graphql(`
    mutation createAttachment($input: CreateAttachmentInput!) {
      createAttachment(input: $input) { attachment { ...attachmentSimple } }
    }
  `),
});

export const deleteAttachment = mutation({
  property: 'deleteAttachment',
  document: graphql(
    `mutation deleteAttachment($input: IdInput!) { deleteAttachment(input: $input) { success } }`,
  ),
});

export const createComment = mutation({
  property: 'createComment',
  document: graphql(
    `mutation createComment($input: CreateCommentInput!) { createComment(input: $input) { success } }`,
  ),
});

export const saveOptionalValues = mutation({
  property: 'saveOptionalValues',
  document: graphql(`
    mutation saveOptionalValues($input: SaveOptionalValuesInput!) { saveOptionalValues(input: $input) { success } }
  `),
});

/** Gives a select field of the company's another list of choices. */
export const updateOptionalColumn = mutation({
  property: 'updateOptionalColumn',
  document: graphql(`
    mutation updateOptionalColumn($input: UpdateOptionalColumnInput!) {
      updateOptionalColumn(input: $input) { success }
    }
  `),
});
