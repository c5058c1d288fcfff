/*
 * Loads the company's label styles, beginning with the first page of twenty. Both ways share one
 * document and reach a screen as `labelStyles`: one follows the route, the other keeps to a fixed
 * kind and loads only on demand.
 */
import type { LabelModel } from './generated/graphql';
import { graphql } from './graphql';
import { query } from './query';

// How the company has its labels drawn.

export const labelStyleFragment = graphql(`
  fragment labelStyle on LabelStyle {
    id name
    labelSize { width height dpi }
    previewUrl
  }
`);

const labelStylesDocument = graphql(`
  query labelStyles($page: Int, $perPage: Int, $attachedModel: LabelModel, $nameCont: String) {
    labelStyles(page: $page, perPage: $perPage, attachedModel: $attachedModel, nameCont: $nameCont) {
      nodes { ...labelStyle }
      pageInfo { ...pageInfo }
    }
  }
`);

/** The styles for what the route's `attachedModel` names, else for the usual one. */
export const fetchLabelStyles = (usual?: LabelModel) =>
  query({
    property: 'labelStyles',
    document: labelStylesDocument,
    // The route wins: opened with `Package`, a screen whose usual kind is `BatchCloth` gets the
    // package styles. `usual` counts only where the route names none.
    variables: ({ route }) => ({
      page: 1,
      perPage: 20,
      attachedModel: (route.params?.attachedModel as LabelModel | undefined) ?? usual,
    }),
    pages: 'labelStyles',
  });

/**
 * The route plays no part here, so what it names can't change the styles that a form offers.
 */
const labelStylesFor = (attachedModel: LabelModel) =>
  query({
    property: 'labelStyles',
    document: labelStylesDocument,
    variables: () => ({ page: 1, perPage: 20, attachedModel }),
    pages: 'labelStyles',
    start: 'onDemand',
  });

export const fetchLabelStylesForForm = labelStylesFor('BatchCloth');
export const fetchLabelStylesForPackageForm = labelStylesFor('Package');
