import { StyleSheet, Text } from 'react-native';
import { LiveRegionView } from '@/components/kit/LiveRegion';
import { NetErrorButton } from '@/components/kit/NetErrorButton';
import { PaymentMethodSection } from '@/components/payment/PaymentMethodSection';
import { PaymentMethodSkeleton } from '@/components/payment/PaymentMethodSkeleton';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { CheckoutParams } from '@/navigation/params';
import { TitleBar } from '../TitleBar';
import type { useCheckoutInit } from '../useCheckoutInit';
import { removeBankOffer } from './removeBankOffer';

type Props = Pick<ReturnType<typeof useCheckoutInit>, 'state' | 'retry'> & Pick<CheckoutParams, 'parentOrderDetail'>;

/** The payment methods to choose from, with a retry if they fail to load. */
export function PaymentMethodList({ state, retry, parentOrderDetail }: Props) {
  if (state === 'failed')
    return (
      <LiveRegionView announcement={I18n.t('checkout$.loadFailed')}>
        <Text style={styles.failed}>{I18n.t('checkout$.loadFailed')}</Text>
        <NetErrorButton onPress={retry} isBelow />
      </LiveRegionView>
    );
  return (
    <>
      <TitleBar title={I18n.t('order.paymentMethod')} color={palette.text} fontSize={textStyles.subheading.fontSize} />
      {state === 'loading' ? (
        <PaymentMethodSkeleton />
      ) : (
        <PaymentMethodSection onRemoveBankOffer={removeBankOffer} parentOrderDetail={parentOrderDetail} />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  failed: { ...textStyles.body, paddingTop: 14, textAlign: 'center' },
});
