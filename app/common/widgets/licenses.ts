import { html, type TemplateResult } from 'lit-html';
import { text } from '../../../base/model/texts';
import apacheLicense from './apacheLicense.txt?raw';
import { pageFrame } from './pageFrame';

/** Who is asked about open source; the maker has no address yet. */
const openSourceContact = 'opensource@lumenfold.example';

export const openSourceLicensePage = (): TemplateResult =>
  pageFrame(
    text('Settings', 'COM_BDP_SID_OPEN_SOURCE_LINCENSE_NOTI_TEXT'),
    html`
      <p class="notice" lang="en">Questions about the open-source software in this app reach us at ${openSourceContact}.</p>
      <p class="notice" lang="en">The cities of the weather come from GeoNames (geonames.org), licensed under CC BY 4.0.</p>
      <p class="notice" lang="en">${apacheLicense}</p>`,
  );

export const fontLicensePage = (): TemplateResult =>
  pageFrame(
    text('Settings', 'PDX_SID_ABOUT_FONT_LICENSE'),
    html`
      <p class="notice">${text('Settings', 'PDX_SID_LICENSE_OSD_MSG_FONT_1')}</p>
      <p class="notice">${text('Settings', 'PDX_SID_LICENSE_OSD_MSG_FONT_2')}</p>`,
  );
