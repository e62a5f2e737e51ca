const drawing = (lines: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="24" height="24" viewBox="0 0 24 24" fill="none" stroke="currentColor" stroke-width="2" stroke-linecap="round" stroke-linejoin="round">${lines}</svg>`;

/** A letter with its shadow. */
export const shadowIcon = drawing(
  '<path d="M9 9.5h12M15 9.5V21" opacity=".4"/><path d="M3 4h12M9 4v12" stroke-width="2.6"/>',
);

/** A letter of which only the outline is drawn. */
export const outlineIcon = drawing('<path d="M4 3h16v6h-4V7h-2v10h2v4H8v-4h2V7H8v2H4z"/>');
