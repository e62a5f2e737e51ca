/** Whether the user has asked for as little motion as possible. */
export const isCalm = () => matchMedia('(prefers-reduced-motion: reduce)').matches;
