/*
 * Lets the user pick an existing product, type a number or have one generated, and puts the result
 * into the form as an ArticleNumber. A choice with type 'new' is only a name so far, while one
 * without it refers to a stored product by its id. Generating reads the category, cloth and
 * pattern from the form, and with autoSaveProduct on it creates the product straight away. Picking
 * a stored product also sets the form's category.
 */
import type { SelectOption } from '@/Components/Pickers/options';
import { PagedSelectField } from '@/Components/Pickers/PagedSelectField';
import { TextButton } from '@/Components/TextButton';
import { useArriving } from '@/Data/connection/arriving';
import { isOn } from '@/Data/permits';
import { autoSaveProduct } from '@/Data/settingQueries';
import { props, withData } from '@/Data/withData';
import type { Input } from '@/Forms/defineForm';
import type { Form } from '@/Forms/form';
import { pagedOptions } from '@/Forms/queryOptions';
import { productOption } from '@/Forms/recordOptions';
import { useSubmit } from '@/Forms/useSubmit';
import { sendsHere } from '@/Store/press';
import { Fonts } from '@/Theme/Themes';
import { createProduct, fetchAllProductsPaginationForCreateProduct, fetchAutoProductName } from '../queries';
import type { ArticleNumber, NewProduct } from './newProduct';

type Props = Input<ArticleNumber | undefined> & { form: Form<NewProduct>; orderTypeId?: string };

type Category = { selfAndAncestors: readonly { id: string; name: string }[] } | null | undefined;

/** A category by all the names that lead to it. */
function categoryOption(category: Category) {
  // The list starts with the category itself and ends at the root. From 衬衫 (id 3) and its parent
  // 服装 (id 1) come the value 3 and the label "服装 > 衬衫". No category, or an empty list, gives
  // undefined.
  const [own] = category?.selfAndAncestors ?? [];
  const names = category?.selfAndAncestors.map(({ name }) => name).reverse();
  return own && { value: own.id, label: names!.join(' > ') };
}

/** The number of a product: typed, generated, or that of a product which gets more variants. */
export const ArticleNumberField = withData(
  [
    fetchAllProductsPaginationForCreateProduct,
    fetchAutoProductName,
    autoSaveProduct,
    createProduct,
    props<Props>(),
  ],
  function ArticleNumberField({ products, autoProductName, autoSaveProduct, createProduct, ...given }) {
    const { form, orderTypeId, ...input } = given;
    const isArriving = useArriving();

    const { submit: generate } = useSubmit<void, ArticleNumber>({
      // Either true or the message to show. The category read in send relies on this check having
      // passed.
      check: () => !!form.getFieldValue('product_category') || '请先选择产品分类',
      send: async () => {
        const id = form.getFieldValue('product_category')!.value;
        // Cloth and pattern are optional, and of several patterns only the first counts.
        const { autoProductName: name } = await autoProductName.ask({
          id,
          orderTypeId,
          rawClothId: form.getFieldValue('raw_cloths')?.value,
          patternColorId: form.getFieldValue('factoryPatternIds')?.[0]?.value,
        });
        if (!name) throw new Error('没有生成货号，请手动填写');
        // Without automatic saving nothing is stored yet, so the name serves as both value and
        // label.
        if (!isOn(autoSaveProduct)) return { value: name, label: name, type: 'new' };
        // From here on it is a product that is there: the form only adds to it.
        const answer = await createProduct({ variables: { input: { name, productCategoryId: id } } });
        const made = answer.createProduct.product;
        if (!made) throw new Error('没有创建成功，请重试');
        return { value: made.id, label: made.name };
      },
      busy: '正在生成货号...',
      callback: input.onChange,
    });

    const list = pagedOptions(products, 'products', productOption, 'nameOrTitleCont');
    const choose = (option: SelectOption) => {
      // An option's value may be a number, so it becomes a string here. Undefined is kept apart,
      // or it would turn into the text "undefined".
      const value = option.value === undefined ? undefined : String(option.value);
      // Typed text has no record behind it, so this must return before option.data is read below.
      // An empty value clears the field.
      if (!value || option.type === 'new') {
        input.onChange(value ? { value, label: value, type: 'new' } : undefined);
        return;
      }
      input.onChange({ value, label: option.data.name });
      const category = categoryOption(option.data.category);
      // A product without a category leaves the form's category as it was.
      if (category) form.setFieldsValue({ product_category: category });
    };
    return (
      <PagedSelectField
        {...input}
        {...list}
        filedStyle="horizontal"
        onChange={(option) => choose(option as SelectOption)}
        extraTitle={
          <TextButton
            title="生成货号"
            fontSize={Fonts.size.small}
            disabled={isArriving}
            onPress={sendsHere(() => generate())}
          />
        }
      />
    );
  },
);
