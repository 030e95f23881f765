import type { ComponentProps } from 'react';
import { StyleSheet, Text } from 'react-native';
import { CardLogos } from '@/components/payment/CardLogos';
import { textStyles } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { I18n } from '@/i18n';
import { BankOffersRow, CheckoutOffers } from '@/pages/checkout/offers/CheckoutOffers';
import { TestIds, testID } from '@/utils/testIds';
import { BillingAddress } from '../sections/BillingAddress';
import { removeBankOffer } from './removeBankOffer';

interface Props extends Omit<ComponentProps<typeof CheckoutOffers>, 'onRemoveBankOffer'> {
  isAdditional: boolean;
}

/** The billing address and the offers for the order. Additions to an order can only have bank offers. */
export function PaymentOffers({ isAdditional, ...offers }: Props) {
  const isExpress = useIsExpress();
  return (
    <>
      <Text role="heading" {...testID(TestIds.txtPaymentTitle)} style={styles.title}>
        {I18n.t('checkout$.paymentTitle')}
      </Text>
      {!isAdditional && !isExpress && <BillingAddress />}
      {isAdditional ? (
        <BankOffersRow onRemoveBankOffer={removeBankOffer} />
      ) : (
        <CheckoutOffers {...offers} onRemoveBankOffer={removeBankOffer} />
      )}
      <CardLogos />
    </>
  );
}

const styles = StyleSheet.create({ title: { ...textStyles.heading, paddingVertical: 10 } });
