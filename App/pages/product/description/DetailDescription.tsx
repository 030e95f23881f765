import { memo, useMemo, useState } from 'react';
import { StyleSheet, Text, View, type ViewProps } from 'react-native';
import { useSelector } from 'react-redux';
import { ArrowDown, ArrowUp } from '@/components/icons';
import { Touchable } from '@/components/kit/Touchable';
import { font, palette, special, textStyles } from '@/components/theme';
import { usePaneWidth } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import type { GoodsDetail } from '@/services/product/records';
import type { RootState } from '@/store/reducers';
import { accessibleSettings, TestIds, testID } from '@/utils/testIds';
import { describeProduct, type Block } from './blocks';
import { DescriptionHtml } from './DescriptionHtml';

interface Props extends Pick<ViewProps, 'onLayout'> {
  data?: GoodsDetail;
  activeFlashSale?: boolean;
  /** The text stands in a sheet, which has its own corners. */
  isAdditional?: boolean;
}

const BESIDE = 60;
const nothing: GoodsDetail = {};

const Attribute = ({ block: { label, value, isRow }, width }: { block: Block; width: number }) =>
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

/** All that the shop has to say of a product. It opens at a tap, but in a flash sale there is no time for that. */
export default memo(function DetailDescription({
  data = nothing,
  activeFlashSale = false,
  isAdditional = false,
  onLayout,
}: Props) {
  const width = Math.max(0, usePaneWidth() - BESIDE);
  const sisterChain = useSelector(({ base }: RootState) => base.flagshipStoreConfig?.halvardStoreCode);
  const blocks = useMemo(
    () => describeProduct(data, activeFlashSale, sisterChain),
    [data, activeFlashSale, sisterChain],
  );
  const [openedFor, setOpenedFor] = useState<string>();
  const isOpen = activeFlashSale || (openedFor !== undefined && openedFor === data.code);
  const Arrow = isOpen ? ArrowUp : ArrowDown;
  return (
    <View {...testID(TestIds.viewProductDes)} onLayout={onLayout} style={styles.section}>
      <Text role="heading" style={styles.title}>
        {I18n.t('goodsDetail.description')}
      </Text>
      <View style={styles.box}>
        <View style={[styles.text, !isAdditional && styles.rounded, !isOpen && styles.closed]}>
          {!!data.itemCode && (
            <Text style={styles.code}>
              {I18n.t('goodsDetail.productCode')} {data.itemCode}
            </Text>
          )}
          {blocks.map((block) => (
            <Attribute key={block.key} block={block} width={width} />
          ))}
        </View>
        {!activeFlashSale && (
          <Touchable
            {...testID(TestIds.btnDesExpand)}
            {...accessibleSettings(I18n.t('accessibility_expand_button'))}
            aria-expanded={isOpen}
            onPress={() => setOpenedFor(isOpen ? undefined : data.code)}
            style={styles.arrow}
          >
            <Arrow thin color={special.product.unfold} />
          </Touchable>
        )}
      </View>
    </View>
  );
});

const DASHES = { borderTopWidth: 1, borderStyle: 'dashed', borderColor: special.product.dashes } as const;
const styles = StyleSheet.create({
  section: { padding: 15 },
  title: textStyles.heading,
  box: { marginTop: 10, borderRadius: 10, backgroundColor: palette.card },
  text: { paddingTop: 14, paddingHorizontal: 15, paddingBottom: 10, overflow: 'hidden' },
  rounded: { borderRadius: 10 },
  closed: { maxHeight: 320 },
  code: { ...textStyles.caption, marginBottom: 10, color: palette.faded },
  block: { marginBottom: 10 },
  label: { ...textStyles.label, ...font('Roboto-Bold'), paddingVertical: 5, color: special.product.factName },
  row: { ...DASHES, flexDirection: 'row', gap: 10, paddingVertical: 10 },
  rowLabel: { ...textStyles.body, flex: 2 },
  rowValue: { flex: 3, alignItems: 'flex-end' },
  arrow: { ...DASHES, height: 44, alignItems: 'center', justifyContent: 'center' },
});
