import { LineTitleLine } from '@/components/kit/Lines';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';

/** The heading of products that are suggested when there is nothing else to show. */
export const SuggestionsTitle = () => (
  <LineTitleLine
    title={I18n.t(
      FeatureFlags.enableSearchSpeckCheckingFirst() ? 'goodsDetail.othersSearching' : 'goodsDetail.youMayAlsoLike',
    )}
  />
);
