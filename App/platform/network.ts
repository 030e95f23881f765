import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';

export interface NetworkState {
  /** "wifi", "cellular", "none" and so on; browsers mostly say "unknown" or "other". */
  type: string;
  isConnected: boolean;
}

// No answer yet counts as connected: a wrong "offline" page is worse than one failed request.
const read = ({ type, isConnected }: NetInfoState): NetworkState => ({ type, isConnected: isConnected !== false });

export const getNetwork = async () => read(await NetInfo.fetch());

/** Calls back at once with the present state and then on every change. */
export const onNetworkChange = (listener: (state: NetworkState) => void) =>
  NetInfo.addEventListener((state) => listener(read(state)));
