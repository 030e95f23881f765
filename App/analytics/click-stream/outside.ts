import axios from 'axios';
import { EnvConfig } from '@/config/EnvConfig';

/**
 * Speaks to servers that only count: none of the app's rules about requests and answers hold for them, and they learn
 * nothing but what a call gives. An address without a host is one of the app's own back end.
 */
export const outside = axios.create({ baseURL: EnvConfig.APP_URL, timeout: 30_000, withCredentials: false });
