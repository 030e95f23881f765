import { useEffect } from 'react';
import { UxcamEventNames } from '@/analytics/uxcam/UxcamEventNames';
import { UxcamService } from '@/analytics/uxcam/UxcamService';

const { ECOUPON_DETAILS, ECOUPON_TNC, EVOUCHER_DETAILS, EVOUCHER_TNC } = UxcamEventNames;
const TAGS: Readonly<Record<string, readonly [details: string, terms: string] | undefined>> = {
  COUPON: [ECOUPON_DETAILS, ECOUPON_TNC],
  VOUCHER: [EVOUCHER_DETAILS, EVOUCHER_TNC],
};

/** Names the screen in session recordings: the details of a coupon or voucher, or its terms while they are open. */
export default function useSetUXCamScreenTag(type = '', hasTerms = false) {
  useEffect(() => {
    const [details, terms] = TAGS[type] ?? [];
    const tag = hasTerms ? terms : details;
    if (tag) UxcamService.setScreenTag(tag);
  }, [type, hasTerms]);
}
