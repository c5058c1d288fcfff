import { type ReactNode, useMemo, useState } from 'react';
import { Sight } from '@/Components/OnlyLooking';
import { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import { isOwn, mayAsk } from '@/Data/permits';
import { useData } from '@/Data/withData';
import type { Change } from '@/Utilities/rights';

type Props = { change: Change; children: ReactNode };

/** Around what only those change who may ask for `change`, see `record`. As long as the role isn't known, everything shows. */
export function Looker({ change, children }: Props) {
  const { viewer } = useData([fetchCurrentStaffWithRole], {}).currentStaffWithRole;
  const [named, tellNamed] = useState<readonly { id: string }[]>([]);
  const onlyLooks = !!viewer && !mayAsk(viewer, change) && !named.some((person) => isOwn(viewer, person));
  const sight = useMemo(() => ({ onlyLooks, tellNamed }), [onlyLooks]);
  return <Sight value={sight}>{children}</Sight>;
}
