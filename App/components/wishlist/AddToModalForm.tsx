import { useEffect, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { Loading } from '@/components/loading/Loading';
import { ConfirmActionSheet } from '@/components/popup/sheet/ConfirmActionSheet';
import { I18n } from '@/i18n';
import type { Product } from '@/services/product/records';
import AppStore from '@/store/AppStore';
import type { RootState } from '@/store/reducers';
import WishListActions from '@/store/wishlist/slice';
import { AddToModal } from './AddToModal';
import { addToNewWishlist, addToWishlist, showWishlistError } from './addToWishlist';

export interface AddToModalFormProps {
  /** The product to add, without "BP_". */
  itemCode?: string;
  currentItem?: Product;
  showModal: boolean;
  setShowModal: (show: boolean) => void;
  /** Called after the product was added. */
  onOk?: () => void;
  /** The success toast is at the bottom instead of above the tab bar. */
  toastBottom?: boolean;
  itemListData?: { item_list_id?: string; item_list_name?: string };
  nexo?: { recommendation_id?: string };
  uxcamEventLabel?: string;
  /** For a shared list: the sheet opens automatically once the member's lists have loaded. */
  onClickWishList?: boolean;
}

const { dispatch } = AppStore;

function Lists(form: AddToModalFormProps) {
  const lists = useSelector(({ wishList }: RootState) => wishList.wishList);
  const add = useSingleFlight((code: string) => addToWishlist(form, code));
  return (
    <AddToModal
      setShowModal={form.setShowModal}
      tagList={lists.filter(({ name }) => name !== I18n.t('wishlist.notifyMeListName'))}
      addNewList={() => addToNewWishlist(form)}
      addToWishlist={({ code = '' }) => void add(code)}
    />
  );
}

/** A bottom sheet to pick a wishlist for a product. All hearts of a screen share one. */
export function AddToModalForm(form: AddToModalFormProps) {
  const { showModal, setShowModal, onClickWishList = false } = form;
  const isLogin = useSelector(({ base }: RootState) => base.isLogin);
  const fetching = useSelector(({ wishList }: RootState) => wishList.fetching);
  const isEmpty = useSelector(({ wishList }: RootState) => wishList.wishList.length === 0);
  const isDefaultListAsked = useSelector(({ wishList }: RootState) => wishList.isDefaultListAsked);
  const isRequested = useRef(false);
  const [isLoaded, setLoaded] = useState(false);
  if (isLoaded && !showModal) setLoaded(false);

  // Reloads the lists each time the sheet opens.
  useEffect(() => {
    if (!showModal) isRequested.current = false;
    if (!showModal || !isLogin || fetching || isRequested.current) return;
    isRequested.current = true;
    Loading.show(true, true);
    const show = () => setLoaded(true);
    const onFailure = () => {
      if (AppStore.getState().wishList.wishList.length) return show();
      // An empty sheet would suggest that the member has no lists.
      setShowModal(false);
      showWishlistError({ message: '' });
    };
    dispatch(WishListActions.getWishList(undefined, undefined, undefined, show, onFailure));
  }, [showModal, isLogin, fetching, setShowModal]);

  const opensItself = useRef(onClickWishList);
  useEffect(() => {
    if (onClickWishList) dispatch(WishListActions.getWishList());
  }, [onClickWishList]);
  useEffect(() => {
    if (!opensItself.current || isEmpty) return;
    opensItself.current = false;
    setShowModal(true);
  }, [isEmpty, setShowModal]);

  const lacksList = isLogin && isEmpty && !isDefaultListAsked && !showModal && !fetching && !onClickWishList;
  useEffect(() => {
    if (lacksList) dispatch(WishListActions.getDefaultWishList());
  }, [lacksList]);

  const close = () => setShowModal(false);
  return (
    <ConfirmActionSheet
      show={showModal && (isLoaded || !isLogin)}
      setShow={close}
      backgroundOnPress={close}
      buttonType="none"
      customHeight={280}
    >
      <Lists {...form} />
    </ConfirmActionSheet>
  );
}
