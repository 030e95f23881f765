import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { HalfRoundButton } from '@/components/kit/HalfRoundButton';
import { DynamicHeightImage, Image } from '@/components/kit/image';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RootState } from '@/store/reducers';

const steps = [
  { title: 'scan.guideStore', text: 'scan.guideStoreText', picture: Images.scanAndGoStore, color: undefined },
  { title: 'scan.guideProduct', text: 'scan.guideProductText', picture: Images.scanAndGoCart, color: palette.brand },
  { title: 'scan.guidePay', text: 'scan.guidePayText', picture: Images.scanAndGoReceipt, color: palette.brand },
] as const;

const Guide = () => (
  <>
    <Text role="heading" style={styles.title}>
      {I18n.t('scan.scanAndGo2')}
    </Text>
    {steps.map(({ title, text, picture, color }, index) => (
      <View key={title} style={[styles.step, index % 2 === 1 && styles.mirrored]}>
        <Text style={styles.digit}>{index + 1}</Text>
        <View style={styles.words}>
          <Text style={styles.heading}>{I18n.t(title)}</Text>
          <Text style={styles.text}>{I18n.t(text)}</Text>
        </View>
        <Image source={picture} color={color} resizeMode="contain" style={styles.picture} />
      </View>
    ))}
  </>
);

/** Explains how to scan and pay in a store, with a button to start. */
export default function ScanAndGoIndex() {
  const navigation = useAppNavigation();
  const scanAndGoMsg = useSelector(({ base }: RootState) => base.scanAndGoMsg);
  const picture = scanAndGoMsg?.find(({ messageCode, message }) => messageCode === 'LANDING_IMAGE' && message)?.message;
  return (
    <View style={styles.page}>
      <PrimaryHeader
        title={I18n.t('scan.scanAndGo')}
        backIconType="close"
        extraComponent={<HeaderBackground type="lmtBlue" />}
      />
      <ScrollView style={styles.body} contentContainerStyle={styles.content}>
        {picture ? <DynamicHeightImage uri={picture} /> : <Guide />}
      </ScrollView>
      <HalfRoundButton
        title={I18n.t('scan.start')}
        // Guests are asked to log in first.
        onPress={() => navigation.singlePush('ScanAndGoScan')}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.card },
  body: { backgroundColor: palette.card },
  content: {
    ...centeredColumn,
    alignItems: 'center',
    gap: 24,
    paddingTop: 24,
    paddingHorizontal: 20,
    paddingBottom: 94,
  },
  title: { ...textStyles.heading, textAlign: 'center' },
  step: { flexDirection: 'row', alignItems: 'center', gap: 16, width: '100%' },
  mirrored: { flexDirection: 'row-reverse' },
  digit: { ...textStyles.rank, color: palette.brand },
  words: { flex: 1, gap: 4 },
  heading: textStyles.title,
  text: textStyles.body,
  picture: { width: 72, height: 72 },
});
