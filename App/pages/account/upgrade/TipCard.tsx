import { StyleSheet, Text, View } from 'react-native';
import { Image, type ImageProps } from '@/components/kit/image';
import { RoundButton } from '@/components/kit/RoundButton';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { NavigationService } from '@/navigation/NavigationService';
import { pageStyles } from '../pageStyles';

const Tip = ({ icon, title, text }: { icon: ImageProps['source']; title: string; text: string }) => (
  <View style={styles.tip}>
    <Image source={icon} resizeMode="contain" style={styles.icon} />
    <View style={styles.texts}>
      <Text style={textStyles.subheading}>{title}</Text>
      <Text style={textStyles.body}>{text}</Text>
    </View>
  </View>
);

/** The benefits of the membership. */
export const TipCard = ({ showLaterBtn = false }: { showLaterBtn?: boolean }) => (
  <View style={[pageStyles.card, pageStyles.rows]}>
    <Tip
      icon={Images.upgradeConnectIcon}
      title={I18n.t('upgrade.CombineRewards')}
      text={I18n.t('upgrade.CombineRewardsTipContent')}
    />
    <Tip
      icon={Images.upgraderPtIcon}
      title={I18n.t('upgrade.turnPointsTitle')}
      text={I18n.t('upgrade.turnPointsContent')}
    />
    {showLaterBtn && (
      <RoundButton onPress={() => NavigationService.popToHomeTab()} style={styles.later}>
        <Text style={textStyles.link}>{I18n.t('upgrade.doItLater')}</Text>
      </RoundButton>
    )}
  </View>
);

const styles = StyleSheet.create({
  tip: { flexDirection: 'row', gap: 12 },
  icon: { width: 40, height: 40 },
  texts: { flex: 1 },
  later: { borderWidth: 1, borderColor: palette.brand, backgroundColor: palette.card },
});
