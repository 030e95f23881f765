/*
 * Shows the how-to-use HTML of a voucher as a collapsible section, or nothing when there is none.
 */
import type { ViewProps } from 'react-native';
import { I18n } from '@/i18n';
import type { VirtualProductTerms } from '@/services/product/pageRecords';
import { TestIds } from '@/utils/testIds';
import { CollapsibleSection } from './CollapsibleSection';

interface Props extends Pick<ViewProps, 'onLayout'> {
  virtualProductTNCs?: readonly VirtualProductTerms[];
}

/** Instructions for using a voucher. */
export default function DetailHowToUse({ virtualProductTNCs = [], onLayout }: Props) {
  // Only the last entry counts, even if an earlier one has a text. `at(-1)` gives undefined for an
  // empty list, which ends in null below.
  const html = virtualProductTNCs.at(-1)?.howToUse;
  return html ? (
    <CollapsibleSection
      title={I18n.t('goodsDetail.howToUse')}
      html={html}
      id={TestIds.btnProductdetailDetailhowtouseTouchableOpacity1}
      onLayout={onLayout}
    />
  ) : null;
}
