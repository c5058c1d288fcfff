import type { FootButton } from '@/Components/Tabs/FootBar';
import type { Screen } from '@/Store/nav';
import { replace } from '@/Store/navigation';

const views = [
  { route: 'OutStorages', title: '出仓视图', icon: 'list' },
  { route: 'ShipmentDyeVats', title: '缸号视图', icon: 'drop' },
  { route: 'ShipmentCustomers', title: '客户视图', icon: 'users' },
] as const;

/** Shipments one by one, by dye vat and by customer. Each view takes the place of the one before it. */
export function shipmentViews({ key, name, params }: Screen['route']): (FootButton & { active: boolean })[] {
  const isList = name === views[0].route;
  const list = {
    prevRouteName: isList ? name : (params?.prevRouteName ?? views[0].route),
    prevParams: isList ? params : params?.prevParams,
  };
  return views.map(({ route, title, icon }) => ({
    title,
    icon,
    active: route === name,
    onPress: () =>
      route === views[0].route
        ? replace(key, list.prevRouteName, list.prevParams)
        : replace(key, route, list),
  }));
}
