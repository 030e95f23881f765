import { memo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { DefaultTag } from '@/components/delivery/DefaultTag';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { SavedCardRecord } from '@/services/account/records';
import AccountActions from '@/store/account/slice';
import AppStore from '@/store/AppStore';
import { TestIds, testID } from '@/utils/testIds';
import { maskedNumber } from './maskedNumber';

const { dispatch } = AppStore;

/** A saved card, which can be made the default or removed. */
export const CardItem = memo(({ item }: { item: SavedCardRecord }) => {
  const { id = '', cardNumber, defaultPayment, expired } = item;
  const number = maskedNumber(cardNumber);
  return (
    <View {...testID(TestIds.viewCreditCard)} style={styles.card}>
      <Image source={Images.visaMasterCard} resizeMode="contain" style={[styles.face, expired && styles.expired]} />
      <View style={styles.facts}>
        <Text {...testID(TestIds.txtCardNumber)} style={[styles.number, expired && styles.expired]}>
          {number}
        </Text>
        {defaultPayment && <DefaultTag />}
        {expired && <Text style={styles.fault}>{I18n.t('myAccount.cardExpired')}</Text>}
        {!defaultPayment && !expired && (
          <Touchable
            {...testID(TestIds.creditCardButtonChangeDefaultCard)}
            accessibilityLabel={`${I18n.t('myAccount.setDefaultCard')}, ${number}`}
            visibleSize={20}
            onPress={() => void dispatch(AccountActions.changeDefaultCreditCard({ cardId: id }))}
            style={styles.choose}
          >
            <Text style={styles.link}>{I18n.t('myAccount.setDefaultCard')}</Text>
          </Touchable>
        )}
      </View>
      <Touchable
        {...testID(TestIds.creditCardButtonRemoveCard)}
        accessibilityLabel={I18n.t('payment.removeCard', { number })}
        onPress={() => void dispatch(AccountActions.removeCredit(id))}
        style={styles.remove}
      >
        <Image source={Images.trashBinIcon} style={styles.bin} />
      </Touchable>
    </View>
  );
});

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 16,
    borderRadius: 12,
    backgroundColor: palette.card,
  },
  face: { width: 44, height: 30 },
  expired: { opacity: 0.5 },
  facts: { flex: 1, gap: 6 },
  number: textStyles.subheading,
  fault: { ...textStyles.caption, color: palette.alert },
  choose: { alignSelf: 'flex-start' },
  link: textStyles.link,
  remove: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  bin: { width: 24, height: 24 },
});
