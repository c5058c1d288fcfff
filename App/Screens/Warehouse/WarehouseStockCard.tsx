/*
 * Draws one stock of a cloth as a row: pictures, four labelled facts and a button that opens the
 * form for corrections. The card changes nothing itself; it passes the whole stock on to that
 * form.
 */
import { StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { LabelledRow } from '@/Components/Display/RecordCard';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { opens } from '@/Store/navigation';
import { Colors, Metrics } from '@/Theme/Themes';
import { figure } from '@/Utilities/figure';
import { type Label } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';

type Props = {
  /** Goods that a warehouse keeps without rolls. */
  stock: {
    /**
     * Not shown on the card, but handed to the form within `stock`.
     */
    id: string;
    quantity: number;
    batchCount: number;
    /**
     * Also unused in the card itself and passed on to the form.
     */
    productVariant: { id: string; name: string };
    quantityUnitLabel: Label | null;
    images: readonly { url: string }[];
    /** With the number it tells one stock of a cloth from the others. */
    warehouse: { name: string };
    /**
     * Null and an empty text both appear as `暂无`.
     */
    rawNum: string | null;
  };
};

/** One of the stocks of a cloth, to be corrected after a count. */
export const WarehouseStockCard = ({ stock }: Props) => (
  <View style={styles.stock}>
    <ImageGallery images={stock.images.map(({ url }) => url)} />
    <View style={styles.texts}>
      <LabelledRow label="仓库：" width={64}>
        {stock.warehouse.name}
      </LabelledRow>
      <LabelledRow label="坯号：" width={64}>
        {stock.rawNum || '暂无'}
      </LabelledRow>
      <LabelledRow label="总数量：" width={64}>
        {figure(stock, 'quantity')}
      </LabelledRow>
      <LabelledRow label="总匹数：" width={64}>
        {`${floatNumberToFixed(stock.batchCount)} 匹`}
      </LabelledRow>
    </View>
    <Button
      title="调整"
      look="ghost"
      onPress={opens('ChangeRawCloth', { data: stock, type: 'warehouseStock' })}
    />
  </View>
);

/**
 * The texts take the width that pictures and button leave. The line is drawn above each card, so
 * the first one has it too.
 */
const styles = StyleSheet.create({
  stock: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingVertical: 10,
    borderTopWidth: Metrics.hairlineWidth,
    borderTopColor: Colors.darkBorder,
  },
  texts: { flex: 1 },
});
