import type { HidePopup, TutorialOptions } from '../Popup';
import { TutorialImage } from './TutorialImage';
import { TutorialLayer } from './TutorialLayer';

/** Explains the lists to shoppers who used the app before it had them. */
export const UpdateShowMyListTutorModal = ({ lang, onOk, hidden }: TutorialOptions & { hidden: HidePopup }) => (
  <TutorialLayer onPress={() => onOk(hidden)}>
    <TutorialImage step="step3" lang={lang} />
  </TutorialLayer>
);
