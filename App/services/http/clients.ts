import { ApiClient } from './ApiClient';
import { isFailureBody } from './HybrisErrorCodes';
import type { ApiError } from './options';

/** Turns every refusal into a rejection, in whatever form the server sends it. */
async function rejectRefusals<T>(call: Promise<T>): Promise<T> {
  const answer = await call;
  const { data = answer } = (answer ?? {}) as { data?: unknown };
  if (!isFailureBody(answer) && !isFailureBody(data)) return answer;
  const { errorMessage, message = '' } = (data ?? {}) as { errorMessage?: string; message?: string };
  throw { message: errorMessage ?? message, data: data as ApiError['data'] } satisfies ApiError;
}

type Client = Pick<typeof ApiClient, 'get' | 'post' | 'patch' | 'delete' | 'json'>;
const createClient = (isPublic: boolean): Client => ({
  get: (url, given, config) => rejectRefusals(ApiClient.get(url, given, { ...config, isPublic })),
  post: (url, given, config) => rejectRefusals(ApiClient.post(url, given, { ...config, isPublic })),
  patch: (url, given, config) => rejectRefusals(ApiClient.patch(url, given, { ...config, isPublic })),
  delete: (url, given, config) => rejectRefusals(ApiClient.delete(url, given, { ...config, isPublic })),
  json: (url, body, config) => rejectRefusals(ApiClient.json(url, body, { ...config, isPublic })),
});

/** The client for requests that depend on the shopper. */
export const MemberClient = createClient(false);
/** The client for answers that are the same for everybody. They remain valid after a logout. */
export const PublicClient = createClient(true);
