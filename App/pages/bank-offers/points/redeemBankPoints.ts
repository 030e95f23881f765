import { alertError, askForConfirmation } from '@/components/popup/alerts';
import { I18n } from '@/i18n';
import type { RouteParams } from '@/navigation/params';
import { mapHybrisErrorCodeToMessage } from '@/services/http/errorMessages';
import AppStore from '@/store/AppStore';
import CitiPointActions from '@/store/bank-offers/pointsSlice';

type Left = Pick<RouteParams['RedeemSuccess'], 'personalQuota' | 'allQuota'>;

/** Refusals about the e-voucher only, each with the remaining quota that it implies. */
const GIVEN_AWAY = {
  E115036: { content: 'citiPoint.redeemFailed_personalQuotaFull', left: { personalQuota: 0, allQuota: true } },
  E115034: { content: 'citiPoint.redeemFailed_eVoucherQuotaFull', left: { allQuota: false } },
} as const satisfies Record<string, { content: string; left: Left }>;

const { dispatch } = AppStore;
const state = () => AppStore.getState().citiPoint;

/** Asks the bank how much of the order can be paid with points. */
export function loadRedeemablePoints() {
  const { orderNumber } = state().orderInfo;
  if (orderNumber) dispatch(CitiPointActions.retrievePointInfo({ orderCode: orderNumber, fields: 'FULL' }));
}

/** Without an answer, or after a server error, the points may still have been taken. */
const isUnclear = (code: string) => /^(GENERAL|APP_response_5)/.test(code);

/**
 * Pays the amount with points. Once this has succeeded or failed, nothing more can be redeemed before the bank has been
 * asked again.
 */
export function redeemBankPoints(transactionAmount: number, succeed: (outcome: RouteParams['RedeemSuccess']) => void) {
  const { orderInfo, pointInfo } = state();
  const { orderNumber: orderCode } = orderInfo;
  const { targetAmount = Infinity, personalQuota } = pointInfo;
  if (!orderCode || !Object.keys(pointInfo).length) return;

  const send = (left: Left, giveEVoucher?: true) =>
    dispatch(
      CitiPointActions.redeemPoints(
        { orderCode, transactionAmount, giveEVoucher },
        (redemption) => {
          dispatch(CitiPointActions.clearPointInfo());
          succeed({ ...redemption, ...left, pwpFulfilled: transactionAmount >= targetAmount });
        },
        (given) => {
          const code = given.replace(/^APP_response_(?=E)/, '');
          if (giveEVoucher && code in GIVEN_AWAY) void askWithout(GIVEN_AWAY[code as keyof typeof GIVEN_AWAY]);
          else fail(code);
        },
      ),
    );
  const askWithout = async ({ content, left }: (typeof GIVEN_AWAY)[keyof typeof GIVEN_AWAY]) => {
    const isAgreed = await askForConfirmation({
      title: I18n.t('citiPoint.pointRedeem_redeemAlertTitle'),
      content: I18n.t(content),
      okText: I18n.t('citiPoint.common_continueBtn'),
      cancelText: I18n.t('citiPoint.common_cancelBtn'),
    });
    if (isAgreed) send(left);
  };
  send({ personalQuota, allQuota: true }, true);
}

function fail(code: string) {
  dispatch(CitiPointActions.clearPointInfo());
  alertError({
    content: isUnclear(code) ? I18n.t('citiPoint.pointRedeem_unclear') : mapHybrisErrorCodeToMessage(code),
    error_code: code,
    isAboutMoney: true,
    confirmButton: loadRedeemablePoints,
  });
}
