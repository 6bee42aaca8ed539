/*
 * Turns pointer, wheel and keys into deeds of the UI. A press on a painted zone acts at once,
 * while a press on the town waits for the release: little movement makes it a click that opens the
 * pie menu, more makes it a drag that pans the view. The drag record, set on pointerdown and
 * cleared on pointerup, carries that choice between the handlers. Single keys act in key as they
 * are pressed, and the keys that move the view are read in steer with the time passed.
 */
import type { Input } from '#kits/games/input.ts';
import type { Stage } from '#kits/games/stage.ts';
import type { UI } from '../ui.ts';
import { isIn, type Zone } from './board.ts';
import { pickAt, pickSim } from './pick.ts';

/**
 * In screen units, and a click may still move exactly this far.
 */
const DRAG_FROM = 5;
const WHEEL_STEP = 40;

export const actions = {
  up: 'Вверх',
  down: 'Вниз',
  left: 'Влево',
  right: 'Вправо',
  nearer: 'Ближе',
  farther: 'Дальше',
  turnLeft: 'Повернуть налево',
  turnRight: 'Повернуть направо',
};
/**
 * None of these codes may also stand among the deeds in key, or one press would do both.
 */
export const keys: Record<keyof typeof actions, string[]> = {
  up: ['KeyW', 'ArrowUp'],
  down: ['KeyS', 'ArrowDown'],
  left: ['KeyA', 'ArrowLeft'],
  right: ['KeyD', 'ArrowRight'],
  nearer: ['Equal', 'KeyZ'],
  farther: ['Minus', 'KeyX'],
  turnLeft: ['Comma', 'KeyQ'],
  turnRight: ['Period', 'KeyE'],
};

/** Pointer, wheel and keys. */
export class Hands {
  /** In units of the screen; none while it is elsewhere. */
  pointer: { x: number; y: number } | null = null;
  isShift = false;
  isPressed = false;
  /** What was painted last and can be touched. */
  zones: Zone[] = [];
  /**
   * button is -1 when the press fell on a zone; such a press neither pans nor clicks the town.
   */
  private drag: { moved: number; button: number } | null = null;
  private wheel = 0;
  private readonly ui: UI;
  private readonly stage: Stage;
  private readonly input: Input<keyof typeof actions>;

  constructor(ui: UI, stage: Stage, input: Input<keyof typeof actions>) {
    this.ui = ui;
    this.stage = stage;
    this.input = input;
    input.onPress((code) => this.key(code));
    this.listen();
  }

  /**
   * True for a press on a zone as well, not only while the view is being dragged.
   */
  get isDragging(): boolean {
    return this.drag !== null;
  }
  get zone(): Zone | undefined {
    const { pointer } = this;
    // Zones painted later lie on top, so the search goes from the end.
    return pointer ? this.zones.findLast((zone) => isIn(zone, pointer)) : undefined;
  }

  private listen(): void {
    const { element, life } = this.stage;
    // The signal removes the listeners when the stage's life ends; passive must be false for
    // preventDefault to work on the wheel.
    const on = <Name extends keyof HTMLElementEventMap>(name: Name, act: (event: HTMLElementEventMap[Name]) => void) =>
      element.addEventListener(name, act, { signal: life.signal, passive: false });
    on('pointermove', (event) => this.move(event));
    on('pointerleave', () => {
      // The pointer is kept during a drag, because move measures from its last place.
      if (!this.drag) this.pointer = null;
    });
    on('pointerdown', (event) => {
      if (!this.ui.isLive || !(event.target instanceof HTMLCanvasElement)) return;
      this.pointer = this.pointOf(event);
      this.isShift = event.shiftKey;
      this.isPressed = true;
      const { zone } = this;
      this.drag = { moved: 0, button: zone ? -1 : event.button };
      // Capture keeps a drag of the town going when the pointer leaves the element.
      if (!zone) element.setPointerCapture(event.pointerId);
      zone?.click?.(event.button);
      this.ui.repaint();
    });
    on('pointerup', (event) => {
      const { drag } = this;
      // Cleared before the checks below, so no way out leaves a drag behind.
      this.drag = null;
      this.isPressed = false;
      if (!drag || drag.button < 0 || drag.moved > DRAG_FROM || !this.ui.isLive) return;
      this.pointer = this.pointOf(event);
      this.clickTown();
    });
    on('wheel', (event) => {
      event.preventDefault();
      this.turnWheel(event.deltaY);
    });
  }
  private pointOf(event: MouseEvent): { x: number; y: number } {
    const { sw, sh } = this.ui.screen;
    return this.stage.pointOf(event, sw, sh);
  }

