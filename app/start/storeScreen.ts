import { html, nothing, render } from 'lit-html';
import { classMap } from 'lit-html/directives/class-map.js';
import backIcon from 'lucide-static/icons/arrow-left.svg?raw';
import { text } from '../../base/model/texts';
import { wheelTime } from '../../base/model/wheels';
import { onFinger } from '../../base/touch/fingers';
import { touchDone } from '../../base/touch/touchDone';
import { isIOS } from '../common/device';
import { registerKeyboardObserver } from '../common/keyboard';
import { logError } from '../common/logger';
import { openScreen } from '../common/navigation';
import { focusHeading } from '../common/place';
import { getSessionStorageValue } from '../common/stores';
import { showFailure, showToast } from '../common/toast';
import { genericYesNoPopUp } from '../common/widgets/dialog';
import { openTimePicker } from '../common/widgets/timePicker';
import { iconButton, titleBar } from '../common/widgets/titleBar';
import { getStoreInfo, insertStoreInfo, savedStores, updateStoreFromDB } from '../data/storeDatabase';
import type { StartView } from './model/startView';
import {
  contentOf,
  copyFirstDay,
  hoursForm,
  showNextDay,
  shownDayOf,
  storeOf,
  toggleDay,
} from './model/storeHours';
import { typedStoreName } from './model/storeName';
import { isPlateOpen, namesOfOthers, reasonNotToSave, type StoreView, storeView } from './model/storeView';
import { type FormActions, storeForm } from './storeForm';
import { rotateOpenPlate, storeFront, svgSignSlide } from './storeFront';
import { type SummaryActions, storeCarousel, storeSummary, watchPages } from './storeSummary';

/** How long the welcome stands, in milliseconds. */
const welcomeTime = 1500;
/** between leaving the name and what follows it */
const blurTime = 400;
/** The second tap of a double tap hits what the first one has put there. */
const doubleTapTime = 300;
/** The least time that a saved store is seen before the settings come back. */
const savedTime = 300;

const pause = (milliseconds: number) => new Promise((done) => setTimeout(done, milliseconds));

interface ScreenExits {
  /** the user is done with the store, and no model type is chosen yet */
  chooseModel(): void;
  hasModelType: boolean;
  /** a store was saved */
  saved(): void;
}

/** At once: while the page glides, a finger misses what it aims at. */
const scrollToEnd = () => scrollTo({ top: document.documentElement.scrollHeight, behavior: 'instant' });

