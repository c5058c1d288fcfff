/*
 * Defines the form that completes one line of incoming goods, in two shapes: `parted` asks for
 * flawed goods beside the good ones, `whole` for one amount and for label styles. `define` builds
 * both from one list of fields, so a change there reaches either shape. The host passes the line,
 * its proposal and perhaps a factory as props, while queries supply the units, a permission and
 * the lookup of pattern codes. At the start `init` sets the unit and fetches the code; later, a
 * flawed amount that is typed acts on the good one.
 */
import { fetchQuantityUnitTypes } from '@/Data/enumQueries';
import { isPermitted } from '@/Data/permits';
import { props } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { goodBeside } from '@/Forms/fields/goodBeside';
import { notNegative } from '@/Forms/fields/notNegative';
import { enumOptions } from '@/Forms/recordOptions';
import { factoryPatternPermission, findFactoryPatternColor } from '@/Screens/Products/colorQueries';
import printSetting from '@/Store/printSetting';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { noop } from '@/Utilities/noop';
import type { Numeric } from '@/Utilities/numbers';
import { isOwnMake } from '@/Utilities/productionSteps';
import { type LineValues, lineFields, lineSettings, type lineValues } from '../lineFields';

/** A production plan or a line of an order, as the opener shows it. */
export type Origin = Omit<Parameters<typeof lineValues>[0], 'dyeVatNumber'> & {
  sn?: string | null;
  flowType?: string | null;
  factory?: { id: string } | null;
  factoryPatternColor?: { code?: string | null } | null;
  quantityUnitLabel?: Label | null;
  dyeVatCount?: Numeric;
  aliasName?: string | null;
  orderItem?: { aliasName?: string | null } | null;
  productVariant: {
    factoryPattern?: { id: string; color?: string | null } | null;
    color?: { code?: string | null } | null;
  };
};

export type IncomingLine = LineValues & {
  code?: string;
  color?: string;
  factoryPatternCode?: string;
  /** The factory for which that code was given, as far as one was chosen by then. */
  codeOf?: string;
  /**
   * Amounts stay text as typed, and become numbers when the input for the reception is built.
   */
  qty?: string;
  unit: Choice;
  batchCount?: string;
  expectedDefectiveQuantity?: string;
  expectedDefectiveBatchCount?: string;
  dyeVatCount?: string;
  aliasName?: string;
};

type Host = {
  line: Origin;
  /** The goods leave as soon as the lines are complete. */
  isShipped: boolean;
  /** Another one than the line names: it may call the pattern otherwise. */
  factoryId?: string;
  /** What may still come is proposed in this unit. */
  defaultUnit?: Choice;
  /**
   * The base for reckoning good goods beside flawed ones. It has to stay the original proposal:
   * taking from the current amount would subtract again with each entry.
   */
  proposed?: { quantity?: Numeric; batchCount?: Numeric };
};

type Drawing = {
  form: { getFieldValue: (name: 'unit') => Choice | undefined };
  getProps: (name: 'line') => Origin;
};

/**
 * The chosen unit goes first, so that the amounts change their label with it; until one is set,
 * the line's own unit is shown.
 */
const unitText = ({ form, getProps }: Drawing) =>
  form.getFieldValue('unit')?.label ?? typeToLabel(getProps('line').quantityUnitLabel);

