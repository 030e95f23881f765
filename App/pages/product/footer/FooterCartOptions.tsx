import { useImperativeHandle, useState, type Ref } from 'react';
import { withOnAddToCart, type AddToCartProps } from '@/components/cart/withOnAddToCart';
import { showTooMax } from '@/components/popup/alerts';
import type { NumberStepProps } from '@/components/stepper';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import { TestIds } from '@/utils/testIds';
import { maxQuantityOf } from './adding';
import { AddToCartIcon } from './AddToCartIcon';
import { CartOption, type Selection } from './CartOption';
import { FooterBar, FooterPanel, type FooterProps } from './FooterBar';
import type { FooterHandle } from './FooterCart';
import type { Options } from './options';

interface Props extends FooterProps {
  options: Options;
  /** Quantity in stock. */
  stockLevelQuantity?: number;
  disabled?: boolean;
  imgSource?: NumberStepProps['imgSource'];
  ref?: Ref<FooterHandle>;
}

function Footer(props: Props & AddToCartProps) {
  const { data, options, stockLevelQuantity, disabled = false, imgSource, style, ref, onAddToCart } = props;
  const [isOpen, setOpen] = useState(false);
  const [quantity, setQuantity] = useState<number>();
  /** The code of the colour or size that was added last. */
  const [chosen, setChosen] = useState('');
  const max = maxQuantityOf({ data, stockLevelQuantity });
  const openOptions = (pieces?: number) => {
    if (disabled) return;
    setQuantity(pieces);
    setOpen(true);
  };
  // A product with options needs a choice first, so adding opens the sheet.
  useImperativeHandle(ref, () => ({ add: openOptions }));

  const addSelection = ({ size, color = size, quantity: pieces }: Selection) => {
    setOpen(false);
    const itemCode = color?.code;
    if (!itemCode || pieces <= 0) return;
    setChosen(itemCode);
    const addQuantity = (count: number) => onAddToCart({ itemCode, quantity: count, comeFrom: 'PDP' });
    if (max !== undefined && pieces > max) showTooMax(() => max > 0 && addQuantity(max));
    else addQuantity(pieces);
  };
  return (
    <FooterBar data={data} style={style}>
      <FooterPanel
        id={TestIds.btnProductdetailFootercartoptionsTouchableOpacity1}
        text={I18n.t('cart$.addToCart')}
        color={palette.onDark}
        backgroundColor={palette.brand}
        disabled={disabled}
        onPress={() => openOptions()}
      >
        <AddToCartIcon itemCode={chosen} color={palette.onDark} />
      </FooterPanel>
      <CartOption
        show={isOpen}
        {...options}
        max={max}
        imgSource={imgSource}
        quantity={quantity}
        onOk={addSelection}
        onCancel={() => setOpen(false)}
      />
    </FooterBar>
  );
}

/** The footer that adds a product with colours or sizes to the cart. */
export const FooterCartOptions = withOnAddToCart<Props>(Footer);
