/*
 * Puts together the screen on which rolls are made by hand: the form above, the rolls made so far
 * in a panel, and the dialog that makes the next. This component owns the list, the unit and the
 * unsure quantity. The dialog reports new rolls and label states through callbacks, and the panel
 * reports printed and opened rolls. Each of these changes the one list that both are drawn from.
 */
import { useMemo, useRef, useState } from 'react';
import { Pressable, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { KeyboardScrollView } from '@/Components/KeyboardScrollView';
import { NavBar } from '@/Components/NavBar';
import { TextButton } from '@/Components/TextButton';
import { useChangedElsewhere } from '@/Data/connection/changes';
import type { ProductVariantCategory } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { useLineGoods } from '@/Forms/productLine/useLineGoods';
import { useForm } from '@/Forms/useForm';
import { navigate, opens, paramsOf } from '@/Store/navigation';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { fetchSimpleBatchCloth } from '../queries';
import { CreateBatchClothStyles as styles } from './CreateBatchClothStyles';
import { type CreatedCloth, CreatedClothPanel } from './CreatedClothPanel';
import { type BatchClothValues, createBatchClothFields } from './createBatchClothFields';
import { NewClothDialog } from './NewClothDialog';
import { UnsureRoll } from './UnsureRoll';
import { useVatNumbers } from './useVatNumbers';
import type { Unit } from './ValueWithUnitField';

/**
 * The first flag that is set decides, in this order; with none the title is that of finished
 * cloth.
 */
const titleOf = (params: Record<string, unknown>) =>
  params.createRawCloth
    ? '创建坯布'
    : params.createSampleBatchCloth
      ? '创建样品布匹'
      : params.createIntermediaryBatchCloth
        ? '创建半成品布匹'
        : '创建成品布匹';

/** Makes rolls by hand, one after another, and has the label of each printed while the next is measured. */
export const CreateBatchCloth = withData(
  [fetchSimpleBatchCloth],
  function CreateBatchCloth({ batchCloth, route }) {
    const { bottom } = useSafeAreaInsets();
    const params = paramsOf<'CreateBatchCloth'>(route);
    const { createRawCloth: isRawCloth = false, product } = params;
    const variantCategory = params.variantCategory as ProductVariantCategory | undefined;
    const form = useForm<BatchClothValues>(params.data);
    const vat = useVatNumbers(form);
    // The form's goods can come from a choice or from a product made on the way, which
    // createProduct below hands back through createNewProduct.
    const { selectedProduct, selectProduct, createNewProduct } = useLineGoods(form);

    const [currentCloths, setCurrentCloths] = useState<readonly CreatedCloth[]>([]);
    const [clothsVisible, setClothsVisible] = useState(false);
    // Set by the dialog and passed on to the panel as well, so both speak of the same unit.
    const [unit, setUnit] = useState<Unit>();
    // The quantity of a roll of which nobody knows yet whether it was made. While it is set,
    // UnsureRoll is shown and the dialog is told of it.
    const [unsure, setUnsure] = useState<string>();
    // The id of a listed roll is its code, which is why the callers below can pass either. An id
    // that isn't listed changes nothing.
    const changeCloth = (id: string, changes: Partial<CreatedCloth>) =>
      setCurrentCloths((all) => all.map((cloth) => (cloth.id === id ? { ...cloth, ...changes } : cloth)));

    // Made anew when the selected product changes; other renderings hand the same object to the
    // fields.
    const initialData = useMemo(
      () => ({
        isRawCloth,
        variantCategories: [variantCategory ?? 'finished'],
        selectedProduct,
        selectProduct,
        numberRoll: vat.numberRoll,
      }),
      [selectedProduct],
    );

    const createProduct = opens('CreateNewProduct', {
      createNewProduct,
      callBackMode: 'single',
      variantCategory,
    });

    /** The roll may have been cut, corrected or voided on its own page. */
    const opened = useRef('');
    useChangedElsewhere(async () => {
      const code = opened.current;
      // Until a roll has been opened from the list there is none to ask for.
      if (!code) return;
      const { batchCloth: now } = await batchCloth.ask({ code });
      // A roll corrected from 50 to 48 gets its new length here. One the server no longer finds
      // has been voided and leaves the list.
      if (now) changeCloth(code, { length: floatNumberToFixed(now.unifieldLabelValue) });
      else setCurrentCloths((all) => all.filter(({ id }) => id !== code));
    });

    const Fields = createFormElement(form, createBatchClothFields);
    return (
      <View style={styles.container}>
        <NavBar
          title={titleOf(params)}
          rightElement={!isRawCloth && <TextButton title="创建产品" onPress={createProduct} />}
        />
        <View style={styles.container}>
          <KeyboardScrollView contentContainerStyle={styles.form}>
            <Fields initialData={initialData} />
          </KeyboardScrollView>
          {clothsVisible && currentCloths.length > 0 && (
            <Pressable
              role="button"
              aria-label="收起布匹列表"
              onPress={() => setClothsVisible(false)}
              style={styles.dimmed}
            />
          )}
        </View>
        {currentCloths.length > 0 && (
          <CreatedClothPanel
            cloths={currentCloths}
            unit={unit}
            visible={clothsVisible}
            onTurn={() => setClothsVisible(!clothsVisible)}
            onPrinted={(ids) => {
              // Marks each roll by itself, building on the newest list, so a roll added during the
              // printing isn't lost.
              for (const id of ids) changeCloth(id, { label: 'sent' });
            }}
            onOpen={({ id: code }) => {
              // Noted before leaving, because the listener above reads it to know which roll to
              // ask for. A ref is enough, as nothing drawn depends on it.
              opened.current = code;
              navigate('BatchClothDetail', { code, product });
            }}
          />
        )}
        <View style={{ paddingBottom: bottom }}>
          {unsure && <UnsureRoll quantity={unsure} />}
          <NewClothDialog
            form={form}
            vat={vat}
            sample={!!params.createSampleBatchCloth}
            currentCloths={currentCloths}
            unit={unit}
            onUnit={setUnit}
            onOtherVariant={() => setCurrentCloths([])}
            onCreated={(cloth) => {
              // Adds to the list as it is now, not as it was drawn, since labels of earlier rolls
              // may change while this one is made.
              setCurrentCloths((all) => [...all, cloth]);
              setClothsVisible(true);
            }}
            onLabel={(id, label) => changeCloth(id, { label })}
            unsure={unsure}
            onUnsure={setUnsure}
          />
        </View>
      </View>
    );
  },
);
