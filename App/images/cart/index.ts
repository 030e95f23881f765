/*
 * Supplies the cart's pictures to `Images`, borrowing the empty list and the sync arrows from the
 * kit's folder.
 */
import emptyList from '../kit/emptyList.svg';
import sync from '../kit/sync.svg';
import cartBg from './cartBg.svg';
import cartEmpty from './cartEmpty.svg';
import cartErrorWarning from './cartErrorWarning.svg';
import cartPromotionBannerMascotIcon from './cartPromotionBannerMascotIcon.svg';
import eStampIcon from './eStampIcon.svg';
import garbageGray from './garbageGray.svg';
import garbageRed from './garbageRed.svg';
import larchmartDarkLogo from './larchmartDarkLogo.svg';
import receipt from './receipt.svg';
import storeStaff from './storeStaff.svg';
import undo from './undo.svg';

/**
 * `cartEmptyPlaceholder` and `emptySubstitution` are the same file, and the kit offers it too, as
 * `emptyList`. The account folder reuses garbageGray.svg as `trashBinIcon`.
 */
export const cartImages = {
  buyItAgain: sync,
  cartBg,
  cartEmpty,
  cartEmptyPlaceholder: emptyList,
  cartErrorWarning,
  cartPromotionBannerMascotIcon,
  eStampIcon,
  emptySubstitution: emptyList,
  garbageGray,
  garbageRed,
  larchmartDarkLogo,
  receipt,
  storeStaff,
  undo,
};
