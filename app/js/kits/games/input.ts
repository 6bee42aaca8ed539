import { keyName } from '#lib/key-name.ts';
import { make } from '#lib/make.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import type { Stage } from './stage.ts';
import type { Line } from './words.ts';

/**
 * Which keys do what, by their `code`, so that the keyboard's language does not matter. The mouse counts as `Mouse0` to
 * `Mouse4`, `WheelUp`, `WheelDown`; a gamepad as `Pad0` …, `PadLeft`, `PadRight`, `PadUp`, `PadDown`; a second one as
 * `SecondPad0` ….
 */
export type KeyTable<Action extends string> = Record<Action, string[]>;

interface InputOptions<Action extends string> {
  /** What can be done, as the page of the keys calls it. */
  actions: Readonly<Record<Action, Line>>;
  keys: Readonly<Record<Action, readonly string[]>>;
  /** The key of web storage under which chosen keys are kept. */
  store?: string;
  /** Keys of an action at most. */
  most?: number;
  /** What cannot be changed and is listed all the same: `[['1–9', 'Взять в руку']]`. */
  fixed?: readonly (readonly [keys: Line, does: Line])[];
}

/** The browser would use these itself. */
const keptKeys = /^(Tab|Space|Arrow(Up|Down|Left|Right)|Backspace|F\d+|Page(Up|Down)|Home|End|Slash|Quote)$/;
const strikes = /^(Mouse\d|(Numpad)?Enter|Space|Pad0)$/;
const longestWord = 24;
const clickToLook: Line = ['Щёлкните, чтобы осмотреться мышью', 'Click to look around with the mouse'];

const isField = (target: EventTarget | null) =>
  target instanceof Element && target.closest('input, textarea, select, [contenteditable]') !== null;

/** At most so many keys for an action; an action without a stored list takes its usual keys. */
export function keysFrom<Action extends string>(
  usual: Readonly<Record<Action, readonly string[]>>,
  stored: Partial<Record<string, unknown>> = {},
  most = 2,
): KeyTable<Action> {
  const keys = {} as KeyTable<Action>;
  for (const action of Object.keys(usual) as Action[]) {
    const list = stored[action];
    const codes = Array.isArray(list) ? list.filter((code) => typeof code === 'string') : usual[action];
    keys[action] = codes.slice(0, most);
  }
  return keys;
}

/** The key becomes the first of this action, its old first the second, and leaves all others. */
export function withKey<Action extends string>(
  keys: Readonly<KeyTable<Action>>,
  action: Action,
  code: string,
  most = 2,
): KeyTable<Action> {
  const changed = {} as KeyTable<Action>;
  for (const other of Object.keys(keys) as Action[]) changed[other] = keys[other].filter((known) => known !== code);
  changed[action] = [code, ...changed[action]].slice(0, most);
  return changed;
}

/** Where a mouse button stands in `buttons`. */
const buttonBits = [1, 4, 2, 8, 16];

interface Hearer {
  hear(code: string, event?: Event): unknown;
  repeats: boolean;
}

/** What the player wants: held keys, presses, mouse and gamepad, as actions of the game. */
export class Input<Action extends string = string> {
  readonly actions: Readonly<Record<Action, Line>>;
  readonly usualKeys: Readonly<Record<Action, readonly string[]>>;
  readonly fixed: readonly (readonly [keys: Line, does: Line])[];
  keys: KeyTable<Action>;
  /** Codes that are down. */
  readonly held = new Set<string>();
  /** The pointer in parts of the picture's width and height. */
  readonly pointer = { x: 0.5, y: 0.5 };
  /** The pointer may not be taken: the game goes on without. */
  isLockDenied = false;
  /** Where the sticks of a gamepad stand, two numbers from −1 to 1 each. */
  readonly sticks = [0, 0, 0, 0];
  private readonly wishes = new Set<Action>();
  private readonly stage: Stage;
  private readonly store: string | undefined;
  private readonly most: number;
  private readonly hearers: Hearer[] = [];
  private readonly words = new Map<string, () => void>();
  private typed = '';
  private moved = { x: 0, y: 0 };
  private wasLocked = false;
  /** The game plays with a taken pointer, though the browser may still be thinking, or have refused it. */
  private isLockWanted = false;
  /** Menus have it for now, one perhaps over the other. */
  private isLent = false;
  private borrowers = 0;
  private isGivingBack = false;
  /** How often all was let go: who opens a menu at a press has used it up. */
  private releases = 0;
  /** When the game was last told to do something at once, by a click, Enter or Space. */
  struckAt = -Infinity;
  /** What opens now was opened by the player's own press. */
  isTelling = false;
  private readonly padHeld = new Set<string>();

