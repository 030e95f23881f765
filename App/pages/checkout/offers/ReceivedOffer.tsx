import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { ShadowCard } from '@/components/kit/ShadowCard';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n, type TextKey } from '@/i18n';
import type { ReceivedOfferLine, ReceivedOffers } from '@/services/cart/records';
import type { RootState } from '@/store/reducers';

/** The server sends translation keys for some of these. */
const translatedText = ({ desc = '' }: ReceivedOfferLine) => I18n.textOf(desc) || desc;
const plainText = ({ desc }: ReceivedOfferLine) => desc;
const valueOf = ({ value }: ReceivedOfferLine) => value;
const pointsOf = ({ value = '' }: ReceivedOfferLine) =>
  Number.isNaN(Number.parseFloat(value)) ? value : value + I18n.t('cart$.pts');

const KINDS: readonly [
  list: keyof ReceivedOffers,
  title: TextKey,
  name: typeof plainText,
  value: (line: ReceivedOfferLine) => string | undefined,
][] = [
  ['promotionList', 'cart$.promotion', plainText, valueOf],
  ['estampList', 'cart$.eStamp', plainText, valueOf],
  ['ecouponList', 'cart$.eCouponEVoucher', translatedText, valueOf],
  ['cashleafPointList', 'cart$.cashleafPoints', translatedText, pointsOf],
];

/** The benefits of a cart, grouped by kind. */
export const OfferBody = ({ info }: { info: ReceivedOffers }) =>
  KINDS.map(
    ([kind, title, name, value]) =>
      !!info[kind]?.length && (
        <ShadowCard key={kind} style={styles.card}>
          <Text role="heading" style={styles.title}>
            {I18n.t(title)}
          </Text>
          {info[kind].map((line, index) => (
            <View key={index} style={styles.line}>
              <Text style={styles.name}>{name(line)}</Text>
              <Text style={styles.value}>{value(line)}</Text>
            </View>
          ))}
        </ShadowCard>
      ),
  );

export default function ReceivedOffer() {
  const info = useSelector(({ cart }: RootState) => cart.multiCart);
  return (
    <View style={styles.page}>
      <PrimaryHeader title={I18n.t('cart$.receivedOffers')} extraComponent={<HeaderBackground type="lmtBlue" />} />
      <ScrollView style={styles.body} contentContainerStyle={styles.content}>
        <OfferBody info={info} />
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  body: { flex: 1, backgroundColor: palette.page },
  content: { ...centeredColumn, gap: 10, padding: 16 },
  card: { gap: 8, padding: 14 },
  title: { ...textStyles.label, paddingBottom: 8, borderBottomWidth: 1, borderColor: palette.line },
  line: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  name: { ...textStyles.body, flexShrink: 1, color: palette.quietText },
  value: textStyles.body,
});
