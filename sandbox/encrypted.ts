import type { Context } from 'hono';
import { CryptoUtils } from '../App/utils/CryptoUtils';

/** The fields of an encrypted request body. */
export const readEncrypted = async <T extends object>(c: Context): Promise<T> =>
  CryptoUtils.decrypt<T>(await c.req.text(), c.req.header('X-Content-IV') ?? '');
