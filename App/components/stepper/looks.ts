import { numberPendingExpress, numberPendingStandard } from '@/components/icons';
import { MIN_TOUCH_TARGET } from '@/components/kit/Touchable';
import { palette, featureColors, textStyles } from '@/components/theme';
import { Images } from '@/images';

export const stepperSizes = {
  small: { btnSize: 36, outWidth: 90, inputHeight: 25 },
  middle: { btnSize: 44, outWidth: 130, inputHeight: 22 },
} as const;
/** How far the touch areas extend beyond the visible buttons. */
export const hitSlopOf = (size: keyof typeof stepperSizes) => (MIN_TOUCH_TARGET - stepperSizes[size].btnSize) / 2;

/** Colours of the quantity and its icons, where they differ from the defaults. */
export const stepperThemes: Readonly<Record<'white' | 'red' | 'grey', { color?: string; backgroundColor?: string }>> = {
  white: {},
  red: { color: palette.sale, backgroundColor: featureColors.stepper.soldOut },
  grey: { color: palette.onDark, backgroundColor: 'transparent' },
};

const standard = {
  plus: Images.numberPlus,
  minus: Images.numberMinus,
  iconSize: 30,
  inputSize: textStyles.subheading.fontSize,
  /** The circle around the quantity. */
  ground: palette.brand,
  pressed: featureColors.stepper.pressed,
  pending: numberPendingStandard,
};

const usages: Readonly<Record<string, typeof standard | undefined>> = {
  express: {
    ...standard,
    plus: Images.numberPlusExpress,
    minus: Images.numberMinusExpress,
    ground: palette.accent,
    pending: numberPendingExpress,
  },
  donation: {
    ...standard,
    plus: Images.numberPlusDonate,
    minus: Images.numberMinusDonate,
    iconSize: 20,
    inputSize: textStyles.heading.fontSize,
    ground: featureColors.donation,
    pressed: 'transparent',
  },
};

export const stepperStyleOf = (usage: string) => usages[usage] ?? standard;
