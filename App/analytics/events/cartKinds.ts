/*
 * Classifies a cart by its usage and its delivery mode.
 */
import { FeatureFlags } from '@/config/FeatureFlags';

interface Kind {
  cartUsage?: string;
  deliveryMode?: { type?: string };
}

export const isAdditionalOrder = (cart?: Kind) => cart?.cartUsage === 'ADDITIONAL_ORDER';

/** The short code of a cart's delivery mode, such as "HD" or "CC". */
export function getCurrentDeliveryMode(cart?: Kind) {
  // Lowercased because the checks below compare lowercase text. Their order matters: a type
  // containing 'cvs' is settled before the pickup test, and an unknown or missing type ends as
  // 'HD'.
  const type = cart?.deliveryMode?.type?.toLowerCase() ?? '';
  if (type.includes('cvs')) return 'cvs';
  const isPickup = FeatureFlags.enableCCSLayout()
    ? ['pickup_express', 'pickup_mixed', 'pickup_in_store'].includes(type)
    : type.includes('pickup');
  if (isPickup) return 'CC';
  if (type.includes('xborder') && type.includes('home')) return 'XBORDER_HD';
  if (type.includes('xborder') && type.includes('threepl')) return 'XBORDER_SF';
  return type === 'home_express' ? 'HomeExpressDelivery-zuvar' : 'HD';
}
