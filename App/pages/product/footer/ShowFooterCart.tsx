import type { ComponentType, Ref } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { font } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { PickupStore } from '@/services/cart/records';
import type { GoodsDetail } from '@/services/product/records';
import { goodCardSize } from '@/utils/CardImageUrlHelpers';
import { slidesOf } from '../pictures/slides';
import type { Offer } from './adding';
import { chooseFooter, type Situation } from './chooseFooter';
import FooterCart, { type FooterHandle } from './FooterCart';
import FooterCartBrand from './FooterCartBrand';

interface NoticeProps {
  data: GoodsDetail;
  text: string;
}

/** Says why the product cannot be put into the cart. */
const FooterNotice = ({ data, text }: NoticeProps) => (
  <View style={styles.notice}>
    <FooterCartBrand brandData={data} defaultDetail={data} />
    <Text numberOfLines={2} style={styles.text}>
      {text}
    </Text>
  </View>
);

/** The footers of products that cannot be bought, by why they cannot. */
const notices: Record<'outOfStock' | 'notAvailable', ComponentType<{ data: GoodsDetail }>> = {
  outOfStock: ({ data }) => <FooterNotice data={data} text={I18n.t('goodsCard.outOfStock')} />,
  notAvailable: ({ data }) => <FooterNotice data={data} text={I18n.t('goodsDetail.notAvailable')} />,
};

interface Props extends Offer, Omit<Situation, 'isExpressDelivery'> {
  storePickUpInfo?: PickupStore | null;
  /** The stock level's status in small letters. */
  codeLowerCase?: string;
  ref?: Ref<FooterHandle>;
}

/** The foot of a product's page: the way into the cart, or why there is none. */
export function ShowFooterCart({ ref, codeLowerCase = '', ...props }: Props) {
  const navigation = useAppNavigation();
  const { data, isExpressDelivery = false, outOfStock, storePickUpInfo } = props;
  const choice = chooseFooter({ ...props, isExpressDelivery });
  if (choice.kind === 'cart') {
    const uri = goodCardSize(slidesOf(data.images)[0]?.url);
    return (
      <FooterCart
        {...props}
        ref={ref}
        disabled={outOfStock}
        imgSource={uri ? { uri } : Images.defaultProductImage}
        isExpressDelivery={isExpressDelivery}
      />
    );
  }
  if (choice.kind === 'wording') return <FooterNotice data={data} text={I18n.t(choice.text)} />;
  if (choice.kind === 'stores') {
    const productCode = data.itemCode ?? data.code;
    const open = () =>
      navigation.singlePush('AvailableStore', { productCode, codeLowerCase, cameFrom: 'PDP', storePickUpInfo });
    return (
      <View style={styles.stores}>
        <HalfRoundButton title={I18n.t(choice.title)} onPress={open} style={styles.storesButton} />
      </View>
    );
  }
  const Notice = notices[choice.kind];
  return <Notice data={data} />;
}

const styles = StyleSheet.create({
  notice: {
    flexDirection: 'row',
    height: 50,
    alignItems: 'center',
    paddingHorizontal: 20,
    borderTopLeftRadius: 35,
    borderTopRightRadius: 35,
    backgroundColor: '#E6E7E8',
  },
  text: { ...font('Roboto-Medium'), flex: 1, fontSize: 15, lineHeight: 19, textAlign: 'center', color: '#737373' },
  stores: { height: 50 },
  storesButton: { height: 50 },
});
