import { useMemo, useRef, useState } from 'react';
import { useChangedElsewhere, useStill } from '@/Data/connection/changes';
import type {
  AllocateSpotOrderShipmentMutation,
  SpotOrderShipmentInYardDetailQuery,
} from '@/Data/generated/graphql';
import { useTrailing } from '@/Data/useTrailing';
import { useNewest } from '@/Utilities/useNewest';

type Shipment = NonNullable<SpotOrderShipmentInYardDetailQuery['shipment']>;

export type PickedRoll =
  AllocateSpotOrderShipmentMutation['batchClothsAllocateShipmentFromCustomerDemandOrder']['batchCloths'][number];

/** A roll that was held for the line stays among those. */
function withRoll(shipment: Shipment, { yardSaleItem, ...roll }: PickedRoll): Shipment {
  const { spotOrderShipment: counts, ...figures } = yardSaleItem!;
  const isOther = ({ id }: { id: string }) => id !== roll.id;
  return {
    ...shipment,
    ...counts,
    items: shipment.items.map((line) => {
      if (line.id !== figures.id) return line;
      const { holdBatchClothsFromDemandOrder: held, allocatedWithoutDemand: free } = line;
      return held.every(isOther)
        ? { ...line, ...figures, allocatedWithoutDemand: [...free.filter(isOther), roll] }
        : { ...line, ...figures, holdBatchClothsFromDemandOrder: [...held.filter(isOther), roll] };
    }),
  };
}

/**
 * A shipment while its rolls are picked. Each picked one brings the figures of its line along: nobody reads hundreds of rolls
 * anew after each scan.
 */
export function useYard(query: { shipment?: Shipment | null; refetch: () => Promise<unknown> }) {
  const { shipment } = query;
  useStill();
  const [picked, setPicked] = useState<readonly PickedRoll[]>([]);
  const newest = useRef(picked);
  const keep = (rolls: readonly PickedRoll[]) => {
    newest.current = rolls;
    setPicked(rolls);
  };
  const refresh = useTrailing(async () => {
    const known = newest.current;
    await query.refetch();
    keep(newest.current.filter((roll) => !known.includes(roll)));
  });
  useChangedElsewhere(refresh);
  const add = useNewest((roll?: PickedRoll) => {
    // Without its line a roll tells too little, as after a lost answer.
    if (!shipment || !roll?.yardSaleItem) return void refresh();
    const count = () => newest.current.reduce(withRoll, shipment).allocatedBatchCount;
    const before = count();
    keep([...newest.current, roll]);
    // Of what a colleague picks meanwhile only the total tells.
    if (count() !== before + 1) void refresh();
  });
  return {
    shipment: useMemo(() => shipment && picked.reduce(withRoll, shipment), [shipment, picked]),
    refresh,
    add,
  };
}
