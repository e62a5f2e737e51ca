import { startLaterScreen } from '../common/laterScreen';

startLaterScreen();
