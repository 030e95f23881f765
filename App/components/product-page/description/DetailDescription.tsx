import { memo, useMemo } from 'react';
import { StyleSheet, Text, View, type ViewProps } from 'react-native';
import { useSelector } from 'react-redux';
import { font, palette, featureColors, textStyles } from '@/components/theme';
import { isDualPaneLayout, usePaneWidth } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import type { GoodsDetail } from '@/services/product/records';
import type { RootState } from '@/store/reducers';
import { TestIds, testID } from '@/utils/testIds';
import { CollapsibleText } from '../CollapsibleText';
import { descriptionBlocksOf, type DescriptionBlock } from './blocks';
import { DescriptionHtml } from './DescriptionHtml';

interface Props extends Pick<ViewProps, 'onLayout'> {
  data?: GoodsDetail;
  activeFlashSale?: boolean;
  /** The text is in a bottom sheet, which has its own corners. */
  isAdditional?: boolean;
}

const SPACE_BESIDE = 60;
const noProduct: GoodsDetail = {};

const Attribute = ({ block: { label, value, isRow }, width }: { block: DescriptionBlock; width: number }) =>
  isRow ? (
    <View style={styles.row}>
      <Text style={styles.rowLabel}>{label}</Text>
      <View style={styles.rowValue}>
        <DescriptionHtml value={value} width={width * 0.6} />
      </View>
    </View>
  ) : (
    <View style={styles.block}>
      {!!label && (
        <Text role="heading" style={styles.label}>
          {label}
        </Text>
      )}
      <DescriptionHtml value={value} width={width} />
    </View>
  );

/** A product's full description. It starts folded, except in a flash sale, when there is no time to unfold it. */
export default memo(function DetailDescription({
  data = noProduct,
  activeFlashSale = false,
  isAdditional = false,
  onLayout,
}: Props) {
  const pane = usePaneWidth();
  const hasColumns = isDualPaneLayout(pane);
  const width = Math.max(0, pane - SPACE_BESIDE) / (hasColumns ? 2 : 1);
  const sisterChain = useSelector(({ base }: RootState) => base.flagshipStoreConfig?.halvardStoreCode);
  const blocks = useMemo(
    () => descriptionBlocksOf(data, activeFlashSale, sisterChain),
    [data, activeFlashSale, sisterChain],
  );
  return (
    <View {...testID(TestIds.viewProductDes)} onLayout={onLayout} style={styles.section}>
      <Text role="heading" style={styles.title}>
        {I18n.t('goodsDetail.description')}
      </Text>
      <View style={[styles.box, !isAdditional && styles.rounded]}>
        <CollapsibleText key={data.code} preview={320} isOpen={activeFlashSale} id={TestIds.btnDesExpand}>
          <View style={styles.text}>
            {!!data.itemCode && (
              <Text style={styles.code}>
                {I18n.t('goodsDetail.productCode')} {data.itemCode}
              </Text>
            )}
            <View style={hasColumns && styles.columns}>
              {blocks.map((block) => (
                <View key={block.key} style={hasColumns && styles.column}>
                  <Attribute block={block} width={width} />
                </View>
              ))}
            </View>
          </View>
        </CollapsibleText>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  section: { padding: 15 },
  title: textStyles.heading,
  box: { marginTop: 10, backgroundColor: palette.card },
  text: { paddingTop: 14, paddingHorizontal: 15, paddingBottom: 10 },
  rounded: { borderRadius: 10 },
  code: { ...textStyles.caption, marginBottom: 10 },
  columns: { flexDirection: 'row', flexWrap: 'wrap' },
  column: { width: '50%', paddingRight: 15 },
  block: { marginBottom: 10 },
  label: { ...textStyles.label, ...font('Roboto-Bold'), paddingVertical: 5, color: featureColors.product.factName },
  row: {
    flexDirection: 'row',
    gap: 10,
    paddingVertical: 10,
    borderTopWidth: 1,
    borderStyle: 'dashed',
    borderColor: featureColors.product.dashes,
  },
  rowLabel: { ...textStyles.body, flex: 2 },
  rowValue: { flex: 3, alignItems: 'flex-end' },
});
