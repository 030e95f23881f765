/*
 * Lays out the checkout rows for promotion codes, e-vouchers, points and bank offers. Rows read
 * what is applied from the cart in the Redux store, and removing a code or voucher dispatches an
 * action instead of changing anything locally, so the tags follow the cart. Two shop switches,
 * `hasAutoPromotionCodes` and `hasCouponsWithCodes`, decide which row lists the e-coupons and
 * whether a press opens a sheet, a popup or another page. `CheckoutOffers` puts the rows in order
 * and decides whether the e-voucher row appears at all.
 */
import type { BottomSheetModal } from '@gorhom/bottom-sheet';
import { useEffect, useRef, useState, type RefObject } from 'react';
import { shallowEqual, useSelector } from 'react-redux';
import { AppBottomSheetModalDark } from '@/components/sheet/AppBottomSheetModal';
import { dismissSheets } from '@/components/sheet/SheetHost';
import { palette } from '@/components/theme';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { CrmAccountBalance } from '@/services/bank-offers/VopApi';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import type { AppliedVoucher } from '@/services/cart/records';
import AppStore from '@/store/AppStore';
import { isStaffDiscountLayoutEnabled } from '@/store/bank-offers/bankOffers';
import VopActions from '@/store/bank-offers/slice';
import { appliedECoupon, appliedEVoucher, appliedPromotion, selectBankDayPromotions } from '@/store/cart/selectors';
import CartActions from '@/store/cart/slice';
import { stopPayingWithPoints, payWithPoints } from '@/store/checkout/offers/points';
import type { RemoveBankOffer } from '@/store/payment/choosing/choosePayment';
import type { RootState } from '@/store/reducers';
import { getAppliedVocuherLargerThanCart } from '@/utils/cart/prices';
import { formatPrice } from '@/utils/money';
import { AutoApplyPromotionBottomSheet } from './AutoApplyPromotionBottomSheet';
import { AutoApplyPromotionEVoucherBottomSheet } from './AutoApplyPromotionEVoucherBottomSheet';
import { BankOfferListItem } from './BankOfferListItem';
import { hasAutoPromotionCodes, hasCouponsWithCodes } from './ListItem';
import { OfferListActionSheet } from './OfferListActionSheet';
import { OfferListItem } from './OfferListItem';
import { bankOffersError } from './PopupBankOffer';
import { PopupPromotion } from './PopupPromotion';

/**
 * Stands in when a selector has no list. As a single constant it keeps the same reference from one
 * render to the next, which a `[]` written in place would not.
 */
const noVouchers: readonly AppliedVoucher[] = [];
/**
 * Shared by both sheets and kept outside the components, so that a render does not hand them a new
 * array of snap points.
 */
const SHEET = ['85%'];

// `OfferListItem` skips tags without a text, so a nameless offer shows its code.
const nameOf = ({ type, name, description, valueFormatted, voucherCode = '' }: AppliedVoucher) =>
  [valueFormatted, type === 'COUPON' ? name : description].filter(Boolean).join(' ') || voucherCode;
/** The applied offers, each with a button to remove it. */
const tagsOf = (vouchers: readonly AppliedVoucher[]) => ({
  tags: vouchers.map(nameOf),
  tagValues: vouchers.map(({ voucherCode }) => voucherCode ?? ''),
  // `tags` and `tagValues` come from the same list in the same order, so equal indexes belong to
  // the same voucher. The lookup goes by code and not by label, since two offers may have the same
  // name, and it is needed because the action takes the whole voucher. A code that matches nothing
  // dispatches nothing.
  onRemove(_: string, code: string) {
    const voucher = vouchers.find(({ voucherCode }) => voucherCode === code);
    if (voucher) AppStore.dispatch(CartActions.removeCouponVoucher(voucher));
  },
});

/** Says that the shop has chosen an offer, with a link to change it. */
const showPromotionToast = (customAction: () => void) =>
  Toast.show(
    I18n.t('cart$.promotionCodeAutoAppliedReminder'),
    {
      duration: 2000,
      delay: 500,
      position: Toast.positions.ABOVE_BOTTOMBAR,
      backgroundColor: palette.dark,
      customAction,
    },
    undefined,
    undefined,
    undefined,
    `${I18n.t('cart$.promotionCodeAutoAppliedButton')} >`,
  );

/**
 * The row for promotion codes, with two ways to enter one. A press opens the sheet if the shop
 * applies codes automatically, and otherwise `PopupPromotion`; the change button and the toast go
 * to the sheet in both cases.
 */
