import { K7_SCHEMA } from '../../App/config/schemas';
import type { Members } from '../account/members';
import type { Hosts } from '../app';
import { codes } from '../cart/data.json';
import { inLanguage, languageOf } from '../language';

/** Every member has all coupons and e-vouchers that the cart takes. */
export function coupons({ commerce }: Hosts, members: Members) {
  commerce.get(
    `${K7_SCHEMA}/users/:user/couponsVouchers`,
    members.only((c) =>
      c.json({
        vouchers: Object.entries(codes).map(([voucherCode, code]) => ({
          type: 'VOUCHER',
          ...(inLanguage(code, languageOf(c)) as object),
          voucherCode,
        })),
      }),
    ),
  );
}
