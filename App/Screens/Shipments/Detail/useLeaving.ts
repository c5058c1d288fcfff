import { useData } from '@/Data/withData';
import { useLookup } from '@/Forms/records/useLookup';
import { navigate } from '@/Store/navigation';
import { fetchProductVariantStock } from '../../Products/variantQueries';
import { shortfallWarning, unpricedWarning } from './lineWarnings';
import { mayLeave } from './openings';
import type { OpenShipment } from './shownShipment';

/** Lets a shipment leave, or somebody think twice: a colleague may still be picking it. */
export function useLeaving({ shipment, linesNow, shownNow }: OpenShipment) {
  const { productVariant } = useData([fetchProductVariantStock], {});
  const lookUp = useLookup(shownNow);
  const { id, status, logisticsNumber, logisticsCompany } = shipment;

  /** Names what isn't picked by now, and what has no price. */
  async function warning() {
    const lines = await linesNow();
    const isOpen = status === 'pending' || status === 'picking';
    return `${isOpen ? await shortfallWarning(lines, productVariant.ask) : ''}${unpricedWarning(lines)}`;
  }

  async function ask(text: string) {
    if (await mayLeave(status, text))
      navigate('ShipShipment', { id, status, logisticsNumber, logisticsCompany });
  }

  return {
    warning,
    /** Leads to where the logistics are filled in before the goods leave. */
    openShipping: () =>
      lookUp(async () => {
        const text = await warning();
        return () => void ask(text);
      }),
  };
}
