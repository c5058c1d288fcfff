import { props } from '@/Data/withData';
import { type Choice, extendForm } from '@/Forms/defineForm';
import { ConvertedField } from '@/Forms/fields/ConvertedField';
import { notNegative } from '@/Forms/fields/notNegative';
import { pagedOptions } from '@/Forms/queryOptions';
import { sharedUnit } from '@/Forms/stockLine/stockLines';
import { type StockToMove, stockToTake } from '@/Forms/stockLine/stockTexts';
import { rawClothsStocks } from '@/Screens/Factories/stockQueries';
import { type Amount, typedIn } from '@/Utilities/amounts';
import { cardSchedulingFields, type Scheduling } from './schedulingFields';

export type NewCards = Scheduling & {
  /** How many alike. */
  count?: string;
  producingQuantity?: string;
  batchCount?: string;
  sn?: string;
  note?: string;
  /** What is put in at once, of each of these the same. */
  rawClothsStock?: Choice<StockToMove>[];
  rawClothsUsageQuantity?: Amount;
  rawClothsUsageBatchCount?: string;
  rawClothsDyeVatNumber?: string;
};

/** What is put in of each chosen stock, in its own unit. */
export const clothIn = ({
  rawClothsStock = [],
  rawClothsUsageQuantity: typed,
}: Pick<NewCards, 'rawClothsStock' | 'rawClothsUsageQuantity'>) =>
  rawClothsStock.map(({ data }) => ({
    stock: data!,
    quantity: typed && typedIn(data!.quantityUnitLabel, typed),
  }));

type Host = {
  unit?: string;
  enableSetting: true;
  factoryId?: string;
};

/** With its first card a plan is scheduled; later ones only say how many there are. */
export const onlyFirst = ['factoryId', 'rawCloth', 'productName', 'factoryPatternColor', 'dueAt'] as const;
export const onlyLater = ['count'] as const;

const ofWhatIsPutIn = [
  'rawClothsUsageQuantity',
  'rawClothsUsageBatchCount',
  'rawClothsDyeVatNumber',
] as const;

/** Parts of a plan that get a card of their own, and what is put into them. */
export const cardFields = extendForm(cardSchedulingFields)<NewCards>()({
  composeGpl: [rawClothsStocks, props<Host>()],
  layout: [
    [
      'count',
      'factoryId',
      'rawCloth',
      'productName',
      'factoryPatternColor',
      'producingQuantity',
      'batchCount',
      'sn',
      'note',
      'dueAt',
    ],
  ],
  fields: [
    { name: 'count', label: '开卡数量', required: true, type: 'digits', unit: '张' },
    {
      name: 'producingQuantity',
      label: '排单数量',
      type: 'number',
      unit: ({ getProps }) => getProps('unit'),
      rules: [notNegative('排单数量')],
    },
    { name: 'batchCount', label: '匹数', type: 'number', rules: [notNegative('匹数')] },
    { name: 'sn', label: '卡号' },
    { name: 'note', label: '备注' },
    {
      name: 'rawClothsStock',
      label: '产品',
      type: 'choices',
      goesWith: ['factoryId'],
      options: ({ getProps }) =>
        pagedOptions(getProps('rawClothsStocks'), 'rawClothsStocks', stockToTake, 'rawClothNameCont'),
      rules: (form) => {
        const factory = form.getFieldValue('factoryId')?.value;
        const isTyped = ofWhatIsPutIn.some((name) => form.getFieldValue(name));
        return [
          // What was typed would be lost without a word.
          ...(isTyped ? [{ required: true as const, message: '请选择产品' }] : []),
          {
            check: (stocks) => !factory || stocks.every(({ data }) => data?.factory.id === factory),
            message: '所选产品不在该工厂，请重新选择',
          },
        ];
      },
    },
    {
      name: 'rawClothsUsageQuantity',
      label: '投料数量',
      placeholder: '请填写投料数量',
      // Found only once the card is there, it would have to be put right beside that.
      rules: (form) =>
        form.getFieldValue('rawClothsStock')?.length
          ? [
              { required: true, message: '请填写投料数量' },
              { check: ({ value }) => Number(value) > 0, message: '投料数量必须大于 0' },
              {
                // What was typed in metres tells nothing of a cloth that is weighed.
                check: () => clothIn(form.getFieldsValue()).every(({ quantity }) => quantity),
                message: '请填写投料数量',
              },
            ]
          : [],
      render: ({ input, form }) => (
        <ConvertedField {...input} unit={sharedUnit(form.getFieldValue('rawClothsStock'))} />
      ),
    },
    {
      name: 'rawClothsUsageBatchCount',
      label: '投料匹数',
      type: 'number',
      rules: [notNegative('投料匹数')],
    },
    { name: 'rawClothsDyeVatNumber', label: '投料缸号' },
  ],
});
