import { StyleSheet, Text, View } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { font, palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { TestIds, testID } from '@/utils/testIds';

const titles = ['order.eShopOrderTitle', 'order.physicalStoreOrderTitle'] as const;

interface Props {
  index: number;
  onSelect: (index: number) => void;
}

export const OrderHistoryTabs = ({ index, onSelect }: Props) => (
  <View role="tablist" style={styles.bar}>
    {titles.map((title, tab) => (
      <Touchable
        key={title}
        {...testID(TestIds.btnCartTabBar)}
        role="tab"
        aria-selected={tab === index}
        onPress={() => onSelect(tab)}
        style={[styles.tab, tab === index && styles.front]}
      >
        <Text maxFontSizeMultiplier={1.4} style={[styles.title, tab === index && styles.frontTitle]}>
          {I18n.t(title)}
        </Text>
      </Touchable>
    ))}
  </View>
);

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', backgroundColor: palette.brand },
  tab: {
    flex: 1,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderBottomWidth: 4,
    borderColor: palette.brand,
  },
  front: { borderColor: palette.accent },
  title: { ...textStyles.subheading, ...font('Roboto-Bold'), color: palette.onDark },
  frontTitle: { color: palette.accent },
});
