import axios from 'axios';
import { EnvConfig } from '@/config/EnvConfig';

/**
 * The HTTP client for analytics servers. It bypasses the app's HTTP interceptors, so they receive only what a call
 * passes. Paths without a host go to the app's own back end.
 */
export const analyticsHttp = axios.create({ baseURL: EnvConfig.APP_URL, timeout: 30_000, withCredentials: false });
