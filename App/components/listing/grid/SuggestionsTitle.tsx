import { LineTitleLine } from '@/components/kit/Lines';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';

/** The heading of suggestions that are shown when nothing was found. */
export const SuggestionsTitle = () => (
  <LineTitleLine
    title={I18n.t(
      FeatureFlags.enableSearchSpeckCheckingFirst() ? 'goodsDetail.othersSearching' : 'goodsDetail.youMayAlsoLike',
    )}
  />
);
