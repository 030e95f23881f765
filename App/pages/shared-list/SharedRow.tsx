import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { font } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { mediaUrl } from '@/utils/cart/products';
import type { SharedItem } from './readShared';

export const SharedRow = ({ picture, name, size, price, quantity, isOutOfStock }: SharedItem) => (
  <View style={styles.row}>
    <View>
      <Image
        source={picture ? { uri: mediaUrl(picture) } : Images.defaultProductImage}
        defaultSource={Images.defaultProductImage}
        resizeMode="contain"
        style={styles.picture}
      />
      {isOutOfStock && <Text style={styles.gone}>{I18n.t('goodsCard.outOfStock')}</Text>}
    </View>
    <View style={styles.texts}>
      <Text numberOfLines={2} style={styles.name}>
        {name}
      </Text>
      <Text style={styles.small}>{[size, quantity && `× ${quantity}`].filter(Boolean).join('  ')}</Text>
    </View>
    <Text style={styles.price}>{price.replace('HK', '')}</Text>
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 12,
    borderTopWidth: 1,
    borderColor: '#E6E7E8',
  },
  picture: { width: 72, height: 72, borderRadius: 8 },
  gone: {
    ...font('Roboto-Medium'),
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    fontSize: 11,
    lineHeight: 18,
    textAlign: 'center',
    color: '#3E3E3E',
    backgroundColor: '#E6E7E8',
  },
  texts: { flex: 1, gap: 4 },
  name: { ...font('Roboto-Regular'), fontSize: 14, lineHeight: 19, color: '#3E3E3E' },
  small: { ...font('Roboto-Regular'), fontSize: 12, lineHeight: 16, color: '#737373' },
  price: { ...font('Roboto-Medium'), fontSize: 16, color: '#FD2500' },
});
