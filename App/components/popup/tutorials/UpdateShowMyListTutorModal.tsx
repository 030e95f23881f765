import { useWindowDimensions } from 'react-native';
import type { Hide, TutorialOptions } from '../Popup';
import { TutorialLayer } from './TutorialLayer';
import { TutorialPicture } from './TutorialPicture';

/** For those who knew the app before it had lists. */
export const UpdateShowMyListTutorModal = ({ onOk, hidden }: TutorialOptions & { hidden: Hide }) => (
  <TutorialLayer onPress={() => onOk(hidden)}>
    <TutorialPicture step="step3" width={useWindowDimensions().width} marginBottom={0} />
  </TutorialLayer>
);
