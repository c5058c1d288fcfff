/*
 * Lists packages with their number, count of rolls and quantity. A press on a row opens the
 * package without editing, while the cross asks first and then leaves the removal to the caller
 * through `onRemove`. Nothing is kept here, so a row disappears only when the caller passes other
 * `packages`.
 */
import { StyleSheet, Text, View } from 'react-native';
import { IconButton } from '@/Components/IconButton';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { AreaTexts, TouchableArea } from '@/Components/Touchable';
import { navigate } from '@/Store/navigation';
import { Colors, Texts } from '@/Theme/Themes';
import { dialog } from '@/Utilities/dialog';
import type { ShipmentLine } from './shipmentLine';

type Props = {
  /**
   * The header is drawn only for a list with something in it; undefined is passed on to the list
   * as it is.
   */
  packages: ShipmentLine['shipment']['packages'] | undefined;
  onRemove: (id: string) => unknown;
};

/** The packages that are picked for a shipment as a whole. */
export function PickedPackages({ packages, onRemove }: Props) {
  // Takes the whole package off, so nothing happens unless the question is confirmed.
  const remove = async (id: string) => {
    const question = { title: '提示', message: '是否取消整包布匹配货？', confirm: '确定' };
    if (await dialog.confirm(question)) onRemove(id);
  };
  return (
    <PaginatedList
      data={packages}
      noRefresh
      ListHeaderComponent={
        packages?.length ? (
          <View style={[styles.row, styles.header]}>
            <Text style={[styles.text, styles.number]}>包号</Text>
            <Text style={[styles.text, styles.count]}>匹数</Text>
            <Text style={[styles.text, styles.quantity]}>数量</Text>
          </View>
        ) : undefined
      }
      renderItem={({ id, number, batchCount, quantities }) => (
        <TouchableArea onPress={() => navigate('PackageDetail', { id, canEdit: false })} style={styles.row}>
          <AreaTexts style={styles.texts}>
            <Text style={[styles.text, styles.number]}>{number}</Text>
            <Text style={[styles.text, styles.count]}>{batchCount}</Text>
            <Text style={[styles.text, styles.quantity]}>{quantities?.format}</Text>
          </AreaTexts>
          <IconButton
            name="ios-close"
            size={26}
            label={`取消配货 ${number ?? ''}`}
            color={Colors.steel}
            onPress={() => void remove(id)}
            style={styles.close}
          />
        </TouchableArea>
      )}
    />
  );
}

/**
 * Header and rows both leave 50 free on the right, and the three widths share out the rest as 30,
 * 20 and 50 percent, so the columns stand in line. The cross lies in that free strip: 44 wide and
 * 3 from the edge, it needs 47. A change to one of these numbers has to keep the others in step.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 50,
    paddingRight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: Colors.snow,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: Colors.darkBorder,
  },
  header: { minHeight: 40, backgroundColor: Colors.background },
  texts: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  text: { ...Texts.text, paddingHorizontal: 6, textAlign: 'center' },
  number: { width: '30%' },
  count: { width: '20%' },
  quantity: { width: '50%' },
  close: { position: 'absolute', right: 3, width: 44, height: 44 },
});
