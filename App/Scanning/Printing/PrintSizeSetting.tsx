/*
 * Lets the user tick label sizes for rolls or for packages, one kind at a time. The sizes of rolls
 * live in the store's print setting; those of packages are read from `packageLabelStyles` on
 * mounting, held in state and written back at each change. Turning to the other kind swaps the
 * ticked sizes and the mode, and puts the kind into the route's `attachedModel`.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { Icon } from '@/Components/Icon';
import { PickerModal } from '@/Components/Sheets/PickerModal';
import { TextButton } from '@/Components/TextButton';
import { Touchable } from '@/Components/Touchable';
import { fetchLabelStyles } from '@/Data/labelStyleQueries';
import { withData } from '@/Data/withData';
import printSetting from '@/Store/printSetting';
import { useAppDispatch, useAppSelector } from '@/Store/store';
import { Colors, Texts } from '@/Theme/Themes';
import { printSize } from '@/Utilities/optionConstants';
import { LabelStyleList } from './LabelStyleList';
import { packageLabelStyles, type Size } from './packageLabelStyles';

const stickers = [
  { label: '布匹不干胶', value: 'BatchCloth' },
  { label: '包不干胶', value: 'Package' },
] as const;

/**
 * Derived from the table, so each kind has an entry there and the label lookup below can't come up
 * empty.
 */
type Sticker = (typeof stickers)[number]['value'];

/** Chooses in which sizes the labels of rolls and of packages are printed. */
export const PrintSizeSetting = withData(
  [fetchLabelStyles('BatchCloth')],
  function PrintSizeSetting({ labelStyles, navigation }) {
    const [sticker, setSticker] = useState<Sticker>('BatchCloth');
    const [packageSizes, setPackageSizes] = useState<readonly Size[]>([]);
    const printSizes: readonly Size[] = useAppSelector((state) => state.printSetting.payload.printSizes);
    const dispatch = useAppDispatch();
    const picker = useRef<{ show: () => void }>(null);
    // Starts in multiple mode if several sizes are ticked already, since a press in single mode
    // replaces them all.
    const [multiple, setMultiple] = useState(printSizes.length > 1);

    useEffect(() => {
      // Until this has been read, no package size is ticked. A failed read is logged and leaves it
      // so.
      packageLabelStyles.read().then(setPackageSizes, console.warn);
    }, []);

    const sizesOf = { BatchCloth: printSizes, Package: packageSizes };
    const chosen = sizesOf[sticker];

    // Replaces all sizes of the current kind, so callers pass the complete new list.
    const choose = (sizes: readonly Size[]) => {
      if (sticker === 'BatchCloth') {
        dispatch(printSetting.printSettingSuccess({ printSizes: [...sizes] }));
      } else {
        // Set before the write, so the tick shows without waiting for it.
        setPackageSizes(sizes);
        packageLabelStyles.write(sizes).catch(console.warn);
      }
    };

    const press = (size: Size) => {
      const others = chosen.filter(({ value }) => value !== size.value);
      // The lengths tell whether the size was ticked. With A and B ticked, pressing B leaves one
      // other, 1 < 2, and B goes; pressing C leaves two, so C is added at the end. In single mode
      // a press on the ticked size keeps it.
      if (!multiple) choose([size]);
      else choose(others.length < chosen.length ? others : [...chosen, size]);
    };

    const switchMode = () => {
      // Single mode has room for one size, and the last in the list stays: A, B, C becomes C. An
      // empty choice stays empty.
      if (multiple) choose(chosen.slice(-1));
      setMultiple(!multiple);
    };

    const turnTo = (next: Sticker) => {
      // Picking the same kind again would otherwise recompute the mode, and drop multiple mode
      // while fewer than two sizes are ticked.
      if (next === sticker) return;
      setSticker(next);
      // Looks up `next` itself, because `sticker` and `chosen` still belong to the former kind
      // until the next render.
      setMultiple(sizesOf[next].length > 1);
      navigation.setParams({ attachedModel: next });
    };

    return (
      <>
        <LabelStyleList
          labelStyles={labelStyles}
          presets={sticker === 'BatchCloth' ? printSize : []}
          chosen={chosen}
          mark="tick"
          onPress={press}
          action={<TextButton title={multiple ? '单选' : '多选'} onPress={switchMode} />}
        >
          <Touchable onPress={() => picker.current?.show()} style={styles.sticker}>
            <Text style={styles.title}>打印尺寸设置</Text>
            <Text style={styles.type}>{stickers.find(({ value }) => value === sticker)!.label}</Text>
            <Icon name="dropdown" size={18} color={Colors.label} />
          </Touchable>
        </LabelStyleList>
        <PickerModal ref={picker} title="不干胶类型" data={stickers} value={sticker} onSubmit={turnTo} />
      </>
    );
  },
);

const styles = StyleSheet.create({
  sticker: { minHeight: 46, paddingHorizontal: 15, flexDirection: 'row', alignItems: 'center', gap: 4 },
  title: { ...Texts.quiet, flex: 1 },
  type: Texts.text,
});
