import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import type { RedeemableProduct } from '@/services/account/records';
import { mediaUrl } from '@/utils/cart/products';

export const rewardImageUrl = ({ images }: RedeemableProduct) => mediaUrl(images?.[0]?.media?.url);

interface Props {
  title: string;
  rewards: readonly RedeemableProduct[];
  estampType: string;
}

/** The rewards of a stamp campaign, two side by side. */
export function Rewards({ title, rewards, estampType }: Props) {
  const { singlePush } = useAppNavigation();
  if (rewards.length === 0) return null;
  return (
    <View style={styles.section}>
      <Text role="heading" aria-level={2} style={styles.title}>
        {title}
      </Text>
      <View style={styles.grid}>
        {rewards.map((reward, index) => (
          <Touchable
            key={index}
            onPress={() => singlePush('EStampDetail', { estampType, redeemProductShow: reward })}
            style={styles.reward}
          >
            <Image source={{ uri: rewardImageUrl(reward) }} resizeMode="contain" style={styles.picture} />
            <Text numberOfLines={2} style={styles.name}>
              {reward.name}
            </Text>
          </Touchable>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 12, paddingHorizontal: 16 },
  title: textStyles.heading,
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 12 },
  reward: { width: '48.5%', gap: 8, padding: 12, borderWidth: 1, borderRadius: 12, borderColor: palette.line },
  picture: { width: '100%', aspectRatio: 1.2 },
  name: textStyles.label,
});