  private move(event: PointerEvent): void {
    const { drag, pointer, ui } = this;
    const to = this.pointOf(event);
    if (drag && drag.button >= 0 && pointer && ui.mode === 'play') {
      const [dx, dy] = [to.x - pointer.x, to.y - pointer.y];
      // Adds up the way travelled, not the distance from the start: 3 to the right and 3 back make
      // 6, which is a drag.
      drag.moved += Math.abs(dx) + Math.abs(dy);
      // The minus makes the town follow the pointer.
      if (drag.moved > DRAG_FROM) ui.sight.pan(-dx * ui.unit, -dy * ui.unit);
    }
    this.pointer = to;
  }

  turnWheel(delta: number): void {
    const { ui, pointer } = this;
    if (!ui.isLive) return;
    ui.pie.open = false;
    if (ui.isCovered) return;
    // Looks only at zones that take the wheel, so a button lying over a list does not stop it from
    // scrolling.
    const list = pointer && this.zones.findLast((zone) => zone.wheel && isIn(zone, pointer));
    if (list) {
      list.wheel!(delta);
      ui.repaint();
      return;
    }
    this.wheel += delta;
    // Small turns are saved up: three of 15 make 45 and one step. The rest is dropped, and turning
    // back cancels what was saved.
    if (Math.abs(this.wheel) < WHEEL_STEP) return;
    ui.sight.zoomStep(Math.sign(this.wheel));
    this.wheel = 0;
  }

  private clickTown(): void {
    const { ui, pointer } = this;
    if (!pointer || !ui.selected) return;
    const [px, py] = [pointer.x * ui.unit, pointer.y * ui.unit];
    const person = pickSim(ui, px, py);
    // A person goes before whatever else lies at that point.
    const target = person ? ({ type: 'sim', sim: person } as const) : pickAt(ui, px, py);
    if (target) ui.pie.show(target, pointer.x, pointer.y);
  }

  /** Keys that are held: the view moves. */
  steer(seconds: number): void {
    const { input, ui } = this;
    const [dx, dy] = [input.axis('left', 'right'), input.axis('up', 'down')];
    // Scaled by the time passed, so the view moves equally fast at any frame rate: 62 screen units
    // in a tenth of a second.
    const speed = 620 * ui.unit * seconds;
    if (dx || dy) ui.sight.pan(dx * speed, dy * speed);
    if (input.take('nearer')) ui.sight.zoomStep(-1);
    if (input.take('farther')) ui.sight.zoomStep(1);
    if (input.take('turnLeft')) ui.sight.turn(-1);
    if (input.take('turnRight')) ui.sight.turn(1);
    if (!this.drag) ui.sight.keepUp(seconds);
  }

  private key(code: string): boolean | undefined {
    const { ui } = this;
    // Keys are left alone while the UI is not live; undefined means that nothing was done with the
    // key, true that it was used.
    if (!ui.isLive) return;
    if (code === 'Escape') {
      ui.back();
      return true;
    }
    // Enter says yes to an open question; without one it has no deed.
    if (code === 'Enter' && ui.questions.ask) {
      ui.questions.answer(true);
      return true;
    }
    const deeds: Record<string, () => void> = {
      // Stops a running game, or brings back the speed it had before.
      Space: () => ui.setSpeed(ui.speed ? 0 : ui.speedBefore),
      KeyP: () => ui.setSpeed(ui.speed ? 0 : ui.speedBefore),
      Digit1: () => ui.setSpeed(1),
      Digit2: () => ui.setSpeed(2),
      Digit3: () => ui.setSpeed(3),
      KeyM: () => ui.toggle('map'),
      KeyN: () => ui.toggle('news'),
      KeyJ: () => ui.toggle('journal'),
      KeyF: () => ui.selected && ui.lookAt(ui.selected),
      Tab: () => ui.nextSim(),
      PageUp: () => ui.sight.stepFloor(1),
      PageDown: () => ui.sight.stepFloor(-1),
      Home: () => ui.sight.nextWalls(),
      F5: () => void ui.records.quickSave(),
      F9: () => void ui.records.quickLoad(),
    };
    const deed = deeds[code];
    if (!deed) return;
    deed();
    return true;
  }
}
