// How far a task has come on one display.
export const INITIALIZE = 1;
export const DISCONNTED = 3;
export const PROGRESS = 4;
export const DONE = 5;
export const FAIL = 6;
export const CANCEL = 7;

/** A display that was just added by its address. */
export const STATE_INIT = 1;
/** It is of the active model type and ready. */
export const STATE_SUPPORTED = 2;
/** It is of another model type. */
export const STATE_UNSUPPORTED = 3;
/** It needs a firmware update first. */
export const STATE_UPDATE_REQ = 4;
export const STATE_FAIL_CONNECTION = 5;
/** The list of displays is being refreshed. */
export const STATE_REFRESHING = 6;
