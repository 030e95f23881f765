/*
 * Stacks a fixed-size picture over its translated caption, centred in the space that the parent
 * gives it.
 */
import { StyleSheet, View } from 'react-native';
import { Image } from '@/components/kit/image/Image';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { Caption } from './Caption';

/** How a product gets into a shopping list. */
export const MyListPicture = () => (
  <View style={styles.centre}>
    <Image source={Images.promoStep3} resizeMode="contain" style={styles.picture} />
    <Caption style={styles.caption}>{I18n.t('tutorial.heart')}</Caption>
  </View>
);

/**
 * The bottom padding of 20 moves the centred group up by 10.
 */
const styles = StyleSheet.create({
  centre: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingBottom: 20 },
  picture: { width: 260, height: 168 },
  caption: { maxWidth: 300, marginTop: 16, textAlign: 'center' },
});
