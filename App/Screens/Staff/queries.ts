/*
 * Declares the GraphQL reads and writes for staff, roles, permissions and location traces. Screens
 * pass these to withData, which hands them the results and the mutation functions as props. Where
 * a query has a variables function that reads the route, the same definition serves whichever
 * employee the screen was opened for. Fragments are spread by name in the documents, so a field
 * added to one reaches each query that spreads it.
 */
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';
import { newestFirst } from '@/Data/variables';
import { formatDate } from '@/Utilities/dates';

// Staff members, their roles, what they did and where they were.

export const fetchLatestTraces = query({
  document: graphql(`
    query latestTraces {
      latestTraces { longitude latitude createdAt @guess operator { id name leftAt role { id name } } }
    }
  `),
});

export const createTrace = mutation('createTrace');

/**
 * Spread by the simple role list, the rights document and the employee detail, so a field added
 * here is fetched by all of them.
 */
export const roleFragment = graphql(`
  fragment role on Role {
    id name
    builtInNameLabel { ...label }
  }
`);

/**
 * Leaves out the routes, menus and permissions of the rights document, for places that need little
 * more than a role's name.
 */
export const simpleRoles = query({
  document: graphql(`query simpleRoles { roles { ...role } }`),
  start: 'onDemand',
});

/**
 * Serves both roles and rolesNow, so the two results have the same shape and can be set against
 * each other field by field.
 */
const rolesWithRights = graphql(`
  query roles {
    roles {
      ...role
      appRoutes webRoutes appMenuAllowed menuAllowed
      permissions { description resource resourceLabel { ...label } permits { name label value } }
      allPermissionsJson
    }
  }
`);

/**
 * Both queries on this document run an operation called roles, so each states a property of its
 * own to be told apart by.
 */
export const roles = query({ property: 'roles', document: rolesWithRights });

/** Rights are saved as a whole, which mustn't take back what a colleague has changed meanwhile. */
export const rolesNow = query({
  property: 'rolesNow',
  document: rolesWithRights,
  start: 'onDemand',
});

/**
 * Asks for the id and name of the new role, unlike the updates below, because the form that lacked
 * the role has to show it as chosen.
 */
export const createRole = mutation('createRole', 'role { id name }');

export const updateRole = mutation('updateRole');

export const createOrUpdatePermissions = mutation('createOrUpdatePermissions');

export const repayPayableFragment = graphql(`
  fragment repayPayable on Payable {
    id number createdAt debtAt amount
    currencyUnitLabel { ...label }
    payableType { id name }
    payeeNumber reason
    images { ...attachmentSimple }
    creationAuditing { id statusLabel { ...label } }
  }
`);

export const fetchEmployeeById = query({
  document: graphql(`
    query employee($id: ID!) {
      employee(id: $id) {
        id name enName avatar mobile email code gender position
        positionLabel { ...label }
        department { id name }
        role { ...role }
        birthday confirmedAt leftAt unusedDepositAmount
        repayPayables { ...repayPayable }
      }
    }
  `),
  variables: ({ route }) => ({ id: route.params?.id }),
});

