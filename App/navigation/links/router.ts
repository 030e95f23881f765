import { handleFullScreenAdLink } from './adLinks';
import { setLinkRouter } from './DeepLinkRouter';
import { handleDeeplinkJump } from './jump';
import { handleModuleLink, urlTransform } from './moduleLinks';
import { pushNotificationDeepLinkHandle } from './pushLinks';

setLinkRouter({
  handleDeeplinkJump,
  handleFullScreenAdLink,
  handleModuleLink,
  urlTransform,
  pushNotificationDeepLinkHandle,
});
