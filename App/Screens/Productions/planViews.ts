import type { FootButton } from '@/Components/Tabs/FootBar';
import type { Screen } from '@/Store/nav';
import { replace } from '@/Store/navigation';

const views = [
  { route: 'Productions', title: '生产视图', icon: 'list' },
  { route: 'OrdersWithProductions', title: '订单视图', icon: 'document' },
  { route: 'ProductionProducts', title: '产品视图', icon: 'package' },
] as const;

/**
 * Production by plan, by order and by product. Each view takes the place of the one before it, and hands on what the list of
 * plans was opened with, so that it opens so again.
 */
export function planViews({ key, name, params }: Screen['route']): (FootButton & { active: boolean })[] {
  const [list, ...others] = views;
  const isList = !others.some(({ route }) => route === name);
  const planRoute: string = isList ? name : (params?.planRoute ?? list.route);
  const productionParams: object | undefined = isList ? params : params?.productionParams;
  return views.map(({ route, title, icon }) => ({
    title,
    icon,
    active: route === name || (isList && route === list.route),
    onPress: () =>
      route === list.route
        ? replace(key, planRoute, productionParams)
        : replace(key, route, { productionParams, planRoute }),
  }));
}
