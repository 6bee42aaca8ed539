import type { UI } from '../ui.ts';

/** Buttons of a gamepad, by their numbers, and what they do while one walks. */
const deeds: Readonly<Record<number, string>> = { 2: 'target', 3: 'jump', 6: 'sit', 7: 'auto', 8: 'map', 11: 'bag' };
const cross: Readonly<Record<number, number>> = { 12: 0, 15: 1, 13: 2, 14: 3 };
const crossKeys: Readonly<Record<number, string>> = {
  12: 'ArrowUp',
  13: 'ArrowDown',
  14: 'ArrowLeft',
  15: 'ArrowRight',
};

/** Sticks walk and look, the cross has the first four abilities, with a shoulder held the next four and the last. */
export class Pad {
  private readonly ui: UI;
  private readonly down = new Set<number>();
  private readonly walks = new Set<string>();

  constructor(ui: UI) {
    this.ui = ui;
  }

  read(seconds: number): void {
    const pad = navigator.getGamepads?.().find((one) => one?.connected);
    if (!pad) return;
    for (const [at, { pressed }] of pad.buttons.entries()) {
      if (pressed && !this.down.has(at)) this.press(at);
      if (pressed) this.down.add(at);
      else this.down.delete(at);
    }
    const [x = 0, y = 0, lookX = 0, lookY = 0] = pad.axes.map((value) => (Math.abs(value) < 0.18 ? 0 : value));
    this.hold('fwd', y < -0.4);
    this.hold('back', y > 0.4);
    this.hold('sl', x < -0.4);
    this.hold('sr', x > 0.4);
    if (lookX || lookY) this.look(lookX * seconds * 2.8, lookY * seconds * 1.6);
  }

  /** Only what the stick has pressed is let go by it. */
  private hold(action: string, isHeld: boolean): void {
    if (isHeld === this.walks.has(action)) return;
    if (isHeld) {
      this.walks.add(action);
      this.ui.controls.held.add(action);
    } else {
      this.walks.delete(action);
      this.ui.controls.held.delete(action);
    }
  }
  private look(across: number, up: number): void {
    const { ui } = this;
    ui.scene.turn(across, up);
    if (ui.mode === 'world' && !ui.hero.dead) ui.cmd({ t: 'face', yaw: ui.scene.cam.yaw });
  }

  private press(at: number): void {
    const { ui } = this;
    if (at === 1 || at === 9) ui.stepBack();
    else if (ui.isMenu || ui.win) ui.menuKey(crossKeys[at] ?? (at === 0 ? 'Enter' : ''));
    else if (at === 0) ui.press('act');
    else if (at in cross) ui.bar.useSlot(cross[at]! + (this.down.has(4) ? 4 : 0) + (this.down.has(5) ? 8 : 0));
    else if (deeds[at]) ui.press(deeds[at]);
  }
}
