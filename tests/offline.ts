import axios, { AxiosError } from 'axios';

// A test has the network that `openSandbox` gives it, or none.
axios.defaults.adapter = (config) =>
  Promise.reject(new AxiosError('Network Error', AxiosError.ERR_NETWORK, config, {}));
