import { useEffect, useRef, useState } from 'react';
import { useSelector } from 'react-redux';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { reportError } from '@/platform/errors';
import type { CartWsDTO } from '@/services/cart/records';
import type { RootState } from '@/store/reducers';
import { cartEntryData, entryComponent } from '@/utils/cart/products';
import CheckoutOutOfStockBottomSheet, { type OosProduct } from './CheckoutOutOfStockBottomSheet';
import type { CheckoutPageHandle } from './checkoutPageHandle';
import CheckoutTerms from './CheckoutTerms';
import { runPlaceOrderChecks } from './placeOrder';

type Page = Omit<CheckoutPageHandle, 'askForTerms' | 'showOutOfStockSheet'> & { goToCart: () => void };

/** The products with these codes. Without codes, those that the cart marks as sold out. */
const rowsOf = (codes: readonly string[], { entries = [] }: CartWsDTO): OosProduct[] =>
  entries
    .filter(({ product }) =>
      codes.length
        ? product?.code && codes.includes(product.code)
        : cartEntryData(product, entryComponent.IS_OUTOFSTOCK),
    )
    .map(({ product, quantity }) => ({ code: product?.code, quantity, product }));

/** Everything from the order button to the payment, including its sheets. */
export function usePlaceOrder({ goToCart, ...page }: Page) {
  const [isCheckoutBtnPress, setIsCheckoutBtnPress] = useState(false);
  const [missingProducts, setMissingProducts] = useState<readonly OosProduct[]>();
  const [isAsking, setIsAsking] = useState(false);
  const answer = useRef<(agrees: boolean) => void>(undefined);
  const tooltip = useSelector(({ cart }: RootState) => cart.tooltip);
  const terms = useSelector(({ customModuleStore }: RootState) => customModuleStore.tncAgreement);
  const ageRestriction = useSelector(
    ({ cart: { checkoutSummaryInfo, currentCart } }: RootState) =>
      Boolean(checkoutSummaryInfo.ageRestriction) ||
      Boolean(currentCart.entries?.some(({ product }) => product?.zuduIsAdultOnly)),
  );
  const ageNote = useSelector(({ base }: RootState) => base.buConfig?.ALCOHOL?.ALCOHOL_WARNING);

  const reply = (agrees: boolean) => {
    setIsAsking(false);
    answer.current?.(agrees);
    answer.current = undefined;
  };
  // Leaving the page counts as "not agreed".
  useEffect(() => () => answer.current?.(false), []);

  const askForTerms = () =>
    new Promise<boolean>((resolve) => {
      // Toasts about the cart would cover the terms.
      Toast.hideAll();
      answer.current = resolve;
      setIsAsking(true);
    });
  const showOutOfStockSheet = (codes: readonly string[], cart: CartWsDTO) => setMissingProducts(rowsOf(codes, cart));

  const onCheckoutButtonPress = useSingleFlight(async () => {
    setIsCheckoutBtnPress(true);
    try {
      await runPlaceOrderChecks({ ...page, askForTerms, showOutOfStockSheet });
    } catch (error) {
      reportError(error, 'checkout');
    } finally {
      setIsCheckoutBtnPress(false);
    }
  });

  const closeMissing = () => setMissingProducts(undefined);
  const sheets = (
    <>
      <CheckoutTerms
        show={isAsking}
        content={terms}
        tooltip={tooltip}
        ageRestriction={ageRestriction}
        buConfig={String(ageNote ?? '')}
        isAdditional={page.isAdditional}
        okText={I18n.t('checkout$.placeOrder')}
        cancelText={I18n.t('cancel')}
        onOk={() => reply(true)}
        onCancel={() => reply(false)}
      />
      <CheckoutOutOfStockBottomSheet
        show={missingProducts !== undefined}
        oosProductList={missingProducts ?? []}
        okText={I18n.t('express.unavailablePopUpActionText')}
        cancelText={I18n.t('close')}
        onOk={() => {
          closeMissing();
          goToCart();
        }}
        onCancel={closeMissing}
      />
    </>
  );
  return { isCheckoutBtnPress, onCheckoutButtonPress, sheets };
}
