import { applicationId, applicationName, getInstallReferrerAsync } from 'expo-application';
import { manufacturer, modelName, osBuildId, osName, osVersion } from 'expo-device';
import { Platform } from 'react-native';

/** What reports say about the app and the device. The name that its owner gave the device is private. */
export const details = { applicationId, applicationName, manufacturer, modelName, osBuildId, osName, osVersion };

/** The link that led to the installation, if the app store provides it. */
export const getInstallReferrer = async () => (Platform.OS === 'android' ? getInstallReferrerAsync() : null);
