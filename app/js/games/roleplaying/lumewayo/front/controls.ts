/*
 * Turns key and pointer events of the stage into calls on the UI and into movement commands. The
 * listeners keep held and mouse up to date, and sendInput() compares them with what was sent last,
 * so it has to be called again and again while the world runs. A key press goes through a fixed
 * order of claimants, from the settings window down to the bound actions, and the first one to
 * take it ends the matter. A pointer press is judged on release: as a drop on the bar, a click on
 * a button or a click into the world.
 */
import { clamp } from '#lib/numbers.ts';
import { wrapAngle } from '../rules/base.ts';
import type { UI } from '../ui.ts';
import { KEY_ACTIONS, keyOf } from './keys.ts';

/** Keys and mouse: what is held, and whom a press or a click belongs to. */
export class Controls {
  /**
   * Ids of actions such as 'fwd', not key codes, so sendInput() need not know the bindings.
   */
  readonly held = new Set<string>();
  /**
   * hx and hy are in the pixels of the HUD, and -1 means not known. moved adds up the way since
   * the press, and onHud tells whether that press began on a button.
   */
  readonly mouse = { l: false, r: false, hx: 0, hy: 0, moved: 0, onHud: false };
  private sent = { f: 0, s: 0, r: 0 };
  /** The last letters on the first screen: one word opens the test room. */
  private typed = '';
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
  }

  listen(): void {
    const { element, life } = this.ui.stage;
    // One signal for all listeners: aborting it takes them off together.
    const options = { signal: life.signal };
    element.addEventListener('keydown', (event) => this.keyDown(event), options);
    element.addEventListener('keyup', (event) => this.held.delete(this.actionOf(event.code) ?? ''), options);
    element.addEventListener('blur', () => this.letGo(), options);
    element.addEventListener('pointerdown', (event) => this.pointerDown(event), options);
    element.addEventListener('pointermove', (event) => this.pointerMove(event), options);
    element.addEventListener('pointerup', (event) => this.pointerUp(event), options);
    element.addEventListener(
      'wheel',
      (event) => {
        // Needs the listener to be registered with passive: false, or the browser would ignore it
        // and scroll.
        event.preventDefault();
        if (this.ui.mode === 'world') this.ui.scene.come(event.deltaY > 0 ? 1.12 : 0.89);
      },
      { ...options, passive: false },
    );
  }
  /** Another hero, or another zone, has been told nothing yet; and the button that led there points at nothing here. */
  forget(): void {
    // Zeroes make sendInput() report any key still held as a change. A negative hx lets
    // pointerMove() skip events without real movement.
    this.sent = { f: 0, s: 0, r: 0 };
    Object.assign(this.mouse, { hx: -1, hy: -1 });
  }
  letGo(): void {
    // Without focus the keyup never arrives, and the hero would keep running.
    this.held.clear();
    Object.assign(this.mouse, { l: false, r: false });
  }
  private actionOf(code: string): string | undefined {
    const arrows: Record<string, string> = {
      ArrowUp: 'fwd',
      ArrowDown: 'back',
      ArrowLeft: 'left',
      ArrowRight: 'right',
    };
    // Bindings come first; an arrow has its fixed meaning only when no action is bound to it.
    return KEY_ACTIONS.find(({ id }) => keyOf(this.ui.settings, id) === code)?.id ?? arrows[code];
  }
  private keyDown(event: KeyboardEvent): void {
    // Combinations with these keys are left to the browser.
    if (event.ctrlKey || event.metaKey || event.altKey) return;
    this.ui.audio.wake();
    const { code } = event;
    // Comes before everything else, because a settings window that waits for a key must get even
    // F1 or Escape.
    if (this.ui.settingsWin?.wait || (this.ui.settingsWin && code === 'Escape')) {
      event.preventDefault();
      event.stopPropagation();
      this.ui.settingsKey(event);
      return;
    }
    if (code === 'F1') {
      event.preventDefault();
      this.ui.help ? this.ui.closeHelp() : this.ui.openHelp();
      return;
    }
    if (this.ui.mode === 'create' && !this.ui.settingsWin && !this.ui.help && this.typeName(event)) return;
    if (this.ui.mode === 'select' && !this.ui.settingsWin) {
      // Built from key codes, so the keyboard layout does not matter. Longer codes are cut as
      // well: 'ArrowUp' leaves 'owUp' and so wipes what was typed before.
      this.typed = `${this.typed}${code.replace('Key', '')}`.slice(-4);
      if (this.typed === 'GREY') {
        this.ui.newWorld();
        return;
      }
    }
    if (code === 'Escape') {
      event.preventDefault();
      this.ui.stepBack();
      return;
    }
    const isDown = this.ui.mode === 'world' && (this.ui.hero.dead || this.ui.hero.ghost);
    const isChoosing = this.ui.win && this.ui.hud.isChoosing && code.startsWith('Arrow');
    // Menus get all remaining keys, whereas an open window or a fallen hero takes only Enter, plus
    // arrows while choosing. The return stands outside the inner condition: a key the menu does
    // not want still triggers no action.
    if (this.ui.isMenu || isChoosing || ((this.ui.win || isDown) && (code === 'Enter' || code === 'NumpadEnter'))) {
      if (this.ui.menuKey(code)) event.preventDefault();
      return;
    }
    const action = this.actionOf(code);
    if (!action) return;
    event.preventDefault();
    // A key held down repeats its event; only the first one counts as a press, but the browser's
    // own reaction is stopped for the repeats too.
    if (!event.repeat) this.ui.press(action);
  }
  private typeName(event: KeyboardEvent): boolean {
    // Returns true if the key was used up. Named keys such as 'Enter' are longer than one
    // character and, like letters beyond the fourteenth, are passed on to the rest of keyDown().
    const { draft } = this.ui.lobby.front;
    if (!draft) return false;
    if (event.code === 'Backspace') draft.name = draft.name.slice(0, -1);
    else if (event.key.length === 1 && draft.name.length < 14) draft.name += event.key;
    else return false;
    this.ui.lobby.front.error = undefined;
    this.ui.ears.play('typing');
    event.preventDefault();
    return true;
  }
  private toHud({ clientX, clientY }: MouseEvent): [number, number] {
    const box = this.ui.stage.element.getBoundingClientRect();
    // Scales from the element's size on the page to that of the HUD: 200 pixels from the left of a
    // box 800 wide become 400 when hud.w is 1600.
    return [((clientX - box.left) / box.width) * this.ui.hud.w, ((clientY - box.top) / box.height) * this.ui.hud.h];
  }
  private pointerDown(event: PointerEvent): void {
    this.ui.stage.focus();
    this.ui.audio.wake();
    const [x, y] = this.toHud(event);
    Object.assign(this.mouse, { hx: x, hy: y, moved: 0 });
    const button = this.ui.hud.buttonAt(x, y);
    this.mouse.onHud = Boolean(button);
    if (button) {
      // The drag begins on the press already; pointerUp() decides whether it was one or just a
      // click.
      if (event.button === 0) button.drag?.();
      return;
    }
    // Capture brings the release here even if it happens outside the element, so l and r cannot
    // get stuck.
    this.ui.stage.element.setPointerCapture(event.pointerId);
    if (event.button === 0) this.mouse.l = true;
    if (event.button === 2) this.mouse.r = true;
  }
  private pointerMove(event: PointerEvent): void {
    const [x, y] = this.toHud(event);
    const { mouse } = this;
    const { settings } = this.ui;
    // Browsers tell of a movement also when only the picture has changed.
    if (mouse.hx < 0 && event.button < 0 && !event.movementX && !event.movementY) return;
    Object.assign(mouse, { hx: x, hy: y, moved: mouse.moved + Math.abs(event.movementX) + Math.abs(event.movementY) });
    // Browsers tell of a second button that goes down or up as of a movement; both together are no click.
    if (event.button >= 0 && !mouse.onHud) {
      // Bit 1 is the left button and bit 2 the right one. 99 is far above the limit of 6 in
      // pointerUp(), so the later release is not taken for a click.
      const { buttons } = event;
      Object.assign(mouse, { l: (buttons & 1) > 0, r: (buttons & 2) > 0, moved: 99 });
    }
    // A press on a button of the HUD sets neither flag, so dragging an ability does not turn the
    // camera.
    if (!mouse.l && !mouse.r) return;
    this.ui.scene.turn(event.movementX * 0.0052 * settings.mouse, event.movementY * 0.004 * settings.mouse);
  }
  private pointerUp(event: PointerEvent): void {
    const [x, y] = this.toHud(event);
    const { mouse } = this;
    const isClick = mouse.moved < 6;
    if (event.button === 0) mouse.l = false;
    if (event.button === 2) mouse.r = false;
    const { carried } = this.ui.bar;
    // An ability from the book is dropped even after a mere click. One from a place of the bar
    // needs a real movement; a click there falls through to putBack() and then uses the button.
    if (carried && (!isClick || carried.from < 0)) {
      this.ui.bar.dropAt(x, y);
      return;
    }
    this.ui.bar.putBack();
    if (mouse.onHud) {
      // Looked up anew, since the button under the pointer may have changed since the press.
      const button = this.ui.hud.buttonAt(x, y);
      if (!button || !isClick) return;
      if (button.isLit !== undefined) this.ui.ears.play('press');
      this.ui.hud.forgetFocus();
      button.fn(event.button === 2);
    } else if (isClick && this.ui.mode === 'world' && !this.ui.menu) this.ui.aim.clickWorld(x, y, event.button === 2);
  }
  /** Whether a hand says where to go. */
  get isSteering(): boolean {
    const { held, mouse } = this;
    return (mouse.l && mouse.r) || ['fwd', 'back', 'left', 'right', 'sl', 'sr'].some((id) => held.has(id));
  }
  sendInput(): void {
    const { held, mouse, sent } = this;
    const { hero } = this.ui;
    const { cam } = this.ui.scene;
    const key = (id: string) => Number(held.has(id));
    // Both mouse buttons together run forward, and 'back' cancels that: 1 - 1 = 0.
    const f = Number(held.has('fwd') || (mouse.l && mouse.r)) - key('back');
    let s = key('sr') - key('sl');
    let r = key('right') - key('left');
    // While the right button steers, the turning keys step sideways instead. The clamp keeps 'sr'
    // and 'right' together at 1 rather than 2.
    if (mouse.r) [s, r] = [clamp(s + r, -1, 1), 0];
    // Sent only on a change, so the last command stays in force until another one follows.
    if (f !== sent.f || s !== sent.s || r !== sent.r) {
      this.sent = { f, s, r };
      this.ui.cmd({ t: 'move', f, s, r });
    }
    // wrapAngle keeps two directions on either side of a full turn from looking far apart, and the
    // small tolerance avoids a command for no visible change.
    if (mouse.r && !hero.dead && !this.ui.aim.isWalking && Math.abs(wrapAngle(cam.yaw - hero.yaw)) > 0.001)
      this.ui.cmd({ t: 'face', yaw: cam.yaw });
  }
  isOver(x: number, y: number, w: number, h: number): boolean {
    const { hx, hy } = this.mouse;
    // Right and bottom edges are left out, so neighbours that touch are never both under the
    // pointer.
    return hx >= x && hx < x + w && hy >= y && hy < y + h;
  }
}
