import { StyleSheet, Text, View } from 'react-native';
import { IconSet } from '@/components/icons';
import { Scene, useStage } from '@/components/shell/Scene';
import { Colors, font } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { GuideLine, GuidePage, GuideTitle } from './GuidePage';

export const DeliveryServiceGuidePage = () => (
  <GuidePage>
    <Scene picture={Images.guideDelivery} size={[231, 251]}>
      <GuideTitle>{I18n.t('guide.chooseTheMostSuitableDeliveryService')}</GuideTitle>
      <GuideLine icon={<IconSet.IHomeDelivery type="mid" />}>{I18n.t('hd')}</GuideLine>
      <GuideLine icon={<IconSet.IClickCollect type="mid" />}>{I18n.t('cc')}</GuideLine>
    </Scene>
  </GuidePage>
);

const options = [
  { picture: Images.guideDeliveryHome, name: 'hd', caption: 'guide.deliveryHomeCaption' },
  { picture: Images.guideDeliveryPickup, name: 'cc', caption: 'guide.deliveryPickupCaption' },
];

export function DeliveryOptionsGuidePage() {
  const { isLow } = useStage();
  return (
    <GuidePage>
      <View style={[styles.options, isLow && styles.beside]}>
        {options.map(({ picture, name, caption }) => (
          <View key={name} style={styles.option}>
            <Scene picture={picture} size={[240, 160]}>
              <Text style={styles.name}>{I18n.t(name)}</Text>
              <Text style={styles.caption}>{I18n.t(caption)}</Text>
            </Scene>
          </View>
        ))}
      </View>
    </GuidePage>
  );
}

const tips = ['guide.findNearbyBrandsStores', 'guide.detectYourDeliveryAddress', 'guide.findNearbyPickUpStores'];

export const LocationGuidePage = () => (
  <GuidePage>
    <Scene picture={Images.guideLocation} size={[165, 115]}>
      <GuideTitle>{I18n.t('guide.enableLocationForAMoreConvenientShoppingExperience')}</GuideTitle>
      <View style={styles.lines}>
        {tips.map((tip) => (
          <GuideLine key={tip}>{I18n.t(tip)}</GuideLine>
        ))}
      </View>
    </Scene>
  </GuidePage>
);

export const NotificationGuidePage = () => (
  <GuidePage>
    <Scene picture={Images.guideNotification} size={[165, 144]}>
      <GuideTitle>{I18n.t('guide.enableNotificationsAndWellInformYouAbout')}</GuideTitle>
      <GuideLine>{I18n.t('guide.limitedTimeOffer')}</GuideLine>
    </Scene>
  </GuidePage>
);

const styles = StyleSheet.create({
  options: { gap: 32 },
  beside: { flexDirection: 'row' },
  option: { flexShrink: 1 },
  name: { ...font('Roboto-Medium'), fontSize: 20, color: Colors.white },
  caption: { ...font('Roboto-Regular'), fontSize: 15, textAlign: 'center', color: Colors.white },
  lines: { gap: 12 },
});
