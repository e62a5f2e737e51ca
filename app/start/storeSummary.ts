import { html, nothing, type TemplateResult } from 'lit-html';
import { shortDayNames } from '../../base/model/dayNames';
import { MAX_NUM_STORE } from '../../base/model/storeRecord';
import { text } from '../../base/model/texts';
import { makeScroller, type Scroller } from '../../base/touch/scroller';
import { textContent } from '../common/textMarkup';
import { type Store, shownTimes } from './model/storeHours';
import type { StoreView } from './model/storeView';

export interface SummaryActions {
  ClickEditStoreButton(): void;
  ClickAddStoreButton(): void;
  finish(): void;
  selectStore(position: number): void;
}

function page({ storeName, days }: Store): TemplateResult {
  const names = shortDayNames();
  const rows = days.map((day, index) => {
    const hours = day.isSet ? shownTimes(day).join(' - ') : text('index', 'PDX_SID_CLOSED');
    return html`<tr class=${day.isSet ? '' : 'closed'}><th scope="row">${names[index]}</th><td>${hours}</td></tr>`;
  });
  return html`<div class="storePage"><h3>${storeName}</h3><table>${rows}</table></div>`;
}

/** The business hours of all stores, a page each. */
export function storeCarousel({ stores, current }: StoreView, actions: SummaryActions): TemplateResult {
  const dot = ({ storeName }: Store, index: number) => html`
    <button type="button" aria-label=${storeName} aria-current=${index === current}
      @click=${() => actions.selectStore(index)}></button>`;
  return html`
    <section class="card board">
      <h2>${text('index', 'PDX_SID_BUSINESS_HOURS')}</h2>
      <div class="storePages">${stores.map(page)}</div>
      <div class="dots">${stores.length > 1 ? stores.map(dot) : nothing}</div>
    </section>`;
}

export function storeSummary({ stores }: StoreView, actions: SummaryActions): TemplateResult {
  const advice = textContent(
    text(
      'index',
      stores.length < MAX_NUM_STORE
        ? 'PDX_SID_VERIFY_ENTERED_INFO_EDIT_STOR_INFOR_ADD'
        : 'PDX_SID_VERIFY_ENTERED_INFO_EDIT_STOR_INFOR',
    ),
  );
  const congratulations = text('index', 'COM_CONGRATULATIONS');
  const isLong = congratulations.length + (advice.textContent ?? '').length >= 100;
  const follow = (event: Event) => {
    const link = (event.target as Element).closest<HTMLElement>('[data-call]');
    if (!link) return;
    event.preventDefault();
    if (link.dataset.call === 'ClickAddStoreButton') actions.ClickAddStoreButton();
    else actions.ClickEditStoreButton();
  };
  return html`
    <div class="congratulation">
      <h2>${congratulations}</h2>
      <p class=${isLong ? 'long' : ''} @click=${follow}>${advice}</p>
    </div>
    <footer class="foot">
      <button type="button" class="button outline" @click=${actions.ClickEditStoreButton}>
        ${text('index', 'ID_CONTEXT_TABLE_EDIT')}
      </button>
      <button type="button" class="button" @click=${actions.finish}>${text('index', 'COM_SID_DONE')}</button>
    </footer>`;
}

/** Keeps the shown page and the current store in step. Answers what scrolls to a page. */
export function watchPages(
  selectStore: (position: number) => void,
): (position: number, glide: boolean) => void {
  const pages = document.querySelector<HTMLElement>('.storePages');
  if (!pages) return () => {};
  const step = () => {
    const [first, second] = pages.children as unknown as HTMLElement[];
    return first && second ? second.offsetLeft - first.offsetLeft : pages.clientWidth;
  };
  const scroller: Scroller = makeScroller(pages, {
    ended: () => selectStore(Math.round(scroller.offset().x / step())),
  });
  return (position, glide) => {
    scroller.scrollTo({ x: position * step() }, glide);
  };
}
