/*
 * Shows e-vouchers in two ways: `vouchers` as a full list with titles and remarks, and `voucher`
 * as a single one before or after it is earned. A voucher is just a set of message codes, and its
 * texts and picture URL are looked up in the message catalog on render. A picture without a URL is
 * left out.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import AppStore from '@/store/AppStore';

/**
 * For example, "NEW" gives the title code `CITI_NEW_REDEEM_TITLE`.
 */
const messagesOf = (kind: 'NEW' | 'ALL') => ({
  title: `CITI_${kind}_REDEEM_TITLE`,
  content: `CITI_${kind}_REDEEM_CONTENT`,
  image: `CITI_${kind}_REDEEM_IMAGE`,
  remarks: `CITI_${kind}_REDEEM_REMARKS`,
});
type Voucher = ReturnType<typeof messagesOf>;

/** Message codes of the e-vouchers that points can earn, the smaller one first. */
export const VoucherArray = [messagesOf('NEW'), messagesOf('ALL')] as const;

/** Whether the bank gives e-vouchers at the moment. */
export const hasVoucherRewards = () =>
  AppStore.getState().base.buConfig?.CITI_PAY?.IS_CITI_EVOUCHER_REWARD_ENABLE === true;

const textOf = (code: string) => MessageCatalog.getMessage(code, true);

const Picture = ({ code }: { code: string }) => {
  const uri = MessageCatalog.getMessage(code);
  return uri ? <Image source={{ uri }} resizeMode="contain" style={styles.picture} /> : null;
};

/** Highlights the voucher's value. */
function Content({ children }: { children: string }) {
  // Finds the first number, with an optional currency before it and plus sign after it. "Get a
  // HK$1,000 voucher" gives "HK$1,000", with "Get a " before it and " voucher" after it.
  const [amount = ''] = /(HK\$)?\d[\d,]*\+?/.exec(children) ?? [];
  // Without an amount the text stays whole, since splitting by an empty string would cut it into
  // characters. If the amount occurs again, the join below puts it back without the highlight.
  const [before, ...after] = amount ? children.split(amount) : [children];
  return (
    <Text style={styles.text}>
      {before}
      <Text style={styles.amount}>{amount}</Text>
      {after.join(amount)}
    </Text>
  );
}

interface Props {
  vouchers?: readonly Voucher[];
  /**
   * Independent of `vouchers`: if both are given, both are shown.
   */
  voucher?: Voucher;
  /** The voucher has been earned. */
  redeemSuccess?: boolean;
}

/**
 * `redeemSuccess` affects just the single voucher, replacing the text above its picture with a
 * line below it. In the list, the title code is the key, so a voucher must not appear twice.
 */
export const CitiVoucher = ({ vouchers = [], voucher, redeemSuccess = false }: Props) => (
  <>
    {vouchers.map(({ title, content, image, remarks }) => (
      <View key={title} style={styles.voucher}>
        <Text style={styles.title}>{textOf(title)}</Text>
        <Text style={styles.text}>{textOf(content)}</Text>
        <Picture code={image} />
        <Text style={styles.remarks}>{textOf(remarks)}</Text>
      </View>
    ))}
    {voucher && (
      <View style={styles.voucher}>
        {!redeemSuccess && <Content>{textOf(voucher.content)}</Content>}
        <Picture code={voucher.image} />
        {redeemSuccess && <Text style={styles.text}>{I18n.t('citiPoint.redeemSuccess_eVoucher')}</Text>}
      </View>
    )}
  </>
);

const styles = StyleSheet.create({
  voucher: { alignItems: 'center', gap: 8 },
  title: { ...textStyles.label, textAlign: 'center', textDecorationLine: 'underline' },
  text: { ...textStyles.body, textAlign: 'center' },
  amount: { ...textStyles.subheading, color: palette.brand },
  picture: { width: 240, height: 90 },
  remarks: { ...textStyles.caption, textAlign: 'center' },
});
