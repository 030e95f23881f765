import * as Names from '../events/FAEventNames';

const LANDING: readonly string[] = [Names.MODIFACE_AR_START, Names.MODIFACE_AR_LADING, Names.MODIFACE_AR_BACK_LANDING];
const CLASSES = { snap: 'modiface_snaptotry', hotlook: 'modiface_hotlook', picker: 'modiface_picker' };

/** The try-on screens have no routes of their own: the last event tells which one is shown. */
export const getARScreenClass = (eventName: string) =>
  LANDING.includes(eventName)
    ? 'modifacelandingpage'
    : (Object.entries(CLASSES).find(([part]) => eventName.includes(part))?.[1] ?? 'modiface');

const CATEGORIES = [
  'EYELINER',
  'EYESHADOW',
  'FUNDATION',
  'LIPSTICK',
  'MASCARA',
  'LIPLINER',
  'BLUSH',
  'BROW',
  'HOTLOOK',
] as const;

/** The event of a make-up category: "Lipstick" → "AR_lipstick". */
export const checkModifaceType = (type: string, isPicker: boolean) =>
  CATEGORIES.map(
    (category) => Names[isPicker ? (`MODIFACE_AR_PICKER_${category}` as const) : (`MODIFACE_AR_${category}` as const)],
  ).find((name) => name.includes(type.toLowerCase()));
