import { FeatureFlags } from '@/config/FeatureFlags';
import { TestIds } from '@/utils/testIds';

const standardIds = {
  row: TestIds.btnCartitemCartitemsimplePressable3,
  picture: TestIds.btnCartitemCartitemsimplePressable4,
  name: TestIds.btnCartitemCartitemsimpleTouchableOpacity5,
  box: TestIds.btnCartitemCartitemsimplePressable6,
  field: TestIds.btnCartitemCartitemsimpleTextInput7,
  arrow: TestIds.btnCartitemCartitemsimplePressable8,
  close: TestIds.btnCartitemCartitemsimplePressable1,
  choice: TestIds.btnCartitemCartitemsimpleTouchableOpacity2,
};
const timed: Record<keyof typeof standardIds, string> = {
  row: TestIds.btnCcscartlistCartccsitemsimplePressable3,
  picture: TestIds.btnCcscartlistCartccsitemsimplePressable4,
  name: TestIds.btnCcscartlistCartccsitemsimpleTouchableOpacity5,
  box: TestIds.cartButtonEditQuantity,
  field: TestIds.btnCcscartlistCartccsitemsimpleTextInput6,
  arrow: TestIds.cartButtonEditQuantityArrow,
  close: TestIds.btnCcscartlistCartccsitemsimplePressable1,
  choice: TestIds.btnCcscartlistCartccsitemsimpleTouchableOpacity2,
};

/** The test IDs of a line, which differ in the cart with delivery times. */
export const rowTestIds = () => (FeatureFlags.enableCCSLayout() ? timed : standardIds);
