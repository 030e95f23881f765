/*
 * Shows a voucher's terms as a collapsible section, or nothing when they are empty. The flash sale
 * flag decides on the source of the text, the title and the initial state together.
 */
import type { ViewProps } from 'react-native';
import { I18n } from '@/i18n';
import type { VirtualProductTerms } from '@/services/product/pageRecords';
import { TestIds } from '@/utils/testIds';
import { CollapsibleSection } from './CollapsibleSection';

interface Props extends Pick<ViewProps, 'onLayout'> {
  virtualProductTNCs?: readonly VirtualProductTerms[];
  activeFlashSale?: boolean;
}

/** A voucher's terms. Those of a flash sale differ, so they are expanded from the start. */
export default function DetailTnC({ virtualProductTNCs = [], activeFlashSale = false, onLayout }: Props) {
  // A flash sale joins the texts of the entries in order, and a missing one adds nothing: "A",
  // undefined and "B" give "AB". Otherwise only the last entry counts.
  const html = activeFlashSale
    ? virtualProductTNCs.map(({ flashSaleTnC = '' }) => flashSaleTnC).join('')
    : virtualProductTNCs.at(-1)?.tnC;
  if (!html) return null;
  return (
    <CollapsibleSection
      title={I18n.t(activeFlashSale ? 'goodsDetail.deliveryInfo' : 'goodsDetail.tnC')}
      html={html}
      isOpen={activeFlashSale}
      id={TestIds.btnProductdetailDetailtncTouchableOpacity1}
      onLayout={onLayout}
    />
  );
}
