import * as Names from './tryOnNames';

const LANDING: readonly string[] = [Names.MODIFACE_AR_START, Names.MODIFACE_AR_LADING, Names.MODIFACE_AR_BACK_LANDING];
const CLASSES = { snap: 'modiface_snaptotry', hotlook: 'modiface_hotlook', picker: 'modiface_picker' };

/** The try-on screens have no routes of their own, so the name to report is derived from the last event. */
export const getARScreenClass = (eventName: string) =>
  LANDING.includes(eventName)
    ? 'modifacelandingpage'
    : (Object.entries(CLASSES).find(([part]) => eventName.includes(part))?.[1] ?? 'modiface');

const CATEGORIES = [
  [Names.MODIFACE_AR_EYELINER, Names.MODIFACE_AR_PICKER_EYELINER],
  [Names.MODIFACE_AR_EYESHADOW, Names.MODIFACE_AR_PICKER_EYESHADOW],
  [Names.MODIFACE_AR_FUNDATION, Names.MODIFACE_AR_PICKER_FUNDATION],
  [Names.MODIFACE_AR_LIPSTICK, Names.MODIFACE_AR_PICKER_LIPSTICK],
  [Names.MODIFACE_AR_MASCARA, Names.MODIFACE_AR_PICKER_MASCARA],
  [Names.MODIFACE_AR_LIPLINER, Names.MODIFACE_AR_PICKER_LIPLINER],
  [Names.MODIFACE_AR_BLUSH, Names.MODIFACE_AR_PICKER_BLUSH],
  [Names.MODIFACE_AR_BROW, Names.MODIFACE_AR_PICKER_BROW],
  [Names.MODIFACE_AR_HOTLOOK, Names.MODIFACE_AR_PICKER_HOTLOOK],
] as const;

/** The event of a make-up category: "Lipstick" → "AR_lipstick". */
export const checkModifaceType = (type: string, isPicker: boolean) =>
  CATEGORIES.map(([name, pickerName]) => (isPicker ? pickerName : name)).find((name) =>
    name.includes(type.toLowerCase()),
  );
