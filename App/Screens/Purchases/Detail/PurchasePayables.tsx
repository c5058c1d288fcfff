/*
 * Lists the extra charges of a purchase, each as a card with buttons to edit and delete it. The
 * charges come from a query that the caller hands in, while withData supplies the mutation for
 * deleting. That mutation goes through useVoid, which adds the question and the success message,
 * and the resulting press is wrapped by sends before it reaches the button.
 */
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { RecordCard } from '@/Components/Display/RecordCard';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { pagedRows } from '@/Components/Lists/pagedRows';
import type { PurchasePayablesQuery } from '@/Data/generated/graphql';
import { type Data, props, withData } from '@/Data/withData';
import { useVoid } from '@/Forms/records/useVoid';
import { deletePayable } from '@/Screens/Payables/queries';
import type { Press } from '@/Store/press';
import { sends } from '@/Store/press';
import { formatTime } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import type { fetchPurchasePayables } from '../queries';

type Payable = PurchasePayablesQuery['payables']['nodes'][number];

type Props = {
  /**
   * The type follows the fetchPurchasePayables query, so a changed selection there shows up here
   * at compile time. The component never starts that query itself.
   */
  payables: Data<[typeof fetchPurchasePayables]>['payables'];
  /** Opens the form of one; nothing while there is no such form. */
  editAction?: (payable: Payable) => Press;
};

/** What is owed for a purchase beside its goods, such as freight. */
export const PurchasePayables = withData(
  [deletePayable, props<Props>()],
  function PurchasePayables({ payables, editAction, deletePayable }) {
    // The question is set once for the list; voids(id) then makes the press for a single charge.
    const { voids } = useVoid({
      question: { title: '删除杂项', message: '您确认要删除这个杂项吗？', confirm: '确认' },
      by: deletePayable,
      success: '删除成功',
    });
    // Without editAction the delete button is alone in the row and, through flex: 1, takes its
    // full width. The foot is trimmed because a charge without a creator would otherwise begin
    // with a space.
    const drawPayable = useCallback(
      (payable: Payable) => (
        <RecordCard
          record={payable}
          title={payable.receiverName}
          rows={[
            ['应付类型', payable.payableType?.name],
            ['应付总额', figure(payable, 'amount')],
            ['交易日期', formatTime(payable.debtAt)],
            ['应付日期', formatTime(payable.dueAt)],
            ['原因', payable.reason],
            ['备注', payable.note],
          ]}
          images={payable.images}
          foot={`${payable.creator?.name ?? ''} ${formatTime(payable.createdAt)}`.trim()}
        >
          <View style={styles.buttons}>
            {editAction && (
              <Button title="编辑" look="ghost" onPress={editAction(payable)} style={styles.button} />
            )}
            {/* A charge goes with the purchase on which it hangs. */}
            <Button
              title="删除"
              look="danger"
              onPress={sends('updateRawClothsReception', voids(payable.id))}
              style={styles.button}
            />
          </View>
        </RecordCard>
      ),
      [],
    );
    // The key 'payables' names the connection inside the query's result whose nodes become the
    // rows, and has to match the field in the query.
    return <PaginatedList {...pagedRows(payables, 'payables')} renderItem={drawPayable} />;
  },
);

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: 10 },
  button: { flex: 1 },
});
