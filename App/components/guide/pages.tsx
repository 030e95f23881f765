/*
 * Provides four pages of the guide, each a GuidePage around pictures and translated texts. Three
 * of them hand one image to IllustratedText, with the title and items as its children. The
 * delivery options page places two illustrations itself, and so has to read the layout hook
 * directly. Texts are looked up while rendering, so a new render follows a change of language.
 */
import { StyleSheet, View } from 'react-native';
import { IconSet } from '@/components/icons';
import {
  IllustratedText,
  Illustration,
  ScalableText,
  useIllustrationLayout,
} from '@/components/illustrations/IllustratedText';
import { font, palette } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { GuideItem, GuidePage, GuideTitle } from './GuidePage';

/**
 * 'hd' and 'cc' also name the options on the next page component, so a changed wording shows on
 * both.
 */
export const DeliveryServiceGuidePage = () => (
  <GuidePage>
    <IllustratedText image={Images.guideDelivery} size={[231, 251]}>
      <GuideTitle>{I18n.t('guide.chooseTheMostSuitableDeliveryService')}</GuideTitle>
      <GuideItem icon={<IconSet.IHomeDelivery type="mid" />}>{I18n.t('hd')}</GuideItem>
      <GuideItem icon={<IconSet.IClickCollect type="mid" />}>{I18n.t('cc')}</GuideItem>
    </IllustratedText>
  </GuidePage>
);

/**
 * Holds translation keys, not texts: the array is built once when the module loads, and a text
 * translated here would keep the language of that moment.
 */
const options = [
  { image: Images.guideDeliveryHome, name: 'hd', caption: 'guide.deliveryHomeCaption' },
  { image: Images.guideDeliveryPickup, name: 'cc', caption: 'guide.deliveryPickupCaption' },
] as const;

export function DeliveryOptionsGuidePage() {
  // When isLow is set, the two options change from a column with a gap of 24 to a row with a gap
  // of 64.
  const { isLow } = useIllustrationLayout();
  return (
    <GuidePage>
      <View style={[styles.options, isLow && styles.beside]}>
        {options.map(({ image, name, caption }) => (
          <View key={name} style={styles.option}>
            <Illustration image={image} size={[240, 160]} />
            <ScalableText variant="title" style={styles.name}>
              {I18n.t(name)}
            </ScalableText>
            <ScalableText variant="body" style={styles.caption}>
              {I18n.t(caption)}
            </ScalableText>
          </View>
        ))}
      </View>
    </GuidePage>
  );
}

/**
 * Each key also serves as the React key of its item, so it may occur only once.
 */
const tips = [
  'guide.findNearbyBrandsStores',
  'guide.detectYourDeliveryAddress',
  'guide.findNearbyPickUpStores',
] as const;

export const LocationGuidePage = () => (
  <GuidePage>
    <IllustratedText image={Images.guideLocation} size={[215, 150]}>
      <GuideTitle>{I18n.t('guide.enableLocationForAMoreConvenientShoppingExperience')}</GuideTitle>
      <View style={styles.lines}>
        {tips.map((tip) => (
          <GuideItem key={tip}>{I18n.t(tip)}</GuideItem>
        ))}
      </View>
    </IllustratedText>
  </GuidePage>
);

export const NotificationGuidePage = () => (
  <GuidePage>
    <IllustratedText image={Images.guideNotification} size={[195, 170]}>
      <GuideTitle>{I18n.t('guide.enableNotificationsAndWellInformYouAbout')}</GuideTitle>
      <GuideItem>{I18n.t('guide.limitedTimeOffer')}</GuideItem>
    </IllustratedText>
  </GuidePage>
);

/**
 * flexShrink lets the options become narrower when they stand side by side, so that long captions
 * wrap instead of widening the row.
 */
const styles = StyleSheet.create({
  options: { gap: 24 },
  beside: { flexDirection: 'row', gap: 64 },
  option: { flexShrink: 1, alignItems: 'center' },
  name: { ...font('Roboto-Medium'), marginTop: 10, color: palette.onDark },
  caption: { textAlign: 'center', color: palette.onDark },
  lines: { gap: 12 },
});
