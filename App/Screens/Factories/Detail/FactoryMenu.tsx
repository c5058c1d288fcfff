/*
 * Offers a menu of actions on a factory: handing it to other staff, adding a contact, and the
 * links that `useReceiverLinks` gives for it. For the handover the staff are chosen first and the
 * update follows with their ids. The picker is rendered beside the menu, because the hook returns
 * it as an element that has to be mounted somewhere.
 */
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { props, withData } from '@/Data/withData';
import { useStaffChoice } from '@/Forms/records/useStaffChoice';
import { useSubmit } from '@/Forms/useSubmit';
import { useReceiverLinks } from '@/Screens/Payables/useReceiverLinks';
import { opens } from '@/Store/navigation';
import { sends } from '@/Store/press';
import { updateFactory } from '../factoryQueries';

type Props = { id: string };

export const FactoryMenu = withData(
  [updateFactory, props<Props>()],
  function FactoryMenu({ id, updateFactory }) {
    const { chooseStaff, staffPicker } = useStaffChoice();
    const payables = useReceiverLinks({ receiverType: 'Factory', receiverId: id });
    const { submit: handOver } = useSubmit({
      send: (connectorIds: string[]) => updateFactory({ variables: { input: { id, connectorIds } } }),
      busy: '提交中...',
      success: '移交对接人成功',
      failure: '失败',
      doubt: false,
    });
    const chooseConnectors = async () => {
      const connectors = await chooseStaff({ title: '移交对接人' });
      // Nothing is sent when the choice comes back empty or not at all, so a handover can't leave
      // the factory with an empty list.
      if (connectors?.length) void handOver(connectors);
    };
    return (
      <>
        <PopoverMenu
          data={[
            { label: '修改对接人', onPress: sends('updateFactory', chooseConnectors) },
            {
              label: '创建联系人',
              onPress: opens('CreateContact', { id, type: 'Factory' }),
            },
            ...payables,
          ]}
        />
        {staffPicker}
      </>
    );
  },
);
