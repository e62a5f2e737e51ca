import { html, render } from 'lit-html';
import backIcon from 'lucide-static/icons/chevron-left.svg?raw';
import { pressBackKey } from '../../../phone/page/backKey';
import { iconButton, titleBar } from '../../common/widgets/titleBar';
import { onDeviceReady } from '../sampleList';

export function showSampleList(main: HTMLElement): undefined {
  render(
    html`
      <div class="page">
        ${titleBar('Sample list', iconButton(backIcon, 'Back', pressBackKey))}
        <div id="wrapper" class="scroll"><ul id="employeeList" class="cards"></ul></div>
      </div>`,
    main,
  );
  onDeviceReady();
}
