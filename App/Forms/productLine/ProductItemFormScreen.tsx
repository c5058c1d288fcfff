import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { isPermitted } from '@/Data/permits';
import { withData } from '@/Data/withData';
import { orderItemPermission } from '@/Screens/Orders/queries';
import { leave } from '@/Store/navigation';
import { useAppDispatch, useAppSelector } from '@/Store/store';
import { dialog } from '@/Utilities/dialog';
import { Form } from '../form';
import { useSubmit } from '../useSubmit';
import { LineHeader } from './LineHeader';
import { lineDraft } from './lineDrafts';
import { isUntouched, linesOf, lineText, refusalOf, valuesOf } from './lines';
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
  const products = useAppSelector((state) => draft.read(state).products) as Record<string, ProductLine>;
  const count = Object.keys(products).length;

  // A fresh line gets a fresh form, so that nothing of the last one can show in it.
  const [form, setForm] = useState(() => new Form<LineValues>(data && valuesOf(data)));
  /** The lines that this form stands for. Whoever comes back from the next step changes them, and adds none. */
  const written = useRef<readonly ProductLine[]>(data ? [data] : []);

  useEffect(() => {
    if (data || written.current.every((line) => products[line.id] === line)) return;
    // The preview lies above this screen, and has changed or removed them.
    const left = written.current.flatMap(({ id }) => products[id] ?? []);
    written.current = left.length === 1 ? left : [];
    setForm(new Form(written.current[0] && valuesOf(written.current[0])));
  }, [products]);

  const write = (values: LineValues) => {
    const before = written.current;
    written.current = linesOf(values, before[0]?.whether_return);
    const ids = written.current.map(({ id }) => id);
    for (const { id } of before) if (!ids.includes(id)) dispatch(draft.remove(id));
    for (const line of written.current) dispatch(draft.save(line));
  };

  const check = (values: LineValues) => {
    const lines = linesOf(values);
    const refusal = lines.map((line) => refusalOf(line, formType, needsNoPrice)).find(Boolean);
    if (refusal || onSubmit) return refusal;
    const own = written.current.map(({ id }) => id);
    const replaced = lines.flatMap(({ id }) => (own.includes(id) ? [] : (products[id] ?? [])));
    if (!replaced.length) return undefined;
    const texts = replaced.map((line) => lineText(hidesPrice ? { ...line, price: undefined } : line));
    return dialog.confirm({
      title: '产品已添加过',
      message: `继续将替换原来的：\n${texts.join('\n')}`,
      confirm: '替换',
    });
  };

  const submission = {
    form,
    check,
    send: (values: LineValues) => (onSubmit ? onSubmit(values, navigation) : write(values)),
  };
  const goOn = () => (goBackAfterSubmit ? leave(route.key) : navigation.navigate('result', route.params));
  const { submit } = useSubmit({ ...submission, leave: onSubmit ? undefined : goOn });
  const { submit: submitAndContinue } = useSubmit({
    ...submission,
    leave: () => {
      written.current = [];
      setForm(new Form());
    },
  });
  /** Who has added all lines, and then finds a fresh form, is done. */
  const submitOrGoOn = () =>
    !onSubmit && count > 0 && isUntouched(form.getFieldsValue()) ? goOn() : submit();

  return (
    <View style={styles.page}>
      <LineHeader navigation={navigation} route={route} onSubmit={submitOrGoOn} />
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
