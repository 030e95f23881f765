/*
 * Hosts the scanning modes behind one header and one row of tabs. The route's parameters decide
 * once which tabs exist and which comes first; after that, only the chosen tab is state, and it
 * selects the content. Member cards are handled right here and go back to the caller, while
 * barcodes, products and receipts have components that search on their own.
 */
import { useRoute, type RouteProp } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { Scan } from '@/components/scan/Scan';
import { palette, blackAlpha, textStyles } from '@/components/theme';
import { COLUMN_WIDTH } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { RouteParams } from '@/navigation/params';
import { TestIds, testID } from '@/utils/testIds';
import { BarcodeSearch } from './BarcodeSearch';
import { Camera } from './Camera';
import { hasTutorial, isBarcodeSearchOn, scanTabs, tabOptions, type Tab } from './tabs';

/**
 * The whole text must be digits: '12345' passes, but '12 345', 'A123' and an empty text do not.
 */
const CARD_NUMBER = /^\d+$/;

/** Searches with the camera: for a product, for all products on a receipt, or for a barcode. */
export default function ScanPage() {
  // The screen can be opened without parameters, so each of them may be undefined.
  const { defaultMode, scanType, setScanCode } = useRoute<RouteProp<RouteParams, 'Scan'>>().params ?? {};
  const navigation = useAppNavigation();
  // Computed on the first render only, so the tabs do not change while the page is open, even if
  // the parameters do. For 'money', the card scanner is the only tab.
  const [{ tabs, first }] = useState(() =>
    scanType === 'money' ? { tabs: ['member'] as const, first: 'member' as const } : scanTabs(defaultMode),
  );
  const [tab, setTab] = useState<Tab>(first);

  const renderContent = () => {
    if (tab === 'member')
      return (
        <Scan
          shouldIgnore={({ data }) => !CARD_NUMBER.test(data)}
          onRead={({ data }) => {
            // Closes the page with the first number that is read. The number leaves the page only
            // through the callback, so without one it is dropped.
            navigation.goBack();
            setScanCode?.(data);
          }}
        />
      );
    // Asked again with each render. If the search is off, the tab stays empty.
    if (tab === 'barcode') return isBarcodeSearchOn() && <BarcodeSearch />;
    // The key makes a new camera component for each mode. Without it, a switch from product to
    // receipt would keep the torch, the open sheet and the ready state of the other mode.
    return <Camera key={tab} mode={tab} />;
  };
  return (
    <View style={styles.page}>
      <PrimaryHeader
        title={I18n.t('scan.title')}
        backID={TestIds.btnCameraBack}
        extraComponent={<HeaderBackground />}
        right={
          hasTutorial() && (
            <Touchable
              {...testID(TestIds.btnScanIndexButton1)}
              accessibilityLabel={I18n.t('scan.howItWorks')}
              visibleSize={24}
              onPress={() => navigation.navigate('TutorialPage', { showScanNow: false })}
            >
              <Image source={Images.info} style={styles.icon} />
            </Touchable>
          )
        }
      />
      <View role="tablist" style={styles.tabs}>
        {tabs.map((item) => {
          const { text, icon, report } = tabOptions[item];
          return (
            <Touchable
              key={item}
              {...testID(TestIds.btnScanIndexTouchableOpacity2)}
              role="tab"
              aria-selected={item === tab}
              onPress={() => {
                // A press on the chosen tab changes nothing, so it is not reported either.
                if (item === tab) return;
                setTab(item);
                report?.();
              }}
              style={[styles.tab, item === tab && styles.chosen]}
            >
              {icon && <Image source={icon} color={item === tab ? palette.text : palette.onDark} style={styles.icon} />}
              <Text {...testID(TestIds.viewCameraTitle)} style={[styles.label, item === tab && styles.onChosen]}>
                {I18n.t(text)}
              </Text>
            </Touchable>
          );
        })}
      </View>
      <View {...testID(TestIds.viewScanContent)} style={styles.content}>
        {renderContent()}
      </View>
    </View>
  );
}

/**
 * The radius of 22 is half the minimum height of a tab, which makes the ends of the row and of the
 * chosen tab round. A tab that grows with larger text keeps this radius.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  icon: { width: 24, height: 24 },
  tabs: {
    flexDirection: 'row',
    alignSelf: 'center',
    width: '92%',
    maxWidth: COLUMN_WIDTH,
    marginVertical: 8,
    borderRadius: 22,
    backgroundColor: blackAlpha(0.4),
  },
  tab: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 44,
    borderRadius: 22,
  },
  chosen: { backgroundColor: palette.accent },
  label: { ...textStyles.label, color: palette.onDark },
  onChosen: { color: palette.text },
  content: { flex: 1, overflow: 'hidden' },
});
