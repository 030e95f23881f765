import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { useLatitudeLongitude } from '@/components/delivery/useLatitudeLongitude';
import { Image } from '@/components/kit/image';
import { font, palette, textStyles } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import { TestIds, testID } from '@/utils/testIds';
import { ClickCollectContentList } from './stores/ClickCollectContentList';
import { Tip } from './Tip';

function Heading() {
  const isGrouped = FeatureFlags.enableCCSLayout();
  // Re-renders when the shop's texts have loaded.
  const usualTime = useSelector(() => MessageCatalog.getMessage('DELIVERY_CNC_TIME'));
  const time = isGrouped ? I18n.t('ccs.selectDistrict.earliest.time') : usualTime;
  return (
    <View style={styles.heading}>
      <Text role="heading" {...testID(TestIds.txtCCTitle)} style={textStyles.heading}>
        {I18n.t(isGrouped ? 'ccs.cnc.title' : 'selectDistrict.title_cnc')}
      </Text>
      {isGrouped && <Text style={textStyles.body}>{I18n.t('ccs.cnc.sub_title')}</Text>}
      <View style={styles.earliest}>
        <Image source={Images.clickAndCollectPickupStore2} style={styles.picture} />
        <View style={styles.texts}>
          <Text style={textStyles.body}>
            {I18n.t(isGrouped ? 'ccs.selectDistrict.earliestPickupTime' : 'selectDistrict.earliestPickupTime')}
          </Text>
          <Text style={styles.time}>{time}</Text>
        </View>
      </View>
    </View>
  );
}

/** Lets the shopper choose a store to collect the order from. */
export function PickUpStorePicker({ comeFrom, complete }: { comeFrom?: string; complete: () => void }) {
  const { latitudeAndLongitude } = useLatitudeLongitude();
  return (
    <View style={styles.all}>
      <Tip label={I18n.t('delivery.cncDeliveryTip')} />
      <ClickCollectContentList
        latitudeAndLongitude={latitudeAndLongitude}
        comeFrom={comeFrom}
        onComplete={complete}
        header={<Heading />}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  all: { flex: 1 },
  heading: { gap: 4, padding: 16, paddingTop: 24 },
  earliest: { flexDirection: 'row', alignItems: 'center', gap: 12, marginTop: 8 },
  picture: { width: 64, height: 64 },
  texts: { flex: 1 },
  time: { ...textStyles.body, ...font('Roboto-Bold'), color: palette.brand },
});
