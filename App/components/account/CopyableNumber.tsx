import { useEffect, useState, type PropsWithChildren } from 'react';
import { Animated, Platform, StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, featureColors, textStyles } from '@/components/theme';
import { Toast } from '@/components/toast/Toast';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { copyText } from '@/platform/clipboard';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  memberNumber: string;
  tier: 'basic' | 'vip' | 'diamond';
}

const MemberNumber = ({ memberNumber }: Pick<Props, 'memberNumber'>) => (
  <Text {...testID(TestIds.txtBottomMemberid)} style={styles.number}>
    #{memberNumber}
  </Text>
);

/** How long (ms) the button shows "Copied". */
const COPIED_DURATION = 3500;

/** Slides in from below. The code has to open at once and without a network, so it does not use the animation library. */
function SlideIn({ children }: PropsWithChildren) {
  const [translateY] = useState(() => new Animated.Value(HEIGHT));
  useEffect(() => {
    Animated.timing(translateY, { toValue: 0, duration: 200, useNativeDriver: Platform.OS !== 'web' }).start();
  }, [translateY]);
  return <Animated.View style={{ transform: [{ translateY }] }}>{children}</Animated.View>;
}

/** The member number, with a button that shows "Copied" for a while. */
export function CopyableNumber({ memberNumber, tier }: Props) {
  const [copies, setCopies] = useState(0);
  useEffect(() => {
    if (!copies) return undefined;
    const timer = setTimeout(() => setCopies(0), COPIED_DURATION);
    return () => clearTimeout(timer);
  }, [copies]);
  const isCopied = copies > 0;
  const { ground, onGround } = featureColors.copyButton[tier];
  const labelKey = isCopied ? 'storeLocator.copySuccess' : 'pointDetail.copy';
  return (
    <View style={styles.row}>
      <MemberNumber memberNumber={memberNumber} />
      <Touchable
        {...testID(TestIds.btnCFQrCopy)}
        visibleSize={HEIGHT}
        onPress={() => void copyText(memberNumber).then(() => setCopies((count) => count + 1))}
        style={[styles.button, { backgroundColor: isCopied ? featureColors.copyButton.copied : ground }]}
      >
        <View style={styles.window}>
          <SlideIn key={labelKey}>
            <Text style={[styles.word, { color: isCopied ? palette.onDark : onGround }]}>{I18n.t(labelKey)}</Text>
          </SlideIn>
        </View>
      </Touchable>
    </View>
  );
}

/** Like `CopyableNumber`, for the virtual card. A toast confirms the copy. */
export function CopyPill({ memberNumber, tier }: Props) {
  const { ground, onGround } = featureColors.copyButton[tier];
  const copyNumber = () =>
    void copyText(memberNumber).then(() =>
      Toast.show(I18n.t('myAccount.idCopySuccessTxt'), { duration: 2000, position: Toast.positions.ABOVE_BOTTOMBAR }),
    );
  return (
    <View style={[styles.row, styles.pill]}>
      <MemberNumber memberNumber={memberNumber} />
      <Touchable
        {...testID(TestIds.btnCFQrCopy)}
        accessibilityLabel={I18n.t('pointDetail.copy')}
        visibleSize={HEIGHT}
        onPress={copyNumber}
        style={[styles.round, { backgroundColor: ground }]}
      >
        <Image source={Images.copyIconBtn} color={onGround} style={styles.icon} />
      </Touchable>
    </View>
  );
}

const HEIGHT = 28;
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  pill: {
    alignSelf: 'flex-start',
    paddingLeft: 12,
    borderRadius: HEIGHT / 2,
    backgroundColor: palette.fill,
  },
  number: textStyles.subheading,
  button: {
    minWidth: 68,
    height: HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: HEIGHT / 2,
  },
  window: { overflow: 'hidden' },
  word: textStyles.brightTag,
  round: { width: HEIGHT, height: HEIGHT, alignItems: 'center', justifyContent: 'center', borderRadius: HEIGHT / 2 },
  icon: { width: 16, height: 16 },
});
