/*
 * Shows a popup of map apps for as long as it is given any. There is no separate open flag, so the
 * parent opens it by filling the list and closes it by emptying the list. A tap on an app reports
 * the app and then asks to close, while a tap on the background only asks to close.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { Modal } from '@/components/popup/Modal';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { MapAppInfo } from '@/platform/map/mapApps';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  /** The map apps to choose from. The popup is closed while there are none. */
  mapInfoList: readonly MapAppInfo[];
  onMapInfoButtonPress: (app: MapAppInfo) => void;
  /**
   * Has to empty `mapInfoList`, or the popup stays open.
   */
  onClose: () => void;
}

/**
 * Passed to `Modal` as a component, not as an element.
 */
const List = ({ mapInfoList, onMapInfoButtonPress, onClose }: Props) => (
  <View style={styles.box}>
    <Text role="heading" style={styles.title}>
      {I18n.t('storeLocator.mapActionTip')}
    </Text>
    {mapInfoList.map((app, index) => (
      <Touchable
        {...testID(TestIds.btnStorelocatorComponentsExternalmaplistmodalTouchableOpacity2)}
        key={`${app.name}_${index}`}
        onPress={() => {
          // The choice is reported while the list is still filled, before the parent is asked to
          // empty it.
          onMapInfoButtonPress(app);
          onClose();
        }}
        style={styles.row}
      >
        <Text style={textStyles.bodyLarge}>{I18n.textOf(app.name)}</Text>
      </Touchable>
    ))}
  </View>
);

/** Lets the shopper choose a map app for directions. */
export const ExternalMapListModal = (props: Props) => (
  <Modal
    {...props}
    show={props.mapInfoList.length > 0}
    animationType="fade"
    backgroundOnPress={props.onClose}
    backgroundID={TestIds.btnStorelocatorComponentsExternalmaplistmodalPressable1}
  >
    {List}
  </Modal>
);

/**
 * In a space 360 wide, the box takes 324; from about 445 on, it stays at 400.
 */
const styles = StyleSheet.create({
  box: { width: '90%', maxWidth: 400, paddingVertical: 12, borderRadius: 12, backgroundColor: palette.card },
  title: { ...textStyles.heading, paddingVertical: 8, paddingHorizontal: 20 },
  row: { justifyContent: 'center', minHeight: 52, paddingHorizontal: 20, borderTopWidth: 1, borderColor: palette.line },
});
