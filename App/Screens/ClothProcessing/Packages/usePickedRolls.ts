import { useRef } from 'react';
import { navigate } from '@/Store/navigation';
import { useNewest } from '@/Utilities/useNewest';

type Place = { id: string; name: string };

type Scope = {
  /** Only rolls like those that are listed already can join them. */
  warehouse?: Place;
  variantCategory: string;
  sample?: boolean;
};

type Options<Roll> = {
  warehouses: readonly Place[];
  listed: readonly Roll[];
  /** Takes over what the user has chosen. */
  onChosen: (rolls: readonly Roll[]) => void;
  /** The picker has turned to another warehouse or category. */
  onCleared: () => void;
};

/** Opens the picker of rolls in stock. It tells of each touch; what was chosen counts once it is confirmed there. */
export function usePickedRolls<Roll extends { id: string }>({
  onChosen,
  onCleared,
  ...shown
}: Options<Roll>) {
  const chosen = useRef<readonly Roll[]>([]);

  const onItemPress = (touched: Roll | readonly Roll[], mode?: 'delete') => {
    const rolls = [touched].flat() as Roll[];
    const others = chosen.current.filter(({ id }) => !rolls.some((roll) => roll.id === id));
    chosen.current = mode === 'delete' ? others : [...others, ...rolls];
  };
  const selectAddBatchCloth = useNewest(() => {
    const rolls = chosen.current;
    chosen.current = [];
    if (rolls.length > 0) onChosen(rolls);
  });
  const clearBatchCloth = useNewest(() => {
    chosen.current = [];
    onCleared();
  });

  return ({ warehouse, variantCategory, sample }: Scope) => {
    // The device's back key leaves the picker without a word.
    chosen.current = [];
    navigate('PickedBatchClothDetailForPackage', {
      defaultFilterValue: {
        warehouseId: warehouse?.id,
        variantCategory,
        shipmentItemId: null,
        sample,
        stockStatus: 'in_stock',
        packed: false,
        // One that is spoken for would spoil the whole choice.
        allocating: false,
        holding: false,
      },
      warehouseName: warehouse?.name,
      warehouses: shown.warehouses,
      deleteType: true,
      cloths: shown.listed.map(({ id }) => id),
      mode: 'outOfStock',
      parentType: 'PackageCloth',
      onItemPress,
      selectAddBatchCloth,
      clearBatchCloth,
    });
  };
}
