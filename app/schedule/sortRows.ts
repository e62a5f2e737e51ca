import { onDrag } from '../../base/touch/drag';
import { hideOpenMenus } from './menus';
import { moveRow } from './model/playlistRows';
import type { PlaylistEditor, ScheduleScreen } from './scheduleScreen';

/** So many pixels from its ends the list scrolls while a row is dragged, by so many in each step. */
const edge = 30;
const step = 40;
const stepTime = 100;

interface Sorting {
  editor: PlaylistEditor;
  list: HTMLElement;
  /** where the finger was, in the list's own pixels */
  startY: number;
  y: number;
  from: number;
  /** upper edge and height of each row */
  boxes: { top: number; height: number }[];
  scrolling: ReturnType<typeof setInterval>;
}

const inList = (list: HTMLElement, y: number) => y - list.getBoundingClientRect().top + list.scrollTop;

/** Lets the rows of the open playlist be dragged up and down by their picture or name. */
export function sortRows(screen: ScheduleScreen, root: HTMLElement): void {
  const follow = (sorting: Sorting) => {
    const { editor, list, startY, from, boxes } = sorting;
    const held = boxes[from];
    if (!held) return;
    const shift = inList(list, sorting.y) - startY;
    const middle = held.top + shift + held.height / 2;
    const to = boxes.filter((box, index) => index !== from && box.top + box.height / 2 < middle).length;
    editor.sorting = { from, to, shift, height: held.height };
    screen.draw();
  };
  const scroll = (sorting: Sorting) => {
    const { top, bottom } = sorting.list.getBoundingClientRect();
    const isAbove = sorting.y < top + edge;
    if (!isAbove && sorting.y < bottom - edge) return;
    sorting.list.scrollBy({ top: isAbove ? -step : step, behavior: 'smooth' });
    follow(sorting);
  };
  const stop = ({ editor, scrolling }: Sorting) => {
    clearInterval(scrolling);
    const { sorting } = editor;
    editor.sorting = undefined;
    screen.draw();
    return sorting;
  };

  onDrag<Sorting>(root, '.playList_Li_Cls .what', 'at once', {
    begin({ y }, item) {
      const list = item.closest<HTMLElement>('ul');
      const row = item.closest('li');
      const { editor } = screen;
      if (!list || !row || !editor) return undefined;
      hideOpenMenus(screen);
      const rows = [...list.children] as HTMLElement[];
      const sorting: Sorting = {
        editor,
        list,
        startY: inList(list, y),
        y,
        from: rows.indexOf(row),
        boxes: rows.map(({ offsetTop: top, offsetHeight: height }) => ({ top, height })),
        scrolling: setInterval(() => scroll(sorting), stepTime),
      };
      return sorting;
    },
    move(sorting, { y }) {
      sorting.y = y;
      follow(sorting);
    },
    end(sorting) {
      const moved = stop(sorting);
      if (moved) moveRow(sorting.editor.rows, moved.from, moved.to);
      screen.draw();
    },
    cancel: stop,
  });
}
