import { FootBar } from '@/Components/Tabs/FootBar';

const views = [
  { id: 'receptions', title: '入仓视图', icon: 'list' },
  { id: 'dyeVats', title: '缸号视图', icon: 'drop' },
] as const;

type Props = { current: (typeof views)[number]['id']; onSwitch: () => void };

/** The two ways to look at what comes in: by reception, and by dye vat. */
export const ReceptionViews = ({ current, onSwitch }: Props) => (
  <FootBar
    views
    buttons={views.map(({ id, ...view }) => ({ ...view, active: id === current, onPress: onSwitch }))}
  />
);
