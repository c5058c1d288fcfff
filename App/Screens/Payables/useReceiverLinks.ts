import { fetchCurrentStaffWithMenu } from '@/Data/currentStaffQueries';
import type { PayableReceiverType } from '@/Data/generated/graphql';
import { mayOpen } from '@/Data/permits';
import { useData } from '@/Data/withData';
import { navigate, opens } from '@/Store/navigation';

type Receiver = { receiverType: PayableReceiverType; receiverId: string };

/** What leads from a factory or a supplier to the money it is owed, for the menu of its page. */
export function useReceiverLinks({ receiverType, receiverId }: Receiver) {
  const { currentStaffWithMenu } = useData([fetchCurrentStaffWithMenu], {});
  const { viewer } = currentStaffWithMenu;
  if (!viewer || !mayOpen(viewer, 'Payables')) return [];
  const show = () => navigate('Payables', { defaultFilterValue: { receiverType, receiverId } });
  const create = opens('CreatePayable', { factoryId: receiverId });
  return [
    { label: '查看应付', onPress: show },
    ...(receiverType === 'Factory' ? [{ label: '创建应付', onPress: create }] : []),
  ];
}
