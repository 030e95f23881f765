import { alertError, askForConfirmation } from '@/components/popup/alerts';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { mapHybrisErrorCodeToMessage } from '@/services/http/errorMessages';
import AppStore from '@/store/AppStore';
import CitiPointActions from '@/store/bank-offers/pointsSlice';

type RemainingQuota = Pick<RouteParams['RedeemSuccess'], 'personalQuota' | 'allQuota'>;

/** Refusals about the e-voucher only, each with the remaining quota that it implies. */
const VOUCHER_ERRORS = {
  E115036: { content: 'citiPoint.redeemFailed_personalQuotaFull', left: { personalQuota: 0, allQuota: true } },
  E115034: { content: 'citiPoint.redeemFailed_eVoucherQuotaFull', left: { allQuota: false } },
} as const satisfies Record<string, { content: string; left: RemainingQuota }>;

const { dispatch } = AppStore;
const citiPointState = () => AppStore.getState().citiPoint;

/** Asks the bank how much of the order can be paid with points. */
export function loadRedeemablePoints() {
  const { orderNumber } = citiPointState().orderInfo;
  if (orderNumber) dispatch(CitiPointActions.retrievePointInfo({ orderCode: orderNumber, fields: 'FULL' }));
}

/** Without an answer, or after a server error, the points may still have been taken. */
const isUnclear = (code: string) => /^(GENERAL|APP_response_5)/.test(code);

/**
 * Pays the amount with points. Once this has succeeded or failed, nothing more can be redeemed before the bank has been
 * asked again.
 */
export function redeemBankPoints(
  transactionAmount: number,
  onSuccess: (outcome: RouteParams['RedeemSuccess']) => void,
) {
  const { orderInfo, pointInfo } = citiPointState();
  const { orderNumber: orderCode } = orderInfo;
  const { targetAmount = Infinity, personalQuota } = pointInfo;
  if (!orderCode || !Object.keys(pointInfo).length) return;

  const redeemPoints = (remainingQuota: RemainingQuota, giveEVoucher?: true) =>
    dispatch(
      CitiPointActions.redeemPoints(
        { orderCode, transactionAmount, giveEVoucher },
        (redemption) => {
          dispatch(CitiPointActions.clearPointInfo());
          onSuccess({ ...redemption, ...remainingQuota, pwpFulfilled: transactionAmount >= targetAmount });
        },
        (code) => {
          if (giveEVoucher && code in VOUCHER_ERRORS)
            void confirmWithoutVoucher(VOUCHER_ERRORS[code as keyof typeof VOUCHER_ERRORS]);
          else handleFailure(code);
        },
      ),
    );
  const confirmWithoutVoucher = async ({ content, left }: (typeof VOUCHER_ERRORS)[keyof typeof VOUCHER_ERRORS]) => {
    const isAgreed = await askForConfirmation({
      title: I18n.t('citiPoint.pointRedeem_redeemAlertTitle'),
      content: I18n.t(content),
      okText: I18n.t('citiPoint.common_continueBtn'),
      cancelText: I18n.t('citiPoint.common_cancelBtn'),
    });
    if (isAgreed) redeemPoints(left);
  };
  redeemPoints({ personalQuota, allQuota: true }, true);
}

function handleFailure(code: string) {
  dispatch(CitiPointActions.clearPointInfo());
  alertError({
    content: isUnclear(code) ? I18n.t('citiPoint.pointRedeem_unclear') : mapHybrisErrorCodeToMessage(code),
    error_code: code,
    isPaymentAlert: true,
    confirmButton: loadRedeemablePoints,
  });
}
