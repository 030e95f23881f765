import { useEffect, useState } from 'react';
import { StyleSheet, Text, useWindowDimensions } from 'react-native';
import { Image } from '@/components/kit/image';
import { Popover } from '@/components/kit/Popover';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { TestIds, testID } from '@/utils/testIds';
import { textOf } from './textOf';

/** How long an explanation stays (ms). */
const STAY = 2000;

/** Explains a field in a bubble. It stands at the field's right end. */
export function InfoIcon({
  toolTipsKey,
  id = TestIds.commonK7ButtonShowToolTips,
}: {
  toolTipsKey: string;
  id?: string;
}) {
  const [isOpen, setOpen] = useState(false);
  const { width } = useWindowDimensions();
  useEffect(() => {
    if (!isOpen) return undefined;
    const timer = setTimeout(() => setOpen(false), STAY);
    return () => clearTimeout(timer);
  }, [isOpen]);
  const most = Math.min(280, width - 48);
  return (
    <Popover
      visible={isOpen}
      offset={most / 2 - 12}
      backgroundColor={palette.dark}
      popStyle={[styles.bubble, { width: most }]}
      content={
        <Text role="status" style={styles.text}>
          {textOf(toolTipsKey)}
        </Text>
      }
    >
      <Touchable
        {...testID(id)}
        accessibilityLabel={I18n.t('forms.information')}
        aria-expanded={isOpen}
        drawn={SIDE}
        onPress={() => setOpen(!isOpen)}
      >
        <Image source={Images.information} style={styles.icon} />
      </Touchable>
    </Popover>
  );
}

const SIDE = 18;
const styles = StyleSheet.create({
  icon: { width: SIDE, height: SIDE },
  bubble: { paddingVertical: 10, paddingHorizontal: 12 },
  text: { ...textStyles.body, color: palette.onDark },
});
