import { deviceTypeOf } from '../../base/model/deviceType';
import { phoneUserAgent } from '../../phone/page/userAgent';

export const deviceType = deviceTypeOf(phoneUserAgent());

export function isIOS(): boolean {
  return deviceType === 'iPad' || deviceType === 'iPhone';
}
