import { WEATHER_IMG_LIST_IDX } from '../../../base/model/constants';
import { WEATHER_IMAGE_ZIP_NAME, WEATHER_IMG_PATH } from '../../../base/model/folders';
import { text } from '../../../base/model/texts';
import { logError } from '../../common/logger';
import { mProtocolManager } from '../../common/manager/protocolManager';
import { connectScreen } from '../../common/manager/protocolScreen';
import { getResourceServer } from '../../common/systemRoot';
import { loaderObj, lockScreen, showAnimationLoader } from '../../common/widgets/busyOverlay';
import { genericYesNoPopUp, showMessage } from '../../common/widgets/dialog';
import { updateDesignElementsFromDB } from '../../data/packs';
import type { Editor } from '../canvas/editor';

const reference = 'weather';
const downloading = () => text('Settings', 'COM_TV_SID_DOWNLOADING_DOT_KR_BLANKDOT');

function download(): void {
  showAnimationLoader(downloading());
  const address = getResourceServer() + WEATHER_IMAGE_ZIP_NAME;
  const name = text('template', 'IDS_WEATHER_IMAGE');
  mProtocolManager.downloadRSiteDesignElements(name, address, WEATHER_IMG_PATH, reference);
}

/**
 * Sees to the pictures that fit the weather: where they are missing, the user may download them now. Answers false when
 * he doesn't want to. After a download that failed, widgets show another picture in their place.
 */
export function wantPictures(editor: Editor): Promise<boolean> {
  return new Promise((answer) => {
    const end = (status: '0' | '1') => {
      loaderObj.hideLoader();
      updateDesignElementsFromDB(WEATHER_IMG_LIST_IDX, status).catch((error: Error) =>
        logError(error.message, 'wantPictures'),
      );
      editor.weatherPacks++;
      answer(true);
    };
    const doWithout = () => {
      showMessage(text('template', 'PDX_SID_DOWNLOAD_LATER_SETTINGS_DESIGN_ELEMENTS'));
      answer(false);
    };
    connectScreen({
      weatherImgDownloadPopup() {
        loaderObj.hideLoader();
        genericYesNoPopUp(
          text('template', 'PDX_SID_DISPLAY_PREVIEW_IMAGE_FILES_DOWNLOAD'),
          download,
          doWithout,
        );
      },
      updateExportProgressBar: (_row, percent) =>
        loaderObj.updateLoaderText(
          `${downloading()} ( ${percent}% ${text('Settings', 'COM_SID_COMPLETE_COMPLETE')} )`,
        ),
      downloadSuccess: () =>
        loaderObj.updateLoaderText(text('Settings', 'COM_MESSAGE_UPLOADER_UNZIP_FILE_P')),
      downloadUnzipped: () => end('1'),
      downloadFailed: () => end('0'),
      downloadCancel: () => end('0'),
    });
    // Nobody selects another widget meanwhile.
    lockScreen();
    mProtocolManager.isFileOrFolderExist(WEATHER_IMG_PATH, reference);
  });
}
