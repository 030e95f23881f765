import type { Hide, TutorialOptions } from '../Popup';
import { MyListPicture } from './MyListPicture';
import { TutorialLayer } from './TutorialLayer';

/** For those who knew the app before it had lists. */
export const UpdateShowMyListTutorModal = ({ onOk, hidden }: TutorialOptions & { hidden: Hide }) => (
  <TutorialLayer onPress={() => onOk(hidden)}>
    <MyListPicture />
  </TutorialLayer>
);
