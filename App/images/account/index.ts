import forgotPassword from './forgotPassword.svg';
import iconRefresh from './icon_refresh.svg';
import iconTime from './icon_time.svg';

export const accountImages = { forgotPassword, icon_refresh: iconRefresh, icon_time: iconTime };
