import { EnvConfig } from '@/config/EnvConfig';
import { ApiClient } from '@/services/http/ApiClient';
import type { ApiError, ApiResult } from '@/services/http/options';

/** The parts of a path below the commerce platform's schema. Ids among them may come from a link or a text field. */
type Path = readonly (string | number)[];

/** Each part stays one part, whatever it holds. A missing one, or one that leads upwards, would name another address. */
function urlOf(path: Path) {
  const parts = path.map(String);
  if (parts.some((part) => /^\.{0,2}$/.test(part))) throw { message: '' } satisfies ApiError;
  return [EnvConfig.HybrisK7Schema, ...parts.map(encodeURIComponent)].join('/');
}

export const userPath = (userId: string, ...rest: Path): Path => ['users', userId, ...rest];
export const cartPath = (userId: string, cartId: string, ...rest: Path) => userPath(userId, 'carts', cartId, ...rest);

/** An answer may arrive well and still say that the request failed. */
export function accepted<T>(answer: T) {
  const body = answer as ApiError['data'] & { errorCode?: unknown };
  if (body.errorCode !== undefined && Number(body.errorCode) !== 200) throw answer;
  if (body.errors?.length) throw { data: body, message: '' } satisfies ApiError;
  return answer;
}

// Asynchronous, so that a refused path is a rejection like any other failure of a call.
export const get = async <T>(path: Path, params: object = {}) =>
  accepted(await ApiClient.get<T>(urlOf(path), { params: { ...params } }));
export const getResult = async <T>(path: Path) =>
  ApiClient.get<ApiResult<T>>(urlOf(path), { params: { $config: { newApi: true } } });
export const sendForm = async <T>(method: 'post' | 'patch', path: Path, fields: object) =>
  accepted(await ApiClient[method]<T>(urlOf(path), fields));
export const remove = async <T = unknown>(path: Path, fields: object = {}) =>
  accepted(await ApiClient.delete<T>(urlOf(path), { params: { ...fields } }));

type Method = 'post' | 'put' | 'patch';
export const send = async <T = unknown>(method: Method, path: Path, data: object = {}) =>
  accepted(await ApiClient.json<T>(urlOf(path), { params: { $config: { data } } }, { method }));
export const sendForResult = async <T>(method: Method, path: Path, data: object) =>
  ApiClient.json<ApiResult<T>>(urlOf(path), { params: { $config: { data, newApi: true } } }, { method });
