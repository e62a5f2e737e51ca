import { html } from 'lit-html';
import { Category } from '../../base/model/constants';
import { text } from '../../base/model/texts';
import { openScreen, returnToHome } from '../common/navigation';
import { isAddTemplateAllowed } from '../common/savedTemplates';
import { showFailure, showToast } from '../common/toast';
import { getLocalStorageValue } from '../common/webStorage';
import { lockedWhile } from '../common/widgets/busyWhile';
import { genericYesNoPopUp } from '../common/widgets/dialog';
import { askToSave } from '../common/widgets/questions';
import { populateTemplateList } from '../data/handOver';
import { activeDesigns } from '../data/scheduleFiles';
import { savedSchedules } from '../data/scheduleIndex';
import { beginSchedule, loadSchedule } from './loading';
import { hideOpenMenus } from './menus';
import { type AfterSave, isFull, saveOwn, saveUnderName, showFull } from './saving';
import { hasBars, nameOf, pathOf, type ScheduleScreen } from './scheduleScreen';

/*
 * Where the user wants to go is known to the question that he is asked, and to the save that follows it: who cancels,
 * or whose save fails, wants to go nowhere any more.
 */

/** Changes that the user would miss. */
const hasUnsaved = ({ isChanged, isUntouched }: ScheduleScreen) => isChanged && !isUntouched;

/** Goes on, after a question if something would be lost; `save` goes on by itself. */
function leave(screen: ScheduleScreen, isAsked: boolean, go: () => void, save: () => void): void {
  hideOpenMenus(screen);
  if (isAsked) askToSave(save, go);
  else go();
}

/** Leaves the screen. A schedule that was begun on this visit is saved under a name that the user chooses. */
function leaveScreen(screen: ScheduleScreen, go: () => void): void {
  leave(screen, hasUnsaved(screen) && hasBars(screen), go, () =>
    screen.isNew ? saveUnderName(screen, go) : saveOwn(screen, go),
  );
}

/** The editor on the design that was saved last. */
function openEditor({ opening: { category } }: ScheduleScreen): void {
  const [newest] = activeDesigns();
  if (!newest) {
    returnToHome();
    return;
  }
  const { orientationType: orientation, tempPath: templatePath } = newest;
  openScreen('template/template', { category, orientation, templatePath });
}

export function goHome(screen: ScheduleScreen): void {
  leaveScreen(screen, returnToHome);
}

/** The back key, once nothing else is open. */
export function goBack(screen: ScheduleScreen): void {
  const isFromEditor = screen.opening.navigateFromTemplate === 'true';
  leaveScreen(screen, () => (isFromEditor ? openEditor(screen) : returnToHome()));
}

export function sch_prevBtn(screen: ScheduleScreen): void {
  const go = () => openEditor(screen);
  leave(screen, hasUnsaved(screen), go, () => saveOwn(screen, go));
}

// ---------- Sending ----------

/** Displays get what was saved, so it has to be there as a whole. */
function openSendScreen(screen: ScheduleScreen, hasPicture: boolean): void {
  const { navigateFromSchedule, navigateFromTemplate, category } = screen.opening;
  if (!hasPicture) return;
  openScreen('send/Send', {
    schedulePath: pathOf(screen),
    scheduleName: nameOf(screen),
    navigateFromSchedule,
    navigateFromTemplate,
    category,
  });
}

/** Sends the schedule as it was saved last. */
async function sendSaved(screen: ScheduleScreen): Promise<void> {
  try {
    await lockedWhile(populateTemplateList(pathOf(screen), nameOf(screen)));
    openSendScreen(screen, true);
  } catch (error) {
    showFailure(error as Error, 'sendSaved');
  }
}

export function sch_nxtBtn(screen: ScheduleScreen): void {
  if (!hasBars(screen)) return;
  hideOpenMenus(screen);
  saveUnderName(screen, (hasPicture) => openSendScreen(screen, hasPicture));
}

export function sendBtn(screen: ScheduleScreen): void {
  const send: AfterSave = (hasPicture) => openSendScreen(screen, hasPicture);
  if (!hasBars(screen)) {
    hideOpenMenus(screen);
    const question = html`
      ${text('Schedule', 'PDX_SID_EMPTY_SCHEDULE_NOT_SENT')}<br>
      ${text('Schedule', 'PDX_SID_QUIT_EDITING_RETURN_HOME')}`;
    genericYesNoPopUp(question, returnToHome);
  } else if (screen.isFirstTime) sch_nxtBtn(screen);
  else
    leave(
      screen,
      hasUnsaved(screen),
      () => sendSaved(screen),
      () => saveOwn(screen, send),
    );
}

// ---------- A new design ----------

/** Tells the editor whether a new week comes after it. Without a word that is the one saved last, if there is any. */
function weekToFollow(screen: ScheduleScreen): { isNewSchedule?: boolean } {
  const isNewSchedule = screen.isFirstTime && screen.isBegunEmpty;
  return hasBars(screen) || (isNewSchedule && savedSchedules().length > 0) ? { isNewSchedule } : {};
}

function openNewDesign(screen: ScheduleScreen): void {
  const { category } = screen.opening;
  // A schedule that was never saved can't be found again.
  const scheduleName = screen.isFirstTime ? '' : nameOf(screen);
  const schedulePath = screen.isFirstTime ? '' : pathOf(screen);
  if (category === Category.CUSTOM)
    openScreen('template/template', { category, scheduleName, schedulePath, ...weekToFollow(screen) });
  else
    openScreen('quickstart/QuickStart', {
      category,
      showOption: true,
      orientation: getLocalStorageValue('orientationType'),
      ...weekToFollow(screen),
    });
}

export function createNewTemplate(screen: ScheduleScreen): void {
  if (isAddTemplateAllowed()) leaveScreen(screen, () => openNewDesign(screen));
  else showToast(text('global', 'PDX_SID_MIX_SAVE_UP_TEMPLATES'));
}

// ---------- Another schedule ----------

/** Shows another schedule when it is there; otherwise the present one stays. */
function change(loading: () => Promise<void>): void {
  lockedWhile(loading()).catch((error: Error) => showFailure(error, 'change'));
}

export function loadingSchFromCreateNew(screen: ScheduleScreen): void {
  if (isFull(screen)) {
    showFull();
    return;
  }
  const begin = () => change(() => beginSchedule(screen));
  leave(screen, screen.isChanged && hasBars(screen), begin, () => saveUnderName(screen, begin));
}

export function loadingSchFromDropDown(screen: ScheduleScreen, name: string): void {
  const isPresent = name === nameOf(screen);
  const open = () =>
    change(() => {
      const saved = savedSchedules().find(({ scheduleName }) => scheduleName === name);
      return saved ? loadSchedule(screen, saved.scheuleFilePath, name) : beginSchedule(screen);
    });
  leave(screen, screen.isChanged, open, () => saveOwn(screen, () => isPresent || open()));
}
