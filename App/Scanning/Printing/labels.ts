import { ask, change } from '@/Data/connection/request';
import {
  batchPrintBatchCloth,
  batchSendPrintCommands,
  printBatchCloth,
  productionLabelImageLink,
} from '@/Screens/BatchCloths/queries';
import { printCommand } from '@/Screens/Products/queries';
import type { PrintSetting } from '@/Store/printSetting';
import store from '@/Store/store';
import { printSize } from '@/Utilities/optionConstants';
import { type Labelled, labelImageAddress } from './labelService';
import { packageLabelStyles } from './packageLabelStyles';
import type { Label } from './printers';

export type Command = { id: string };

/** How the labels of some records are printed. What can't be printed throws, with a message for the user. */
export type Labels = {
  onLinkedDevice: () => Promise<{
    /** Has the server send print commands to the device. Gives none where it may keep their names to itself. */
    command: (device: string) => Promise<readonly Command[] | undefined>;
    /** What a printer in the LAN is sent, one after the other. Not every kind of label has this way. */
    bodies?: () => Promise<object[]> | object[];
    /** Sends even to a printer that was off when it was last seen. */
    evenOffline?: boolean;
  }>;
  /** For a Bluetooth printer, or one that is built into the phone. */
  nearby: () => Promise<Label[]>;
};

type Style = { id: string };

const settings = (): PrintSetting => store.getState().printSetting.payload;
const copies = () => (settings().needCopy ? 2 : 1);
const sizes = () => settings().printSizes.map(({ value }) => value);

const noSize = '请至个人设置页面选择打印尺寸';

function needed(ids: string[], message = noSize) {
  if (ids.length === 0) throw new Error(message);
  return ids;
}

/** The preset sizes are drawn by networked devices only. */
function drawable(styles: string[]) {
  if (printSize.some(({ value }) => styles.includes(value))) {
    throw new Error('蓝牙打印不支持预设不干胶，请至个人设置页面选择打印尺寸');
  }
  return styles;
}

const labelsIn = (styles: string[], kind: Labelled, ...ids: string[]) =>
  ids.flatMap((id) => styles.map((styleId) => ({ kind, id, styleId, copies: copies() })));

async function sendClothCommand(
  device: string,
  batchClothId: string,
  labelTypes: string[],
  printNumber = copies(),
) {
  const input = { id: device, labelTypes, batchClothId, printNumber };
  return (await change(printBatchCloth.document, { input }, {})).printBatchCloth.command;
}

const clothBody = (uuid: string, labelTypes: string[], more?: object) => ({
  stuuid: '999',
  uuid,
  need_copies: settings().needCopy,
  yard_mode: true,
  ...more,
  // Printers of different years look for different names.
  labeltype: labelTypes.join(';'),
  labeltypes: labelTypes.join(';'),
});

export const clothLabels = (cloth: {
  id: string;
  possiableLabelStyles?: readonly Style[] | null;
}): Labels => ({
  async onLinkedDevice() {
    const own = (cloth.possiableLabelStyles ?? []).map(({ id }) => id);
    const labelTypes = needed(own.length > 0 ? own : sizes());
    return {
      command: (device) => sendClothCommand(device, cloth.id, labelTypes),
      bodies: () => [clothBody(cloth.id, labelTypes, { busiCode: 1001 })],
    };
  },
  nearby: async () => labelsIn(drawable(needed(sizes())), 'batch_cloths', cloth.id),
});

/** A device prints the first label of a roll also where no sizes are ticked, and as many as `printNumber` says. */
export const newClothLabels = (cloth: { id: string }, printNumber = copies()): Labels => ({
  async onLinkedDevice() {
    if (!settings().printSize?.value) throw new Error(noSize);
    const labelTypes = sizes().length > 0 ? sizes() : ['8x5r'];
    return {
      command: (device) => sendClothCommand(device, cloth.id, labelTypes, printNumber),
      bodies: () => [clothBody(cloth.id, labelTypes, { need_copies: printNumber === 2 })],
    };
  },
  nearby: clothLabels(cloth).nearby,
});

