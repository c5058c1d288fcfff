/*
 * Shows one payment account of a supplier as a card, with a button to delete it. The account comes
 * from the parent and the mutation from withData. useVoid combines the mutation with a question
 * and a success notice, and its voids makes the press handler for this account's id.
 */
import { StyleSheet, View } from 'react-native';
import { Card } from '@/Components/Display/Card';
import { Facts } from '@/Components/Display/Facts';
import { IconButton } from '@/Components/IconButton';
import type { SupplierFragment } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { useVoid } from '@/Forms/records/useVoid';
import { deleteOrganizationAccount } from '@/Screens/Receivables/accountQueries';
import { Colors } from '@/Theme/Themes';
import { formatTime } from '@/Utilities/dates';

/**
 * Taken from the elements of the fragment's array, so the type follows the query when its fields
 * change.
 */
type Props = { account: SupplierFragment['organizationAccounts'][number] };

/** A bank account to which the supplier is paid. */
export const AccountCard = withData(
  [deleteOrganizationAccount, props<Props>()],
  function AccountCard({ deleteOrganizationAccount, account }) {
    const { voids } = useVoid({
      question: { title: '确定要删除该收款账户吗' },
      by: deleteOrganizationAccount,
      success: '删除收款账户成功',
    });
    return (
      <Card bodyStyle={styles.card}>
        <View style={styles.facts}>
          <Facts
            facts={[
              ['账户号：', account.number],
              ['账户名：', account.name],
              ['创建人：', account.creator?.name],
              ['创建时间：', formatTime(account.createdAt)],
            ]}
          />
        </View>
        <IconButton
          name="ios-trash-outline"
          size={22}
          color={Colors.label}
          label={`删除${account.name}`}
          onPress={voids(account.id)}
        />
      </Card>
    );
  },
);

/**
 * The facts take up the width that the icon leaves, which pushes the button to the far edge of the
 * row.
 */
const styles = StyleSheet.create({ card: { flexDirection: 'row' }, facts: { flex: 1 } });
