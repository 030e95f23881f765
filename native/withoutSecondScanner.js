const { withPodfileProperties } = require('expo/config-plugins');
const { products } = require('../node_modules/expo-camera/spm.config.json');

const NAME = 'ExpoCameraBarcodeScanning';

/**
 * Leaves out the second barcode scanner that `expo-camera` adds on iPhones. It can crash the app when a PDF417 code is in
 * view, and reports Codabar codes, which the app does not support. iOS itself reads all the codes that the app supports.
 * The option of `expo-camera` for this would also turn off scanning on Android.
 */
module.exports = (config) =>
  withPodfileProperties(config, (ios) => {
    const option = products.find(({ name }) => name === NAME)?.autolinkWhen;
    if (!option) throw new Error(`${NAME} has changed. Check whether native/withoutSecondScanner.js still works`);
    ios.modResults[option.podfileProperty] = option.disabledValue;
    return ios;
  });
