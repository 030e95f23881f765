import { StyleSheet, View, type ViewStyle } from 'react-native';
import { Image } from '@/components/kit/image/Image';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { Bubble } from './Bubble';
import { buildTutorialImageStyle, slot, type Slot } from './slot';

const pictures = {
  // What they point at stands at the ends of the header, however wide that is.
  step1: {
    place: slot(Images.newHeaderStep1, 232, { left: 0 }),
    text: 'tutorial.card',
    top: '56%',
    alignItems: 'flex-start',
  },
  step2: {
    place: slot(Images.newHeaderStep2, 232, { right: 0 }),
    text: 'tutorial.search',
    top: '56%',
    alignItems: 'flex-end',
  },
  step3: {
    place: slot(Images.promoStep3, 254, { top: 'center', marginBottom: 10 }),
    text: 'tutorial.heart',
    top: '70%',
    alignItems: 'center',
  },
} satisfies Record<string, { place: Slot; text: string } & Pick<ViewStyle, 'top' | 'alignItems'>>;

interface Props extends Pick<Slot, 'marginTop' | 'marginBottom'> {
  step: keyof typeof pictures;
  /** How wide the area is in which it stands. */
  width: number;
}

/** A picture of the tour with what it says, for which its lower part is left free. */
export function TutorialPicture({ step, width, ...margins }: Props) {
  const { place, text, top, alignItems } = pictures[step];
  return (
    <View style={[styles.box, buildTutorialImageStyle({ ...place, ...margins }, width, step)]}>
      <Image source={place.source} resizeMode="contain" style={StyleSheet.absoluteFill} />
      <View style={[styles.caption, { top, alignItems }]}>
        <Bubble text={I18n.t(text)} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { position: 'absolute' },
  caption: { position: 'absolute', left: 24, right: 24 },
});
