import { StyleSheet, Text, View } from 'react-native';
import { GradientBackground } from '@/components/kit/GradientBackground';
import { Image } from '@/components/kit/image';
import { AnimatedImages, palette, featureColors, textStyles } from '@/components/theme';
import { useIsExpress } from '@/components/theme/useIsExpress';

interface Props {
  text: string;
  isBusy: boolean;
  /** Something has to be corrected before the shopper can continue. */
  isPale?: boolean;
  isLow?: boolean;
}

/** The content of the checkout and order buttons. */
export function CheckoutButtonContent({ text, isBusy, isPale = false, isLow = false }: Props) {
  const isExpress = useIsExpress();
  const label = (
    <View style={[styles.label, isLow && styles.low]}>
      {isBusy ? (
        <Image
          source={isExpress ? AnimatedImages.hde_list_loading : AnimatedImages.button_loading}
          style={styles.waiting}
        />
      ) : (
        <Text style={[styles.text, isExpress && styles.onExpress]}>{text}</Text>
      )}
    </View>
  );
  if (isExpress) return label;
  return (
    <GradientBackground
      colors={isPale ? featureColors.cart.paleCheckout : featureColors.cart.checkout}
      start={{ x: 0, y: 0.5 }}
      end={{ x: 1, y: 0.5 }}
    >
      {label}
    </GradientBackground>
  );
}

const styles = StyleSheet.create({
  label: { height: 44, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 20 },
  low: { height: 34, paddingHorizontal: 10 },
  text: textStyles.button,
  onExpress: { color: palette.text },
  waiting: { width: 28, height: 18 },
});
