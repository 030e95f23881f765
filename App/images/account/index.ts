import iconRefresh from './icon_refresh.svg';
import iconTime from './icon_time.svg';

export const accountImages = { icon_refresh: iconRefresh, icon_time: iconTime };
