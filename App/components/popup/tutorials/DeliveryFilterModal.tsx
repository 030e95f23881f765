import { useState, type ReactNode } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Image } from '@/components/kit/image/Image';
import type { Packaged } from '@/components/kit/image/Picture';
import { Colors, font } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import type { Hide, TutorialOptions } from '../Popup';
import { Caption } from './Caption';
import { FakeBottomBar } from './FakeBottomBar';
import { MyListPicture } from './MyListPicture';
import { TutorialLayer } from './TutorialLayer';

const steps: readonly ReactNode[] = [
  <HeaderPicture key="card" side="flex-start" source={Images.newHeaderStep1} caption="tutorial.card" />,
  <HeaderPicture key="search" side="flex-end" source={Images.newHeaderStep2} caption="tutorial.search" />,
  <MyListPicture key="heart" />,
  <ListsTab key="lists" />,
];

/** A phone on its side has no room below the pictures. */
const LOW = 480;

/** Shows a newcomer around the app, a page at each tap. */
export function DeliveryFilterModal({ onOk, hidden }: TutorialOptions & { hidden: Hide }) {
  const [step, setStep] = useState(0);
  const isLow = useWindowDimensions().height < LOW;
  const goOn = () => (step + 1 < steps.length ? setStep(step + 1) : onOk(hidden));
  return (
    <TutorialLayer onPress={goOn}>
      {steps[step]}
      <View style={[styles.pages, isLow && styles.corner]}>
        <Text style={styles.number}>{` ${step + 1}/${steps.length} `}</Text>
        <View style={styles.dots}>
          {steps.map((_, at) => (
            <View key={at} style={[styles.dot, at === step && styles.current]} />
          ))}
        </View>
      </View>
    </TutorialLayer>
  );
}

interface HeaderPictureProps {
  /** Where in a wide header stands what the picture points at. */
  side: 'flex-start' | 'flex-end';
  source: Packaged;
  caption: string;
}

function HeaderPicture({ side, source, caption }: HeaderPictureProps) {
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.header, { alignSelf: side, paddingTop: top }]}>
      <Image source={source} resizeMode="contain" style={styles.headerPicture} />
      <Caption style={styles.caption}>{I18n.t(caption)}</Caption>
    </View>
  );
}

function ListsTab() {
  return (
    <>
      <View style={styles.bubble}>
        <Text style={styles.bubbleText}>{I18n.t('tutorial.lists')}</Text>
        <View style={styles.tail} />
      </View>
      <FakeBottomBar />
    </>
  );
}

const styles = StyleSheet.create({
  pages: { position: 'absolute', top: '70%', left: 0, right: 0, alignItems: 'center', gap: 8 },
  corner: { top: 24, left: 'auto', right: 24 },
  number: { ...font('Roboto-Medium'), fontSize: 12, color: Colors.white },
  dots: { flexDirection: 'row', gap: 6 },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: '#DCDCDC' },
  current: { width: 30, backgroundColor: Colors.lightBlue },

  header: { width: '100%', maxWidth: 440, alignItems: 'center' },
  headerPicture: { width: '100%', aspectRatio: 343 / 124 },
  caption: { maxWidth: 300, marginTop: 8, textAlign: 'center' },

  bubble: {
    position: 'absolute',
    bottom: 99,
    alignSelf: 'center',
    width: 195,
    minHeight: 70,
    padding: 12,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: Colors.white,
  },
  bubbleText: { ...font('Roboto-Medium'), fontSize: 14, lineHeight: 20, textAlign: 'center', color: Colors.lridium },
  tail: {
    position: 'absolute',
    bottom: -7,
    width: 16,
    height: 16,
    transform: [{ rotate: '45deg' }],
    backgroundColor: Colors.white,
  },
});
