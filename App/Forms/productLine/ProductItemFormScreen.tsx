import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { isPermitted } from '@/Data/permits';
import { withData } from '@/Data/withData';
import { orderItemPermission } from '@/Screens/Orders/queries';
import { useAppDispatch, useAppSelector } from '@/Store/store';
import { Form } from '../form';
import { useSubmit } from '../useSubmit';
import { LineHeader } from './LineHeader';
import { lineDraft } from './lineDrafts';
import { linesOf, refusalOf, valuesOf } from './lines';
import { ProductItemForm } from './ProductItemForm';
import type { LineValues, ProductLine } from './ProductLine';

/** The step of a create flow that adds lines to its draft, or changes one. */
export const ProductItemFormScreen = withData([orderItemPermission], function ProductItemFormScreen(screen) {
  const { orderItemPermission, navigation, route } = screen;
  const { formType, goBackAfterSubmit, onSubmit, data } = route.params ?? {};
  const hidesPrice = formType === 'Order' && !isPermitted(orderItemPermission, 'view_price');
  // A slow answer mustn't let a line pass without its price.
  const needsNoPrice = hidesPrice && !!orderItemPermission.permission;
  const draft = lineDraft(formType);
  const dispatch = useAppDispatch();
  const count = useAppSelector((state) => Object.keys(draft.read(state).products).length);

  // A fresh line gets a fresh form, so that nothing of the last one can show in it.
  const [form, setForm] = useState(() => new Form<LineValues>(data && valuesOf(data)));
  const [edited, setEdited] = useState<ProductLine | undefined>(data);

  const write = (values: LineValues) => {
    const lines = linesOf(values, edited?.whether_return);
    if (edited && lines.every(({ id }) => id !== edited.id)) dispatch(draft.remove(edited.id));
    for (const line of lines) dispatch(draft.save(line));
    setEdited(undefined);
  };
  const submission = {
    form,
    check: (values: LineValues) =>
      linesOf(values)
        .map((line) => refusalOf(line, formType, needsNoPrice))
        .find(Boolean),
    send: (values: LineValues) => (onSubmit ? onSubmit(values, navigation) : write(values)),
  };
  const showResult = () => navigation.navigate('result', route.params);
  const { submit } = useSubmit({
    ...submission,
    leave: onSubmit ? undefined : goBackAfterSubmit ? route.key : showResult,
  });
  const { submit: submitAndContinue } = useSubmit({ ...submission, leave: () => setForm(new Form()) });

  return (
    <View style={styles.page}>
      <LineHeader navigation={navigation} route={route} onSubmit={submit} />
      <Text style={styles.banner}>{`当前已选择${count}个产品`}</Text>
      <ProductItemForm
        form={form}
        formType={formType}
        hidesPrice={hidesPrice}
        onCreateNextProduct={submitAndContinue}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#F0F4F9' },
  banner: {
    paddingVertical: 6,
    fontSize: 11,
    textAlign: 'center',
    color: 'white',
    backgroundColor: '#556171',
  },
});
