import type { WeekDay } from '../../../base/model/businessDays';

/*
 * A schedule and a playlist, in the shape of their documents. A list of one always holds just that one. Numbers that
 * aren't known are 0.
 */

/** A design that a schedule plays. */
export type Array_File = {
  /** the same for all uses of a design in the schedule */
  Id: string;
  /** with ".LFD" */
  Name: string;
  /** paths below the root */
  actualPath: string;
  thumnailPath: string;
  TemplateId: number;
};

export type Array_Content = {
  Content_Id: string;
  /** seconds */
  Duration: number;
  File: [Array_File];
};

/** What a bar plays: a playlist as the schedule last saw it, or one design, which has no `Playlist_Name`. */
export type Array_Playlist = {
  Playlist_ID: string;
  Playlist_Name: string;
  /** when the playlist was saved, in ms */
  TimeStamp: number;
  /** the thumbnail of its first item */
  Playlist_Image: string;
  Shuffle: string;
  Content: Array_Content[];
};

export type Array_Repeat = { Repeat_Type: string; WeekDay: WeekDay };

/** A bar: something that plays on one day of the week. One that runs past midnight is two, which name each other. */
export type Array_Frame_Schedule = {
  /** its position among the bars */
  Frame_Sch_index: number;
  /** position and day of its other half */
  Frame_Sch_link: number | undefined;
  Frame_Sch_linkday: WeekDay | '';
  Start_Date: string;
  Stop_Date: string;
  Repeat: [Array_Repeat];
  /** like "08:00" */
  Start_Time: string;
  /** seconds */
  Duration: number;
  Color: string;
  /** The highest one plays where bars overlap. */
  Priority: number;
  Playlist: [Array_Playlist];
  /** It was taken off the week. It stays in the list, since bars name each other by their positions. */
  isFrameScheduleDeleted?: boolean;
};

/** What plays when no bar does: nothing. */
export type Array_Default_Content = {
  Content_Id: string;
  Duration: string;
  File: [Array_File];
};

export type Array_Frame = {
  Frame_Is_Main_Frame: string;
  Frame_Index: string;
  Frame_Name: string;
  Version: string;
  X: string;
  Y: string;
  Width: string;
  Height: string;
  Default_Content: [Array_Default_Content];
  Frame_Schedule: Array_Frame_Schedule[];
};

export type Array_Screen = { Screen_Index: string; Frame: [Array_Frame] };

export type Array_Program = {
  /** also the name of the folder that holds the app's document */
  Program_Id: string;
  Program_Name: string;
  Version: string;
  ScheduleName: string;
  /** what the naming of playlists has come to */
  PlaylistCounter: number;
  /** "1000" or "9999" */
  TemplateOrientation: string;
  Screen: [Array_Screen];
};

/** A whole schedule. */
export type response = { Program: [Array_Program] };

export function barsOf(schedule: response): Array_Frame_Schedule[] {
  return schedule.Program[0].Screen[0].Frame[0].Frame_Schedule;
}

/** Without those that were taken off the week. */
export const barsOnWeek = (schedule: response): Array_Frame_Schedule[] =>
  barsOf(schedule).filter(({ isFrameScheduleDeleted }) => !isFrameScheduleDeleted);

/** An item of a playlist. */
export type Array_CustomContent = {
  /** seconds */
  Duration: number;
  /** the design's */
  Name: string;
  /** its thumbnail */
  Path: string;
  ActualPath: string;
  TemplateId: number;
  /** The design is gone. */
  isDeleted?: boolean;
};

/** A playlist as its own document holds it. */
export type Array_CustomPlaylist = {
  Name: string;
  /** when it was saved, in ms */
  TimeStamp: number;
  CustomContent: Array_CustomContent[];
};
