import { useState } from 'react';
import type { GoodsCardProps } from '@/components/product/cardProps';
import { AddToModalForm } from '@/components/wishlist';
import type { AddToModalFormProps } from '@/components/wishlist/AddToModalForm';
import type { Product } from '@/services/product/records';

type Place = Pick<GoodsCardProps, 'itemListData' | 'uxcamEventLabel' | 'nexo'> & Pick<AddToModalFormProps, 'onOk'>;

/**
 * The bottom sheet for choosing a wishlist, shared by the hearts of all cards, and the setters through which they open
 * it.
 */
export function useWishlistSheet(showHeart: boolean, listPlace: Place) {
  const [showModal, setShowModal] = useState(false);
  const [itemCode, setItemCode] = useState('');
  const [currentItem, setCurrentItem] = useState<Product>();
  const [heartProps] = useState({ setShowModal, setItemCode, setCurrentItem });
  const sheet = showHeart && (
    <AddToModalForm {...listPlace} {...{ itemCode, currentItem, showModal, setShowModal }} toastBottom />
  );
  return { heartProps, sheet };
}
