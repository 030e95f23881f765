import { palette } from '@/components/theme';
import { Images } from '@/images';
import { FooterBar, FooterPanel, type FooterProps } from './FooterBar';

interface Props extends FooterProps {
  text: string;
  /** Shows a crossed-out cart before the text. */
  activeFlashSale?: boolean;
  /** Whether the text is about the delivery method, which the shopper can change. */
  isSeperatedDelivery?: boolean;
}

/** Footer that says why the product cannot be added to the cart. */
export const FooterGreyWording = ({ data, text, activeFlashSale, isSeperatedDelivery = false, style }: Props) => (
  <FooterBar data={data} style={style}>
    <FooterPanel
      text={text}
      icon={activeFlashSale ? Images.soldOutCart : undefined}
      color={isSeperatedDelivery ? palette.brand : palette.quietText}
      backgroundColor={isSeperatedDelivery ? palette.brandTint : palette.line}
    />
  </FooterBar>
);
