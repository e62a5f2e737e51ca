import type { ProtocolScreen } from '../common/manager/protocolScreen';
import { checkAnswers } from './addresses';
import { pinAnswers } from './pinEntry';
import { runAnswers } from './runAnswers';
import type { Runner } from './runner';

/** All that the device protocol manager tells a list of displays from which something is sent. */
export function displayAnswers(screen: Runner): Partial<ProtocolScreen> {
  const { list } = screen;
  return {
    ...checkAnswers(list),
    ...pinAnswers(list),
    ...runAnswers(screen),
  };
}
