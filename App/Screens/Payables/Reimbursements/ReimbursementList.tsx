/*
 * Shows the claims of the signed-in user as a list that loads in pages, under a bar with a button
 * for a new claim. Both the rows and the button's `employeeId` come from the `viewer` of one
 * query.
 */
import { View } from 'react-native';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { allRows } from '@/Components/Lists/pagedRows';
import { NavBar } from '@/Components/NavBar';
import { TextButton } from '@/Components/TextButton';
import type { RepayPayableFragment } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { opens } from '@/Store/navigation';
import ListScreenStyles from '@/Theme/ListScreenStyles';
import { fetchRepayPayable } from '../queries';
import { RepayPayableCard } from '../RepayPayableCard';

/**
 * Defined outside the component, so `renderItem` keeps its identity from one render to the next.
 */
const draw = (claim: RepayPayableFragment) => <RepayPayableCard data={claim} />;

/** What the signed-in staff member has claimed back. */
export const ReimbursementList = withData(
  [fetchRepayPayable],
  function ReimbursementList({ repayPayable: query }) {
    // `viewer` may be absent; then the button is left out, since the form needs its id.
    const { viewer } = query;
    return (
      <View style={ListScreenStyles.container}>
        <NavBar
          title="我的报销记录"
          rightElement={
            viewer && (
              <TextButton title="报销申请" onPress={opens('CreateRepayPayable', { employeeId: viewer.id })} />
            )
          }
        />
        <PaginatedList {...allRows(query, viewer?.repayPayables)} renderItem={draw} noRefresh endSpace={20} />
      </View>
    );
  },
);
