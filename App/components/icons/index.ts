export { ArrowBack, ArrowBackShadow, ArrowDown, ArrowForWard, ArrowForWardShadow, ArrowUp } from './arrows';
export { IconSet, IZoomInBg } from './IconSet';
export { numberPendingExpress, numberPendingStandard, PendingCircle } from './PendingCircle';
export { NumberStepAdd, NumberStepAddShadow, NumberStepSub, NumberStepSubShadow } from './StepperIcons';
export { SvgIcons } from './SvgIcons';
