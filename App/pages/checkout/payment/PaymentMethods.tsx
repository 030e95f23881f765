import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { TitleBar } from '@/components/checkout/TitleBar';
import { IRadio } from '@/components/kit/IRadio';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import AppStore from '@/store/AppStore';
import CartActions from '@/store/cart/slice';
import type { RootState } from '@/store/reducers';
import { getPaymentMode } from '@/utils/cart/prices';

/** The ways to pay for this cart. */
export function PaymentMethods() {
  const { paymentMethodList, paymentModeList, payMode, currentCart } = useSelector((state: RootState) => state.cart);
  const chosen = payMode || getPaymentMode(currentCart);
  const accepted = paymentMethodList.filter(({ key }) =>
    paymentModeList?.some(({ code, dimmed }) => code === key && !dimmed),
  );
  return (
    <View>
      <TitleBar title={I18n.t('order.paymentMethod')} color={palette.text} fontSize={textStyles.subheading.fontSize} />
      {accepted.map(({ key = '', name }) => (
        <Touchable
          key={key}
          role="radio"
          aria-checked={key === chosen}
          onPress={() => AppStore.dispatch(CartActions.setPaymentMode(key))}
          style={styles.row}
        >
          <Text style={styles.name}>{name}</Text>
          <IRadio checked={key === chosen} />
        </Touchable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  name: textStyles.body,
});
