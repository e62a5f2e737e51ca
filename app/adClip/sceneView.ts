import { html, nothing, type TemplateResult } from 'lit-html';
import type { Rect, Size } from '../../base/model/geometry';
import { fileAddress } from '../../base/model/paths';
import { getZmdHWofCpBdr } from '../workbench/handles';
import { edgeOf } from '../workbench/model/canvasRoom';
import type { View } from '../workbench/model/canvasScale';
import { FRAME_ID_PREFIX, MAIN_FRAME_ID, TEXT, VIDEO } from '../workbench/model/constants';
import { fittedInto, seenBox } from '../workbench/model/pictureFit';
import type { Clip, ElementInfo, TextInfo } from './model/records';
import '../workbench/canvas.css';

const frameId = `${FRAME_ID_PREFIX}0`;

const boxStyle = ({ x, y, w, h }: Rect) => `left: ${x}px; top: ${y}px; width: ${w}px; height: ${h}px`;

const picture = (id: string, address: string, box: Rect) => html`
  <img id=${id} src=${address} alt="" draggable="false" style=${boxStyle(box)}>`;

function layerView(layer: TextInfo, id: string, timeStamp: number): TemplateResult | typeof nothing {
  const { elmType, textImageSrc, text } = layer;
  // Nothing of a caption without words gets into the clip.
  if (textImageSrc === '' || (elmType === TEXT && text === '')) return nothing;
  const address = fileAddress(textImageSrc);
  return picture(id, elmType === TEXT ? address : `${address}?ts=${timeStamp}`, layer);
}

/** A scene as it will be seen in the clip: its medium, and what lies over it. */
function sceneView(mainFrame: Readonly<Size>, scene: ElementInfo, index: number): TemplateResult {
  const { elementType, smallSizeImg, elmLyrArr, textElms, timeStamp } = scene;
  const box = elementType === VIDEO ? fittedInto(mainFrame, scene) : seenBox(scene);
  return html`
    <div id=${frameId} class="tpl_frameCls" style=${boxStyle({ x: 0, y: 0, ...mainFrame })}>
      ${smallSizeImg ? picture(`${frameId}_Img`, fileAddress(smallSizeImg), box) : nothing}
      ${elmLyrArr.map((place) => {
        const layer = textElms[place];
        return layer ? layerView(layer, `${frameId}-elm_${index}_${place}`, timeStamp) : nothing;
      })}
    </div>`;
}

/** The canvas with the shown scene, and what lies over it. */
export function clipCanvas(
  { mainFrame, element, activeEleIndex }: Clip,
  view: View,
  over: TemplateResult | typeof nothing = nothing,
): TemplateResult {
  const scene = element[activeEleIndex];
  const { x, y, scale } = view;
  const { hw, border } = getZmdHWofCpBdr(scale);
  const place = `width: ${mainFrame.w}px; height: ${mainFrame.h}px; transform: translate(${x}px, ${y}px) scale(${scale})`;
  const sizes = `--handle: ${hw}px; --outline: ${border}px; --edge: ${edgeOf(scale)}px; --zoom: ${scale}`;
  return html`
    <div id="tplMainContainer">
      <div id="tpl_ContainerId">
        <div id=${MAIN_FRAME_ID} class="tpl_frameMainCls" style="${place}; ${sizes}">
          ${scene ? sceneView(mainFrame, scene, activeEleIndex) : nothing}
          ${over}
        </div>
      </div>
    </div>`;
}
