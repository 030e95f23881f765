import { recommendationRequests } from './requests';
import { getApiKeyByEnv } from './service';
import { trackingSenders } from './tracking';
import { postNexoTracking } from './trackingQueue';

/** The service that learns from what shoppers do, and recommends them products. */
export const NexoClient = { ...recommendationRequests, ...trackingSenders, postNexoTracking, getApiKeyByEnv };