/** What a staff member did in the route's period, else in the current month. */
export const businessStats = query({
  document: graphql(`
    query businessStats(
      $employeeId: ID!, $startDate: Date, $endDate: Date, $designedAtStart: Date, $designedAtEnd: Date
    ) {
      businessStats(
        employeeId: $employeeId, startDate: $startDate, endDate: $endDate, designedAtStart: $designedAtStart,
        designedAtEnd: $designedAtEnd
      ) {
        goodsShipmentCount goodsShipmentQuantities
        goodsShipmentPrices { ...currency }
        samplesShipmentCount samplesShipmentQuantities
        samplesShipmentPrices { ...currency }
        refundsQuantities
        refundsAmounts { ...currency }
        salesQuantities
        salesPrices { ...currency }
        patternsDesignerCount patternsColorerCount patternsDrafterCount goodsPatternsColorerCount
        goodsPatternsColorerQuantities samplesPatternsColorerCount samplesPatternsColorerQuantities
        draftedGoodsPatterensCount draftedGoodsPatterensQuantities draftedSamplesPatterensCount
        draftedSamplesPatterensQuantities designedGoodsPatterensCount
        designedGoodsPatterensQuantities designedSamplesPatterensCount
        designedSamplesPatterensQuantities patternsSales patternsRefunds
        patternsSalesPrices { ...currency }
        productionsProducerCount productionsProducerQuantities productionsAssigneeCount
        productionsAssigneeQuantities productionsProducerAndPasserCount
        productionsProducerAndPasserQuantities productionsBatchClothsFpsPoint batchClothsCount
        batchClothsQuantities defectsCount
      }
    }
  `),
  variables: ({ route }) => {
    // Day 0 of the next month is the last day of this one, so no month lengths are needed. In
    // February 2026 month is 1, and new Date(2026, 2, 0) gives 28 February. In December month + 1
    // is 12, which Date carries into January of the next year, and day 0 leads back to 31
    // December.
    const [year, month] = [new Date().getFullYear(), new Date().getMonth()];
    // Start and end fall back separately: a route with only a startDate runs from there to the end
    // of the current month. The design dates begin as null, which sets no limit on when a pattern
    // was designed, until somebody picks a period on the detail.
    return {
      employeeId: route.params?.id,
      startDate: (route.params?.startDate as string | undefined) ?? formatDate(new Date(year, month, 1)),
      endDate: (route.params?.endDate as string | undefined) ?? formatDate(new Date(year, month + 1, 0)),
      designedAtStart: null,
      designedAtEnd: null,
    };
  },
});

export const createEmployee = mutation('createEmployee');

export const updateEmployee = mutation('updateEmployee');

/**
 * The input carries the leaver's id with an optional handoverId and handoverNote. A successor who
 * has left himself is refused, and so is the departure of the last administrator.
 */
export const updateEmployeeLeft = mutation('updateEmployeeLeft');

/**
 * A field without a selection must be a leaf type in GraphQL, so the grouping arrives as one value
 * whose inner shape this document doesn't describe.
 */
export const employeesGrouped = query({
  document: graphql(`
    query employeesGrouped(
      $pyNameCont: String, $departmentId: ID, $left: Boolean, $pyNameOrDepartmentNameCont: String
    ) {
      employeesGrouped(
        pyNameCont: $pyNameCont, departmentId: $departmentId, left: $left,
        pyNameOrDepartmentNameCont: $pyNameOrDepartmentNameCont
      )
    }
  `),
  // With left as false the list begins with those still employed.
  variables: () => ({ pyNameCont: '', left: false }),
  start: 'onDemand',
});

export const departments = query({
  document: graphql(`query departments { departments { id name } }`),
});

/**
 * The total length is asked for in metres and in yards. GraphQL refuses the same field with
 * different arguments in one selection unless each has an alias, hence totalMeter and totalYard.
 */
export const fetchCustomersByEmployeeId = query({
  document: graphql(`
    query customers(
      $page: Int, $perPage: Int, $orderBy: CustomerOrder, $nameCont: String, $connectorId: ID, $connectorIds: [ID!],
      $departmentIds: [ID!]
    ) {
      customers(
        page: $page, perPage: $perPage, orderBy: $orderBy, nameCont: $nameCont, connectorId: $connectorId,
        connectorIds: $connectorIds, departmentIds: $departmentIds
      ) {
        nodes {
          ...customer
          firstOverdueInterval
          depositAmount
          totalMeter: totalLengthQuantity(lengthUnit: meter)
          totalYard: totalLengthQuantity(lengthUnit: yard)
          totalWeight: totalWeightQuantity(weightUnit: kg)
          totalWeightQuantity
        }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // The route's defaultFilterValue is spread last, so it wins over each default above it: {
  // perPage: 20 } asks for 20 customers instead of 10, and a connectorId in it replaces the
  // route's id.
  variables: ({ route }) => ({
    page: 1,
    perPage: 10,
    connectorId: route.params?.id as string | undefined,
    orderBy: newestFirst,
    ...route.params?.defaultFilterValue,
  }),
  pages: 'customers',
});
