import { startScreen } from '../common/startScreen';

startScreen(() => {});
