import bestGuy from './bestGuy.svg';
import icon_mute from './icon_mute.svg';
import icon_unmute from './icon_unmute.svg';
import rightRoundIcon from './rightRoundIcon.svg';

export const homeImages = { bestGuy, icon_mute, icon_unmute, rightRoundIcon };
