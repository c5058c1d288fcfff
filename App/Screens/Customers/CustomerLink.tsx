import type { ReactElement } from 'react';
import { Touchable } from '@/Components/Touchable';
import { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import { hasRole, isOwn, seesCustomers } from '@/Data/permits';
import { props, withData } from '@/Data/withData';
import { navigate } from '@/Store/navigation';

type Props = {
  id?: string | null;
  name?: string | null;
  /** The sellers in charge: they and the company's head may open the customer. */
  connectors?: readonly { id: string }[] | null;
  /** In an approval, where everything is only read. */
  isAuditing?: boolean;
  /** A function learns whether there is a customer to be opened. */
  children: ReactElement | ((leads: boolean) => ReactElement);
};

/** Leads from a customer's name, wherever it stands, to the customer; for others it is a mere name. */
export const CustomerLink = withData(
  [fetchCurrentStaffWithRole, props<Props>()],
  function CustomerLink({ currentStaffWithRole, id, name, connectors, isAuditing = false, children }) {
    const { viewer } = currentStaffWithRole;
    const isOpen =
      !isAuditing &&
      !!viewer &&
      seesCustomers(viewer) &&
      (hasRole(viewer, 'root') || !!connectors?.some((seller) => isOwn(viewer, seller)));
    const leads = !!id && isOpen;
    const shown = typeof children === 'function' ? children(leads) : children;
    if (!leads) return shown;
    return (
      <Touchable
        hitSlop={8}
        onPress={() => navigate('CustomerDetail', { name, id, defaultFilterValue: { customerId: id } })}
      >
        {shown}
      </Touchable>
    );
  },
);
