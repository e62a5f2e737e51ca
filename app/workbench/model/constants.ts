/** What every id of a frame begins with: "Main" follows for the canvas, a number for an inner frame. */
export const FRAME_ID_PREFIX = 'tplFrameId_';
export const MAIN_FRAME_ID = `${FRAME_ID_PREFIX}Main`;

// What lies on a canvas.
export const IMAGE = 18 as const;
export const TEXT = 21 as const;
export const STICKER = 22 as const;
export const VIDEO = 24 as const;
export const HANDWRITING = 27 as const;
/** A picture that belongs to a ready-made design or a theme; it can't be selected. */
export const DECO_IMAGE = 34 as const;

/** Least width and height of what lies on a canvas, in its pixels. */
export const MIN_HW_MAIN_FRM_ELM = 5;

// How near, in pixels, an edge snaps: while it moves, while it is resized, and once it has snapped.
export const MAGNET_RANGE_FOR_MOVE = 5;
export const MAGNET_RANGE_FOR_RESIZE = 3;
export const MAGNET_RANGE_FOR_ATTACHED = 1;
