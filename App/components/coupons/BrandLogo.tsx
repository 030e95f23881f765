import { Image, type ImageProps } from '@/components/kit/image';
import { Images } from '@/images';

interface Props {
  size?: number;
  style?: ImageProps['style'];
}

/** The shop's sign with its Chinese name, on coupons and vouchers. */
export default function BrandLogo({ size = 22, style }: Props) {
  return <Image source={Images.larchmartChineseLogo} style={[{ width: size, height: size }, style]} />;
}
