import { useRef, useState, type ComponentRef } from 'react';
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSelector } from 'react-redux';
import { IconSet } from '@/components/icons';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { ConfirmActionSheet } from '@/components/popup/sheet/ConfirmActionSheet';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import type { RootState } from '@/store/reducers';
import { mediaUrl } from '@/utils/cart/products';
import { TestIds, testID } from '@/utils/testIds';

const guideText = (name: string) => MessageCatalog.getMessage(`ADDRESS_SYSTEM_BOTTOM_GUIDE_${name}`);
const PAGES = ['ONE', 'TWO', 'THREE'] as const;

const Button = ({ name, isMain = false, onPress }: { name: string; isMain?: boolean; onPress: () => void }) =>
  !!guideText(name) && (
    <Touchable onPress={onPress} style={[styles.button, isMain && styles.main]}>
      <Text style={[textStyles.button, !isMain && styles.quiet]}>{guideText(name)}</Text>
    </Touchable>
  );

/** The height taken by everything except the images. */
const REST = 390;

/** Explains the address search in a carousel. */
function Pages({ onClose }: { onClose: () => void }) {
  // Re-renders when the shop's texts have loaded.
  useSelector(({ base }: RootState) => base.appMsg);
  const [pageIndex, setPageIndex] = useState(0);
  const [width, setWidth] = useState(0);
  const pictureSize = Math.min(width * 0.9, Math.max(100, useWindowDimensions().height - REST));
  const pictures = useRef<ComponentRef<typeof ScrollView>>(null);
  const scrollToPage = (page: number) => pictures.current?.scrollTo({ x: page * width, animated: true });
  const isLast = pageIndex === PAGES.length - 1;
  return (
    <View style={styles.all}>
      <View style={styles.header}>
        <Text role="heading" style={styles.title}>
          {guideText('HEADER')}
        </Text>
        <Touchable
          {...testID(TestIds.btnAddressbookComponentsBottomsheetpagerPressable1)}
          accessibilityLabel={I18n.t('forms.close')}
          visibleSize={24}
          onPress={onClose}
        >
          <IconSet.IClose color={palette.quietText} />
        </Touchable>
      </View>
      <ScrollView
        ref={pictures}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
        onScroll={({ nativeEvent }) =>
          setPageIndex(Math.round(nativeEvent.contentOffset.x / nativeEvent.layoutMeasurement.width))
        }
        style={styles.pictures}
      >
        {PAGES.map((page) => (
          <View key={page} style={[styles.page, { width }]}>
            <Image
              source={{ uri: mediaUrl(guideText(`IMAGE_${page}`)) }}
              resizeMode="contain"
              style={{ width: pictureSize, height: pictureSize }}
            />
          </View>
        ))}
      </ScrollView>
      <Text aria-live="polite" style={styles.text}>
        {guideText(`MESSAGE_${PAGES[pageIndex]}`)}
      </Text>
      <View style={styles.dots}>
        {PAGES.map((page, i) => (
          <View key={page} style={[styles.dot, i === pageIndex && styles.active]} />
        ))}
      </View>
      <View style={styles.buttons}>
        {pageIndex > 0 && <Button name="LEFT_BUTTON" onPress={() => scrollToPage(pageIndex - 1)} />}
        <Button
          isMain
          name={isLast ? 'RIGHT_BUTTON' : 'NEXT_BUTTON'}
          onPress={() => (isLast ? onClose() : scrollToPage(pageIndex + 1))}
        />
      </View>
    </View>
  );
}

export const AddressGuide = ({ isOpen, onClose }: { isOpen: boolean; onClose: () => void }) => (
  <ConfirmActionSheet show={isOpen} setShow={onClose} backgroundOnPress={onClose} buttonType="none" hasCloseButton>
    <Pages onClose={onClose} />
  </ConfirmActionSheet>
);

const styles = StyleSheet.create({
  all: { flexShrink: 1, gap: 16, padding: 20 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { ...textStyles.heading, flex: 1 },
  pictures: { flexGrow: 0 },
  page: { alignItems: 'center' },
  text: { ...textStyles.body, textAlign: 'center' },
  dots: { flexDirection: 'row', justifyContent: 'center', gap: 6 },
  dot: { width: 10, height: 10, borderRadius: 5, backgroundColor: palette.line },
  active: { width: 30, backgroundColor: palette.active },
  buttons: { flexDirection: 'row', gap: 12, minHeight: 48 },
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
