import { scheduleForm } from './documentForms';
import { writeRecord } from './elementForms';
import { type Array_Frame_Schedule, barsOf, type response } from './records';

export const xmlDeclaration = '<?xml version="1.0" encoding="utf-8"?>';

/** Answers how far up the bar at a position lies on the week, if it is drawn. */
export type StackingOf = (position: number) => number | undefined;

/** The bars that are on the week, the topmost last; those that aren't drawn come after them. */
function stackedBars(bars: Array_Frame_Schedule[], stackingOf: StackingOf): Array_Frame_Schedule[] {
  return bars
    .map((bar, position) => ({ bar, height: stackingOf(position) ?? Number.MAX_SAFE_INTEGER }))
    .filter(({ bar }) => !bar.isFrameScheduleDeleted)
    .sort((one, other) => one.height - other.height)
    .map(({ bar }) => bar);
}

/** A schedule as its documents will hold it; the record itself stays as it is. */
export function scheduleToWrite(
  { Program: [program] }: response,
  changes: { ScheduleName: string; TemplateOrientation: string },
  stackingOf: StackingOf,
): response {
  const [screen] = program.Screen;
  const [frame] = screen.Frame;
  const Frame_Schedule = stackedBars(frame.Frame_Schedule, stackingOf);
  return {
    Program: [{ ...program, ...changes, Screen: [{ ...screen, Frame: [{ ...frame, Frame_Schedule }] }] }],
  };
}

/** The document of a schedule: the app's own copy, or the one for displays, which know less of it. */
export function createXML({ Program: [program] }: response, isForApp: boolean): string {
  return xmlDeclaration + writeRecord(scheduleForm, program, isForApp);
}

/** The list of what is sent: the schedule's document for displays, then each design once. */
export function createTemplatePathList(
  schedule: response,
  root: string,
  document: string,
): [document: string, ...designs: string[]] {
  const designs = barsOf(schedule)
    .flatMap(({ Playlist: [{ Content }] }) => Content)
    .filter(({ File: [{ actualPath }] }) => actualPath)
    .map(({ File: [{ Id, actualPath }] }) => `Contents|${Id}|${root}${actualPath}`);
  return [`Schedules|${schedule.Program[0].Program_Id}|${root}${document}`, ...new Set(designs)];
}
