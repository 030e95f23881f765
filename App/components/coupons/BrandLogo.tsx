import { Image, type ImageProps } from '@/components/kit/image';
import { Images } from '@/images';

interface Props {
  size?: number;
  style?: ImageProps['style'];
}

/** The shop's logo with its Chinese name, for coupons and vouchers. */
export default function BrandLogo({ size = 22, style }: Props) {
  return <Image source={Images.larchmartChineseLogo} style={[{ width: size, height: size }, style]} />;
}
