import type { TextKey } from '../../../base/model/textKeys';

export interface TutorialVideo {
  /** what tells it from the others; kept with the videos that the user has seen */
  id: string;
  title: TextKey<'QuickStart'> | 'PDX_SID_CREATE_AD_CLIP';
  /** its moving picture, among the app's resources */
  address: string;
  /** its still one */
  picture: string;
}

const video = (id: string, title: TutorialVideo['title'], name: string): TutorialVideo => ({
  id,
  title,
  address: `video/${name}.webp`,
  picture: `img/home/tutorial_${name}.webp`,
});

/** The tutorial's two groups, each under its heading. */
export const tutorialVideos: [heading: TextKey<'QuickStart'>, videos: TutorialVideo[]][] = [
  [
    'PDX_SID_TIPS_FOR_BEGINNERS',
    [
      video('lf-content1', 'COM_TEXT_SELECT_CONTENT_P', 'content'),
      video('lf-layouts1', 'PDX_SID_SELECT_TEMPLATES', 'templates'),
      video('lf-schedul1', 'PDX_SID_EDIT_SCHEDULES', 'schedules'),
    ],
  ],
  [
    'PDX_SID_DESIGN_FOR_INTERMEDIATE_USERS',
    [
      video('lf-playlis1', 'PDX_SID_EDIT_PLAYLISTS', 'playlists'),
      video('lf-element1', 'PDX_SID_DESIGN_ELEMENTS', 'elements'),
      video('lf-adclips1', 'PDX_SID_CREATE_AD_CLIP', 'adclip'),
    ],
  ],
];
