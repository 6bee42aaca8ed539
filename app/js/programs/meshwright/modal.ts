/*
 * Runs one grab, rotation or scaling at a time, from `begin` until it is confirmed or cancelled.
 * Pointer moves and keys only change the stored position, axis, kind or typed text; `apply` then
 * restores the snapshot and works out the whole change anew. Steps therefore do not add up, and
 * another axis or kind can be chosen midway without a trace of the former one.
 */
import type { MeshModeler } from './model.ts';
import type { Vector } from './vectors.ts';
import type { Viewport3D } from './viewport.ts';

export type TransformType = 'GRAB' | 'ROTATE' | 'SCALE';

/** A transform that follows the pointer, or a typed value. */
interface TransformState {
  type: TransformType;
  axis: '' | 'X' | 'Y' | 'Z';
  /**
   * Kept as text, so that unfinished input such as `-` can stand until a digit follows.
   */
  value: string;
}

/** Holds the running transform: every change begins again from how things were. */
export class ModalManager {
  state: TransformState | null = null;
  private readonly model: MeshModeler;
  private readonly view: Viewport3D;
  private putBack: () => void = () => {};
  private takeBack: () => void = () => {};
  private start = { x: 0, y: 0 };
  private at = { x: 0, y: 0 };

  constructor(model: MeshModeler, view: Viewport3D) {
    this.model = model;
    this.view = view;
  }

  /** Given up, it also takes back what led to it, such as an extrusion. */
  begin(type: TransformType, x: number, y: number, takeBack: () => void = () => {}): void {
    if (this.state) this.cancel();
    if (!this.model.hasChosen) return;
    this.state = { type, axis: '', value: '' };
    this.putBack = this.model.snapshot();
    this.takeBack = takeBack;
    this.start = this.at = { x, y };
  }

  move(x: number, y: number): void {
    this.at = { x, y };
    this.apply();
  }

  /** Takes the keys that belong to a transform: axes, digits, and another kind of transform. */
  key(code: string, char: string): void {
    const { state } = this;
    if (!state) return;
    const axis = /^Key([XYZ])$/.exec(code)?.[1] as 'X' | 'Y' | 'Z' | undefined;
    const other = { KeyG: 'GRAB', KeyR: 'ROTATE', KeyS: 'SCALE' }[code] as TransformType | undefined;
    if (axis) state.axis = state.axis === axis ? '' : axis;
    else if (other) Object.assign(state, { type: other, value: '' });
    else if (code === 'Backspace') state.value = state.value.slice(0, -1);
    else if (char === '-') state.value = state.value.startsWith('-') ? state.value.slice(1) : `-${state.value}`;
    else if (/^[\d.]$/.test(char) && !(char === '.' && state.value.includes('.'))) state.value += char;
    this.apply();
  }

  confirm(): void {
    this.state = null;
  }

  cancel(): void {
    // The order matters: the snapshot was taken after an extrusion, so restoring it last would
    // bring the extruded vertices back.
    this.putBack();
    this.takeBack();
    this.state = null;
  }

  private apply(): void {
    const { state, model, view } = this;
    if (!state) return;
    this.putBack();
    const number = Number.parseFloat(state.value);
    const typed = Number.isFinite(number) ? number : null; // A mere "-" or "." is none yet.
    // The space is found nowhere and gives −1, meaning no axis; an empty string would give 0,
    // which is X.
    const along = 'XYZ'.indexOf(state.axis || ' ');
    const only = (vector: Vector, rest: number): Vector =>
      along < 0 ? vector : (vector.map((part, axis) => (axis === along ? part : rest)) as unknown as Vector);
    // Read only after the restoring above, or the pivot would wander with the previous step.
    const pivot = model.pivot();
    const [dx, dy] = [this.at.x - this.start.x, this.at.y - this.start.y];
    if (state.type === 'GRAB') {
      const free = view.worldStep(dx, dy, pivot);
      // A typed number without an axis counts for all three: 2 moves by [2, 2, 2].
      model.move(typed === null ? only(free, 0) : only([typed, typed, typed], 0));
    } else {
      const centre = view.project(pivot) ?? this.start;
      const from = { x: this.start.x - centre.x, y: this.start.y - centre.y };
      const to = { x: this.at.x - centre.x, y: this.at.y - centre.y };
      if (state.type === 'SCALE') {
        // Dragging from 50 to 100 pixels off the centre doubles the size; `|| 1` avoids dividing
        // by zero when the drag starts on the centre.
        const size = typed ?? Math.hypot(to.x, to.y) / (Math.hypot(from.x, from.y) || 1);
        model.resize(only([size, size, size], 1));
      } else {
        // Screen y grows downwards, hence start minus end: from (10, 0) to (0, −10) gives +π/2.
        const dragged = Math.atan2(from.y, from.x) - Math.atan2(to.y, to.x);
        model.turn(along < 0 ? this.facingAxis() : along, typed === null ? dragged : (typed * Math.PI) / 180);
      }
    }
  }

  /** The axis that points at the viewer the most. */
  private facingAxis(): number {
    // Signs are dropped, so looking along −Y picks axis 1 just as +Y does.
    const away = this.view.axes()[2].map(Math.abs);
    return away.indexOf(Math.max(...away));
  }
}
