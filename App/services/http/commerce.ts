import { EnvConfig } from '@/config/EnvConfig';
import { MemberClient, PublicClient } from './clients';
import type { ApiResult, CallOptions } from './options';
import { pathOf } from './paths';

/** Path segments after the commerce platform's prefix. */
type Path = readonly (string | number)[];
export const urlOf = (path: Path) => pathOf(EnvConfig.HybrisK7Schema, ...path);

export const userPath = (userId: string, ...rest: Path): Path => ['users', userId, ...rest];
export const cartPath = (userId: string, cartId: string, ...rest: Path) => userPath(userId, 'carts', cartId, ...rest);

// These are async so that an invalid path causes a rejection, like any other failure.
export const get = async <T>(path: Path, params: object = {}) =>
  MemberClient.get<T>(urlOf(path), { params: { ...params } });
export const getPublic = async <T>(path: Path, params: object = {}) =>
  PublicClient.get<T>(urlOf(path), { params: { ...params } });
export const getResult = async <T>(path: Path, options?: CallOptions) =>
  MemberClient.get<ApiResult<T>>(urlOf(path), { params: { $config: { ...options, newApi: true } } });
export const sendForm = async <T>(method: 'post' | 'patch', path: Path, fields: object) =>
  MemberClient[method]<T>(urlOf(path), fields);
export const remove = async <T = unknown>(path: Path, fields: object = {}) =>
  MemberClient.delete<T>(urlOf(path), { params: { ...fields } });

type Method = 'post' | 'put' | 'patch';
export const send = async <T = unknown>(method: Method, path: Path, data: object = {}, options: CallOptions = {}) =>
  MemberClient.json<T>(urlOf(path), { params: { $config: { ...options, data } } }, { method });
export const sendForResult = async <T>(method: Method, path: Path, data: object) =>
  MemberClient.json<ApiResult<T>>(urlOf(path), { params: { $config: { data, newApi: true } } }, { method });
