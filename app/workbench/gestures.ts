import type { Point } from '../../base/model/geometry';
import type { Gesture } from '../../base/touch/model/touches';
import type { Refusal } from './model/refusals';
import type { MagnetPoint } from './model/snapping';
import { type Targets, withMembers } from './model/targets';
import type { GestureUnderWay, HeldEdit, Workbench } from './workbench';

/** What a finger does to things on a canvas: steps on their records, within one edit. */
export interface GestureKind<Screen, Step> {
  kind?: GestureUnderWay['kind'];
  /** what it changes when a finger is on a thing; nothing where it can't begin */
  targets(screen: Screen, id: string): Targets | undefined;
  code(screen: Screen, targets: Targets): number;
  /** what its steps reckon from; nothing when it can't begin */
  begin(screen: Screen, targets: Targets, finger: Point, handle: HTMLElement): Step | undefined;
  /** ids of what it changes, if that is more than its targets */
  changes?(step: Step): string[];
  /** answers where guide lines show, if they do */
  move(screen: Screen, step: Step, finger: Point): MagnetPoint | undefined;
  end?(screen: Screen, step: Step): void;
  /** why all of it goes back: told to the user, or "silently" */
  refusal?(screen: Screen, targets: Targets, step: Step): Refusal | 'silently' | undefined;
  /** what follows when it doesn't go back */
  done?(screen: Screen): void;
}

interface UnderWay<Step> {
  gesture: GestureUnderWay;
  edit: HeldEdit;
  targets: Targets;
  step: Step;
}

type GestureScreen = Pick<Workbench<unknown>, 'gesture' | 'onCanvas' | 'hold' | 'draw' | 'refuse'>;

const ownerOf = (element: HTMLElement) => element.closest<HTMLElement>('[data-owner]')?.dataset.owner ?? '';

/** A gesture on selected things, which the canvas shows while it is under way. */
export function gestureOf<Screen extends GestureScreen, Step>(
  screen: Screen,
  kind: GestureKind<Screen, Step>,
): Gesture<UnderWay<Step>, HTMLElement> {
  /** Undo, or another canvas, may have ended it while the finger is still there. */
  const isUnderWay = ({ gesture }: UnderWay<Step>) => screen.gesture === gesture;
  const finish = () => {
    screen.gesture = undefined;
    screen.draw();
  };
  return {
    begin(place, handle) {
      const targets = screen.gesture ? undefined : kind.targets(screen, ownerOf(handle));
      const step = targets && kind.begin(screen, targets, screen.onCanvas(place), handle);
      if (!targets || step === undefined) return undefined;
      const all = withMembers(targets);
      const gesture: GestureUnderWay = {
        kind: kind.kind,
        changes: kind.changes?.(step) ?? all.map(({ id }) => id),
        guides: {},
      };
      if (kind.kind === 'move') gesture.from = Object.fromEntries(all.map(({ id, start }) => [id, start]));
      screen.gesture = gesture;
      return { gesture, edit: screen.hold(kind.code(screen, targets)), targets, step };
    },
    move(underWay, place) {
      if (!isUnderWay(underWay)) return;
      underWay.gesture.guides = kind.move(screen, underWay.step, screen.onCanvas(place)) ?? {};
      screen.draw();
    },
    end(underWay) {
      if (!isUnderWay(underWay)) return;
      const { edit, targets, step } = underWay;
      kind.end?.(screen, step);
      const refusal = kind.refusal?.(screen, targets, step);
      if (refusal) edit.cancel();
      else {
        edit.close();
        kind.done?.(screen);
      }
      if (refusal && refusal !== 'silently') screen.refuse(refusal);
      finish();
    },
    cancel(underWay) {
      if (!isUnderWay(underWay)) return;
      underWay.edit.cancel();
      finish();
    },
  };
}
