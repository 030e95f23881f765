import { Image } from 'expo-image';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { EventEmitter } from '@/utils/EventEmitter';
import { TestIds, testID } from '@/utils/testIds';
import { Notice } from './Notice';
import { Touchable } from './Touchable';

/** Either fills a page that has no other content, or is a small button in an empty area or below other content. */
type Place = { isPage?: boolean; isBelow?: never } | { isPage?: never; isBelow?: boolean };
type Props = Place & {
  style?: StyleProp<ViewStyle>;
  onPress?: () => void;
};

/** A retry button for content that failed to load. It also retries whatever else failed to load with `useAnswer`. */
export function NetErrorButton({ isPage = false, isBelow = false, style, onPress }: Props) {
  const handlePress = () => {
    onPress?.();
    EventEmitter.emit('TriedAgain');
  };
  // A retry on the maintenance page also retries this request.
  const tryAgain = useEffectEvent(handlePress);
  useEffect(() => {
    const listener = () => tryAgain();
    EventEmitter.on('ShopTriedAgain', listener);
    return () => EventEmitter.off('ShopTriedAgain', listener);
  }, []);
  if (isPage)
    return (
      <Notice
        image={Images.cartEmptyPlaceholder}
        title={I18n.t('pageLoadFailed')}
        isError
        label={I18n.t('tryAgain')}
        buttonName={I18n.t('categories.serverErr')}
        onPress={handlePress}
        style={style}
        ids={{ button: TestIds.btnCategoryComponentsNeterrorbuttonTouchableOpacity1 }}
      />
    );
  return (
    <View style={[styles.area, isBelow && styles.below, style]}>
      <Touchable
        {...testID(TestIds.btnCategoryComponentsNeterrorbuttonTouchableOpacity1)}
        visibleSize={HEIGHT}
        onPress={handlePress}
        style={styles.pill}
      >
        <Image accessibilityLabel="" source={Images.sync} tintColor={palette.active} style={styles.icon} />
        <Text style={styles.text}>{I18n.t('categories.serverErr')}</Text>
      </Touchable>
    </View>
  );
}

const HEIGHT = 32;

const styles = StyleSheet.create({
  area: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  below: { flex: 0, paddingTop: 50 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    height: HEIGHT,
    marginTop: -38,
    marginBottom: 30,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: palette.active,
    borderRadius: 16,
  },
  icon: { width: 16, height: 16, marginRight: 6 },
  text: { ...textStyles.brightTag, color: palette.active },
});
