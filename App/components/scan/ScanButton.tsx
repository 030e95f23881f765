import { useSelector } from 'react-redux';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RootState } from '@/store/reducers';

/** Opens the camera search, if the shop offers it. */
export function ScanButton() {
  const { singlePush } = useAppNavigation();
  const isOffered = useSelector(({ base }: RootState) =>
    ['IMAGE', 'RECEIPT', 'BARCODE'].some((what) => base.buConfig?.IMAGE_SEARCH?.[`IS_${what}_SEARCH_ENABLE`] === true),
  );
  if (!isOffered) return null;
  return (
    <Touchable
      accessibilityLabel={I18n.t('scan.title')}
      visibleSize={24}
      onPress={() => singlePush('Scan')}
      // Keeps its touch target off the button beside it, which clears the search.
      style={{ marginLeft: 8 }}
    >
      <Image source={Images.scan_barcode} color={palette.brand} style={{ width: 24, height: 24 }} />
    </Touchable>
  );
}
