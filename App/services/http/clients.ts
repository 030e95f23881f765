import { ApiClient } from './ApiClient';
import { isFailureBody } from './HybrisErrorCodes';
import type { ApiError } from './options';

/** Turns every refusal into a rejection, in whatever form the server sends it. */
async function answered<T>(call: Promise<T>): Promise<T> {
  const answer = await call;
  const { data = answer } = (answer ?? {}) as { data?: unknown };
  if (!isFailureBody(answer) && !isFailureBody(data)) return answer;
  const { errorMessage, message = '' } = (data ?? {}) as { errorMessage?: string; message?: string };
  throw { message: errorMessage ?? message, data: data as ApiError['data'] } satisfies ApiError;
}

type Client = Pick<typeof ApiClient, 'get' | 'post' | 'patch' | 'delete' | 'json'>;
const client = (isPublic: boolean): Client => ({
  get: (url, given, config) => answered(ApiClient.get(url, given, { ...config, isPublic })),
  post: (url, given, config) => answered(ApiClient.post(url, given, { ...config, isPublic })),
  patch: (url, given, config) => answered(ApiClient.patch(url, given, { ...config, isPublic })),
  delete: (url, given, config) => answered(ApiClient.delete(url, given, { ...config, isPublic })),
  json: (url, body, config) => answered(ApiClient.json(url, body, { ...config, isPublic })),
});

/** The client for requests that depend on the shopper. */
export const MemberClient = client(false);
/** The client for answers that are the same for everybody. They remain valid after a logout. */
export const PublicClient = client(true);