function Codes({ isShowAutoAppliedCoupon = false, isBlinking }: Pick<Props, 'isShowAutoAppliedCoupon' | 'isBlinking'>) {
  const sheet = useRef<BottomSheetModal>(null);
  const [show, setShow] = useState(false);
  const isAuto = useSelector(hasAutoPromotionCodes);
  const isTogether = useSelector(hasCouponsWithCodes);
  const applied = useSelector(appliedPromotion) ?? noVouchers;
  // If e-coupons are not listed with the codes, they are taken out of this row because `Vouchers`
  // shows them. With A and B applied and B an e-coupon, this row shows A and the other one B.
  // `includes` compares references, so both selectors must hand out the same voucher objects;
  // copies would show up in both rows.
  const ownCoupons = useSelector(appliedECoupon) ?? noVouchers;
  const openSheet = () => sheet.current?.present();
  useEffect(() => {
    // Runs on mount if the flag is already set, and again each time it turns from false to true.
    // The ref is read when the toast is pressed, not when it is created, so the sheet need not be
    // mounted yet at this point.
    if (isShowAutoAppliedCoupon) showPromotionToast(() => sheet.current?.present());
  }, [isShowAutoAppliedCoupon]);
  return (
    <>
      <OfferListItem
        title={I18n.t(isTogether ? 'cart$.promotionCodeECoupon' : 'cart$.promotionCode')}
        isShowAutoAppliedCoupon={isShowAutoAppliedCoupon}
        isBlinking={isBlinking}
        leftIcon={Images.promotionCodeIcon}
        {...tagsOf(isTogether ? applied : applied.filter((coupon) => !ownCoupons.includes(coupon)))}
        onPress={isAuto ? openSheet : () => setShow(true)}
        onChange={openSheet}
      />
      <PopupPromotion
        show={show}
        onClose={() => setShow(false)}
        onCancel={() => {
          // Cancelling hides the popup and also requests the current cart, while `onClose` only
          // hides it.
          setShow(false);
          AppStore.dispatch(CartActions.getCurrentCart({ comeFrom: 'back', goBack: false }));
        }}
      />
      <AppBottomSheetModalDark ref={sheet} snapPoints={SHEET}>
        <AutoApplyPromotionBottomSheet isShowAutoAppliedCoupon={isShowAutoAppliedCoupon} onClose={dismissSheets} />
      </AppBottomSheetModalDark>
    </>
  );
}

/**
 * The row for e-vouchers, which also takes the e-coupons unless the shop lists those with the
 * promotion codes. The title, the tags and the total before the arrow all follow that same switch,
 * so they have to change together.
 */
function Vouchers({ voucherSheet: sheet }: Pick<Props, 'voucherSheet'>) {
  // The sheet needs both switches. With either one off, `push` names the page to open and
  // `onPress` stays undefined; with both on it is the other way round, so a press has one target.
  const hasSheet = useSelector((state: RootState) => hasAutoPromotionCodes(state) && hasCouponsWithCodes(state));
  const isTogether = useSelector(hasCouponsWithCodes);
  const coupons = useSelector(appliedECoupon) ?? noVouchers;
  const vouchers = useSelector(appliedEVoucher) ?? noVouchers;
  const cart = useSelector((state: RootState) => state.cart.currentCart);
  // The total is left out if it is missing or zero, and also if e-coupons have moved to the other
  // row.
  const voucherValue = cart.zuduVoucherAmount;
  // The ref belongs to the parent, which can therefore open the same sheet. It has no sheet
  // attached from here while `hasSheet` is false, hence the `?.`.
  const openSheet = () => sheet.current?.present();
  return (
    <>
      <OfferListItem
        title={I18n.t(isTogether ? 'cart$.eVoucher' : 'cart$.eCouponEVoucher')}
        leftIcon={Images.eVoucherIcon}
        arrowTitle={
          !isTogether && voucherValue?.value
            ? `${I18n.t('checkout$.totalLabel')} ${formatPrice(voucherValue)}`
            : undefined
        }
        {...tagsOf(isTogether ? vouchers : [...coupons, ...vouchers])}
        notes={
          getAppliedVocuherLargerThanCart(cart)
            ? MessageCatalog.getMessage('CHECKOUT_EVOUCHER_ECOUPON_LARGER_THAN_AMOUNT_NOTE')
            : ''
        }
        push={hasSheet ? undefined : 'CheckoutEcouponsList'}
        onPress={hasSheet ? openSheet : undefined}
        onChange={openSheet}
      />
      {hasSheet && (
        <AppBottomSheetModalDark ref={sheet} snapPoints={SHEET}>
          <AutoApplyPromotionEVoucherBottomSheet onClose={dismissSheets} />
        </AppBottomSheetModalDark>
      )}
    </>
  );
}

