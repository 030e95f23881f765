import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Image, type ImageProps } from '@/components/kit/image';
import { Division } from '@/components/kit/Lines';
import { Touchable } from '@/components/kit/Touchable';
import { Shimmer } from '@/components/loading/Shimmer';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { isAppliedBankOffer } from '@/store/bank-offers/bankOffers';
import type { RootState } from '@/store/reducers';
import { isAdditionalOrder } from '@/utils/cart/modes';
import { TestIds, testID } from '@/utils/testIds';
import { type BankOfferListProps, PopupBankOffer } from './PopupBankOffer';

interface Props extends BankOfferListProps {
  title: string;
  leftIcon: ImageProps['source'];
  isLoading?: boolean;
}

/** The bank offers, with a button to remove the chosen one. */
export function BankOfferListItem({ title, leftIcon, isLoading = false, ...list }: Props) {
  const isAdditional = useSelector(({ cart }: RootState) => isAdditionalOrder(cart.currentCart));
  const canReset = useSelector(isAppliedBankOffer);
  if (isAdditional) return <PopupBankOffer {...list} />;
  return (
    <View {...testID(TestIds.viewBankOfferList)}>
      {isLoading ? (
        <Shimmer height={20} />
      ) : (
        <>
          <View style={styles.header}>
            <Image source={leftIcon} style={styles.icon} />
            <Text style={styles.title}>{title}</Text>
            {canReset && (
              <Touchable
                {...testID(TestIds.checkoutButtonResetBankPromotion)}
                visibleSize={24}
                onPress={() => list.onRemoveBankOffer(() => undefined)}
              >
                <Text style={styles.reset}>{I18n.t('checkout$.resetBankPromotion')}</Text>
              </Touchable>
            )}
          </View>
          <PopupBankOffer {...list} />
        </>
      )}
      <Division />
    </View>
  );
}

const styles = StyleSheet.create({
  header: { minHeight: 56, flexDirection: 'row', alignItems: 'center', gap: 12 },
  icon: { width: 24, height: 24 },
  title: { ...textStyles.label, flex: 1 },
  reset: textStyles.link,
});
