import { graphql } from './graphql';
import { mutation } from './mutation';

// What any kind of record takes: files, comments and the values of the company's own fields.

/** Adds `file` or `files` to the list that `attribute` names, as in `logistics_images`. */
export const createAttachment = mutation(
  graphql(`
    mutation createAttachment($input: CreateAttachmentInput!) {
      createAttachment(input: $input) { attachment { ...attachmentSimple } }
    }
  `),
);

export const deleteAttachment = mutation(
  graphql(`mutation deleteAttachment($input: IdInput!) { deleteAttachment(input: $input) { success } }`),
);

export const createComment = mutation(
  graphql(`mutation createComment($input: CreateCommentInput!) { createComment(input: $input) { success } }`),
);

export const saveOptionalValues = mutation(
  graphql(`
    mutation saveOptionalValues($input: SaveOptionalValuesInput!) { saveOptionalValues(input: $input) { success } }
  `),
);

/** Gives a select field of the company's another list of choices. */
export const updateOptionalColumn = mutation(
  graphql(`
    mutation updateOptionalColumn($input: UpdateOptionalColumnInput!) {
      updateOptionalColumn(input: $input) { success }
    }
  `),
);
