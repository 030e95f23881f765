import { useRef, useState, type ComponentRef } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { palette, blackAlpha, textStyles } from '@/components/theme';
import { library } from '@/components/theme/library';
import { TestIds } from '@/utils/testIds';
import { DemoButton } from './DemoButton';
import { MovingModal, type ModalLook } from './MovingModal';

interface Demo extends ModalLook {
  id: string;
  label: string;
}
const { blue, green, violet } = library.demo;

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center', backgroundColor: palette.card },
  content: {
    alignItems: 'center',
    padding: 22,
    borderWidth: 1,
    borderColor: blackAlpha(0.1),
    borderRadius: 4,
    backgroundColor: palette.card,
  },
  greeting: { ...textStyles.title, marginBottom: 12 },
  backdrop: { flex: 1, backgroundColor: blue },
  behind: { ...textStyles.productName, marginTop: 10, textAlign: 'center' },
  panel: { height: 300 },
  block: { height: 200, alignItems: 'center', justifyContent: 'center' },
  blockText: { ...textStyles.title, color: palette.onDark },
});

const demos = {
  default: { id: TestIds.btnModaltestIndexButton2, label: 'Default' },
  sliding: { id: TestIds.btnModaltestIndexButton3, label: 'Sliding from the sides', motion: 'aside' },
  slow: { id: TestIds.btnModaltestIndexButton4, label: 'Sloooow', motion: 'slow' },
  fancy: {
    id: TestIds.btnModaltestIndexButton5,
    label: 'Fancy!',
    motion: 'zoom',
    backdropColor: violet,
    backdropOpacity: 0.8,
  },
  bottom: {
    id: TestIds.btnModaltestIndexButton6,
    label: 'Bottom half',
    isAtBottom: true,
    swipes: ['up', 'left', 'right', 'down'],
  },
  backdropPress: { id: TestIds.btnModaltestIndexButton7, label: 'Close on backdrop press', closesOnBackdrop: true },
  swipeable: { id: TestIds.btnModaltestIndexButton8, label: 'Swipeable', swipes: ['down'] },
  scrollable: { id: TestIds.btnModaltestIndexButton9, label: 'Scrollable', isAtBottom: true, swipes: ['down'] },
  customBackdrop: {
    id: TestIds.btnModaltestIndexButton10,
    label: 'Custom backdrop',
    customBackdrop: (
      <SafeAreaView style={styles.backdrop}>
        <Text style={styles.behind}>{"I'm in the backdrop! 👋"}</Text>
      </SafeAreaView>
    ),
  },
} satisfies Record<string, Demo>;
type Name = keyof typeof demos;

export function ModalDemoScreen() {
  const [visible, setVisible] = useState<Name>();
  const [scrollOffset, setScrollOffset] = useState(0);
  const list = useRef<ComponentRef<typeof ScrollView>>(null);
  const close = () => setVisible(undefined);
  const contentOf = (name: Name) =>
    name === 'scrollable' ? (
      <ScrollView
        ref={list}
        onScroll={({ nativeEvent }) => setScrollOffset(nativeEvent.contentOffset.y)}
        scrollEventThrottle={16}
        style={styles.panel}
      >
        <View style={[styles.block, { backgroundColor: blue }]}>
          <Text style={styles.blockText}>You can scroll me up! 👆</Text>
        </View>
        <View style={[styles.block, { backgroundColor: green }]}>
          <Text style={styles.blockText}>Same here as well! ☝</Text>
        </View>
      </ScrollView>
    ) : (
      <View style={styles.content}>
        <Text style={styles.greeting}>Hi 👋!</Text>
        <DemoButton id={TestIds.btnModaltestIndexButton1} label="Close" onPress={close} />
      </View>
    );
  return (
    <View style={styles.page}>
      {(Object.entries(demos) as [Name, Demo][]).map(([name, { id, label, ...look }]) => (
        <View key={name}>
          <DemoButton id={id} label={label} onPress={() => setVisible(name)} />
          <MovingModal
            {...look}
            isVisible={visible === name}
            close={close}
            scrollOffset={name === 'scrollable' ? scrollOffset : 0}
            scrollOffsetMax={100}
            scrollTo={(position) => list.current?.scrollTo(position)}
          >
            {contentOf(name)}
          </MovingModal>
        </View>
      ))}
    </View>
  );
}
