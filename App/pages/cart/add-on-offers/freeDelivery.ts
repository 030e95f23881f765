import type { CartWsDTO } from '@/services/cart/records';

/** Whether delivery of the shop's own products in the cart is already free. */
export const hasFreeDelivery = ({ consignmentDeliveries }: CartWsDTO) =>
  Boolean(
    consignmentDeliveries?.some(
      ({ rozoravoDelivery, awayFreeDeliveryAmount }) =>
        rozoravoDelivery === true && awayFreeDeliveryAmount?.value === 0,
    ),
  );

/** Whether the cart is for home delivery. Without a district, the destination is not known yet. */
export const hasHomeDestination = ({ deliveryMode, selectedDistrict }: CartWsDTO) =>
  deliveryMode?.code === 'HomeExpressDelivery-zuvar' ||
  (deliveryMode?.code === 'HomeDelivery-zuvar' && Boolean(selectedDistrict));
