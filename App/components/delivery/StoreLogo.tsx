import { Image, type ImageProps } from '@/components/kit/image';
import { Images } from '@/images';

const { storeLarchmart, storeLarchmartDaily, storeLarchmartFresh } = Images;
const OWN_STORE = 'LARCHMART STORE';

/** The logos of the store formats. Map markers use the format's name, and lists that name with "STORE". */
const StoreLogoTable: Readonly<Record<string, ImageProps['source']>> = {
  LARCHMART: storeLarchmart,
  [OWN_STORE]: storeLarchmart,
  'LARCHMART DAILY': storeLarchmartDaily,
  'LARCHMART DAILY STORE': storeLarchmartDaily,
  'LARCHMART FRESH': storeLarchmartFresh,
  'LARCHMART FRESH STORE': storeLarchmartFresh,
};

interface Props extends Omit<ImageProps, 'source'> {
  /** The store's format. */
  logo?: string;
  isMarker?: boolean;
}

export function StoreLogo({ logo = 'LARCHMART', isMarker = true, ...image }: Props) {
  const name = isMarker || logo.endsWith('STORE') ? logo : `${logo} STORE`;
  return <Image {...image} source={StoreLogoTable[name] ?? StoreLogoTable[OWN_STORE]} />;
}
