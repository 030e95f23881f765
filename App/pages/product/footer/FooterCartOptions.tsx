import { useImperativeHandle, useState, type Ref } from 'react';
import { StyleSheet, Text } from 'react-native';
import { withOnAddToCart, type OnAddToCart } from '@/components/cart/withOnAddToCart';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import type { NumberStepProps } from '@/components/stepper';
import { font } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { showTooMax } from '@/utils/cart/tooMax';
import { TestIds, testID } from '@/utils/testIds';
import { maximumOf } from './adding';
import { CartOption, type Selection } from './CartOption';
import { FooterBar, type FooterProps } from './FooterBar';
import type { FooterHandle } from './FooterCart';
import type { Options } from './options';

interface Props extends FooterProps {
  options: Options;
  /** Pieces that can be had now. */
  stockLevelQuantity?: number;
  disabled?: boolean;
  imgSource?: NumberStepProps['imgSource'];
  ref?: Ref<FooterHandle>;
}

function Footer(props: Props & OnAddToCart) {
  const { data, options, stockLevelQuantity, disabled = false, imgSource, style, ref, onAddToCart } = props;
  const [isOpen, setOpen] = useState(false);
  const [quantity, setQuantity] = useState<number>();
  const max = maximumOf({ data, stockLevelQuantity });
  const open = (pieces?: number) => {
    if (disabled) return;
    setQuantity(pieces);
    setOpen(true);
  };
  // Whoever wants so many pieces has yet to say of which kind.
  useImperativeHandle(ref, () => ({ add: open }));

  const add = ({ option, quantity: pieces }: Selection) => {
    setOpen(false);
    const itemCode = option?.code;
    if (!itemCode || pieces <= 0) return;
    const put = (count: number) => onAddToCart({ itemCode, quantity: count, comeFrom: 'PDP' });
    if (max !== undefined && pieces > max) showTooMax(() => max > 0 && put(max));
    else put(pieces);
  };
  return (
    <FooterBar data={data} style={style}>
      <Touchable
        {...testID(TestIds.btnProductdetailFootercartoptionsTouchableOpacity1)}
        disabled={disabled}
        onPress={() => open()}
        style={[styles.button, disabled && styles.off]}
      >
        <Image source={Images.cartEmpty} color="white" style={styles.icon} />
        <Text style={styles.label}>{I18n.t('cart$.addToCart')}</Text>
      </Touchable>
      <CartOption
        show={isOpen}
        options={options}
        max={max}
        imgSource={imgSource}
        quantity={quantity}
        onOk={add}
        onCancel={() => setOpen(false)}
      />
    </FooterBar>
  );
}

/** Where a product with colours or sizes is put into the cart. */
export const FooterCartOptions = withOnAddToCart<Props>(Footer);

const styles = StyleSheet.create({
  button: {
    flex: 3,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderTopRightRadius: 35,
    backgroundColor: '#3F5AB5',
  },
  off: { opacity: 0.5 },
  icon: { width: 24, height: 24 },
  label: { ...font('Roboto-Medium'), fontSize: 16, color: 'white' },
});
