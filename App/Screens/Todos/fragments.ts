import { graphql } from '@/Data/graphql';

// How operations of all areas select approvals.

/** What an approval's card tells beside its record, and whether the reader may decide it now. */
export const auditingFragment = graphql(`
  fragment auditing on Auditing {
    id canApprove reason createdAt
    creator { id name }
    images { ...attachmentSimple }
    histories {
      opinion createdAt
      operator { id name }
      images { ...attachmentSimple }
    }
  }
`);
