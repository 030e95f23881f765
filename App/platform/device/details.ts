import { applicationId, applicationName, getInstallReferrerAsync } from 'expo-application';
import { manufacturer, modelName, osBuildId, osName, osVersion } from 'expo-device';
import { Platform } from 'react-native';

/**
 * App and device details for analytics and error reports. The device's name is left out: its owner chose it, so it is
 * private.
 */
export const details = { applicationId, applicationName, manufacturer, modelName, osBuildId, osName, osVersion };

/** The link that led to the installation, if the app store provides it. */
export const getInstallReferrer = async () => (Platform.OS === 'android' ? getInstallReferrerAsync() : null);
