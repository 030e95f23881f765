/*
 * Supplies the flagship stores' pictures to `Images`, each under its file's name. The `storeTag`
 * ones are a separate file for each kind of tag.
 */
import about from './about.svg';
import allProduct from './allProduct.svg';
import expressEgg from './expressEgg.svg';
import overView from './overView.svg';
import storeTagDeliveryDay from './storeTagDeliveryDay.svg';
import storeTagDeliveryFee from './storeTagDeliveryFee.svg';
import storeTagFlagship from './storeTagFlagship.svg';
import storeTagSupplier from './storeTagSupplier.svg';
import tnc from './tnc.svg';

export const flagshipImages = {
  about,
  allProduct,
  expressEgg,
  overView,
  storeTagDeliveryDay,
  storeTagDeliveryFee,
  storeTagFlagship,
  storeTagSupplier,
  tnc,
};
