import type { Context } from 'hono';
import { CryptoUtils } from '../App/utils/CryptoUtils';

/** The fields of a request whose body the app has encrypted. */
export const readEncrypted = async <T extends object>(c: Context): Promise<T> =>
  CryptoUtils.decrypt<T>(await c.req.text(), c.req.header('X-Content-IV') ?? '');
