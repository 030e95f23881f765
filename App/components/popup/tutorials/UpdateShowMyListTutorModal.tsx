import type { Hide, TutorialOptions } from '../Popup';
import { TutorialLayer } from './TutorialLayer';
import { TutorialPicture } from './TutorialPicture';

/** Explains the lists to shoppers who used the app before it had them. */
export const UpdateShowMyListTutorModal = ({ lang, onOk, hidden }: TutorialOptions & { hidden: Hide }) => (
  <TutorialLayer onPress={() => onOk(hidden)}>
    <TutorialPicture step="step3" lang={lang} />
  </TutorialLayer>
);
