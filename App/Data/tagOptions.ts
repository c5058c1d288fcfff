/*
 * Builds a query for the tags of one kind that waits until it is asked, then loads them by tens.
 */
import type { TagType } from './generated/graphql';
import { graphql } from './graphql';
import { query } from './query';

const document = graphql(`
  query tags($page: Int, $perPage: Int, $pyNameCont: String, $tagTypeEq: TagType, $parentIdBlank: Boolean) {
    tags(
      page: $page, perPage: $perPage, pyNameCont: $pyNameCont, tagTypeEq: $tagTypeEq, parentIdBlank: $parentIdBlank
    ) {
      nodes { id name }
      pageInfo { ...pageInfo }
    }
  }
`);

/** The tags of one kind, as options of a field or a filter. */
export const tagOptions = <const P extends string>(property: P, tagTypeEq: TagType) =>
  query({
    property,
    document,
    // `pyNameCont` and `parentIdBlank` stay unset here; the operation declares them, so a refetch
    // can add them.
    variables: () => ({ page: 1, perPage: 10, tagTypeEq }),
    pages: 'tags',
    start: 'onDemand',
  });
