import { type ContextType, type ReactNode, useMemo, useState } from 'react';
import { NamedHere, Viewer } from '@/Components/useOffers';
import { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import { useData } from '@/Data/withData';

type Props = { children: ReactNode };

/** Lets the buttons of all screens know who may press them. */
export function Rights({ children }: Props) {
  const { viewer = null } = useData([fetchCurrentStaffWithRole], {}).currentStaffWithRole;
  return <Viewer value={viewer}>{children}</Viewer>;
}

/** Around each page, which says by `useNamed` whose record it shows. */
export function PageRights({ children }: Props) {
  const [named, tell] = useState<ContextType<typeof NamedHere>>({});
  const here = useMemo(() => ({ ...named, tell }), [named]);
  return <NamedHere value={here}>{children}</NamedHere>;
}
