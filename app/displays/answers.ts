import type { ProtocolScreen } from '../common/manager/protocolScreen';
import { checkAnswers } from './addresses';
import { noDeviceFound, showDeviceListInNetwork, updateWiFiState } from './finding';
import { pinAnswers } from './pinEntry';
import { endRun, tellOffline } from './run';
import { runAnswers } from './runAnswers';
import type { Runner } from './runner';

/** All that the device protocol manager tells a list of displays from which something is sent. */
export function displayAnswers(screen: Runner): Partial<ProtocolScreen> {
  const { list } = screen;
  return {
    ...checkAnswers(list),
    ...pinAnswers(list),
    ...runAnswers(screen),
    showDeviceListInNetwork: (records) => void showDeviceListInNetwork(list, records),
    noDeviceFound: () => void noDeviceFound(list),
    updateWiFiState(state) {
      const isSending = screen.run !== undefined;
      endRun(screen);
      screen.result = undefined;
      if (updateWiFiState(list, state)) tellOffline(screen, isSending);
    },
  };
}
