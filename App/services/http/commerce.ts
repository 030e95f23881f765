/*
 * Turns lists of path segments into addresses of the commerce platform and sends them through the
 * member or public client, both of which reject refusals. Options travel in `$config`, which
 * `completeRequest` copies onto the request itself.
 */
import { EnvConfig } from '@/config/EnvConfig';
import { MemberClient, PublicClient } from './clients';
import type { ApiResult, CallOptions } from './options';
import { buildPath } from './paths';

/** Path segments after the commerce platform's prefix. */
type Path = readonly (string | number)[];
export const commerceUrl = (path: Path) => buildPath(EnvConfig.HybrisK7Schema, ...path);

export const userPath = (userId: string, ...rest: Path): Path => ['users', userId, ...rest];
/**
 * For example, `cartPath('u', 'c', 'entries', 0)` gives users, u, carts, c, entries, 0.
 */
export const cartPath = (userId: string, cartId: string, ...rest: Path) => userPath(userId, 'carts', cartId, ...rest);

// These are async so that an invalid path causes a rejection, like any other failure.
export const get = async <T>(path: Path, params: object = {}) =>
  MemberClient.get<T>(commerceUrl(path), { params: { ...params } });
export const getPublic = async <T>(path: Path, params: object = {}) =>
  PublicClient.get<T>(commerceUrl(path), { params: { ...params } });
export const getResult = async <T>(path: Path, options?: CallOptions) =>
  MemberClient.get<ApiResult<T>>(commerceUrl(path), { params: { $config: { ...options, newApi: true } } });
export const sendForm = async <T>(method: 'post' | 'patch', path: Path, fields: object) =>
  MemberClient[method]<T>(commerceUrl(path), fields);
/**
 * `encodeFields` moves these fields into a JSON body, without the empty ones.
 */
export const remove = async <T = unknown>(path: Path, fields: object = {}) =>
  MemberClient.delete<T>(commerceUrl(path), { params: { ...fields } });

type Method = 'post' | 'put' | 'patch';
/**
 * As part of `$config`, `data` replaces the whole body, so null values in it are kept.
 */
export const send = async <T = unknown>(method: Method, path: Path, data: object = {}, options: CallOptions = {}) =>
  MemberClient.json<T>(commerceUrl(path), { params: { $config: { ...options, data } } }, { method });
/**
 * With `newApi`, fields in `params` would end up in the query string; `data` in `$config` stays in
 * the body.
 */
export const sendForResult = async <T>(method: Method, path: Path, data: object) =>
  MemberClient.json<ApiResult<T>>(commerceUrl(path), { params: { $config: { data, newApi: true } } }, { method });
