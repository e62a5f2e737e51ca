/** Least width and height of what lies on a canvas, in its pixels. */
export const MIN_HW_MAIN_FRM_ELM = 5;

// How near, in pixels, an edge snaps: while it moves, while it is resized, and once it has snapped.
export const MAGNET_RANGE_FOR_MOVE = 5;
export const MAGNET_RANGE_FOR_RESIZE = 3;
export const MAGNET_RANGE_FOR_ATTACHED = 1;
