import { openScreen, returnToHome } from '../common/navigation';
import { leaveDisplays } from '../displays/leaving';
import type { SendScreen } from './sendScreen';

export const goHome = (screen: SendScreen): void => leaveDisplays(screen, returnToHome);

/** Back to the schedule, as it was handed over. */
export const goBack = (screen: SendScreen): void =>
  leaveDisplays(screen, () => openScreen('schedule/Schedule', { ...screen.opening }));
