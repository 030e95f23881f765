import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { ArrowForWard, IconSet } from '@/components/icons';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  /**
   * In "mixMode", the whole banner is a button; in "actionMode", its last words are a link; "popupMode" and all others
   * have a close button.
   */
  mode?: string;
  /** Called with true in "actionMode". */
  onClick?: (isOpen?: boolean) => void;
  onClose?: () => void;
  style?: StyleProp<ViewStyle>;
  /** How far from the left edge the arrow of "popupMode" is. */
  arrowPosition?: `${number}%`;
}

/** Placeholder for the action in a message. */
const ACTION = '{R1}';

/** Asks the shopper to review their saved addresses or, in "actionMode", announces the new address search. */
export function MessageBanner({ mode, onClick, onClose, style, arrowPosition = '33%' }: Props) {
  const icon = <Image source={Images.deliveryUpdate} style={styles.icon} />;
  if (mode === 'mixMode') {
    const [before, after] = I18n.t('myAddress.addressSystemEfficiencyMessage').split(ACTION);
    return (
      <Touchable {...testID(TestIds.mixModeViewSmartAddressBanner)} onPress={() => onClick?.()} style={styles.box}>
        {icon}
        <Text style={styles.text}>
          {before}
          <Text style={styles.action}>{I18n.t('myAddress.addressSystemEfficiencyActionText')}</Text>
          {after}
        </Text>
        <ArrowForWard thin type="min" color={palette.quietText} />
      </Touchable>
    );
  }
  if (mode === 'actionMode') {
    const [before, after] = I18n.t('myAddress.addressSystemUpgradedMessage').split(ACTION);
    return (
      <View {...testID(TestIds.actionModeViewSmartAddressBanner)} style={styles.box}>
        <Image source={Images.warnIcon} style={styles.icon} />
        <Text style={styles.text}>
          {before}
          <Text role="link" onPress={() => onClick?.(true)} style={styles.action}>
            {I18n.t('myAddress.addressSystemUpgradedActionText')}
          </Text>
          {after}
        </Text>
      </View>
    );
  }
  const isPopup = mode === 'popupMode';
  return (
    <View
      {...testID(isPopup ? TestIds.popupModeViewSmartAddressBanner : TestIds.defaultViewSmartAddressBanner)}
      style={[styles.box, style]}
    >
      {isPopup && <View style={[styles.pointer, { left: arrowPosition }]} />}
      {icon}
      <View style={styles.texts}>
        {!isPopup && <Text style={textStyles.label}>{I18n.t('myAddress.addressSystemReviewMessage')}</Text>}
        <Text style={textStyles.body}>
          {I18n.t(isPopup ? 'myAddress.addressSystemPopupContent' : 'myAddress.addressSystemReviewContent')}
        </Text>
      </View>
      <Touchable
        {...testID(TestIds.defaultButtonSmartAddressBannerClose)}
        accessibilityLabel={I18n.t('forms.close')}
        visibleSize={16}
        onPress={onClose}
      >
        <IconSet.IClose type="min" color={palette.quietText} />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderRadius: 8,
    backgroundColor: palette.brandTint,
  },
  icon: { width: 24, height: 24 },
  text: { ...textStyles.body, flex: 1 },
  texts: { flex: 1, gap: 2 },
  action: { ...textStyles.link, textDecorationLine: 'underline' },
  pointer: {
    position: 'absolute',
    top: -8,
    marginLeft: -8,
    borderWidth: 8,
    borderTopWidth: 0,
    borderColor: 'transparent',
    borderBottomColor: palette.brandTint,
  },
});
