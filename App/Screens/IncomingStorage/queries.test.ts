/*
 * Checks the variables that the query for a reception's rolls derives from the shown columns and
 * the print settings. The variables function is called directly, so no request is sent. Five
 * visible columns give 60 rolls a page and six give 40; a vat column counts only once its setting
 * is true.
 */
import { fetchReceptionItemBatchCloths } from '@/Screens/Documents/queries';
import store from '@/Store/store';

const columns = (...names: string[]) => names.map((dataIndex) => ({ dataIndex }));
const usual = columns('index', 'meterLength', 'yardLength', 'gramWeight', 'balanceWeightValue');

test.each([
  ['five columns', usual, {}, 60, 'VatCount'],
  ['six', [...usual, ...columns('note')], {}, 40, 'VatCount'],
  ['one that is hidden', [...usual, ...columns('note')], { reception_item_note: false }, 60, 'VatCount'],
  ['those that nobody asked for', [...usual, ...columns('vatNum', 'packageNumber')], {}, 60, 'VatCount'],
  ['the vat', [...usual, ...columns('vatNum')], { reception_item_vatNum: true }, 40, 'VatCountAndVatNum'],
  ['the order of entry', usual, { reception_item_orderByVatCount: false }, 60, 'Normal'],
])('the roll list of a reception with %s', (_, shown, chosen, perPage, field) => {
  const state = store.getState();
  // Laid over a copy of the store's settings, so a case names just what it changes and leaves the
  // store alone for the next.
  const payload = { ...state.printSetting.payload, ...chosen };
  const variables = fetchReceptionItemBatchCloths.options.variables!({
    route: { key: '', name: '', params: { item: { id: 'line' } } },
    props: { columns: shown },
    state: { ...state, printSetting: { ...state.printSetting, payload } },
  });
  expect(variables).toEqual({
    receptionItemId: 'line',
    page: 1,
    perPage,
    orderBy: { field, direction: 'ASC' },
  });
});
