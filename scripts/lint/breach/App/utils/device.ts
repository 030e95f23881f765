/*
 * Imports a package that accesses the device, which is allowed only in `App/platform`.
 */
import { getLocales } from 'expo-localization';

export const device = getLocales;
