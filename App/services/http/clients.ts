import { ApiClient } from './ApiClient';
import { isFailureBody } from './HybrisErrorCodes';
import type { ApiError, HybrisError } from './options';

interface Body {
  errorMessage?: string;
  message?: string;
  errors?: readonly HybrisError[];
}

/** Turns every refusal into a rejection, in whatever form the server sends it. */
async function rejectRefusals<T>(call: Promise<T>): Promise<T> {
  const answer = await call;
  const { data = answer } = (answer ?? {}) as { data?: unknown };
  if (!isFailureBody(answer) && !isFailureBody(data)) return answer;
  // An answer can have its reason beside the data.
  const body = { ...answer, ...(data as object) } as Body;
  const message = body.errorMessage ?? body.message ?? '';
  // Callers look up the reason in the list of errors.
  const errors = body.errors?.length || !message ? body.errors : [{ message }];
  throw { message, data: { ...body, errors } } satisfies ApiError;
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
