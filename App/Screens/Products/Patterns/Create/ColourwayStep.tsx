import { uuid } from 'expo';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { FormProgressBar } from '@/Forms/FormProgressBar';
import { FormScreen } from '@/Forms/FormScreen';
import { isEmpty } from '@/Forms/merging';
import { useDraftForm } from '@/Forms/useDraftForm';
import { useSubmit } from '@/Forms/useSubmit';
import factoryPatternFormDraft from '@/Store/Drafts/factoryPatternFormDraft';
import { navigate, paramsOf, returnTo } from '@/Store/navigation';
import { sendsHere } from '@/Store/press';
import { type RootState, useAppDispatch, useAppSelector } from '@/Store/store';
import { type Colourway, colourwayFields } from '../colourway';
import { useDraftColourways } from './patternDraft';

/** The colourway in the form outlives a look at the first step. Once it is saved, it has the id of the saved one. */
type Shown = Colourway & { id?: string };
const readShown = (state: RootState) => state.factoryPatternFormDraft.payload as Partial<Shown> | null;
const saveShown = factoryPatternFormDraft.factoryPatternFormDraftSuccess;

/** The second step of a new pattern takes its colourways down one by one. The preview opens it once more to edit. */
export const ColourwayStep = withData([], function ColourwayStep({ route }) {
  const { goBackAfterSubmit, data, ...params } = paramsOf<'product'>(route);
  const dispatch = useAppDispatch();
  const form = useDraftForm<Shown>(
    goBackAfterSubmit ? undefined : { read: readShown, save: saveShown },
    data,
  );
  const belowId = useAppSelector((state) => readShown(state)?.id);
  const hasColourways = Object.keys(useDraftColourways()).length > 0;

  const save = (values: Colourway) => {
    const colourway = { ...values, id: form.getFieldValue('id') ?? uuid.v4() };
    form.setFieldsValue({ id: colourway.id });
    dispatch(factoryPatternFormDraft.factoryPatternFormSaveProduct(colourway));
    // The step below the preview would bring back what it was before.
    if (belowId === colourway.id) dispatch(saveShown(colourway));
  };

  const leadOn = () => {
    if (goBackAfterSubmit) returnTo('result');
    else navigate('result', params);
  };
  const finish = useSubmit<Colourway, void>({ form, send: save, leave: leadOn });
  const addAnother = useSubmit<Colourway, void>({ form, send: save, leave: () => form.resetFields() });

  const submit = () => {
    // Who has asked for one more colour and then has none is done all the same.
    const isBlank = Object.values(form.getFieldsValue()).every(isEmpty);
    return hasColourways && isBlank ? leadOn() : finish.submit();
  };

  const Fields = createFormElement(form, colourwayFields);
  return (
    <FormScreen
      inHeader
      title={goBackAfterSubmit ? '编辑颜色' : '添加颜色'}
      action={goBackAfterSubmit ? '保存' : '提交'}
      submit={submit}
    >
      <FormProgressBar total={2} current={2} />
      <Fields />
      <View style={styles.more}>
        <Button
          title=" 继续添加颜色规格 "
          look="ghost"
          icon="ios-add-circle-outline"
          onPress={sendsHere(() => addAnother.submit())}
        />
      </View>
    </FormScreen>
  );
});

const styles = StyleSheet.create({ more: { paddingHorizontal: 10 } });
