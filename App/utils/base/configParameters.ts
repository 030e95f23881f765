/*
 * Turns the platform's flat list of keys and values into nested settings, grouped by feature.
 * Values stay strings, apart from the comma-separated lists and one number of days.
 */
import type { ConfigParameters } from '@/services/base/records';

/** Picks the parameters that the app uses from the commerce platform's list; missing ones are undefined. */
export function readConfigParameters(payload?: ConfigParameters) {
  // Pairs with an empty value are dropped, so an empty setting reads as undefined, just like an
  // absent one. If a key occurs twice, the last value that is not empty wins.
  const values = new Map(payload?.configuration?.flatMap(({ key, value }) => (value ? [[key, value]] : [])));
  const list = (key: string) => values.get(key)?.split(',');
  // Leading digits are enough: "3 days" gives 3, while "" or "soon" gives NaN, which is returned
  // as undefined.
  const days = Number.parseInt(values.get('frontend.flagship.estimated.delivery.day') ?? '', 10);
  return {
    flagshipStoreConfig: {
      rozoravoStoreCode: list('frontend.flagship.rozoravo.store.code'),
      ownBrand: list('flagship.ownbrand.store.name'),
      rozoravoWineCode: list('flagship.dizederorado.supplier.id'),
      estimatedDeliveryDay: Number.isNaN(days) ? undefined : days,
      showAboutPage: values.get('frontend.flagship.about.page.enabled'),
      halvardStoreCode: values.get('frontend.flagship.halvard.store.code'),
    },
    physicalStoreHistoryConfig: {
      physicalStoreHistoryMonth: values.get('frontend.physical.store.history.period.month'),
    },
    vopConfig: {
      staffDiscountPromoNum: values.get('staff.discount.promotion.id'),
      citiPromoUid: values.get('citi.bank.promotion.uid'),
    },
    isEnabledConsent: { isEnabledConsent: values.get('frontend.myaccount.consent.popup.enable') },
    vipDiscountPromo: { promoNumber: values.get('frontend.thankyou.vip.banner.promo_number') },
    ecouponEVoucherConfig: { excludeBuCode: values.get('frontend.checkout.eCouponVoucher.excludeBUCode') },
  };
}