/** What a plan has made, or what is shipped, is parted into good and flawed goods. */
const define = (isParted: boolean) => {
  const good = isParted ? '正品' : '出厂';
  // `as const` keeps `type` as the literal 'number' instead of a plain string when this is spread
  // into a field.
  const counted = (label: string) => ({ label, type: 'number', rules: [notNegative(label)] }) as const;
  return defineForm<IncomingLine>()({
    composeGpl: [
      ...lineSettings,
      fetchQuantityUnitTypes,
      factoryPatternPermission,
      findFactoryPatternColor,
      props<Host>(),
    ],
    init: ({ form, getProps }) => {
      const unit = getProps('defaultUnit');
      if (unit) form.setFieldsValue({ unit });
      const factoryId = getProps('factoryId');
      const factoryPatternId = getProps('line').productVariant.factoryPattern?.id;
      // The code belongs to a pattern at a given factory, so without both there is nothing to look
      // up.
      if (!factoryId || !factoryPatternId) return;
      const take = (code: string | null | undefined) => {
        // The answer may come after the user has typed a code, which must not be overwritten: a
        // typed B-1 stays even if B-9 arrives later.
        if (code && !form.getFieldValue('factoryPatternCode'))
          form.setFieldsValue({ factoryPatternCode: code });
      };
      // Without an answer the user names it.
      getProps('factoryPatternColor')
        .ask({ factoryPatternId, factoryId })
        .then(({ factoryPatternColor }) => take(factoryPatternColor?.code), noop);
    },
    fields: [
      {
        name: 'code',
        label: '色号',
        required: true,
        // Goods with a factory pattern are told apart by 颜色 and 工厂花号 instead, so this field and
        // those two don't appear together.
        showIf({ getProps }) {
          const { factoryPattern, color } = getProps('line').productVariant;
          return !factoryPattern && color?.code;
        },
      },
      {
        name: 'color',
        label: '颜色',
        showIf: ({ getProps }) => getProps('line').productVariant.factoryPattern,
        // The colour stays visible without the permission to update patterns, but can't be
        // changed.
        isLocked: ({ getProps }) => !isPermitted(getProps('factoryPatternPermission'), 'update'),
      },
      {
        name: 'factoryPatternCode',
        label: '工厂花号',
        placeholder: '请完善工厂花号',
        required: '请填写工厂花号',
        // Goods of the company's own make have no outside factory whose code could be asked for.
        showIf({ getProps }) {
          const line = getProps('line');
          return line.productVariant.factoryPattern && !isOwnMake(line);
        },
      },
      { name: 'qty', ...counted(`${good}数量`), unit: unitText, countedIn: 'unit' },
      {
        name: 'unit',
        label: '单位',
        required: true,
        type: 'buttons',
        options: ({ getProps }) => enumOptions(getProps('quantityUnitTypes')),
      },
      { name: 'batchCount', ...counted(`${good}匹数`) },
      {
        name: 'expectedDefectiveQuantity',
        ...counted('次品数量'),
        unit: unitText,
        countedIn: 'unit',
        showIf: () => isParted,
        // With 100 proposed, 12.5 flawed leaves 87.5 good. A good amount that was counted and
        // typed by hand is left alone.
        onChange: ({ form, value, getProps }) =>
          goodBeside(form, getProps('proposed')?.quantity, ['qty', 'expectedDefectiveQuantity'], value),
      },
      {
        name: 'expectedDefectiveBatchCount',
        ...counted('次品匹数'),
        showIf: () => isParted,
        onChange: ({ form, value, getProps }) =>
          goodBeside(
            form,
            getProps('proposed')?.batchCount,
            ['batchCount', 'expectedDefectiveBatchCount'],
            value,
          ),
      },
      { name: 'dyeVatCount', label: '分缸数', type: 'number' },
      { ...lineFields.dyeVatNumber, showIf: ({ getProps }) => getProps('isShipped') },
      { name: 'aliasName', label: '款号' },
      {
        ...lineFields.labelStyleIds,
        name: 'labelStyleIds',
        showIf: () => !isParted,
        // The next line is mostly labelled in the same way.
        onChange: ({ dispatch, value }) =>
          dispatch(printSetting.printSettingSuccess({ labelStyleIds: [...(value ?? [])] })),
      },
      lineFields.grossWeightIncrement,
      lineFields.netWeightDecrement,
      lineFields.convertCoefficient,
    ],
  });
};

/**
 * Both shapes are built once, when the module loads, so the host picks one of two fixed
 * definitions rather than creating a new one on each drawing.
 */
export const incomingProductLineFormDefinition = { parted: define(true), whole: define(false) };
