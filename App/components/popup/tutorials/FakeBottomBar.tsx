/*
 * Draws the tabs from mainTabs, so that labels, icons and order follow that list. The tabs are
 * plain views without press handlers, so they lead nowhere.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Image } from '@/components/kit/image/Image';
import { mainTabs } from '@/components/shell/mainTabs';
import { palette, featureColors, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';

/** An imitation of the app's tab bar, with the lists tab highlighted. */
export function FakeBottomBar() {
  // A bottom inset of 34 gives a padding of 34; an inset of 0 still leaves 3.
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.bar, { paddingBottom: Math.max(3, bottom) }]}>
      {Object.entries(mainTabs).map(([name, { label, icon }]) => {
        // The name has to match a key of mainTabs, or no tab is highlighted.
        const color = name === 'MyList' ? palette.brand : featureColors.tabs.other;
        return (
          <View key={name} style={styles.tab}>
            <Image source={icon} color={color} style={styles.icon} />
            <Text style={[styles.label, { color }]}>{I18n.t(label)}</Text>
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    bottom: 0,
    left: 0,
    right: 0,
    flexDirection: 'row',
    paddingTop: 8,
    borderTopLeftRadius: 30,
    borderTopRightRadius: 30,
    backgroundColor: palette.card,
  },
  tab: { flex: 1, alignItems: 'center' },
  icon: { width: 30, height: 30 },
  label: textStyles.badge,
});
