/*
 * Renders the footer that `chooseFooter` picks from the props and the express setting. The kinds
 * are handled one after another: cart footers first, then wording, then the button that opens the
 * list of stores, until only the two kinds in `notices` are left. The ref reaches only the cart
 * footers, so a parent that holds it must expect it to be empty for the other kinds.
 */
import { memo, type ComponentType, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { slidesOf } from '@/components/product-page/pictures/slides';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { PickupStore } from '@/services/cart/records';
import type { GoodsDetail } from '@/services/product/records';
import { goodCardSize } from '@/utils/CardImageUrlHelpers';
import type { Offer } from './adding';
import { chooseFooter, type FooterConditions } from './chooseFooter';
import FooterCart, { type FooterHandle } from './FooterCart';
import { FooterCartOptions } from './FooterCartOptions';
import { FooterGreyWording } from './FooterGreyWording';
import { FooterNotAvailable } from './FooterNotAvailable';
import { FooterOutOfStock } from './FooterOutOfStock';
import { variantsOf } from './options';

/** The footers of products that cannot be bought, by reason. */
const notices: Record<'outOfStock' | 'notAvailable', ComponentType<{ data: GoodsDetail }>> = {
  outOfStock: FooterOutOfStock,
  notAvailable: FooterNotAvailable,
};

/**
 * Express mode is left out because the component reads it from a hook instead of receiving it.
 */
interface Props extends Offer, Omit<FooterConditions, 'isExpressDelivery'> {
  storePickUpInfo?: PickupStore | null;
  /** The status of the stock level in lower case. */
  codeLowerCase?: string;
  ref?: Ref<FooterHandle>;
}

/** The footer of a product's page: adds the product to the cart, or says why it cannot be added. */
export const ShowFooterCart = memo(({ ref, codeLowerCase = '', ...props }: Props) => {
  const navigation = useAppNavigation();
  const { data, outOfStock, storePickUpInfo } = props;
  const isExpressDelivery = useIsExpress();
  const choice = chooseFooter({ ...props, isExpressDelivery });
  if (choice.kind === 'cart') {
    const uri = goodCardSize(slidesOf(data.images)[0]?.url);
    const imgSource = uri ? { uri } : Images.defaultProductImage;
    const options = variantsOf(data);
    // Only products with a non-empty list of colours or sizes get the footer with options.
    // `disabled` is needed because a sold-out product can still get the cart, for instance one
    // that can be collected while no delivery method has been chosen.
    if (options)
      return <FooterCartOptions {...props} ref={ref} options={options} disabled={outOfStock} imgSource={imgSource} />;
    return <FooterCart {...props} ref={ref} disabled={outOfStock} imgSource={imgSource} />;
  }
  // The spread passes on the flags of the wording. `text` has to come after it, so that the
  // translated string replaces the key.
  if (choice.kind === 'wording') return <FooterGreyWording {...choice} data={data} text={I18n.t(choice.text)} />;
  if (choice.kind === 'stores') {
    const productCode = data.itemCode ?? data.code;
    const openStores = () =>
      navigation.singlePush('AvailableStore', { productCode, codeLowerCase, cameFrom: 'PDP', storePickUpInfo });
    return (
      <View style={styles.stores}>
        <HalfRoundButton title={I18n.t(choice.title)} onPress={openStores} style={styles.storesButton} />
      </View>
    );
  }
  // Only 'outOfStock' and 'notAvailable' can arrive here. A further kind in `FooterChoice` needs
  // its own branch above or an entry in `notices`.
  const Notice = notices[choice.kind];
  return <Notice data={data} />;
});

const styles = StyleSheet.create({
  stores: { height: 50 },
  storesButton: { minHeight: 50 },
});
