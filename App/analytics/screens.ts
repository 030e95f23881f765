import { routingInstrumentation, SentryAddBreadcrumb, SentryLogCheckoutStep } from './crash/SentrySetup';
import { FAEventLogger } from './events/FAEventLogger';
import { UxcamService } from './uxcam/UxcamService';

interface Visit {
  name: string;
  previous: string;
  params?: object;
  /** The parameters of the top screen in the root navigator, which may contain tabs. */
  pageParams?: object;
}

/** Notifies all services of the screen that the shopper has opened, and of the previous one. */
export function reportScreenView({ name, previous, params = {}, pageParams }: Visit) {
  const { itemCode, code } = params as { itemCode?: string; code?: string };
  const productId = name === 'ProductDetail' ? itemCode || code : undefined;
  FAEventLogger.recordScreenDepth();
  FAEventLogger.sendAppScreenVisitEventLog(name, productId ? { productId } : {});
  SentryLogCheckoutStep(name);
  SentryAddBreadcrumb({ category: 'navigation', data: { to: name, ...pageParams } });
  UxcamService.uxcamRecordingControl(name);
  FAEventLogger.navStateForViewItem(previous, name);
}

export const trackNavigation = (container: object) => routingInstrumentation.registerNavigationContainer(container);
