import { Image } from 'expo-image';
import { StyleSheet, Text, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSelector } from 'react-redux';
import { Touchable } from '@/components/kit/Touchable';
import { font, palette, textStyles } from '@/components/theme';
import { COLUMN_WIDTH, usePaneWidth } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RootState } from '@/store/reducers';
import { StoreMode } from '@/utils/flagship/storeQuery';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  selectedIndex: number;
  /** The previously selected tab, where the animation of the underline starts. */
  previSelectIndex: number;
  onTabPress: (index: number) => void;
  storeMode: number;
}

const TABS = ['overView', 'allProduct', 'about'] as const;

function useTabs(storeMode: number) {
  const isOff = useSelector(({ base }: RootState) => base.flagshipStoreConfig?.showAboutPage === 'false');
  const isBrand = storeMode === StoreMode.FlagshipStore;
  const textPrefix = isBrand ? 'flagshipStore' : 'sellerCenterStore';
  const tabs = TABS.map((name) => ({ icon: Images[name], label: I18n.t(`${textPrefix}.${name}`) }));
  if (isOff) return tabs.slice(0, 2);
  return isBrand ? tabs : [...tabs, { icon: Images.tnc, label: I18n.t('sellerCenterStore.tnc') }];
}

export function FlagshipStoreTabBar({ selectedIndex, previSelectIndex, onTabPress, storeMode }: Props) {
  const tabs = useTabs(storeMode);
  const bar = Math.min(usePaneWidth(), COLUMN_WIDTH);
  const line = tabs.length > 2 ? 65 : 156;
  const underlineTransform = (index: number) => [
    { translateX: (bar / tabs.length) * (Math.min(index, tabs.length - 1) + 0.5) - line / 2 },
  ];
  return (
    <View style={styles.ground}>
      <View role="tablist" style={[styles.bar, { width: bar }]}>
        {tabs.map(({ icon, label }, index) => {
          const isSelected = index === selectedIndex;
          return (
            <Touchable
              {...testID(TestIds.btnFlagshipstoreComponentsFlagshipstoretabbarPressable1)}
              key={label}
              role="tab"
              aria-selected={isSelected}
              onPress={() => onTabPress(index)}
              style={styles.tab}
            >
              <Image
                accessibilityLabel=""
                source={icon}
                tintColor={isSelected ? palette.brand : palette.quietText}
                style={styles.icon}
              />
              <Text numberOfLines={1} style={[styles.label, isSelected && styles.selected]}>
                {label}
              </Text>
            </Touchable>
          );
        })}
        <Animated.View
          style={[
            styles.line,
            { width: line, transform: underlineTransform(selectedIndex) },
            {
              animationName: {
                from: { transform: underlineTransform(previSelectIndex) },
                to: { transform: underlineTransform(selectedIndex) },
              },
              animationDuration: 300,
            },
          ]}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  ground: {
    alignItems: 'center',
    borderBottomWidth: 1,
    borderBottomColor: palette.line,
    backgroundColor: palette.card,
  },
  bar: { flexDirection: 'row', height: 72 },
  tab: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 2, outlineOffset: -2 },
  icon: { width: 32, height: 32 },
  label: textStyles.caption,
  selected: { ...font('Roboto-Medium'), color: palette.brand },
  line: {
    position: 'absolute',
    bottom: 0,
    left: 0,
    height: 3,
    borderTopLeftRadius: 3,
    borderTopRightRadius: 3,
    backgroundColor: palette.brand,
    pointerEvents: 'none',
  },
});