  constructor(stage: Stage, { actions, keys, store, most = 2, fixed = [] }: InputOptions<Action>) {
    this.stage = stage;
    this.actions = actions;
    this.usualKeys = keys;
    this.store = store;
    this.most = most;
    this.fixed = fixed;
    this.keys = keysFrom(keys, store ? readStored(store, { keys: {} }).keys : {}, most);
    const { element, life } = stage;
    const { signal } = life;
    element.addEventListener('keydown', (event) => this.keyDown(event), { signal });
    element.addEventListener('pointerdown', (event) => this.pointerDown(event), { signal });
    element.addEventListener('pointermove', (event) => this.pointerMove(event), { signal });
    element.addEventListener('wheel', (event) => this.tap(event.deltaY < 0 ? 'WheelUp' : 'WheelDown', event), {
      signal,
      passive: true,
    });
    element.addEventListener('focusout', () => this.release(), { signal });
    // What was let go over another window was let go as well.
    window.addEventListener('keyup', ({ code }) => this.held.delete(code), { signal });
    window.addEventListener('pointerup', () => this.releaseMouse(), { signal });
    window.addEventListener('pointermove', (event) => event.button >= 0 && this.furtherButton(event), { signal });
    window.addEventListener('blur', () => this.release(), { signal });
    window.addEventListener('beforeunload', (event) => this.askBeforeLeaving(event), { signal });
    document.addEventListener('pointerlockchange', () => this.lockChanged(), { signal });
    stage.onRest(() => {
      this.release();
      if (!stage.isActive) this.freePointer();
    });
    life.frames(() => this.readGamepads());
    life.onEnd(() => this.unlockPointer());
  }

  // ── What the game asks ──

  isDown(action: Action): boolean {
    return this.keys[action].some((code) => this.held.has(code));
  }

  /** Whether it was pressed since it was last asked: each press counts once, even one that was shorter than a step. */
  take(action: Action): boolean {
    return this.wishes.delete(action);
  }

  /** For what goes on while a key is down: also true for a press that was shorter than a step. */
  wants(action: Action): boolean {
    const isPressed = this.take(action);
    return isPressed || this.isDown(action);
  }

  /** −1, 0 or 1; both at once cancel each other. */
  axis(minus: Action, plus: Action): number {
    return Number(this.wants(plus)) - Number(this.wants(minus));
  }

  /** How far the taken pointer went since it was last asked, in pixels. */
  takeMove(): { x: number; y: number } {
    const { moved } = this;
    this.moved = { x: 0, y: 0 };
    return moved;
  }

  /**
   * Hears each press by its code, before it becomes an action; who answers `true` has used it up. With `repeats`, a held
   * key is heard again and again, as menus want it.
   */
  onPress(hear: Hearer['hear'], { repeats = false } = {}): void {
    this.hearers.unshift({ hear, repeats });
  }

  /** Hears a secret word, typed at any time and on any keyboard. */
  onWord(word: string, act: () => void): void {
    this.words.set(word.toLowerCase(), act);
  }

  /** What was pressed while nothing could come of it is not made up for later; what is held stays held. */
  forgetPresses(): void {
    this.wishes.clear();
    this.moved = { x: 0, y: 0 };
  }

  /** Lets go of everything: a panel opens, or the game comes to rest. */
  release(): void {
    this.releases++;
    this.held.clear();
    this.forgetPresses();
  }

  /** Escape, and P where the player has no other use for it. */
  isPause(code: string): boolean {
    return code === 'Escape' || code === 'Pad9' || ((code === 'KeyP' || code === 'Pause') && !this.isBound(code));
  }

  /** F1, unless it does something else. */
  isHelp(code: string): boolean {
    return code === 'F1' && !this.isBound(code);
  }

  /** The player has a use for this key. */
  isBound(code: string): boolean {
    return Object.values<string[]>(this.keys).some((codes) => codes.includes(code));
  }

  // ── The keys ──

