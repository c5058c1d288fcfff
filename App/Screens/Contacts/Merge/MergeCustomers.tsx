/*
 * Lets the user keep one of several records and merges the others into it. The records, their kind
 * and the title come from the route params. A press hands the kept id to `submit`, which first has
 * `mixesUnits` decide whether to ask and then calls `merge`, where the kind selects the mutation.
 * On success the screen is left; after a refusal it stays with the choice intact.
 */
import { useState } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { KeptRecordOption } from '@/Components/KeptRecordOption';
import { NavBar } from '@/Components/NavBar';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { mergeCustomers } from '@/Screens/Customers/queries';
import { mergeFactories } from '@/Screens/Factories/queries';
import { mergeProductVariants, replaceRawCloth } from '@/Screens/Products/variantQueries';
import { mergeSuppliers } from '@/Screens/Suppliers/queries';
import { paramsOf } from '@/Store/navigation';
import { sendsHere } from '@/Store/press';
import styles from '@/Theme/MergeCustomersStyles';

/**
 * The keys are the values of the `type` param, the words go into the note and the labels. A new
 * key does not compile until `ways` below has a mutation for it.
 */
const kinds = {
  customer: '客户',
  rawCloth: '坯布',
  productVariant: '规格',
  supplier: '供应商',
  factory: '工厂',
};

export type MergedKind = keyof typeof kinds;

export type RecordToMerge = {
  /**
   * The id that is sent to the server; the label is only shown.
   */
  value: string;
  label: string;
  /** What its stock is counted in. */
  unit?: string;
};

/** Asks before goods become one that are counted in different units: their stock would no longer add up, for good. */
function mixesUnits(records: readonly RecordToMerge[]) {
  // Records without a unit are left out, so they never count as a different one. Metres for 斜纹 and
  // kilograms for 绒布 make two units and lead to the question; metres twice, or metres and no unit,
  // make one at most.
  const counted = records.flatMap(({ label, unit }) => (unit ? { unit, text: `${label} 以${unit}计` } : []));
  // True lets the merge go on at once; the object below is the question to be confirmed first.
  if (new Set(counted.map(({ unit }) => unit)).size < 2) return true;
  return {
    title: '单位不同',
    message: `${counted.map(({ text }) => text).join('，')}。合并后库存数量不能相加，且无法撤回。`,
    confirm: '仍要合并',
    danger: true,
  };
}

/**
 * Makes one record of several that are the same: the user keeps one, the others go. Each list opens it with its own:
 * `navigate('MergeCustomers', { customers: [{ value, label }, …], type: 'supplier', title: '选择供应商' })`.
 */
export const MergeCustomers = withData(
  [mergeCustomers, mergeFactories, mergeSuppliers, mergeProductVariants, replaceRawCloth],
  function MergeCustomers({ route, ...merges }) {
    const { type = 'customer', title = '选择客户' } = paramsOf<'MergeCustomers'>(route);
    // Taken over once at mounting, so the list does not change under a choice that is already
    // made.
    const [records] = useState<readonly RecordToMerge[]>(paramsOf<'MergeCustomers'>(route).customers ?? []);
    const [kept, setKept] = useState<string>();
    const kind = kinds[type];

    const merge = (id: string) => {
      // With a, b and c listed and b kept, this is [a, c], in the order of the list.
      const otherIds = records.map(({ value }) => value).filter((value) => value !== id);
      const request = { variables: { input: { id, otherIds } } };
      // Functions rather than calls, because a call in each entry would send all five mutations at
      // once. The Record type demands an entry for each kind.
      const ways: Record<MergedKind, () => Promise<unknown>> = {
        customer: () => merges.mergeCustomers(request),
        // The one mutation with an input of its own: the records that go are `ids`, the kept one
        // is `replaceWith`.
        rawCloth: () => merges.replaceRawCloth({ variables: { input: { ids: otherIds, replaceWith: id } } }),
        productVariant: () => merges.mergeProductVariants(request),
        supplier: () => merges.mergeSuppliers(request),
        factory: () => merges.mergeFactories(request),
      };
      return ways[type]();
    };
    const { submit, submitting } = useSubmit<string, unknown>({
      check: () => mixesUnits(records),
      send: merge,
      success: '合并成功',
      leave: route.key,
    });

    // The options are disabled while a merge is under way, so the choice on screen stays the one
    // that was sent. The button needs a choice first; `kept &&` at the press also narrows the type
    // for `submit`.
    return (
      <View style={styles.container}>
        <NavBar title={title} />
        <View style={styles.note}>
          <Text style={styles.noteText}>
            {`请在下列${kind}信息中选择需要保留的一个，该信息将被继承到合并后的${kind}中。未被选择的${kind}信息将被清除，请仔细选择。`}
          </Text>
        </View>
        <ScrollView role="radiogroup" contentContainerStyle={styles.list}>
          {records.map(({ value, label, unit }) => (
            <KeptRecordOption
              key={value}
              label={label}
              checked={value === kept}
              disabled={submitting}
              onPress={() => setKept(value)}
            >
              <Text style={styles.label}>
                {`${kind}名：`}
                <Text style={styles.value}>{label}</Text>
              </Text>
              {!!unit && (
                <Text style={styles.label}>
                  单位：
                  <Text style={styles.value}>{unit}</Text>
                </Text>
              )}
            </KeptRecordOption>
          ))}
        </ScrollView>
        <ScreenFooter>
          <Button
            title="合并"
            busyTitle="合并中..."
            disabled={!kept}
            busy={submitting}
            onPress={sendsHere(() => kept && submit(kept))}
          />
        </ScreenFooter>
      </View>
    );
  },
);
