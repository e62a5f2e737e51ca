import { text } from '../../../base/model/texts';
import { openScreen } from '../../common/navigation';
import { isAddTemplateAllowed } from '../../common/savedTemplates';
import { showFailure, showToast } from '../../common/toast';
import { setObj, setSessionStorageValue } from '../../common/webStorage';
import { askToSave } from '../../common/widgets/questions';
import {
  getScheduleByOrientation,
  getScheduleInfo,
  mostSchedules,
  savedSchedules,
} from '../../data/scheduleIndex';
import type { EditorScreen } from './editorScreen';
import { listFirst, saveCustomTemplate, saveUnderName, showFull } from './saving';

/** Opens the week on a schedule, or on a new one that begins with the design saved last. */
async function openWeek(
  { opening, editor }: EditorScreen,
  choose: () => { schedulePath: string; scheduleName: string },
): Promise<void> {
  const { category, schedule } = opening;
  try {
    await getScheduleInfo();
  } catch (error) {
    showFailure(error as Error, 'openWeek');
    return;
  }
  if (savedSchedules().length >= mostSchedules) {
    showToast(text('global', 'PDX_SID_MIX_SAVE_UP_SCHEDULES'));
    return;
  }
  setSessionStorageValue('orientationType', editor.design.orientation);
  openScreen('schedule/Schedule', {
    category,
    ...choose(),
    ...(schedule.isNewSchedule && { isNewSchedule: schedule.isNewSchedule }),
    navigateFromTemplate: true,
  });
}

/** Plans a design in the newest schedule for displays that stand like it. */
const openNewestWeek = (screen: EditorScreen) =>
  openWeek(screen, () => {
    const newest = getScheduleByOrientation(screen.editor.design.orientation);
    return { schedulePath: newest?.scheuleFilePath ?? '', scheduleName: newest?.scheduleName ?? '' };
  });

/** Plans the design as it was saved last; the week takes the first one of the list. */
async function planSaved(screen: EditorScreen): Promise<void> {
  try {
    await listFirst(screen);
    await openNewestWeek(screen);
  } catch (error) {
    showFailure(error as Error, 'planSaved');
  }
}

export function scheduleCustomTemplate(screen: EditorScreen): void {
  const { name, editor } = screen;
  const open = () => openNewestWeek(screen);
  if (!name) {
    if (isAddTemplateAllowed()) saveUnderName(screen, open);
    else showFull();
  } else if (editor.isEdited)
    askToSave(
      () => saveCustomTemplate(screen, open),
      () => planSaved(screen),
    );
  else planSaved(screen);
}

/** The next step of Quick Start: the design is saved and planned. What it was made of is there when it comes back. */
export function launchSchedule(screen: EditorScreen): void {
  const { editor, opening, gathered, source } = screen;
  const { scheduleName, schedulePath } = opening.schedule;
  saveUnderName(screen, () => {
    setObj(sessionStorage, 'shuffleData', editor.candidates ?? null);
    setObj(sessionStorage, 'arrSelectedContent', gathered);
    setObj(sessionStorage, 'sourceArray', source ?? null);
    openWeek(screen, () => ({ schedulePath, scheduleName }));
  });
}
