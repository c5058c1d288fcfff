/*
 * Declares the requests behind colours, patterns and colourways as wrappers that screens can take
 * up, each pairing a GraphQL document or mutation name with its starting variables and its way of
 * paging. The documents spread fragments such as color and factoryPattern by name alone, without
 * importing them, so renaming one in fragments.ts breaks them here. Detail queries take their id
 * from the route, while lists begin at page 1 with the newest first. The test in queries.test.ts
 * collects this module's exports by their kind and runs the queries among them against a server,
 * so a query added here is tried there too.
 */
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';
import { permission } from '@/Data/settingQueries';
import { newestFirst } from '@/Data/variables';

// Colour codes (色号) and patterns (花型) with their colourways (花号), and the codes under which factories know them.

/** Colours as options, further pages too within the product that a filter names. */
export const fetchAllColors = query({
  document: graphql(`
    query colors {
      colors @narrowed {
        nodes { ...color }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 20, orderBy: newestFirst }),
  pages: { field: 'colors', byProduct: true },
  start: 'onDemand',
});

export const fetchColorById = query({
  document: graphql(`
    query color($id: ID) {
      color(id: $id) {
        ...color
        factory { id name }
        creator { id name }
        createdAt
        factoryColors { id code factory { id name } creator { id name } createdAt }
      }
    }
  `),
  // A route without parameters gives an undefined id, which still makes a valid request because
  // $id is nullable. Opened with { colorId: '7' }, the screen asks for id '7'.
  variables: ({ route }) => ({ id: route.params?.colorId }),
});

export const nextColorCode = query({
  document: graphql(`query nextColorCode { nextColorCode }`),
  start: 'onDemand',
});

/**
 * Selects the new colour in the same shape as the nodes of fetchAllColors, so it can stand among
 * those options.
 */
export const createColor = mutation('createColor', 'color { ...color }');

export const updateColor = mutation('updateColor');

export const createOrUpdateFactoryColor = mutation('createOrUpdateFactoryColor');

export const deleteFactoryColor = mutation('deleteFactoryColor');

/** Colourways as options, further pages too within the product that a filter names. */
export const fetchFactoryPatternsSimple = query({
  property: 'factoryPatternsSimple',
  document: graphql(`
    query factoryPatternsSimple(
      $page: Int, $perPage: Int, $orderBy: FactoryPatternOrder, $variantCode: String, $productId: ID
    ) {
      factoryPatterns(
        page: $page, perPage: $perPage, orderBy: $orderBy, variantCode: $variantCode, productId: $productId
      ) {
        nodes { ...factoryPattern }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // Gives three of the five declared variables. $variantCode and $productId are nullable, so the
  // first request may leave them out and is then narrowed by neither.
  variables: () => ({ page: 1, perPage: 20, orderBy: newestFirst }),
  pages: { field: 'factoryPatterns', byProduct: true },
  start: 'onDemand',
});

/**
 * Pages by the field name alone, without byProduct, since this document declares no $productId by
 * which further pages could be kept within a product.
 */
export const fetchFactoryPatternColors = query({
  document: graphql(`
    query factoryPatternColors($page: Int, $perPage: Int, $orderBy: FactoryPatternColorOrder, $codeCont: String) {
      factoryPatternColors(page: $page, perPage: $perPage, orderBy: $orderBy, codeCont: $codeCont) {
        nodes { id code }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 20, orderBy: newestFirst }),
  pages: 'factoryPatternColors',
  start: 'onDemand',
});

/** The code that one factory uses for one colourway. */
export const findFactoryPatternColor = query({
  document: graphql(`
    query factoryPatternColor($factoryPatternId: ID, $factoryId: ID) {
      factoryPatternColor(factoryPatternId: $factoryPatternId, factoryId: $factoryId) { id code }
    }
  `),
  start: 'onDemand',
});

/**
 * Brings the pattern, its colourways and the factories' codes for them in one answer, with no
 * paging at either nested level. Fields written after ...factoryPattern add to those of the
 * fragment, so the colourways here also carry note, colorsCount and colorer.
 */
export const fetchPattern = query({
  document: graphql(`
    query pattern($id: ID) {
      pattern(id: $id) {
        id name note storeDetail storeMachineId
        tags { id name }
        images { ...attachmentSimple }
        drafter { id name }
        designer { id name }
        creator { id name }
        creationAuditing { id canApprove }
        factoryPatterns {
          ...factoryPattern
          note colorsCount
          colorer { id name }
          factoryPatternColors { id code factory { id name } creator { id name } createdAt }
        }
      }
    }
  `),
  variables: ({ route }) => ({ id: route.params?.patternId }),
});

/**
 * The colourways are selected by id only, enough to count them per row. count and
 * patternColorsCount stand beside nodes, so they describe the list as a whole and not one pattern.
 */
export const fetchAllPatterns = query({
  document: graphql(`
    query patterns {
      patterns @narrowed {
        nodes {
          id name
          images { ...attachmentSimple }
          tags { id name }
          factoryPatterns { id }
        }
        pageInfo { ...pageInfo }
        count
        patternColorsCount
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 10, orderBy: newestFirst }),
  pages: 'patterns',
});

/** Whether there is a pattern of the name typed in the wizard: asked when it is submitted. */
export const findPatterns = query({
  document: graphql(
    `query findPatterns($name: String) { patterns(name: $name, perPage: 1) { nodes { id } } }`,
  ),
  start: 'onDemand',
});

export const factoryPatternPermission = permission('factoryPatternPermission', 'FactoryPattern');

/**
 * Selects error beside pattern, which the other mutations here don't write out. The colourways
 * come back with their ids, which did not exist before the call.
 */
export const createPattern = mutation(
  'createPattern',
  'pattern { id factoryPatterns { ...factoryPattern } } error { ...error }',
);

export const deletePattern = mutation('deletePattern');

export const createFactoryPattern = mutation('createFactoryPattern');

/**
 * Answers with a list in the shape of the nodes of fetchFactoryPatternsSimple, not with a single
 * colourway.
 */
export const batchCreateFactoryPatterns = mutation(
  'batchCreateFactoryPatterns',
  'factoryPatterns { ...factoryPattern }',
);

export const updateFactoryPattern = mutation('updateFactoryPattern');

export const createOrUpdateFactoryPatternColor = mutation('createOrUpdateFactoryPatternColor');

export const updateFactoryPatternColor = mutation('updateFactoryPatternColor');

export const deleteColor = mutation('deleteColor');

export const deleteFactoryPattern = mutation('deleteFactoryPattern');

export const deleteFactoryPatternColor = mutation('deleteFactoryPatternColor');
