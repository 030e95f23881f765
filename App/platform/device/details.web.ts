export const details = {
  applicationId: null,
  applicationName: 'Larchmart',
  manufacturer: null,
  modelName: 'browser',
  osBuildId: null,
  osName: 'web',
  osVersion: null,
};

export const getInstallReferrer = async () => null;