function Points() {
  const data = useSelector(({ base }: RootState) => base.memberPointBalance);
  // The paid amount becomes a single tag, or none if it is missing or zero. A missing maximum is
  // passed on as 0, for which the sheet checks no upper limit.
  const { payWithPointsMoneyValue: paid, maxAllowedPayWithPointAmount: maxAmount } = useSelector(
    (state: RootState) => state.cart.currentCart,
  );
  return (
    <OfferListActionSheet
      title={I18n.t('checkout$.cashleafPointsRedemption')}
      leftIcon={Images.pointsIcon}
      data={data}
      tags={paid?.value ? [formatPrice(paid)] : []}
      maxAllowedPayWithPointAmount={maxAmount ?? 0}
      onSubmit={payWithPoints}
      onRemove={stopPayingWithPoints}
    />
  );
}

/**
 * Shown if there is at least one bank promotion for the day or if the bank offer list has an error
 * to report; an error alone is enough. The hooks run before that test, so the staff balance is
 * requested even while the row is hidden.
 */
export function BankOffersRow({ onRemoveBankOffer }: Pick<Props, 'onRemoveBankOffer'>) {
  const hasOffers = useSelector(
    (state: RootState) => selectBankDayPromotions(state).length > 0 || bankOffersError(state.cart.bankOfferList) !== '',
  );
  const isStaff = useSelector(({ vop }: RootState) => vop.isStaff);
  // Undefined until the request below calls `setBalance`, and for shoppers who are not staff it
  // stays so.
  const [balance, setBalance] = useState<CrmAccountBalance>();
  useEffect(() => {
    if (isStaff && isStaffDiscountLayoutEnabled())
      AppStore.dispatch(VopActions.getCrmAccountBalance({ accountType: 'STAFF_DISCOUNT_BALANCE' }, setBalance));
  }, [isStaff]);
  return (
    hasOffers && (
      <BankOfferListItem
        title={I18n.t('checkout$.bankPromotion')}
        leftIcon={Images.bankOfferIcon}
        crmAccBalanceRes={balance}
        onRemoveBankOffer={onRemoveBankOffer}
      />
    )
  );
}

interface Props {
  /** The shop has chosen a promotion for the shopper. */
  isShowAutoAppliedCoupon?: boolean;
  /** Highlights the promotion that the shop has chosen, once the shopper has scrolled to it. */
  isBlinking?: boolean;
  /** Ref of the e-voucher sheet, in shops that have one. */
  voucherSheet: RefObject<BottomSheetModal | null>;
  /** Removes the bank's offer from the cart, and calls back. */
  onRemoveBankOffer: RemoveBankOffer;
}

/** All offers for an order. Rows that load late are at the end, so that nothing moves under a finger. */
export function CheckoutOffers({ voucherSheet, onRemoveBankOffer, ...promotion }: Props) {
  // The selector builds a new object on every call. Without `shallowEqual`, each change anywhere
  // in the store would render all rows again.
  const { isKnown, isAny } = useSelector(
    ({ vip, cart }: RootState) => ({
      isKnown: vip.couponList !== null,
      isAny: Boolean(vip.applicableList?.length || cart.currentCart.appliedVoucherDetails?.length),
    }),
    shallowEqual,
  );
  // A row that has been shown stays where it is.
  const [wasShown, setShown] = useState(!isKnown || isAny);
  // Setting state during render makes React render again before it shows anything, and `!wasShown`
  // keeps this from looping. If the list is known and empty at mount, the e-voucher row is left
  // out; once a coupon becomes applicable or a voucher is applied, it appears, and it stays after
  // the last one is removed. If the list is still unknown at mount, the row is there from the
  // start, even if the list then turns out empty.
  if (isAny && !wasShown) setShown(true);
  return (
    <>
      <Codes {...promotion} />
      {wasShown && <Vouchers voucherSheet={voucherSheet} />}
      <Points />
      <BankOffersRow onRemoveBankOffer={onRemoveBankOffer} />
    </>
  );
}
