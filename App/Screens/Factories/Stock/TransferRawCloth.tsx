/*
 * Form that moves a quantity of goods, and optionally rolls, from one factory's stock to another
 * factory. The stock is read from the query where possible and otherwise from navigation, and the
 * same object feeds the remaining quantity on the form, the check against the current stock and
 * the id sent. The user also decides whether the goods count as received at once.
 */
import { TextInputField } from '@/Components/Inputs/TextInputField';
import type { PictureEntry } from '@/Components/Pictures/usePictures';
import { TextButton } from '@/Components/TextButton';
import { props, withData } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { notNegative } from '@/Forms/fields/notNegative';
import { pictureUploads } from '@/Forms/fields/pictures';
import { valuesIn } from '@/Forms/recordOptions';
import { type StockToMove } from '@/Forms/stockLine/stockTexts';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { figure, unitFor } from '@/Utilities/figure';
import { floatNumberToFixed, wholeNumber } from '@/Utilities/numbers';
import { yesOrNo } from '@/Utilities/optionConstants';
import { factoriesGrouped, fetchRawClothsStock } from '../queries';
import { createRawClothsTransfer, fetchStockNow } from '../stockQueries';
import { takenOfStocks } from '../takenOfStocks';

/**
 * Figures are held as typed text and become numbers only in send.
 */
type Values = {
  direct: (typeof yesOrNo)[number];
  toFactory: Choice;
  quantity: string;
  batchCount?: string;
  notifiers?: Choice[];
  images?: PictureEntry[];
};

const transferFields = defineForm<Values>()({
  composeGpl: [props<{ stock: StockToMove }>()],
  fields: [
    {
      name: 'direct',
      label: '自动签收',
      required: '请选择是否自动签收',
      type: 'buttons',
      options: yesOrNo,
    },
    {
      name: 'toFactory',
      label: '接收工厂',
      placeholder: '请填写接收工厂',
      required: '请选择转厂工厂',
      type: 'person',
      of: factoriesGrouped,
    },
    {
      name: 'quantity',
      label: '转厂数量',
      placeholder: '请输入转厂数量',
      required: '请选择转厂数量',
      rules: [notNegative('转厂数量')],
      // The stock reaches the field through host, so the remaining quantity shown and the one 全发
      // fills in are the same. It is turned into text because the field holds what a user would
      // type.
      render: ({ input, getProps }) => {
        const stock = getProps('stock');
        return (
          <TextInputField
            {...input}
            keyboardType="numeric"
            unit={unitFor(stock, 'quantity')}
            extraLabel={`( 剩余数量 ${figure(stock, 'quantity')} )`}
            rightButton={<TextButton title="全发" onPress={() => input.onChange(String(stock.quantity))} />}
          />
        );
      },
    },
    {
      name: 'batchCount',
      label: '匹数',
      placeholder: '请输入匹数',
      type: 'number',
      rules: [notNegative('匹数')],
    },
    { name: 'notifiers', label: '通知人', type: 'people' },
    { name: 'images', label: '图片', placeholder: '点击上传图片', type: 'pictures' },
  ],
});

/** Moves goods that lie at one factory to another. */
export const TransferRawCloth = withData(
  [createRawClothsTransfer, fetchRawClothsStock, fetchStockNow],
  function TransferRawCloth({ createRawClothsTransfer, rawClothsStock: query, stockNow, route }) {
    // Colleagues take of it, too.
    const stock = query.rawClothsStock ?? paramsOf<'TransferRawCloth'>(route).data;
    const form = useForm<Values>();
    const sending = useSubmit({
      form,
      // Gives true when the factories differ; otherwise the object places the message at the
      // toFactory field. A transfer within one factory is refused.
      check: ({ toFactory }) =>
        toFactory.value !== stock.factory.id || {
          at: 'toFactory',
          message: '产品已经在该工厂，请选择其他工厂',
        },
      // The quantity is positive here because it leaves this stock. Sending seen along allows a
      // comparison with what lies there now: if the form showed 50 and a colleague has since used
      // 20, the two figures differ.
      takes: ({ quantity: by }) => takenOfStocks([{ id: stock.id, by, seen: stock.quantity }], stockNow.ask),
      // Automatic receipt makes the transfer 'arrived' at once, otherwise it begins as 'shipped'.
      // A roll count that yields no number is left out, but a typed 0 is kept, as ?? replaces only
      // null and undefined.
      send: ({ direct, toFactory, quantity, batchCount, notifiers, images }) =>
        createRawClothsTransfer({
          variables: {
            input: {
              fromStockId: stock.id,
              toFactoryId: toFactory.value,
              status: direct.value ? 'arrived' : 'shipped',
              quantity: floatNumberToFixed(quantity),
              batchCount: wholeNumber(batchCount) ?? undefined,
              notifierIds: valuesIn(notifiers),
              transferInvoices: pictureUploads(images),
            },
          },
        }),
      success: '转厂成功',
    });
    // The stock is handed over on each render, so a newer query result also reaches the remaining
    // quantity in the form.
    return (
      <FormScreen
        inHeader
        title={`${stock.productVariant.name} - 转厂`}
        action="完成"
        fields={transferFields}
        host={{ stock }}
        {...sending}
      />
    );
  },
);
