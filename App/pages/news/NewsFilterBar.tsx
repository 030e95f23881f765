import { StyleSheet, Text } from 'react-native';
import Animated, { css } from 'react-native-reanimated';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { TestIds, testID } from '@/utils/testIds';
import { newsTypes, type NewsType } from './newsTypes';

const testIds = {
  PROMOTION: TestIds.btnNewsIndexTouchableOpacity1,
  ORDER: TestIds.btnNewsIndexTouchableOpacity2,
  ACCOUNTS: TestIds.btnNewsIndexTouchableOpacity3,
};

interface Props {
  /** Set once the list is scrolled: the bar then shrinks to leave more room for messages. */
  isCollapsed: boolean;
  onSelect: (type: NewsType) => void;
}

export const NewsFilterBar = ({ isCollapsed, onSelect }: Props) => (
  <Animated.View style={[animatedStyles.bar, isCollapsed && styles.lowBar]}>
    <Animated.View style={[animatedStyles.buttons, isCollapsed && styles.smallButtons]}>
      {(Object.keys(newsTypes) as NewsType[]).map((type) => {
        const { filter, Icon } = newsTypes[type];
        return (
          <Touchable
            key={type}
            {...testID(testIds[type])}
            accessibilityLabel={I18n.t(filter)}
            // The button shrinks with the collapsed bar, but its touch target must stay large enough.
            hitSlop={13}
            onPress={() => onSelect(type)}
            style={styles.button}
          >
            <Icon />
            <Text maxFontSizeMultiplier={1.3} style={[styles.label, isCollapsed && styles.hidden]}>
              {I18n.t(filter)}
            </Text>
          </Touchable>
        );
      })}
    </Animated.View>
  </Animated.View>
);

const styles = StyleSheet.create({
  lowBar: { height: 44 },
  smallButtons: { transform: [{ scale: 0.5 }] },
  button: { alignItems: 'center' },
  label: { ...textStyles.tag, marginTop: -4 },
  hidden: { opacity: 0 },
});
const animatedStyles = css.create({
  bar: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    zIndex: 1,
    height: 89,
    overflow: 'hidden',
    backgroundColor: palette.card,
    transitionProperty: 'height',
    transitionDuration: 250,
  },
  buttons: {
    flexDirection: 'row',
    justifyContent: 'space-evenly',
    paddingTop: 9,
    transformOrigin: 'left top',
    transitionProperty: 'transform',
    transitionDuration: 250,
  },
});
