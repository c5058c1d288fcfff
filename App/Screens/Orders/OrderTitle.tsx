import { ColouredTitle } from '@/Components/Display/ColouredTitle';

type Props = {
  order: { colorTag: string | null; customerName: string | null; orderNumber: string };
  hideCustomer: boolean;
  whole?: boolean;
};

/** Whose order it is. Who sees no customers knows it by its number. */
export const OrderTitle = ({ order, hideCustomer, whole }: Props) => (
  <ColouredTitle whole={whole} color={order.colorTag}>
    {hideCustomer ? order.orderNumber : order.customerName}
  </ColouredTitle>
);
