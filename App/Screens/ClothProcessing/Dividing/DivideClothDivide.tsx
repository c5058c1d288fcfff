import { StyleSheet, TextInput, View } from 'react-native';
import { FieldStyles } from '@/Components/FieldStyles';
import { TextButton } from '@/Components/TextButton';
import { props, withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { ScanInputField } from '@/Scanning/Codes/ScanInputField';
import { divideBatchCloth } from '@/Screens/BatchCloths/changeQueries';
import { navigate, replace } from '@/Store/navigation';
import { Colors } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { type DividedRoll, RollSummary } from '../RollSummary';

type Values = { divide: string; position?: string };

const divideFields = defineForm<Values>()({
  composeGpl: [props<{ roll: DividedRoll; sample: boolean }>()],
  fields: [
    {
      name: 'divide',
      label: '分离数量',
      placeholder: '请输入要分离的数量',
      required: true,
      type: 'number',
      unit: ({ getProps }) => typeToLabel(getProps('roll').unifieldLabelUnitLabel),
    },
    {
      name: 'position',
      label: '入仓位置',
      placeholder: '请输入入仓位置或扫码输入',
      required: true,
      showIf: ({ getProps }) => getProps('sample'),
      render: ({ input }) => (
        <ScanInputField
          {...input}
          onBarCodeRead={input.onChange}
          extraLabel={
            <TextButton
              title="手动选择仓位"
              fontSize={14}
              onPress={() =>
                navigate('SelectStockPosition', {
                  selectPosition: ({ stock_position }: { stock_position: string }) =>
                    input.onChange(stock_position),
                })
              }
            />
          }
          inner={({ value, setValue }) => (
            <TextInput
              autoFocus
              aria-label="入仓位置"
              value={value ?? ''}
              onChangeText={setValue}
              placeholder={input.placeholder}
              style={FieldStyles.field}
            />
          )}
        />
      ),
    },
  ],
});

/** Splits a quantity off a roll, as a roll of its own or as a sample. */
export const DivideClothDivide = withData(
  [divideBatchCloth],
  function DivideClothDivide({ divideBatchCloth, route }) {
    const { data: roll, sample = false, routeKey, refetch } = route.params!;
    const form = useForm<Values>({ position: roll.stockPosition?.id });
    const work = sample ? '剪样' : '分匹';

    const { submit, submitting } = useSubmit({
      form,
      send: async ({ divide, position = roll.stockPosition?.id }) => {
        const input = { id: roll.id, divide: floatNumberToFixed(divide), sample, stockPositionId: position };
        return (await divideBatchCloth({ variables: { input } })).divideBatchCloth.batchCloths;
      },
      success: `${work}成功`,
      refetch,
      // Who goes back from the labels must not come upon the same quantity, ready to be cut off again.
      leave: (data) => replace(route.key, 'DivideClothResult', { data, sample, isFromSelection: !!routeKey }),
    });

    const Fields = createFormElement(form, divideFields);
    return (
      <FormScreen title={work} action="确认" onAction={submit} busy={submitting}>
        <View style={styles.summary}>
          <RollSummary roll={roll} />
        </View>
        <Fields roll={roll} sample={sample} />
      </FormScreen>
    );
  },
);

const styles = StyleSheet.create({
  summary: { marginBottom: 10, padding: 15, backgroundColor: Colors.snow },
});
