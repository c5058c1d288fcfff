/*
 * Shows one line of a delivery as a card on which the received counts are typed. The form belongs
 * to the caller, who reads it when submitting; the card itself keeps no more than whether it is
 * unfolded. Typing a flawed count lets the good one follow from what the factory sent. The rarer
 * fields are hidden at first, and folding them away again is refused while one of them holds a
 * mistake.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Card } from '@/Components/Display/Card';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { TextButton } from '@/Components/TextButton';
import type { ReceptionItemFragment } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { defineForm } from '@/Forms/defineForm';
import { goodBeside } from '@/Forms/fields/goodBeside';
import { notNegative } from '@/Forms/fields/notNegative';
import type { Form } from '@/Forms/form';
import { wellFormed } from '@/Forms/money/moneyFields';
import { Texts } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import type { Numeric } from '@/Utilities/numbers';
import { Toast } from '@/Utilities/Toast';
import { picturesOf } from '../goodsOf';
import { type LineValues, lineFields, lineSettings } from '../lineFields';

/**
 * The good counts are needed, the flawed ones may be left out. All are text as typed and become
 * numbers on sending.
 */
export type SignedValues = LineValues & {
  receivedQuantity: string;
  receivedBatchCount: string;
  aliasName?: string;
  receivedDefectiveQuantity?: string;
  receivedDefectiveBatchCount?: string;
};

/**
 * One message for both good counts, so it names the two together.
 */
const needed = '请填写正品数量和匹数';
/**
 * Shared by the four counts: 0 is allowed, "-1" is refused.
 */
const counts = notNegative('数量和匹数');

/**
 * Read from the line on each call, since the definition below is shared by cards whose lines may
 * have different units.
 */
const unitOf = ({ getProps }: { getProps: (name: 'item') => ReceptionItemFragment }) =>
  typeToLabel(getProps('item').quantityUnitLabel);

/** All that the factory has sent; of what it hasn't told, nothing follows. */
const sent = (good: Numeric, flawed: Numeric) => good && Number(good) + Number(flawed ?? 0);

/**
 * Defined once outside the component and joined with a form per card. `item` is declared as a prop
 * here because units and change handlers read it through `getProps`.
 */
const fields = defineForm<SignedValues>()({
  composeGpl: [...lineSettings, props<{ item: ReceptionItemFragment }>()],
  fields: [
    {
      name: 'receivedQuantity',
      label: '实际收货正品数量',
      placeholder: '请输入数量',
      type: 'number',
      unit: unitOf,
      required: needed,
      rules: [counts],
    },
    {
      name: 'receivedBatchCount',
      label: '实际收货正品匹数',
      placeholder: '请输入匹数',
      type: 'number',
      required: needed,
      rules: [...wellFormed('正品匹数'), counts],
    },
    { name: 'aliasName', label: '款号' },
    lineFields.dyeVatNumber,
    lineFields.labelStyleIds,
    {
      name: 'receivedDefectiveQuantity',
      label: '实际收货次品数量',
      placeholder: '请输入数量',
      type: 'number',
      unit: unitOf,
      rules: [counts],
      // With 100 good and 5 flawed expected, 105 were sent, so typing 8 flawed makes 97 good. A
      // good quantity that was typed by hand is kept. `sent` adds numbers even if the fields hold
      // text, and if no good quantity is known it passes that on instead of a sum.
      onChange: ({ form, value, getProps }) => {
        const { expectedQuantity: good, expectedDefectiveQuantity: flawed } = getProps('item');
        goodBeside(form, sent(good, flawed), ['receivedQuantity', 'receivedDefectiveQuantity'], value);
      },
    },
    {
      name: 'receivedDefectiveBatchCount',
      label: '实际收货次品匹数',
      placeholder: '请输入匹数',
      type: 'number',
      rules: [...wellFormed('次品匹数'), counts],
      // The same for pieces: 3 good and 1 flawed make 4, so 2 flawed leave 2 good. The pair of
      // names has to stay in this order, good before flawed.
      onChange: ({ form, value, getProps }) => {
        const { expectedBatchCount: good, expectedDefectiveBatchCount: flawed } = getProps('item');
        goodBeside(form, sent(good, flawed), ['receivedBatchCount', 'receivedDefectiveBatchCount'], value);
      },
    },
    lineFields.grossWeightIncrement,
    lineFields.netWeightDecrement,
    lineFields.convertCoefficient,
  ],
});

/** Most lines come without flaws, and keep their weights. */
const further: readonly (keyof SignedValues)[] = [
  'receivedDefectiveQuantity',
  'receivedDefectiveBatchCount',
  'grossWeightIncrement',
  'netWeightDecrement',
  'convertCoefficient',
];

/**
 * `form` is changed in place, so the caller sees what is typed without a callback.
 */
type Props = { item: ReceptionItemFragment; form: Form<SignedValues> };

/** What really came of a line. */
export const SignedLine = withData([props<Props>()], function SignedLine({ item, form }) {
  // Each card starts folded and unfolds on its own.
  const [expanded, setExpanded] = useState(false);
  const { name, variantCode } = item.productVariant;
  const Fields = createFormElement(form, fields);
  /** Out of sight, a mistake would be sent. */
  const fold = () => {
    // The whole form is validated, yet only mistakes in `further` keep the card open. A good
    // quantity still missing doesn't, as its field stays in sight.
    const { errors } = form.validateFields();
    // Follows the order of `further`, so with several mistakes the uppermost name there is
    // reported, and one at a time.
    const mistake = further.flatMap((name) => errors?.[name] ?? [])[0];
    if (mistake) Toast.fail(mistake);
    else setExpanded(false);
  };
  // `hidden` takes fields out of sight, not out of the form: their values are still validated and
  // sent. The button either unfolds at once or goes through `fold`, which may refuse.
  return (
    <Card style={styles.card}>
      <View style={styles.goods}>
        <ImageGallery images={picturesOf(item)} photoWidth={52} />
        <View style={styles.texts}>
          <Text style={styles.name}>{name}</Text>
          <Text style={styles.code}>{variantCode}</Text>
        </View>
      </View>
      <Fields item={item} hidden={expanded ? [] : further} />
      <TextButton
        title={expanded ? '收起' : '展开更多'}
        onPress={expanded ? fold : () => setExpanded(true)}
      />
    </Card>
  );
});

const styles = StyleSheet.create({
  card: { marginHorizontal: 10, paddingHorizontal: 0 },
  goods: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 20, paddingBottom: 10 },
  texts: { flex: 1, gap: 4 },
  name: Texts.name,
  code: Texts.quiet,
});
