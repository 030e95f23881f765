import type { Product } from '@/services/product/records';

export interface AddToModalFormProps {
  /** The product to add, without "BP_". */
  itemCode?: string;
  currentItem?: Product;
  showModal: boolean;
  setShowModal: (show: boolean) => void;
  /** Called after the product was added. */
  onOk?: () => void;
  /** The success toast stands at the bottom instead of above the tab bar. */
  toastBottom?: boolean;
  itemListData?: { item_list_id?: string; item_list_name?: string };
  nexo?: { recommendation_id?: string };
  uxcamEventLabel?: string;
  /** For a shared list: the sheet opens by itself once the member's lists are there. */
  onClickWishList?: boolean;
}

/** The sheet of a member's wishlists, from which one is picked for a product. A screen holds it once for all its hearts. */
export const AddToModalForm = (_props: AddToModalFormProps) => null;
