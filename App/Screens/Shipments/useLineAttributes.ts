import { orderCustomAttrs } from '@/Data/settingQueries';
import { type Data, useData } from '@/Data/withData';

type Asked = Data<[typeof orderCustomAttrs]>['customAttrs'];

/** The fields that the company has added to the lines of its shipments. */
export async function lineAttributes(customAttrs: Asked, shipmentType: string | undefined) {
  if (!shipmentType) return [];
  const asked = { attachableType: 'ShipmentType', attachableId: shipmentType } as const;
  return (await customAttrs.ask(asked)).customAttrs.nodes;
}

/** Asks for them when it is called. */
export function useLineAttributes(shipmentType: string | undefined) {
  const { customAttrs } = useData([orderCustomAttrs], {});
  return () => lineAttributes(customAttrs, shipmentType);
}
