import { phoneUserAgent } from '../../phone/page/userAgent';
import { deviceTypeOf } from './model/deviceType';

/** The phone platform around this screen. */
export const deviceType = deviceTypeOf(phoneUserAgent());

export function isIOS(): boolean {
  return deviceType === 'iPad' || deviceType === 'iPhone';
}
