import type { ComponentProps, ReactNode } from 'react';
import { View } from 'react-native';
import type { Side } from '@/Components/HeaderSide';
import { MissingRecord } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import type { Screen } from '@/Store/nav';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { ApprovalBar } from './ApprovalBar';

type Props = ComponentProps<typeof MissingRecord> &
  Pick<ComponentProps<typeof ApprovalBar>, 'approval' | 'about'> & {
    title: string;
    /** At the end of the header. */
    right?: Side;
    route: Screen['route'];
    /** The record as its own page shows it; nothing while it isn't there. */
    children: ReactNode;
  };

/** A whole record for those who decide about it. */
export function ApprovalScreen({ title, right, query, approval, about, route, children }: Props) {
  return (
    <View style={TabbedDetailStyles.container}>
      <NavBar title={title} rightElement={right} />
      {children || <MissingRecord query={query} />}
      <ApprovalBar approval={approval} about={about} route={route} />
    </View>
  );
}