  rebind(action: Action, code: string): boolean {
    this.keys = withKey(this.keys, action, code, this.most);
    return this.keep();
  }

  resetKeys(): boolean {
    this.keys = keysFrom(this.usualKeys, {}, this.most);
    return this.keep();
  }

  private keep(): boolean {
    return this.store === undefined || writeStored(this.store, { keys: this.keys });
  }

  private keyDown(event: KeyboardEvent): void {
    const { code, altKey, ctrlKey, metaKey, repeat } = event;
    if (isField(event.target) || (altKey && code === 'F4')) return; // These belong to whoever types, and to the window.
    // With Ctrl for firing and W for walking, the browser would close the page.
    if (keptKeys.test(code) || altKey || ctrlKey || metaKey) event.preventDefault();
    if (repeat || this.held.has(code)) {
      this.tell(code, event, true);
      return;
    }
    this.hearLetter(keyName(event));
    this.press(code, event);
  }

  private hearLetter(letter: string): void {
    if (letter.length !== 1) return;
    this.typed = (this.typed + letter).slice(-longestWord);
    for (const [word, act] of this.words) {
      if (!this.typed.endsWith(word)) continue;
      this.typed = '';
      act();
    }
  }

  private tell(code: string, event?: Event, isRepeated = false): boolean {
    const { releases } = this;
    this.isTelling = true;
    try {
      return this.hearers.some(
        ({ hear, repeats }) => (repeats || !isRepeated) && (hear(code, event) === true || this.releases !== releases),
      );
    } finally {
      this.isTelling = false;
    }
  }

  private press(code: string, event?: Event): void {
    if (strikes.test(code)) this.struckAt = performance.now();
    if (this.tell(code, event)) return;
    this.held.add(code);
    for (const action of Object.keys(this.keys) as Action[])
      if (this.keys[action].includes(code)) this.wishes.add(action);
  }

  /** What has no end, such as a step of the wheel. */
  private tap(code: string, event?: Event): void {
    if (event === undefined || this.isOnPicture(event)) this.press(code, event);
    this.held.delete(code);
  }

  /** Some browsers close the page at Ctrl and W whatever it says; then they ask at least. */
  private askBeforeLeaving(event: BeforeUnloadEvent): void {
    if ([...this.held].some((code) => code.startsWith('Control'))) event.preventDefault();
  }

  // ── The pointer ──

  /** A taken pointer speaks to the whole stage; else a panel may lie over the picture. */
  private isOnPicture({ target }: Event): boolean {
    return this.isLocked || target instanceof HTMLCanvasElement;
  }

  private pointerDown(event: PointerEvent): void {
    if (!this.isOnPicture(event)) return;
    this.pointerMove(event);
    // The click that takes the pointer does nothing else.
    if (this.isLockWanted && this.wantsPointer && event.pointerType !== 'touch') this.askForPointer();
    else this.press(`Mouse${event.button}`, event);
  }

  /** Browsers tell of the first button that goes down and of the last that comes up; all between are movements. */
  private furtherButton(event: PointerEvent): void {
    const code = `Mouse${event.button}`;
    const isDown = event.buttons & (buttonBits[event.button] ?? 0);
    if (!isDown) this.held.delete(code);
    else if (this.stage.element.contains(event.target as Node) && this.isOnPicture(event)) this.press(code, event);
  }

  private releaseMouse(): void {
    for (const code of this.held) if (code.startsWith('Mouse')) this.held.delete(code);
  }

  private pointerMove(event: PointerEvent): void {
    if (this.isLocked) {
      this.moved.x += event.movementX;
      this.moved.y += event.movementY;
      return;
    }
    // Browsers also tell where a resting pointer lies, in a corner perhaps: it would turn whoever plays by key.
    const isResting = event.isTrusted && event.type === 'pointermove' && !event.movementX && !event.movementY;
    if (!isResting) Object.assign(this.pointer, this.stage.pointOf(event));
  }

  get isLocked(): boolean {
    return document.pointerLockElement === this.stage.element;
  }

  /** The pointer is still free, and a click would take it. */
  get wantsPointer(): boolean {
    return !this.isLocked && !this.isLockDenied;
  }

