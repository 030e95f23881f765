import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { FieldFrame, withoutAsterisk } from '@/components/form-kit/FieldFrame';
import { Image, WkImage } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { Images } from '@/images';
import type { OrderEntry } from '@/services/orders/records';
import type { RootState } from '@/store/reducers';
import { cartEntryData } from '@/utils/cart/products';
import { TestIds, testID } from '@/utils/testIds';
import { useFieldValidation, type ValidationProps } from './useFieldValidation';

interface Props extends ValidationProps {
  label: string;
  /** The codes of the chosen products, joined by commas, in the order in which they were chosen. */
  value: string;
  onChange: (codes: string) => void;
  /** Shows the products without letting the shopper choose. */
  inapplicable?: boolean;
}

const codeOf = ({ product }: OrderEntry) => product?.baseProduct ?? product?.code ?? '';

/** Multiple choice from the products of the order that was viewed last. */
export function SelectiveProduct({ label, value, onChange, inapplicable = false, ...checked }: Props) {
  const entries = useSelector(({ order }: RootState) => order.orderDetail.entries) ?? [];
  const { shown } = useFieldValidation({ value, name: label }, checked);
  const chosen = value.split(',').filter(Boolean);
  return (
    <FieldFrame label={label} error={shown} isBare>
      <View role="group" accessibilityLabel={withoutAsterisk(label)} style={styles.list}>
        {entries.map((entry) => {
          const { product } = entry;
          const code = codeOf(entry);
          const isChosen = chosen.includes(code);
          const name = [product?.zuduBrandName, product?.name].filter(Boolean).join(' ');
          return (
            <Touchable
              {...testID(
                isChosen
                  ? TestIds.commonK7SelectiveProductButtonCheckboxOn
                  : TestIds.commonK7SelectiveProductButtonCheckboxOff,
              )}
              key={entry.entryNumber ?? code}
              role="checkbox"
              aria-checked={isChosen}
              accessibilityLabel={name}
              disabled={inapplicable}
              onPress={() => onChange((isChosen ? chosen.filter((other) => other !== code) : [...chosen, code]).join())}
              style={styles.row}
            >
              {!inapplicable && (
                <Image source={isChosen ? Images.checkBoxOn : Images.checkBoxOff} style={styles.mark} />
              )}
              <WkImage url={cartEntryData(product, 'image')} width={PICTURE_SIZE} height={PICTURE_SIZE} />
              <View style={styles.texts}>
                <Text {...testID(TestIds.commonK7SelectiveProductTextBrandName)} style={textStyles.body}>
                  {name}
                </Text>
                <Text {...testID(TestIds.commonK7SelectiveProductTextUnit)} style={textStyles.caption}>
                  {product?.contentSizeUnit}
                </Text>
              </View>
            </Touchable>
          );
        })}
      </View>
    </FieldFrame>
  );
}

const PICTURE_SIZE = 72;

const styles = StyleSheet.create({
  list: { gap: 8, marginTop: 4 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 8,
    borderRadius: 8,
    backgroundColor: palette.fill,
  },
  mark: { width: 20, height: 20 },
  texts: { flex: 1, gap: 4 },
});
