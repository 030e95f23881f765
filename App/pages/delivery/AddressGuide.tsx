import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { IconSet } from '@/components/icons';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { ConfirmActionSheet } from '@/components/popup/sheet/ConfirmActionSheet';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import { mediaUrl } from '@/utils/cart/products';
import { TestIds, testID } from '@/utils/testIds';

const text = (name: string) => MessageCatalog.getMessage(`ADDRESS_SYSTEM_BOTTOM_GUIDE_${name}`, true);
const PAGES = ['ONE', 'TWO', 'THREE'] as const;

/** How the address search works, page by page. */
function Pages({ onClose }: { onClose: () => void }) {
  const [at, setAt] = useState(0);
  const isLast = at === PAGES.length - 1;
  const button = (name: string, onPress: () => void, isMain = false) => (
    <Touchable onPress={onPress} style={[styles.button, isMain && styles.main]}>
      <Text style={[textStyles.button, !isMain && styles.quiet]}>{text(name)}</Text>
    </Touchable>
  );
  return (
    <View style={styles.all}>
      <View style={styles.header}>
        <Text role="heading" style={styles.title}>
          {text('HEADER')}
        </Text>
        <Touchable
          {...testID(TestIds.btnAddressbookComponentsBottomsheetpagerPressable1)}
          accessibilityLabel={I18n.t('forms.close')}
          drawn={24}
          onPress={onClose}
        >
          <IconSet.IClose color={palette.quietText} />
        </Touchable>
      </View>
      <Image source={{ uri: mediaUrl(text(`IMAGE_${PAGES[at]}`)) }} resizeMode="contain" style={styles.picture} />
      <Text aria-live="polite" style={styles.text}>
        {text(`MESSAGE_${PAGES[at]}`)}
      </Text>
      <View style={styles.dots}>
        {PAGES.map((page, i) => (
          <View key={page} style={[styles.dot, i === at && styles.active]} />
        ))}
      </View>
      <View style={styles.buttons}>
        {at > 0 && button('LEFT_BUTTON', () => setAt(at - 1))}
        {isLast ? button('RIGHT_BUTTON', onClose, true) : button('NEXT_BUTTON', () => setAt(at + 1), true)}
      </View>
    </View>
  );
}

export const AddressGuide = ({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) => (
  <ConfirmActionSheet show={isOpen} setShow={onClose} backgroundOnPress={onClose} buttonType="none">
    <Pages onClose={onClose} />
  </ConfirmActionSheet>
);

const styles = StyleSheet.create({
  all: { flexShrink: 1, gap: 16, padding: 20 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { ...textStyles.heading, flex: 1 },
  picture: { alignSelf: 'center', width: '90%', aspectRatio: 1, flexShrink: 1, maxWidth: 320 },
  text: { ...textStyles.body, textAlign: 'center' },
  dots: { flexDirection: 'row', justifyContent: 'center', gap: 6 },
  dot: { width: 10, height: 10, borderRadius: 5, backgroundColor: palette.line },
  active: { width: 30, backgroundColor: palette.active },
  buttons: { flexDirection: 'row', gap: 12 },
  button: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    height: 48,
    borderWidth: 1,
    borderColor: palette.brand,
    borderRadius: 24,
  },
  main: { backgroundColor: palette.brand },
  quiet: { color: palette.brand },
});
