import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import type { CustomerFragment } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { useStaffChoice } from '@/Forms/records/useStaffChoice';
import { useVoid } from '@/Forms/records/useVoid';
import { useSubmit } from '@/Forms/useSubmit';
import { hasScreen, navigate, type Params } from '@/Store/navigation';
import { deleteCustomer, updateCustomer } from '../queries';
import { prefill } from './prefill';

type Props = {
  customer: CustomerFragment;
  /** Loads the customer anew after a change. */
  customerRefetch: () => unknown;
  /** It is the list behind alone that has changed. */
  tellOpener: () => void;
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
  function CustomerMenu({ customer, customerRefetch, tellOpener, onHandOver, ...change }) {
    const { id } = customer;

    const { chooseStaff, staffPicker } = useStaffChoice();
    const { submit: handOver } = useSubmit({
      send: (connectorIds: string[]) => change.updateCustomer({ variables: { input: { id, connectorIds } } }),
      busy: '提交中...',
      success: '移交销售成功',
      refetch: tellOpener,
      callback: ({ updateCustomer }) => onHandOver(updateCustomer.customer?.connectors ?? []),
    });
    const chooseSellers = async () => {
      const sellers = await chooseStaff({ title: '移交销售', placeholder: '输入员工名筛选' });
      if (sellers?.length) void handOver(sellers);
    };

    const { destroy } = useVoid({
      question: { title: '确定要删除该客户吗' },
      send: () => change.deleteCustomer({ variables: { input: { id } } }),
      success: '删除客户成功',
      refetch: customerRefetch,
      blocked: { destroyingType: 'Customer' },
    });

    const owner = { id, type: 'Customer', customerRefetch };
    const open = (label: string, route: string, params?: Params, prepare?: () => Promise<boolean>) =>
      hasScreen(route)
        ? [
            {
              label,
              onPress: async () => {
                if (!prepare || (await prepare())) navigate(route, params);
              },
            },
          ]
        : [];
    return (
      <>
        <PopoverMenu
          data={[
            ...open('创建订单', 'CreateOrder', { callback: customerRefetch }, () =>
              prefill('orderFormDraft', customer),
            ),
            ...open('创建出仓单', 'CreateShipmentWithoutOrder', undefined, () =>
              prefill('shipmentFormDraft', customer),
            ),
            ...open('对账单', 'CustomerReceivableDocument', {
              transactionerId: id,
              transactionerType: 'Customer',
              transactionableTypes,
              type: 'Receivable',
              totalReceivableItem: true,
              customer,
            }),
            ...open('修改资料', 'CreateCustomer', { customer, refetch: customerRefetch }),
            { label: '移交销售', onPress: () => void chooseSellers() },
            ...open('创建联系人', 'CreateContact', owner),
            ...open('创建地址', 'CreateAddress', owner),
            ...open('财务小计', 'CustomerFinanceDetail', { id, customerRefetch }),
            ...open('创建货币账户', 'CreateCurrencyAccount', { customerId: id, refetch: customerRefetch }),
            { label: '删除客户', onPress: () => void destroy(id) },
          ]}
        />
        {staffPicker}
      </>
    );
  },
);
