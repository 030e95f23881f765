import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { UxcamEvents } from '@/analytics/uxcam/UxcamEvents';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { font, palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RootState } from '@/store/reducers';
import { isCC } from '@/utils/cart/modes';
import { TestIds, testID } from '@/utils/testIds';
import { alertRemovalFailed, dismissRemovedEntries, fullyRemovedEntries } from './removed';
import { confirmRemoval, RemovedProduct, reportRemoval } from './RemovedProduct';

/** Highlights the text between two `{R1}` markers. */
const HighlightedText = ({ text }: { text: string }) => (
  <Text style={styles.advice}>
    {text.split('{R1}').map((part, index) => (
      <Text key={part} style={index % 2 === 1 && styles.strong}>
        {part}
      </Text>
    ))}
  </Text>
);

/** Lists the products that don't fit the cart's delivery, with ways to solve that. */
export function AdjustMyCCSCart({ showDelivery }: { showDelivery: () => void }) {
  const removedEntries = useSelector(({ cart }: RootState) => cart.currentCart.removedEntries);
  const isCNC = useSelector(({ cart }: RootState) => isCC(cart.currentCart));
  const fullyRemoved = fullyRemovedEntries(removedEntries);
  if (!fullyRemoved.length) return null;

  const removeAll = () => {
    fullyRemoved.forEach(reportRemoval);
    dismissRemovedEntries(null, () => {}, alertRemovalFailed);
  };
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <Image source={Images.cartErrorWarning} style={styles.icon} />
        <View style={styles.texts}>
          <Text role="heading" style={styles.title}>
            {`${fullyRemoved.length} ${I18n.t('ccs.oos.warning')}`}
          </Text>
          <Text style={styles.note}>{I18n.t('ccs.oos.noStockForDelivery')}</Text>
        </View>
        <Touchable
          visibleSize={20}
          onPress={() => {
            UxcamEvents.oosDeleteAllEvent();
            void confirmRemoval('all.', removeAll);
          }}
        >
          <Text style={styles.link}>{I18n.t('ccs.oos.deleteAll')}</Text>
        </Touchable>
      </View>
      <View style={styles.other}>
        <HighlightedText
          text={I18n.t(isCNC ? 'ccs.oos.tryAnotherDeliveryMethodCNC' : 'ccs.oos.tryAnotherDeliveryMethod')}
        />
        <Touchable
          {...testID(TestIds.btnCcscartlistAdjustmyccscartTouchableOpacity1)}
          accessibilityLabel={I18n.t('ccs.changeDelivery')}
          visibleSize={32}
          onPress={() => {
            UxcamEvents.oosChangeDeliveryMethodEvent();
            showDelivery();
          }}
          style={styles.change}
        >
          <Text style={styles.label}>{I18n.t('ccs.oos.change')}</Text>
        </Touchable>
      </View>
      {fullyRemoved.map((entry, index) => (
        <RemovedProduct key={`${entry.product?.code}-${entry.freegift}`} entry={entry} index={index} isCNC={isCNC} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { paddingTop: 14, paddingHorizontal: 14, borderRadius: 12, backgroundColor: palette.card },
  head: { flexDirection: 'row', alignItems: 'flex-start', gap: 10 },
  icon: { width: 28, height: 28 },
  texts: { flex: 1 },
  title: textStyles.subheading,
  note: textStyles.caption,
  link: textStyles.link,
  other: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginVertical: 12,
    padding: 10,
    borderRadius: 8,
    backgroundColor: palette.accentTint,
  },
  advice: { ...textStyles.body, flex: 1 },
  strong: font('Roboto-Bold'),
  change: {
    height: 32,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 16,
    backgroundColor: palette.brand,
  },
  label: { ...textStyles.tag, color: palette.onDark },
});
