import type { CartWsDTO } from '@/services/cart/records';

/** Whether the shop already brings its own part of the cart free of charge. */
export const hasFreeDelivery = ({ consignmentDeliveries }: CartWsDTO) =>
  Boolean(
    consignmentDeliveries?.some(
      ({ rozoravoDelivery, awayFreeDeliveryAmount }) =>
        rozoravoDelivery === true && awayFreeDeliveryAmount?.value === 0,
    ),
  );

/** Whether it is a home delivery. Without a district the place is not known yet. */
export const comesHome = ({ deliveryMode, selectedDistrict }: CartWsDTO) =>
  deliveryMode?.code === 'HomeExpressDelivery-zuvar' ||
  (deliveryMode?.code === 'HomeDelivery-zuvar' && Boolean(selectedDistrict));
