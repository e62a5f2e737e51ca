import { afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { onTap } from '../../../base/touch/fingers';
import { nextClick, restHand, tapAt } from '../../../base/touch/testFingers';
import { hideGallery, openGallery } from '../gallery';
import { loadLocale } from '../language';
import { mUiHandler } from '../plugins/uiHandler';
import { closeCoachmarkGenericPopUp, coachmarkPopUpObj, HelpPopUp } from './help';
import '../../css/base.css';

/** What the phone's gallery was asked for. */
const asked: unknown[] = [];

beforeAll(async () => {
  await loadLocale('en-GB');
  vi.spyOn(mUiHandler, 'hideGallery').mockImplementation(async () => void asked.push('hide'));
  vi.spyOn(mUiHandler, 'addOverLay').mockImplementation(async (flag) => void asked.push(flag));
  vi.spyOn(mUiHandler, 'addGallery').mockImplementation(
    (_report, _fail, ...values) => void asked.push(values),
  );
});

beforeEach(async () => {
  document.body.innerHTML =
    '<main><button id="below" style="position: fixed; inset: 0">Below</button></main>';
  await page.viewport(360, 640);
});

afterEach(() => {
  closeCoachmarkGenericPopUp();
  restHand();
  hideGallery();
  asked.length = 0;
});

const roots = () => document.querySelectorAll('#_coachmarkpopUpId');

test('covers the screen until a tap or a key closes it', async () => {
  const below = document.querySelector<HTMLElement>('#below');
  const touched = vi.fn();
  for (const type of ['tap', 'click']) document.body.addEventListener(type, touched);
  below?.focus();

  HelpPopUp('CD_STEP10');
  expect(coachmarkPopUpObj.isPopUpVisible()).toBe(true);
  await userEvent.click(document.querySelector('.helpCallout p') as Element);
  expect(coachmarkPopUpObj.isPopUpVisible()).toBe(false);
  expect(document.activeElement).toBe(below);

  HelpPopUp('CD_STEP10');
  await userEvent.keyboard('{Enter}');
  expect(coachmarkPopUpObj.isPopUpVisible()).toBe(false);
  expect(touched).not.toHaveBeenCalled();
});

test('stays when the touch that asked for it ends', async () => {
  const stop = onTap(document, '#below', () => HelpPopUp('CD_STEP10'));
  const click = nextClick();
  await tapAt([100, 100]);
  await click;
  expect(coachmarkPopUpObj.isPopUpVisible()).toBe(true);
  stop();
});

describe('the gallery', () => {
  test('is left alone when it was closed', () => {
    HelpPopUp('QS_STEP2');
    closeCoachmarkGenericPopUp();
    expect(asked).toEqual([]);
  });

  test('makes way and comes back once, as it was', () => {
    openGallery({ step: 2, orientation: 9999, sources: 1, report: () => {}, closed: () => {} });
    const opened = [true, 2, '9999', false, 1, null, 0, -1];
    HelpPopUp('QS_STEP1');
    HelpPopUp('QS_STEP2');
    expect(roots()).toHaveLength(1);
    expect(asked).toEqual([opened, 'hide', true, true]);
    asked.length = 0;
    closeCoachmarkGenericPopUp();
    closeCoachmarkGenericPopUp();
    expect(asked).toEqual([opened, false]);
  });
});

test.each([
  ['CD_STEP9', 'hidden'],
  ['CD_STEP10', 'visible'],
] as const)('in %s the title is %s: no callout lies over a text', (step, visibility) => {
  HelpPopUp(step);
  const title = document.querySelector('.helpLabel > span') as Element;
  expect(title.textContent).toBe('Custom Design');
  expect(getComputedStyle(title).visibility).toBe(visibility);
});

test('an explanation stands 3 percent below its headline, or below all of its lines', () => {
  HelpPopUp('QS_STEP1');
  const [headline, explanation] = ['h2', 'p'].map(
    (name) => document.querySelector(`.helpCallout ${name}`) as Element,
  );
  const distance = () =>
    (explanation?.getBoundingClientRect().top ?? 0) - (headline?.getBoundingClientRect().top ?? 0);
  expect(distance()).toBeCloseTo(0.03 * 640, 0);
  if (headline) headline.textContent = 'Ausrichtung der Vorlage und des Bildschirms';
  expect(distance()).toBeGreaterThanOrEqual(2 * 12);
});
