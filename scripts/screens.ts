/** The app's screens: each is a document of its own, addressed below /www/. */
export const screens = [
  'index.html',
  'quickstart/QuickStart.html',
  'template/template.html',
  'schedule/Schedule.html',
  'send/Send.html',
  'settings/Settings.html',
  'adClip/adClip.html',
];
