import axios from 'axios';
import { EnvConfig } from '@/config/EnvConfig';

/**
 * Talks to servers that only count: none of the app's rules about requests and answers apply to them, and they receive
 * only what a call passes. An address without a host is one of the app's own back end.
 */
export const outside = axios.create({ baseURL: EnvConfig.APP_URL, timeout: 30_000, withCredentials: false });
