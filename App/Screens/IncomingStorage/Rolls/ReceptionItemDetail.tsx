import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Card } from '@/Components/Display/Card';
import { Facts } from '@/Components/Display/Facts';
import { PercentageBar } from '@/Components/Display/PercentageBar';
import { withUnits } from '@/Components/Display/withUnits';
import { PageButtons } from '@/Components/Lists/PageButtons';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { MissingRecord } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { SelectableBatchClothTile } from '@/Components/Rolls/SelectableBatchClothTile';
import { SegmentedHeaderButtons } from '@/Components/Tabs/SegmentedHeaderButtons';
import { TextButton } from '@/Components/TextButton';
import type { BatchClothsQuery, ReceptionItemFragment } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { BatchPrintBatchClothModal } from '@/Scanning/Printing/BatchPrintBatchClothModal';
import { deleteBatchCloth } from '@/Screens/BatchCloths/changeQueries';
import { fetchBatchCloths } from '@/Screens/BatchCloths/listQueries';
import { usePutAway } from '@/Screens/BatchCloths/usePutAway';
import { navigate } from '@/Store/navigation';
import { sends } from '@/Store/press';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { Colors, Shades, Texts } from '@/Theme/Themes';
import { figure } from '@/Utilities/figure';
import { heldAmong } from '@/Utilities/heldAmong';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, getPercentage } from '@/Utilities/numbers';
import { picturesOf } from '../goodsOf';
import { fetchReceptionItem } from '../queries';

type Roll = BatchClothsQuery['batchCloths']['nodes'][number] & { status: string };

type Bar = { title: string; text: string; percentage: number };

const Progress = ({ title, text, percentage }: Bar) => (
  <View style={styles.progress}>
    <Text style={styles.label}>
      {title}
      {'  '}
      <Text style={styles.value}>{withUnits(text)}</Text>
    </Text>
    <PercentageBar percentage={percentage} />
  </View>
);

/** The goods of the line, and how much of them has become rolls. */
function LineProgress({ item }: { item: ReceptionItemFragment }) {
  const { productVariant: variant, receivedBatchCount, receivedQuantity } = item;
  const quantity = floatNumberToFixed(item.totalBatchClothsQuantity?.value);
  return (
    <Card style={styles.card}>
      <View style={styles.goods}>
        <ImageGallery images={picturesOf(item)} photoWidth={76} />
        <View style={styles.texts}>
          <Facts
            facts={[
              ['货号：', variant.name],
              [`${typeToLabel(variant.variantTypeLabel)}：`, variant.variantCode],
              ['销售：', item.sellers.map(({ name }) => name).join(', ')],
            ]}
          />
        </View>
      </View>
      <Progress
        title="当前 / 总匹数"
        text={`${floatNumberToFixed(item.totalBatchCount)} / ${receivedBatchCount ?? 0} 匹`}
        percentage={floatNumberToFixed(item.batchCountProgress, 1)}
      />
      <Progress
        title="当前 / 总数量"
        text={`${quantity} / ${figure(item, 'receivedQuantity')}`}
        percentage={getPercentage(quantity, receivedQuantity)}
      />
    </Card>
  );
}

/** The rolls that a line of a reception has become: they are labelled again, put away or taken off. */
export const ReceptionItemDetail = withData(
  [fetchReceptionItem, fetchBatchCloths, deleteBatchCloth],
  function ReceptionItemDetail({ receptionItem: line, batchCloths: list, deleteBatchCloth }) {
    const rolls = list.batchCloths?.nodes.map((roll) => ({
      ...roll,
      status: typeToLabel(roll.qcStatusLabel),
    }));
    const { currentPage = 1, totalPages = 1 } = list.batchCloths?.pageInfo ?? {};
    const [printing, setPrinting] = useState(false);

    const { tile, toggle, cancel, buttons } = usePutAway({ shown: rolls ?? [] });
    const { submit: remove } = useSubmit({
      send: (id: string) => deleteBatchCloth({ variables: { input: { id } } }),
      doubt: false,
      busy: '作废中...',
      success: '取消配货成功',
    });

    const open = ({ code }: Roll) => navigate('BatchClothDetail', { code });
    const drawRoll = (roll: Roll) => (
      <SelectableBatchClothTile
        data={roll}
        statusBackgroundColor={roll.qcStatus === 'normal' ? Colors.lightPrimary : Shades.flaw}
        {...tile}
        clickBatchCloth={toggle ?? open}
        deletable={!toggle}
        onDelete={sends('deleteBatchCloth', () => void remove(roll.id), { record: roll })}
        question={`${heldAmong([roll])}布匹 ${roll.code} 将被作废，不能恢复。确认作废吗？`}
      />
    );

    return (
      <View style={FormScreenStyles.container}>
        <NavBar
          title="布匹列表"
          leftElement={cancel && <TextButton title="取消" onPress={cancel} />}
          rightElement={
            !!rolls?.length && <TextButton title="打印本页布匹" onPress={() => setPrinting(true)} />
          }
        />
        {line.receptionItem ? (
          <PaginatedList
            data={rolls}
            numColumns={5}
            noRefresh
            error={list.error}
            onFetch={() => list.refetch()}
            renderItem={drawRoll}
            ListHeaderComponent={<LineProgress item={line.receptionItem} />}
          />
        ) : (
          <MissingRecord query={line} />
        )}
        <PageButtons page={currentPage} pages={totalPages} onTurn={(page) => list.refetch({ page })} />
        {!!rolls?.length && <SegmentedHeaderButtons buttons={buttons} />}
        <BatchPrintBatchClothModal
          batchCloths={rolls ?? []}
          visible={printing}
          onSubmit={() => setPrinting(false)}
          onClose={() => setPrinting(false)}
        />
      </View>
    );
  },
);

const styles = StyleSheet.create({
  card: { margin: 10, paddingHorizontal: 15 },
  goods: { flexDirection: 'row', gap: 12 },
  texts: { flex: 1 },
  progress: { marginTop: 12, gap: 4 },
  label: Texts.quiet,
  value: Texts.text,
});
