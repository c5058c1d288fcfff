/*
 * Each case feeds the builder of a request with the values of its form and finds out which of the
 * form's fields the builder never looks at. The values are wrapped in a proxy that takes down each
 * name as it is read, and at the end the fields are held against those names. What the builder
 * returns doesn't matter, so this shows that a field is looked at, not that it arrives in the
 * right place.
 */
import { customerFields } from '@/Screens/Customers/Create/customerFields';
import { newCustomerInput } from '@/Screens/Customers/Create/customerInput';
import { receptionBaseFormDefinition } from '@/Screens/IncomingStorage/Create/receptionBaseForm';
import { receptionInput } from '@/Screens/IncomingStorage/Create/receptionInput';
import { orderBaseFormDefinition } from '@/Screens/Orders/Create/orderBaseFormDefinition';
import { orderInput } from '@/Screens/Orders/Create/orderInput';
import { planHeadForm } from '@/Screens/Productions/Planning/Create/planFields';
import { headInput } from '@/Screens/Productions/Planning/Create/planInput';
import { purchaseBaseForm } from '@/Screens/Purchases/Create/purchaseBaseForm';
import { purchaseInput } from '@/Screens/Purchases/Create/purchaseInput';
import { shipmentBaseFormDefinition } from '@/Screens/Shipments/Create/shipmentBaseForm';
import { shipmentInput } from '@/Screens/Shipments/Create/shipmentInput';

type Form = { fields: readonly { name: string; isSent?: false }[] };

const chosen = { value: '1', label: '' };
/**
 * The values are handed on as the same object, so the proxy survives when a case spreads this
 * result and puts its own `lines` over the empty ones.
 */
const taken = (values: object) => ({ values, lines: [], products: {}, optionalColumns: [] }) as any;

/** What is typed into a field that no request takes is lost without a word. Some only help to fill in others. */
test.each<[name: string, form: Form, input: (values: any) => unknown, given: object, helpers: string[]]>([
  [
    'purchase',
    purchaseBaseForm,
    (values) => purchaseInput({ ...taken(values), opened: {} }, {}),
    { shipperType: { value: 'Factory' } },
    ['supplierId'],
  ],
  [
    'order',
    orderBaseFormDefinition,
    (values) =>
      orderInput({ ...taken(values), lines: [{ specification: chosen, productVariant: chosen }] }, {
        customAttrs: [],
      } as any),
    { order_type: chosen, organization_id: chosen, depositSwitch: true },
    // Of several orders, each is sent by itself.
    ['split'],
  ],
  [
    'shipment',
    shipmentBaseFormDefinition,
    (values) =>
      shipmentInput({ ...taken(values), lines: [{ specification: chosen, productVariant: chosen }] }, {
        customAttrs: [],
      } as any),
    { organization_id: chosen, warehouse_id: chosen },
    [],
  ],
  [
    'reception',
    receptionBaseFormDefinition,
    (values) =>
      receptionInput({ ...taken(values), lines: [{ specification: chosen, productVariant: chosen }] }, {}),
    { warehouse_id: chosen },
    ['shipperType'],
  ],
  ['plan', planHeadForm, headInput, { productionTypeId: chosen, productionFlowType: { value: 'outer' } }, []],
  [
    'customer',
    customerFields,
    (values) => newCustomerInput(values, [] as any),
    { street: '建国路' },
    // The contact is a record of its own, and only an old customer has days of credit.
    ['contactPosition', 'contactName', 'contactMobile', 'contactEmail', 'billingInterval'],
  ],
])('every field of a new %s is sent', (_, { fields }, input, given, helpers) => {
  // Helpers count as read from the start, so they are excused whether or not the builder reads
  // them.
  const read = new Set<string | symbol>(helpers);
  // Only names on the values themselves are noted, not what is read inside a choice. A name that
  // `given` lacks yields undefined but is noted all the same.
  const get = (values: object, name: string | symbol) => {
    read.add(name);
    return Reflect.get(values, name);
  };
  // A field that is read only under some condition counts as lost unless `given` fulfils that
  // condition.
  input(new Proxy(given, { get }));
  // A field without `isSent` has to be read; only an explicit false excuses it.
  const lost = fields.filter(({ name, isSent = true }) => isSent && !read.has(name));
  // Names are compared rather than their number, so that a failure tells which fields are lost.
  expect(lost.map(({ name }) => name)).toEqual([]);
});
