import { recommendationRequests } from './requests';
import { getApiKeyByEnv } from './service';
import { trackingSenders } from './tracking';
import { postNexoTracking } from './trackingQueue';

/** The recommendation service, which learns from what shoppers do. */
export const NexoClient = { ...recommendationRequests, ...trackingSenders, postNexoTracking, getApiKeyByEnv };
