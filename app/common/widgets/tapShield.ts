import './tapShield.css';

let shield: HTMLElement | undefined;

/** Keeps touches from the screen for a moment. A short call ends the time of a longer one that still runs. */
export function refreshScreen(milliseconds = 40): void {
  if (!shield) {
    shield = document.createElement('div');
    shield.id = 'refreshDiv';
    document.body.append(shield);
  }
  const shown = shield;
  shown.hidden = false;
  setTimeout(() => {
    shown.hidden = true;
  }, milliseconds);
}

/** The second tap of a double tap comes this soon, in milliseconds. */
const secondTapTime = 300;

/** Keeps touches from everything, also from what opens next: a second tap isn't meant for what the first uncovered. */
export function keepSecondTapOff(): void {
  const shield = document.createElement('div');
  shield.className = 'secondTapShield';
  // Beside the body: in it, whatever covers the screen would put the shield out of reach, and touches through it.
  document.documentElement.append(shield);
  setTimeout(() => shield.remove(), secondTapTime);
}