  /** Tells whoever plays while the pointer is still free that a click gives it to the game. */
  hintWhile(isPlaying: () => boolean): void {
    const hint = make('p', 'game-hint');
    hint.hidden = true;
    this.stage.element.append(hint);
    this.stage.life.frames(() => {
      const isShown = this.wantsPointer && this.stage.isActive && isPlaying();
      if (hint.hidden !== isShown) return;
      hint.textContent = this.stage.words.say(clickToLook);
      hint.hidden = !isShown;
    });
  }

  /**
   * Play with a taken pointer begins: call it from a click. Whatever the browser answers, the game has it from then on,
   * with the next click on the picture at the latest, until `unlockPointer`.
   */
  lockPointer(): void {
    this.isLent = false;
    this.isLockWanted = true;
    this.askForPointer();
  }

  private askForPointer(): void {
    if (this.isLocked || this.isLockDenied || !this.stage.isActive) return;
    const isFromClick = navigator.userActivation?.isActive ?? true;
    try {
      // Older browsers answer nothing, newer ones a promise.
      const asked = this.stage.element.requestPointerLock() as Promise<void> | undefined;
      asked?.catch((error: unknown) => {
        // Right after Escape it is refused for a second only, and after long loading until the next click.
        const isTooEarly = error instanceof DOMException && error.name === 'SecurityError';
        this.isLockDenied = isFromClick && !isTooEarly;
        if (isTooEarly && isFromClick) this.askAgain();
      });
    } catch {
      this.isLockDenied = true;
    }
  }

  private askAgain(): void {
    const timer = setTimeout(() => this.isLockWanted && this.askForPointer(), 400);
    this.stage.life.onEnd(() => clearTimeout(timer));
  }

  /** The game plays without it from now on. */
  unlockPointer(): void {
    this.isLent = false;
    this.isLockWanted = false;
    this.freePointer();
  }

  /**
   * For a menu over the game, which gives it back with `takePointerBack`. `Panels` do both by themselves. Whoever has it
   * already says so when a page follows: the game may have asked for it in between.
   */
  lendPointer(hasItAlready = false): void {
    if (!hasItAlready) this.borrowers++;
    this.isLent ||= this.isLockWanted;
    this.isLockWanted = false;
    this.freePointer();
  }

  takePointerBack(): void {
    this.borrowers = Math.max(0, this.borrowers - 1);
    if (this.isLent && !this.borrowers) this.lockPointer();
  }

  private freePointer(): void {
    if (!this.isLocked) return;
    this.isGivingBack = true;
    document.exitPointerLock();
  }

  /** The browser keeps the Escape that gives the pointer back; whoever pressed it wants the menu. */
  private lockChanged(): void {
    const isTakenAway = this.wasLocked && !this.isLocked && !this.isGivingBack;
    this.isGivingBack = false;
    this.wasLocked = this.isLocked;
    if (this.isLocked && !(this.isLockWanted && this.stage.isActive)) this.freePointer();
    if (isTakenAway && this.isLockWanted && this.stage.isActive) this.tap('Escape');
  }

  // ── The gamepad ──

  private readGamepads(): void {
    if (!this.stage.isActive) return;
    const pads = navigator.getGamepads?.().filter((one) => one?.connected) ?? [];
    for (const [at, name] of ['Pad', 'SecondPad'].entries()) if (pads[at]) this.readGamepad(pads[at], name);
  }

  private readGamepad({ axes, buttons }: Gamepad, name: string): void {
    const sticks = [0, 1, 2, 3].map((axis) => (Math.abs(axes[axis] ?? 0) < 0.15 ? 0 : axes[axis]!));
    if (name === 'Pad') for (const [axis, value] of sticks.entries()) this.sticks[axis] = value;
    for (const [index, { pressed }] of buttons.entries()) this.setPad(`${name}${index}`, pressed);
    const [x, y] = sticks as [number, number];
    this.setPad(`${name}Left`, x < -0.5 || buttons[14]?.pressed === true);
    this.setPad(`${name}Right`, x > 0.5 || buttons[15]?.pressed === true);
    this.setPad(`${name}Up`, y < -0.5 || buttons[12]?.pressed === true);
    this.setPad(`${name}Down`, y > 0.5 || buttons[13]?.pressed === true);
  }

  private setPad(code: string, isPressed: boolean): void {
    if (isPressed === this.padHeld.has(code)) return;
    if (isPressed) {
      this.padHeld.add(code);
      this.press(code);
    } else {
      this.padHeld.delete(code);
      this.held.delete(code);
    }
  }
}