/** The form for a store, and the summary that follows it. */
export function startStoreScreen(main: HTMLElement, start: StartView, exits: ScreenExits) {
  const view: StoreView = storeView(start, savedStores().map(storeOf));
  /** The name is being left for something else than the next question. */
  let isLeaving = false;
  /** when the question that is open was opened */
  let openedAt = Number.NEGATIVE_INFINITY;
  let showPage: (position: number, glide: boolean) => void = () => {};

  const nameBox = () => document.querySelector<HTMLInputElement>('#Store_name_input_box');
  const currentStore = () => view.stores[view.current];

  /** what moves the form: it changes as soon as no finger can miss its aim by that */
  const room: Pick<StoreView, 'isTyping' | 'warning'> = { isTyping: false };
  const makeRoom = async (change: Partial<typeof room>) => {
    Object.assign(room, change);
    await touchDone();
    Object.assign(view, room);
    draw();
  };

  const changeHours = (change: () => void) => {
    const before = view.hours.shownDay;
    const wasOpen = isPlateOpen(view);
    change();
    view.plateSide = 'open';
    draw();
    if (isPlateOpen(view) && (view.hours.shownDay !== before || !wasOpen)) rotateOpenPlate();
  };

  const actions: FormActions & SummaryActions = {
    typeName(box, isComposing) {
      const others = namesOfOthers(view);
      const before = typedStoreName(box.value.slice(0, box.selectionStart ?? undefined), others);
      const { name, warning } = typedStoreName(box.value, others);
      if (box.value !== name && !isComposing) {
        box.value = name;
        box.setSelectionRange(before.name.length, before.name.length);
      }
      isLeaving = false;
      view.typedName = name;
      draw();
      makeRoom({ warning });
    },
    clearName() {
      const field = nameBox();
      if (!field) return;
      field.value = '';
      view.signText = '';
      actions.typeName(field, false);
      svgSignSlide();
      field.focus();
    },
    async leaveName() {
      const store = currentStore();
      if (store) store.storeName = view.typedName;
      view.signText = view.typedName;
      draw();
      svgSignSlide();
      await makeRoom({ warning: undefined });
      if (isIOS() && !isLeaving && nameBox() !== document.activeElement) actions.openSection('days');
    },
    openSection(section) {
      if (section === view.section || (section === 'days' && !view.typedName)) return;
      if (performance.now() - openedAt < doubleTapTime) return;
      openedAt = performance.now();
      Object.assign(view, { section, isTyping: false });
      draw();
      // Below a keyboard that leaves, an iPhone first puts the page back.
      if (section === 'days') setTimeout(scrollToEnd);
      else scrollTo({ top: 0, behavior: 'instant' });
    },

    toggleDay: (day) => changeHours(() => toggleDay(view.hours, day)),
    showNextDay: (step) => changeHours(() => showNextDay(view.hours, step)),
    setAllDay: (isOn) =>
      changeHours(() => {
        shownDayOf(view.hours).allDay = isOn;
      }),
    editTime(time) {
      const day = shownDayOf(view.hours);
      const showTime = () => {
        view.plateSide = time === 'openTime' ? 'open' : 'close';
        draw();
      };
      openTimePicker({
        type: 3,
        time3: wheelTime(day[time]),
        closeDelay: 200,
        onTimeSet(value) {
          day[time] = value;
          showTime();
        },
        onClose() {
          view.editedTime = undefined;
          draw();
        },
      });
      view.editedTime = time;
      showTime();
      scrollToEnd();
    },

    ClickEditStoreButton: () => openScreen('index', { OperationType: 'EDIT', StoreIndex: view.current }),
    ClickAddStoreButton: () => openScreen('index', { OperationType: 'ADD' }),
    finish() {
      if (exits.hasModelType) openScreen('settings/Settings');
      else exits.chooseModel();
    },
    selectStore(position) {
      const store = view.stores[position];
      if (!store || position === view.current) return;
      Object.assign(view, { current: position, signText: store.storeName, hours: hoursForm(store) });
      draw();
      svgSignSlide();
      showPage(position, true);
    },
  };

  /** Takes the focus from the name without going on to the days. */
  const leaveField = async () => {
    isLeaving = true;
    const field = nameBox();
    if (!field || field !== document.activeElement) return;
    field.blur();
    await pause(blurTime);
  };

  const QuitEditStore = async () => {
    await leaveField();
    genericYesNoPopUp(text('index', 'PDX_SID_QUIT_EDITING_STORE_INFO_CHANGE_CURRENT'), () =>
      openScreen('settings/Settings'),
    );
  };

  /** Writes the store; then its list is that of the database, and the store is the one shown. */
  const saveOrUpdateStoreInfo = async () => {
    const store = currentStore();
    if (!store) return;
    copyFirstDay(view.hours);
    if (store.id === undefined) await insertStoreInfo(contentOf(store));
    else await updateStoreFromDB(store.id, contentOf(store));
    view.stores = savedStores().map(storeOf);
    view.current = view.stores.findIndex(({ storeName }) => storeName === store.storeName);
  };

  const save = async () => {
    if (view.isSaving) return;
    isLeaving = true;
    const reason = reasonNotToSave(view);
    if (reason) {
      showToast(text('index', reason));
      return;
    }
    view.isSaving = true;
    await leaveField();
    draw();
    try {
      await Promise.all([saveOrUpdateStoreInfo(), pause(savedTime)]);
    } catch (error) {
      showFailure(error as Error, 'saveOrUpdateStoreInfo');
      view.isSaving = false;
      draw();
      return;
    }
    exits.saved();
    if (getSessionStorageValue('editStoreFromSettings') === 'true') {
      openScreen('settings/Settings');
      return;
    }
    view.stage = 'summary';
    draw();
    scrollTo({ top: 0 });
    focusHeading();
    showPage = watchPages(actions.selectStore);
    showPage(view.current, false);
  };

  const draw = () => {
    const { stage, mode, hasWayBack } = view;
    const isSummary = stage === 'summary';
    const title = { ADD: 'PDX_SID_ADD_STORE', EDIT: 'PDX_SID_EDIT_STORE' } as const;
    const back = iconButton(backIcon, text('Settings', 'COM_SID_SETTINGS'), QuitEditStore);
    const looks = { storeView: true, [stage]: true, typing: view.isTyping, asking: view.section === 'days' };
    // It looks unready without ever refusing a tap: the tap tells what is missing.
    const saveLooks = {
      barButton: true,
      disabled: reasonNotToSave(view) !== undefined,
      pressed: view.isSaving,
    };
    const saveButton = html`
      <button type="button" class=${classMap(saveLooks)} active-class="true" @click=${save}>
        ${text('Schedule', 'COM_BUTTON_SAVE')}
      </button>`;
    render(
      html`
        <div class=${classMap(looks)}>
          ${titleBar(
            text('index', isSummary ? 'PDX_SID_STORE_INFORMATION' : title[mode]),
            hasWayBack && !isSummary ? back : undefined,
            isSummary ? undefined : saveButton,
          )}
          <h1 class="greeting">${text('index', 'COM_BDP_SID_INIT_SETTINGS_QUORRA_WELCOME_TITLE')}</h1>
          <div class="front">
            ${storeFront(view)}
            ${isSummary ? storeCarousel(view, actions) : nothing}
          </div>
          ${isSummary ? storeSummary(view, actions) : html`<div class="lower">${storeForm(view, actions)}</div>`}
        </div>`,
      main,
    );
  };

  draw();
  document.fonts.ready.then(svgSignSlide);
  setTimeout(() => {
    if (view.stage !== 'welcome') return;
    view.stage = 'form';
    draw();
  }, welcomeTime);
  onFinger(main, 'swipe', '.allDay', ({ detail }) => actions.setAllDay(detail.x > detail.startX));
  registerKeyboardObserver((isTyping) => makeRoom({ isTyping }));
  return { QuitEditStore };
}

/** Reads the stores; without them the form starts with an empty list. */
export function loadStoreInfo(): Promise<void> {
  return getStoreInfo().catch((error: Error) => logError(error.message, 'loadStoreInfo'));
}
