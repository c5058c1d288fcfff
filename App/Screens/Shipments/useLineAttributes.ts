import { orderCustomAttrs } from '@/Data/settingQueries';
import { useData } from '@/Data/withData';

/** Asks for the fields that the company has added to the lines of its shipments. */
export function useLineAttributes(shipmentType: string | undefined) {
  const { customAttrs } = useData([orderCustomAttrs], {});
  return async () => {
    if (!shipmentType) return [];
    const asked = { attachableType: 'ShipmentType', attachableId: shipmentType } as const;
    return (await customAttrs.ask(asked)).customAttrs.nodes;
  };
}
