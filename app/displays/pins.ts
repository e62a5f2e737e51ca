import { keptPin } from '../../phone/page/keptPins';
import { plainQuestion } from '../common/plugins/call';

/** Keeps a display's PIN in the phone's protected store. */
export const setMacPinValue = plainQuestion<[macAddress: string, pin: string]>('ProtectedStore', 'keep');

export const dropMacPinValue = plainQuestion<[macAddress: string]>('ProtectedStore', 'drop');

/** The kept form of a display's PIN, which only the phone can read; empty when none is kept. */
export function getMacPinValue(macAddress: string): string {
  return keptPin(macAddress) ?? '';
}
