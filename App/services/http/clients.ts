import { ApiClient } from './ApiClient';
import { saysNo } from './HybrisErrorCodes';
import type { ApiError } from './options';

/** Services get every refusal as a failure, in whatever form the server sends it, and never as an answer. */
async function answered<T>(call: Promise<T>): Promise<T> {
  const answer = await call;
  const { data = answer } = (answer ?? {}) as { data?: unknown };
  if (!saysNo(answer) && !saysNo(data)) return answer;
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

/** What services ask the shop's servers with. */
export const MemberClient = client(false);
/** For answers that are the same for everybody. They stay valid after the member who asked has logged out. */
export const PublicClient = client(true);
