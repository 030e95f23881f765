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

interface Props {
  toolTipsKey: string;
  id?: string;
  textID?: string;
  /** How long (ms) the tooltip stays open. */
  duration?: number;
  color?: string;
  /** The side that has room for the tooltip. Beside a field, that is the left. */
  tooltipSide?: 'left' | 'right';
}

/** An icon that opens a tooltip. */
export function InfoIcon({
  toolTipsKey,
  id = TestIds.commonK7ButtonShowToolTips,
  textID,
  duration = 2000,
  color,
  tooltipSide = 'left',
}: Props) {
  const [isOpen, setOpen] = useState(false);
  const { width, fontScale } = useWindowDimensions();
  useEffect(() => {
    if (!isOpen) return undefined;
    const timer = setTimeout(() => setOpen(false), duration);
    return () => clearTimeout(timer);
  }, [isOpen, duration]);
  // A larger text before the icon leaves less room on its right.
  const maxWidth = Math.min(280, tooltipSide === 'left' ? width - 48 : (width * 0.6) / Math.max(1, fontScale));
  const arrowOffset = maxWidth / 2 - 12;
  return (
    <Popover
      visible={isOpen}
      offset={tooltipSide === 'left' ? arrowOffset : -arrowOffset}
      backgroundColor={palette.dark}
      popStyle={[styles.bubble, { width: maxWidth }]}
      content={
        <Text {...testID(textID)} role="status" style={styles.text}>
          {textOf(toolTipsKey)}
        </Text>
      }
    >
      <Touchable
        {...testID(id)}
        accessibilityLabel={I18n.t('forms.information')}
        aria-expanded={isOpen}
        visibleSize={ICON_SIZE}
        onPress={() => setOpen(!isOpen)}
      >
        <Image source={Images.information} color={color} style={styles.icon} />
      </Touchable>
    </Popover>
  );
}

const ICON_SIZE = 18;
const styles = StyleSheet.create({
  icon: { width: ICON_SIZE, height: ICON_SIZE },
  bubble: { paddingVertical: 10, paddingHorizontal: 12 },
  text: { ...textStyles.body, color: palette.onDark },
});
