/** The editor offers shapes, on the high-end model types. */
export const SHAPES_ALLOWED = true;

export const MULTISELECT_ALLOWED = true;

export const UNDO_REDO_ALLOWED = true;

/** Elements and frames turn by any angle, on the high-end model types. */
export const FREE_ROTATION_ALLOWED = true;

/**
 * Designs are written for every display generation from the newest down to the active model type, and the home
 * screen lists only those of the active type.
 */
export const LOWER_PLAYER_TYPE_SUPPORT = true;

export const GROUPING_ALLOWED = false;
