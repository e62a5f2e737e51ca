import { build } from '../scripts/prepare.mjs';

/** One journey starts the app as its user does: what isn't built by then would be built while the others use it. */
export const setup = build;
