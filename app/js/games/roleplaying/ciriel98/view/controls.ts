/*
 * Gathers keyboard, gamepad and pointer into one vocabulary of key codes and hands fresh presses
 * to the host. listen wires the browser events once, while pollPad has to be called repeatedly
 * because pad buttons are compared with the previous poll. fieldInput then turns what is held, and
 * what is new in edges, into one step of movement and actions. An automatic walk supplies the step
 * unless the player intervenes.
 */
import type { FieldInput } from '../rules/field-types.ts';
import { STEP } from '../rules/state.ts';
import { Input, type PadButton } from './input.ts';
import type { Stroll } from './stroll.ts';

interface Host {
  readonly isActive: boolean;
  /** Whether there is something that B of a pad takes back. */
  readonly wantsBack: boolean;
  /** Whether Start opens the menu, whatever Escape would take back here. */
  readonly canPause: boolean;
  press(code: string): void;
  openMenu(): void;
  /** Sound may begin once somebody has pressed something. */
  audio(): void;
  /** In dots of the canvas. */
  click(x: number, y: number, button: number): void;
  hover(x: number, y: number): void;
  scroll(lines: number): void;
}

/** Keys, pad and pointer: what is held, what is new, and which of them was used last. */
export class Controls {
  readonly keys = new Set<string>();
  /** Pressed since the field has last asked. */
  readonly edges = new Set<string>();
  /**
   * This set holds key codes translated from buttons, while padPrev holds the button names
   * themselves; the two can't be compared.
   */
  padHeld = new Set<string>();
  padPrev = new Set<string>();
  device = 'keys';
  private readonly host: Host;

  constructor(host: Host) {
    this.host = host;
  }

  listen(root: HTMLElement, canvas: HTMLCanvasElement, signal: AbortSignal): void {
    const { host } = this;
    // Typing in a text field must not steer the game.
    const isOurs = ({ target }: Event) =>
      host.isActive && !(target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement);
    window.addEventListener(
      'keydown',
      (event) => {
        if (!isOurs(event) || event.altKey || event.metaKey) return;
        // Tab and the function keys other than F1, F5 and F9 keep their browser meaning.
        const isOfPage = /^F\d+$/.test(event.code) && !['F1', 'F5', 'F9'].includes(event.code);
        if (isOfPage || event.code === 'Tab') return;
        event.preventDefault(); // F5 saves, and must not load the page anew.
        this.keys.add(event.code);
        this.device = 'keys';
        // Auto-repeat keeps the key held but counts as no new press.
        if (!event.repeat) host.press(event.code);
      },
      { signal },
    );
    // Releases are taken even while the game is inactive or a text field has the focus; otherwise
    // a key let go there would stay held.
    window.addEventListener('keyup', ({ code }) => this.keys.delete(code), { signal });
    // A window without focus gets no keyup, so everything is let go here.
    window.addEventListener('blur', () => this.keys.clear(), { signal });
    const point = (event: PointerEvent, isPress: boolean) => {
      if (!host.isActive) return;
      const box = canvas.getBoundingClientRect();
      // Converts page pixels to canvas dots: on a 640 canvas shown 1280 wide, 320 pixels from the
      // left is 160.
      const x = ((event.clientX - box.left) / box.width) * canvas.width;
      const y = ((event.clientY - box.top) / box.height) * canvas.height;
      if (isPress) host.click(x, y, event.button);
      else host.hover(x, y);
    };
    // Presses are heard on the whole root, so one beside the canvas can give coordinates outside
    // it.
    root.addEventListener('pointerdown', (event) => point(event, true), { signal });
    canvas.addEventListener('pointermove', (event) => point(event, false), { signal });
    canvas.addEventListener('wheel', (event) => host.scroll(event.deltaY < 0 ? 3 : -3), { signal, passive: true });
    canvas.addEventListener('contextmenu', (event) => event.preventDefault(), { signal });
  }

  pollPad(): void {
    const pad = navigator.getGamepads?.().find((one) => one?.connected);
    const held = Input.pad(pad);
    // Buttons in CLICKS act only when pressed and are left out of what is held.
    this.padHeld = new Set([...held].filter((name) => !Input.CLICKS.has(name)).map((name) => Input.TO_KEY[name]));
    const before = this.padPrev;
    this.padPrev = held;
    for (const name of held) if (!before.has(name)) this.pressPad(name);
  }

  private pressPad(name: PadButton): void {
    const { host } = this;
    this.device = 'pad';
    host.audio();
    // Start goes to the menu only where pausing is possible and otherwise acts as its key. B is
    // swallowed when there is nothing to take back.
    if (name === 'start' && host.canPause) host.openMenu();
    else if (name !== 'b' || host.wantsBack) host.press(Input.TO_KEY[name]);
  }

  held(): ReadonlySet<string> {
    // With no pad button held this is the live set itself, not a copy.
    return this.padHeld.size ? new Set([...this.keys, ...this.padHeld]) : this.keys;
  }

  /** Whoever touches a key walks by himself again. */
  fieldInput(stroll: Stroll | null): FieldInput {
    const held = this.held();
    const has = (...codes: string[]) => codes.some((code) => held.has(code));
    const isNew = (...codes: string[]) => codes.some((code) => this.edges.has(code));
    // Opposite directions held together cancel out: 1 - 1 = 0.
    const record = {
      dx: Number(has('ArrowRight', 'KeyD')) - Number(has('ArrowLeft', 'KeyA')),
      dy: Number(has('ArrowDown', 'KeyS')) - Number(has('ArrowUp', 'KeyW')),
      sneak: has('ShiftLeft', 'ShiftRight'),
      interact: isNew('Enter', 'Space'),
      sense: isNew('KeyQ'),
      push: isNew('KeyZ'),
      pull: isNew('KeyX'),
    };
    // Emptied once read, so a press acts in one step only.
    this.edges.clear();
    const { dx, dy, interact, push, pull, sense } = record;
    // Sneaking alone doesn't end the automatic walk, and its flag is carried into the walk's own
    // input below.
    if (dx || dy || interact || push || pull || sense) stroll?.stop();
    const strolled = stroll?.input(STEP);
    return strolled ? { ...strolled, sneak: record.sneak } : record;
  }
}