export const clothsLabels = (cloths: readonly { id: string }[]): Labels => {
  const chosen = () =>
    needed(
      cloths.map(({ id }) => id),
      '没有可以打印的布匹',
    );
  return {
    async onLinkedDevice() {
      const labelTypes = needed(sizes());
      const ids = chosen();
      return {
        async command(id) {
          const input = { id, labelTypes, batchClothIds: ids, printNumber: copies() };
          const { command } = (await change(batchPrintBatchCloth.document, { input }, {}))
            .batchPrintBatchCloth;
          return command?.length ? command : undefined;
        },
        bodies: () => ids.map((id) => clothBody(id, labelTypes)),
      };
    },
    nearby: async () => labelsIn(drawable(needed(sizes(), '请选择不干胶标签')), 'batch_cloths', ...chosen()),
  };
};

/** A new package is printed in its own styles, later ones in those that are set on this phone. */
export function packageLabels(
  { id: packageId, labelStyles }: { id: string; labelStyles?: readonly Style[] | null },
  isNew = false,
): Labels {
  const styles = async () =>
    isNew
      ? (labelStyles ?? []).map(({ id }) => id)
      : (await packageLabelStyles.read()).map(({ value }) => value);
  return {
    async onLinkedDevice() {
      needed(sizes());
      const own = needed(await styles());
      return {
        async command(id) {
          const items = own.map((labelStyleId) => ({
            resourceId: packageId,
            resourceType: 'Package',
            printNumber: copies(),
            labelStyleId,
          }));
          const answer = await change(batchSendPrintCommands.document, { input: { id, items } }, {});
          return answer.batchSendPrintCommands.commands;
        },
        bodies: () =>
          own.map((labeltype) => ({
            stuuid: '999',
            command: 'printMadan',
            uuid: packageId,
            print_size: copies(),
            labeltype,
            mode: 1,
            img_url: labelImageAddress('packages', packageId, labeltype),
          })),
      };
    },
    nearby: async () => labelsIn(drawable(needed(await styles())), 'packages', packageId),
  };
}

const ownStyles = {
  Product: ['productPrintSize', 'products'],
  ProductVariant: ['skuPrintSize', 'product_variants'],
  Production: ['printProductionSize', 'productions'],
} as const;

/** For records whose label has one style, which is chosen on a screen of its own. */
function styledLabels(resourceType: keyof typeof ownStyles, resourceId: string) {
  const [setting, kind] = ownStyles[resourceType];
  const style = () => {
    const chosen = settings()[setting]?.value;
    if (!chosen) throw new Error('请选择打印尺寸');
    return chosen;
  };
  return {
    style,
    command: async (id: string) => {
      const input = { id, resourceId, labelStyleId: style(), resourceType, printNumber: copies() };
      const { command } = (await change(printCommand.document, { input }, {})).sendPrintCommand;
      return command ? [command] : [];
    },
    nearby: async () => labelsIn([style()], kind, resourceId),
  };
}

export function productLabels(type: 'Product' | 'ProductVariant', id: string): Labels {
  const { style, command, nearby } = styledLabels(type, id);
  return {
    async onLinkedDevice() {
      style();
      return { command };
    },
    nearby,
  };
}

export function productionLabels(productionId: string): Labels {
  const { style, command, nearby } = styledLabels('Production', productionId);
  return {
    async onLinkedDevice() {
      const labeltype = style();
      return {
        command,
        async bodies() {
          const variables = { labelStyleId: labeltype, productionId };
          const answer = await ask(productionLabelImageLink.options.document, variables, {});
          const img_url = answer.productionLabelImageLink;
          return [{ uuid: productionId, need_copies: settings().needCopy, labeltype, img_url }];
        },
        evenOffline: true,
      };
    },
    nearby,
  };
}
