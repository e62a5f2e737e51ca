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
