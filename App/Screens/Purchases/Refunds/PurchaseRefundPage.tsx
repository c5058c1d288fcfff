/*
 * Shows one purchase refund with its lines, its menu of next steps, its approval and its
 * documents. `useRefundSteps` decides which steps there are and how each is sent; the page wraps
 * them in `useActions`, which adds the question and the success message. A step that ends the
 * sending first reads the refund anew and compares its lines. The documents are chosen in a sheet,
 * where the bill needs a permission.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Badges } from '@/Components/Display/Badges';
import { Card } from '@/Components/Display/Card';
import { FieldItem } from '@/Components/Display/FieldItem';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { NavBar } from '@/Components/NavBar';
import { MenuModal } from '@/Components/Sheets/MenuModal';
import { fetchCurrentStaffWithCompany } from '@/Data/currentStaffQueries';
import type { PurchaseRefundFragment } from '@/Data/generated/graphql';
import { isPermitted } from '@/Data/permits';
import { props, withData } from '@/Data/withData';
import { ApprovalBar } from '@/Forms/records/ApprovalBar';
import { differenceOf, questionAbout } from '@/Forms/records/differenceOf';
import { RefusedNotice } from '@/Forms/records/RefusedNotice';
import { useActions } from '@/Forms/records/useActions';
import { navigate } from '@/Store/navigation';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { Colors, Texts } from '@/Theme/Themes';
import { formatTime } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';
import { RefundedLine } from './RefundedLine';
import { purchaseRefundPermission } from './refundQueries';
import { useRefundSteps } from './useRefundSteps';

type Props = {
  refund: PurchaseRefundFragment;
  /** Reads it anew: colleagues send goods back, too. */
  read: () => Promise<{ purchaseRefund: PurchaseRefundFragment | null }>;
};

/** The supplier gives nothing for goods that are still here, and may not want more than was agreed on. */
async function mayEnd(label: string, read: Props['read']) {
  // The refund on screen may be out of date, so the comparison uses a fresh one. If it is gone, no
  // line counts as odd.
  const { purchaseRefund } = await read();
  // Sets what has gone back against each line and gathers the differences of all lines into one
  // list for the question.
  const odd = (purchaseRefund?.items ?? []).flatMap((line) => differenceOf(line, '退回', line.batchQuantity));
  return questionAbout(odd, label, '尚有产品未退回');
}

/** One purchase refund: who gets the goods, how far they are, and what leads them on. */
export const PurchaseRefundPage = withData(
  [purchaseRefundPermission, fetchCurrentStaffWithCompany, props<Props>()],
  function PurchaseRefundPage({ refund, read, route, ...data }) {
    const { id, number, order, creationAuditing, status } = refund;
    const [choosing, setChoosing] = useState(false);
    const { step } = useActions({ routeKey: route.key, busy: '处理中...' });
    const { statusText, steps } = useRefundSteps(refund);
    // Other steps get no question from here. The check is passed as a function, so the refund is
    // read when the step is taken and not on every render.
    const menu = steps.map(({ label, endsSending, by, take }) => ({
      label,
      onPress: step(by, {
        question: endsSending ? () => mayEnd(label, read) : undefined,
        send: take,
        success: '操作成功',
      }),
    }));

    // Works in two stages: the outer call, made while drawing, only fixes the look, and the
    // function it returns runs on a press. It closes the sheet first, so that it isn't still open
    // on return from the document.
    const showDocument = (look?: object) => () => {
      setChoosing(false);
      navigate('PurchaseRefundDocument', { id, viewer: data.currentStaffWithCompany.viewer, ...look });
    };
    // Decides only whether the bill is offered; the plain roll document is offered regardless.
    const seesBill = isPermitted(data.purchaseRefundPermission, 'view_bill_document');
    // Given to the list as its header, so it scrolls away with the lines instead of taking up
    // fixed space.
    const head = (
      <Card style={styles.head}>
        <Text role="heading" style={styles.title}>
          {[typeToLabel(refund.shipperTypeLabel), refund.shipperName].filter(Boolean).join('：')}
        </Text>
        <Badges
          badges={[
            [statusText, 'blue'],
            [[formatTime(refund.createdAt), refund.creator?.name].filter(Boolean).join('  '), 'grey'],
          ]}
        />
        <View style={styles.facts}>
          <FieldItem extra={number}>编号</FieldItem>
          <FieldItem extra={refund.warehouse?.name}>退货仓库</FieldItem>
          <FieldItem extra={order?.orderNumber ?? '暂无'}>关联订单</FieldItem>
          <FieldItem extra={refund.reason || '暂无'} isLast>
            退货原因
          </FieldItem>
        </View>
      </Card>
    );
    // The refusal notice gets the approval in any status, but the bar gets it only while approval
    // is pending. Otherwise it gets null and still holds the button for the documents.
    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar
          title="退货单详情"
          rightElement={
            menu.length > 0 && <PopoverMenu data={menu} rightIcon={<Text style={styles.action}>操作</Text>} />
          }
        />
        <RefusedNotice approval={creationAuditing} />
        <PaginatedList
          data={refund.items}
          renderItem={(item) => <RefundedLine item={item} refund={refund} />}
          ListHeaderComponent={head}
          ListEmptyComponent={null}
          endSpace={20}
        />
        <ApprovalBar approval={status === 'pending_approval' ? creationAuditing : null} route={route}>
          <Button title="查看单据" look="ghost" onPress={() => setChoosing(true)} />
        </ApprovalBar>
        <MenuModal
          visible={choosing}
          title="查看单据"
          closeModal={() => setChoosing(false)}
          modalButtons={[
            { name: '显示码单', onClick: showDocument() },
            ...(seesBill ? [{ name: '显示对账单', onClick: showDocument({ isPriceMode: true }) }] : []),
          ]}
        />
      </View>
    );
  },
);

/**
 * The text styles are spread first, so what follows them here takes precedence.
 */
const styles = StyleSheet.create({
  head: { margin: 10, paddingHorizontal: 15 },
  title: { ...Texts.name, marginBottom: 8 },
  facts: { marginTop: 10 },
  action: { ...Texts.text, color: Colors.primary },
});
