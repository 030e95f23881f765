/*
 * Turns a store's badge into a centred row of coloured tags. tagsOf picks text, icon and colour
 * for each condition that the badge states, and StoreTags draws the result, using the text as the
 * key. A missing badge counts as an empty one and gives a row without tags.
 */
import { Image } from 'expo-image';
import { StyleSheet, Text, View } from 'react-native';
import { palette, featureColors, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { Store } from '@/services/flagship/records';

const { tags } = featureColors.flagship;

/** 0 is a valid value, but an empty string is not. */
const hasValue = (value: unknown) => value !== undefined && value !== '';

/**
 * A supplier with threshold 0 and delivery day 2 gets three tags: supplier store, free delivery
 * and delivery in 2 days. With day 0 the last one says today.
 */
function tagsOf({ retailChannel, freeDeliveryThreshold: fee, quickestDeliveryDay: days }: NonNullable<Store['badge']>) {
  // Every other channel that is set counts as a flagship store.
  const isSupplier = retailChannel === 'SHOP_DELIVERY';
  // Each entry is either a tag or false, in the order shown. The filter compares with false alone,
  // so !! is needed to turn an empty or missing channel into false.
  return [
    !!retailChannel && {
      text: I18n.t(`flagshipStore.storeTag.${isSupplier ? 'supplierStore' : 'flagshipStore'}`),
      icon: isSupplier ? Images.storeTagSupplier : Images.storeTagFlagship,
      colour: isSupplier ? tags.supplier : tags.flagship,
    },
    hasValue(fee) && {
      text: fee
        ? I18n.t('flagshipStore.storeTag.deliveryFee', { n: fee })
        : I18n.t('flagshipStore.storeTag.deliveryFeeFree'),
      icon: Images.storeTagDeliveryFee,
      colour: tags.fee,
    },
    hasValue(days) && {
      text: days
        ? I18n.t('flagshipStore.storeTag.deliveryDay', { n: days })
        : I18n.t('flagshipStore.storeTag.deliveryToday'),
      icon: Images.storeTagDeliveryDay,
      colour: tags.day,
    },
  ].filter((tag) => tag !== false);
}

/** Tags for the type of a store and its delivery conditions. */
export const StoreTags = ({ badge = {} }: Pick<Store, 'badge'>) => (
  <View style={styles.row}>
    {tagsOf(badge).map(({ text, icon, colour }) => (
      <View key={text} style={[styles.tag, { backgroundColor: colour }]}>
        <Image accessibilityLabel="" source={icon} tintColor={palette.onDark} style={styles.icon} />
        <Text style={styles.text}>{text}</Text>
      </View>
    ))}
  </View>
);

/**
 * Tags that don't fit on one line wrap onto the next, which is centred too.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 4 },
  tag: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 12,
  },
  icon: { width: 16, height: 16 },
  text: { ...textStyles.tag, color: palette.onDark },
});
