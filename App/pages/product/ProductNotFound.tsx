import { Notice } from '@/components/kit/Notice';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';

/** Shown instead of a product that the shop does not have, or no longer has. */
export const ProductNotFound = ({ goBack }: { goBack: () => void }) => (
  <Notice
    image={Images.unavailableProductImageEN}
    title={I18n.t('goodsDetail.unknownProduct')}
    onPress={goBack}
    label={I18n.t('goodsDetail.offlineProductGoBack')}
    style={{ backgroundColor: palette.card }}
  />
);
