/*
 * Gathers what can be done with one customer in a popover menu. Six entries just open a screen
 * with his id or data; the others begin a draft, hand him over or delete him. Handing over goes
 * from the staff picker through `updateCustomer` to the parent's `onHandOver`.
 */
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import type { CustomerFragment } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { useStaffChoice } from '@/Forms/records/useStaffChoice';
import { useVoid } from '@/Forms/records/useVoid';
import { useSubmit } from '@/Forms/useSubmit';
import { navigate, opens } from '@/Store/navigation';
import { sends } from '@/Store/press';
import type { Change } from '@/Utilities/rights';
import { prefill } from '../prefill';
import { deleteCustomer, updateCustomer } from '../queries';

type Props = {
  customer: CustomerFragment;
  /**
   * Gets the sellers as the server returned them, so the parent can show them without reading the
   * customer again.
   */
  onHandOver: (connectors: CustomerFragment['connectors']) => void;
};

/** All that a customer's statement tells of. */
const transactionableTypes = [
  'ReceivableItem',
  'ShipmentItem',
  'Receivable',
  'Deposit',
  'DepositChange',
  'RefundItem',
  'NegativeReceivableItem',
];

export const CustomerMenu = withData(
  [updateCustomer, deleteCustomer, props<Props>()],
  function CustomerMenu({ customer, onHandOver, ...change }) {
    const { id } = customer;

    const { chooseStaff, staffPicker } = useStaffChoice();
    const { submit: handOver } = useSubmit({
      // `connectorIds` is the whole new list, not an addition: whoever is not in it loses the
      // customer.
      send: (connectorIds: string[]) => change.updateCustomer({ variables: { input: { id, connectorIds } } }),
      busy: '提交中...',
      success: '移交销售成功',
      callback: ({ updateCustomer }) => onHandOver(updateCustomer.customer?.connectors ?? []),
    });
    const chooseSellers = async () => {
      const sellers = await chooseStaff({ title: '移交销售', placeholder: '输入员工名筛选' });
      // A picker that was left, or finished with nobody ticked, ends here. An empty list sent on
      // would take all sellers from the customer.
      if (sellers?.length) void handOver(sellers);
    };

    // When records still hang on the customer, `blocked` names the type whose deletion they stand
    // against.
    const { voids } = useVoid({
      record: `客户 ${customer.name}`,
      question: { title: '确定要删除该客户吗' },
      by: change.deleteCustomer,
      success: '删除客户成功',
      blocked: { destroyingType: 'Customer' },
    });

    const owner = { id, type: 'Customer' };
    // `change` is here the name of a right, not the mutations of the same name outside.
    const begin = (change: Change, draft: Parameters<typeof prefill>[0], route: string) =>
      sends(change, async () => {
        // Navigation waits for the draft: if the user declines to replace another customer's
        // order, `prefill` yields a falsy value and he stays here.
        if (await prefill(draft, customer)) navigate(route);
      });
    const statement = {
      transactionerId: id,
      transactionerType: 'Customer',
      transactionableTypes,
      type: 'Receivable',
      totalReceivableItem: true,
      customer,
    };
    // The picker stands beside the menu and has to be rendered, or `chooseStaff` would have
    // nothing to show.
    return (
      <>
        <PopoverMenu
          data={[
            {
              label: '创建订单',
              onPress: begin('createOrder', 'orderFormDraft', 'CreateOrder'),
            },
            {
              label: '创建出仓单',
              onPress: begin('createShipment', 'shipmentFormDraft', 'CreateShipmentWithoutOrder'),
            },
            { label: '对账单', onPress: opens('CustomerReceivableDocument', statement) },
            {
              label: '修改资料',
              onPress: opens('CreateCustomer', { customer }, { change: 'updateCustomer' }),
            },
            { label: '移交销售', onPress: sends('updateCustomer', chooseSellers) },
            { label: '创建联系人', onPress: opens('CreateContact', owner) },
            { label: '创建地址', onPress: opens('CreateAddress', owner) },
            { label: '财务小计', onPress: opens('CustomerFinanceDetail', { id }) },
            {
              label: '创建货币账户',
              onPress: opens('CreateCurrencyAccount', { customerId: id }),
            },
            { label: '删除客户', onPress: voids(id) },
          ]}
        />
        {staffPicker}
      </>
    );
  },
);
