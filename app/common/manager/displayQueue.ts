import { INITIALIZE } from '../../../base/model/displayStates';

/** A display that a run of the device protocol manager serves. */
export interface LfdDeviceInfo {
  mDeviceName: string;
  /** the display's row on the screen; the manager names it by this */
  mDeviceId: string;
  mDeviceIP: string;
  /** "1" for a display that wants a PIN */
  mTLSRequired: string | number;
  /** the kept form of its PIN; empty when none is kept */
  mPin: string;
  mMacAddr: string;
  /** what it gets: an upload description or a timer command */
  mMetaInfo: string;
  mStatus: number;
  /** The user doesn't want it any more. */
  isCanceled: boolean;
}

export function mLFDDeviceInfo(
  device: Pick<LfdDeviceInfo, 'mDeviceName' | 'mDeviceId' | 'mDeviceIP'> & Partial<LfdDeviceInfo>,
): LfdDeviceInfo {
  return {
    mTLSRequired: 0,
    mPin: '',
    mMacAddr: '',
    mMetaInfo: '',
    mStatus: INITIALIZE,
    isCanceled: false,
    ...device,
  };
}

/** The displays of a run, the topmost of the list at the end. The screen fills it and empties it. */
export const mLFDInfoArrayList: LfdDeviceInfo[] = [];
