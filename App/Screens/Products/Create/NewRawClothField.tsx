/*
 * Lets the user pick a raw cloth, or make one on the way, and copies what is known of it into the
 * form of the new product. A picked and a newly made cloth both go through choose, which first
 * writes the field and then starts takeOver. That fetches the cloth and fills in width, gram
 * weight, their units and the notes, preferring the variant's own figures to those of its product.
 * How much it may overwrite depends on whether the form already points to an existing product.
 */
import { SelectField } from '@/Components/Pickers/SelectField';
import { TextButton } from '@/Components/TextButton';
import { isPermitted } from '@/Data/permits';
import { rawClothPermission } from '@/Data/settingQueries';
import { props, withData } from '@/Data/withData';
import type { Choice, Input } from '@/Forms/defineForm';
import type { Form } from '@/Forms/form';
import { fillEmpty } from '@/Forms/productLine/prefill';
import { pagedOptions } from '@/Forms/queryOptions';
import { namedOption } from '@/Forms/recordOptions';
import { withoutNulls } from '@/Forms/useForm';
import { fetchAllRawCloths, fetchRawClothInfo } from '@/Screens/RawCloths/queries';
import { opens } from '@/Store/navigation';
import { Fonts } from '@/Theme/Themes';
import { getSettingDefaultValue } from '@/Utilities/labels';
import { type NewProduct, productIdOf } from './newProduct';

type Props = Input<Choice | undefined> & { form: Form<NewProduct> };

/**
 * Null stays null, so that the filter in takeOver drops it, while 0 counts as known and becomes
 * the text 0.
 */
const textOf = (number: number | null | undefined) => (number == null ? null : String(number));

/** The raw cloth of the new variants. The product takes over what is known of it. */
export const NewRawClothField = withData(
  [fetchAllRawCloths, rawClothPermission, fetchRawClothInfo, props<Props>()],
  function NewRawClothField({ rawCloths, rawClothPermission, fetchRawClothInfo, ...given }) {
    const { form, ...input } = given;

    async function takeOver(id: string) {
      const answer = await fetchRawClothInfo.peek({ id });
      const cloth = answer?.rawCloth;
      // Another cloth may have been chosen, or the field cleared, while the answer was on its way;
      // a late answer must not fill the form then.
      if (!cloth || form.getFieldValue('raw_cloths')?.value !== id) return;
      const product = cloth.rawProductVariant?.product;
      const { variantWidth, variantWidthUnit, variantGramWeight, variantGramWeightUnit } = cloth;
      // A unit comes from where its figure comes from: a variant width of 160 takes the variant's
      // unit, even an empty one, and never the product's.
      const widthUnit = variantWidth == null ? product?.widthUnitLabel?.name : variantWidthUnit;
      const gramWeightUnit =
        variantGramWeight == null ? product?.gramWeightUnitLabel?.name : variantGramWeightUnit;
      const told = {
        width: textOf(variantWidth ?? product?.width),
        widthUnit: getSettingDefaultValue(widthUnit),
        gramWeight: textOf(variantGramWeight ?? product?.gramWeight),
        gramWeightUnit: getSettingDefaultValue(gramWeightUnit),
        compositionsNote: cloth.variantCompositionsNote,
        compsNote: cloth.variantCompsNote,
        specification: cloth.variantSpec,
      };
      // What isn't known of the cloth leaves alone what the user has typed.
      const known = Object.entries(told).filter(([, value]) => value != null);
      const values = withoutNulls<NewProduct>(Object.fromEntries(known));
      // A product that is there already keeps its own.
      if (productIdOf(form.getFieldValue('product'))) fillEmpty(form, values);
      else form.setFieldsValue(values);
    }

    const choose = (option: Choice | undefined) => {
      // Clearing passes undefined on and leaves standing what an earlier cloth has filled in.
      input.onChange(option && { value: option.value, label: option.label });
      if (option) void takeOver(option.value);
    };

    const creates = isPermitted(rawClothPermission, 'create');
    return (
      <SelectField
        {...input}
        {...pagedOptions(rawCloths, 'rawCloths', namedOption, 'nameCont')}
        needClear
        onChange={choose}
        extraLabel={
          creates && (
            <TextButton
              title="创建坯布"
              fontSize={Fonts.size.small}
              onPress={opens('CreateRawClothProductVariant', {
                createCallBack: ({ raw_cloths }) => choose(raw_cloths),
              })}
            />
          )
        }
      />
    );
  },
);
