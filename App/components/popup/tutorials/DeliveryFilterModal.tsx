import { useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Colors, font } from '@/components/theme';
import { I18n } from '@/i18n';
import type { Hide, TutorialOptions } from '../Popup';
import { Bubble } from './Bubble';
import { FakeBottomBar } from './FakeBottomBar';
import { TutorialLayer } from './TutorialLayer';
import { TutorialPicture } from './TutorialPicture';

const STEPS = ['step1', 'step2', 'step3', 'step4'] as const;

/** A phone on its side has no room below the pictures. */
const LOW = 480;

export interface AppTutorialOptions extends TutorialOptions {
  /** The part of the window that the tour goes over, where that is not all of it. */
  deviceLayout?: { width: number };
}

/** Shows a newcomer around the app, a page at each tap. */
export function DeliveryFilterModal({ deviceLayout, onOk, hidden }: AppTutorialOptions & { hidden: Hide }) {
  const [at, setAt] = useState(0);
  const { width, height } = useWindowDimensions();
  const { top } = useSafeAreaInsets();
  const step = STEPS[at] ?? 'step4';
  const goOn = () => (at + 1 < STEPS.length ? setAt(at + 1) : onOk(hidden));
  return (
    <>
      <TutorialLayer onPress={goOn}>
        {step === 'step4' ? (
          <Bubble text={I18n.t('tutorial.lists')} style={styles.bubble}>
            <View style={styles.tail} />
          </Bubble>
        ) : (
          <TutorialPicture
            step={step}
            width={deviceLayout?.width ?? width}
            marginTop={step === 'step3' ? undefined : top}
          />
        )}
        <View style={[styles.pages, height < LOW && styles.corner]}>
          <Text style={styles.number}>{` ${at + 1}/${STEPS.length} `}</Text>
          <View style={styles.dots}>
            {STEPS.map((name) => (
              <View key={name} style={[styles.dot, name === step && styles.current]} />
            ))}
          </View>
        </View>
      </TutorialLayer>
      {step === 'step4' && <FakeBottomBar onPress={goOn} />}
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

  bubble: {
    position: 'absolute',
    bottom: 99,
    alignSelf: 'center',
    width: 195,
    minHeight: 70,
  },
  tail: {
    position: 'absolute',
    bottom: -7,
    width: 16,
    height: 16,
    transform: [{ rotate: '45deg' }],
    backgroundColor: Colors.white,
  },
});
