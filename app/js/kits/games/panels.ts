import './panels.css';
import { Lifetime } from '#lib/lifetime.ts';
import { make } from '#lib/make.ts';
import { nextInOrder, nextTowards } from './focus.ts';
import type { Input } from './input.ts';
import { keyLabel } from './key-label.ts';
import type { LargeSaves, Save, Saves, Slot } from './saves.ts';
import { doorOf, isSpared } from './spared.ts';
import type { Stage } from './stage.ts';
import type { Line } from './words.ts';

/** A button of a panel. The panel closes before the deed, unless it stays. */
export interface PanelAction {
  label: Line;
  act(): void;
  isDisabled?: boolean;
  stays?: boolean;
}

export interface Panel {
  title?: Line;
  /** A text, or what is built anew whenever the panel is shown, with the life of the panel. */
  body?: Line | ((life: Lifetime) => Node);
  actions?: readonly PanelAction[] | (() => readonly PanelAction[]);
  /** What Escape does: leads back to the panel below or into the game, nothing, or a deed. */
  escape?: 'back' | 'nothing' | (() => void);
  /** Which button Enter presses at first; the first one when left out. */
  enter?: number;
  /** Buttons beside each other instead of below each other. */
  isRow?: boolean;
  className?: string;
  /** The action that opens it: its key closes it again. */
  key?: string;
}

/** A row of the options: something that is on or off, a level, or one of several. */
export type Setting =
  | { label: Line; get(): boolean; set(value: boolean): void }
  | { label: Line; get(): number; set(value: number): void; from: number; to: number; step?: number }
  | { label: Line; get(): string; set(value: string): void; choices: Readonly<Record<string, Line>> };

export type PanelSound = 'move' | 'choose' | 'back';

interface PanelOptions {
  /** Is released while a panel lies over the game, and lends its gamepad. */
  input?: Input;
  /** Colours and letters: `{ back: '#300', title: 'gold', font: '14px serif' }`. */
  look?: Partial<Record<'back' | 'light' | 'dark' | 'text' | 'title' | 'chosen' | 'shade' | 'font', string>>;
  sound?(name: PanelSound): void;
  /** What F1 shows, over the game and over its menus; the keys when left out. */
  help?(): Panel;
}

const texts = {
  yes: ['Да', 'Yes'],
  no: ['Нет', 'No'],
  back: ['Назад', 'Back'],
  on: ['Вкл.', 'On'],
  off: ['Выкл.', 'Off'],
  understood: ['Понятно', 'OK'],
  keys: ['Клавиши', 'Keys'],
  usual: ['Как было', 'Reset'],
  pressKey: ['Нажмите клавишу', 'Press a key'],
  save: ['Сохранить игру', 'Save Game'],
  load: ['Загрузить игру', 'Load Game'],
  empty: ['Пусто', 'Empty'],
  damaged: ['Не читается', 'Cannot be read'],
  quick: ['Быстрая запись', 'Quick save'],
  auto: ['Автосохранение', 'Autosave'],
  spared: ['Отложенная игра', 'Set aside'],
  name: ['Название', 'Name'],
  keep: ['Сохранить', 'Save'],
  notSaved: [
    'Сохранить не удалось: для записи нет места. Прежняя запись цела.',
    'The game could not be saved: there is no room for it. What was saved before is still there.',
  ],
  leave: ['Игра ещё идёт и здесь не запомнится. Уйти?', 'The game is still on, and this will not be kept. Leave?'],
  notLoaded: ['Эту запись игра прочитать не смогла.', 'The game could not read this save.'],
} satisfies Record<string, Line>;

const directions: Readonly<Record<string, readonly [dx: number, dy: number]>> = {
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  PadUp: [0, -1],
  PadDown: [0, 1],
  PadLeft: [-1, 0],
  PadRight: [1, 0],
};
const workTime = 12;
/** In milliseconds: so long a panel that comes by itself cannot be answered by whoever was just striking. */
const deafTime = 500;

const isText = (target: EventTarget | null) => target instanceof HTMLInputElement && target.type === 'text';

/** Menus, questions and pages over the picture, in the game's language: one is shown, those below it wait. */
export class Panels {
  readonly element = make('div', 'game-panels');
  private readonly stage: Stage;
  private readonly input: Input | undefined;
  private readonly sound: (name: PanelSound) => void;
  private readonly helpPanel: (() => Panel) | undefined;
  private helping: Panel | undefined;
  private stack: Panel[] = [];
  private shown: Panel | undefined;
  private shownLife = new Lifetime();
  private asked: Panel | undefined;
  /** The player has agreed to leave the game. */
  private hasAgreed = false;
  /** Where somebody was in a panel, for when he comes back to it. */
  private readonly chosenBefore = new WeakMap<Panel, number>();
  /** What was chosen last, for when the game comes back from behind another window. */
  private lit: HTMLElement | undefined;
  /** Borrowed from the game, until the last panel is gone. */
  private hasPointer = false;
  /** Until then no click and no Enter counts. */
  private deafUntil = 0;
  /** What had the keyboard before the first panel came. */
  private before: Element | null = null;

  constructor(stage: Stage, { input, look = {}, sound = () => {}, help }: PanelOptions = {}) {
    this.stage = stage;
    this.input = input;
    this.sound = sound;
    this.helpPanel = help ?? (input && (() => this.keysPanel(input)));
    this.element.hidden = true;
    for (const [name, value] of Object.entries(look)) this.element.style.setProperty(`--panel-${name}`, value);
    stage.element.append(this.element);
    this.element.addEventListener('keydown', (event) => this.keyDown(event));
    this.element.addEventListener('click', (event) => this.hearsNot(event), { capture: true });
    stage.element.addEventListener('keydown', (event) => this.takeBack(event), { capture: true });
    this.element.addEventListener('pointerdown', (event) => event.stopPropagation());
    this.element.addEventListener('focusin', () => {
      this.lit = this.chosen ?? this.lit;
    });
    stage.lightOne(this.element);
    // Who clicked beside a button has the keyboard here.
    this.element.addEventListener('click', () => this.element.contains(document.activeElement) || this.focusFirst());
    this.element.tabIndex = -1;
    input?.onPress((code, event) => (this.isOpen ? this.press(code, event) : this.isHelp(code) && this.help()));
    stage.onRest(() => this.isOpen && this.stage.isActive && this.focusFirst());
    stage.inLanguage(() => this.draw());
    stage.life.onEnd(() => this.shownLife.end());
  }

  /** The game waits as long as one is open. */
  get isOpen(): boolean {
    return this.stack.length > 0;
  }

  /** Shows a panel; one that is open waits below it. */
  open(panel: Panel): void {
    if (!this.isOpen) {
      this.before = document.activeElement;
      const now = performance.now();
      if (this.input && !this.input.isTelling && now - this.input.struckAt < deafTime) this.deafUntil = now + deafTime;
    }
    this.input?.release();
    this.input?.lendPointer(this.hasPointer);
    this.hasPointer = true;
    this.stack.push(panel);
    this.draw();
  }

  /** Takes the uppermost away. */
  back(): void {
    this.stack.pop();
    this.draw();
  }

  close(): void {
    this.stack = [];
    this.draw();
  }

  // ── Ready-made panels ──

  message(text: Line, title?: Line): Promise<void> {
    return new Promise((resolve) => {
      const close = () => resolve();
      this.open({
        ...(title && { title }),
        body: text,
        actions: [{ label: texts.understood, act: close }],
        escape: close,
      });
    });
  }

  /** Resolves with whether the player agrees; Escape means no. */
  question(
    text: Line,
    { yes = texts.yes, no = texts.no, enter = 0 }: { yes?: Line; no?: Line; enter?: number } = {},
  ): Promise<boolean> {
    return new Promise((resolve) => {
      const actions = [
        { label: yes, act: () => resolve(true) },
        { label: no, act: () => resolve(false) },
      ];
      this.open({ body: text, actions, escape: () => resolve(false), isRow: true, enter });
    });
  }

  /**
   * Asks before something is lost that no save could keep, a match or a mission: `leave` is done when the player agrees,
   * or at once when nothing would be lost.
   */
  async leave(wouldLose: boolean, leave: () => void, question: Line = texts.leave): Promise<void> {
    if (this.asked && this.stack.includes(this.asked)) return; // Whoever clicks twice is asked once.
    if (wouldLose) {
      const answer = this.question(question, { enter: 1 }); // One more Enter must not cost a match.
      this.asked = this.stack.at(-1);
      if (!(await answer)) return;
    }
    leave();
  }

  /** The same for `mayClose` of a game: closes the window when the player agrees. */
  mayClose(wouldLose: boolean, question?: Line): boolean {
    if (!wouldLose || this.hasAgreed) return true;
    const close = () => {
      this.hasAgreed = true;
      this.stage.host.onExit?.();
    };
    void this.leave(true, close, question);
    return false;
  }

  /** Sound, picture and whatever can be set; with an input, also the keys. */
  options(title: Line, settings: readonly Setting[], { keys = true } = {}): void {
    const { input } = this;
    const toKeys = { label: texts.keys, stays: true, act: () => this.keys() };
    this.open({
      title,
      body: () => make('div', 'game-panel-rows', ...settings.flatMap((setting) => this.row(setting))),
      actions: [...(input && keys ? [toKeys] : []), { label: texts.back, act: () => {} }],
    });
  }

  private row(setting: Setting): Node[] {
    const label = make('span', '', this.say(setting.label));
    if ('from' in setting) {
      const slider = make('input');
      const { from, to, step = 1 } = setting;
      Object.assign(slider, { type: 'range', min: from, max: to, step, value: `${setting.get()}` });
      slider.ariaLabel = label.textContent;
      slider.addEventListener('input', () => {
        setting.set(Number(slider.value));
        this.sound('move');
      });
      return [label, slider];
    }
    const turn = () => {
      if ('choices' in setting) {
        const names = Object.keys(setting.choices);
        setting.set(names[(names.indexOf(setting.get()) + 1) % names.length]!);
      } else setting.set(!setting.get());
      this.sound('choose');
      show();
    };
    const button = this.button('', turn);
    const show = () => {
      const value = setting.get();
      const text =
        'choices' in setting ? (setting.choices[String(value)] ?? String(value)) : value ? texts.on : texts.off;
      button.textContent = this.say(text);
    };
    show();
    return [label, button];
  }

  /** What F1 does: it tells how to play, and the next F1 or Escape leads back to where one was. */
  help(): boolean {
    const panel = this.helpPanel?.();
    if (!panel || (this.isOpen && !this.places().length)) return false; // Nobody interrupts long work.
    if (this.helping && this.stack.includes(this.helping)) this.stepBack();
    else this.open((this.helping = panel));
    return true;
  }

  private isHelp(code: string): boolean {
    return this.input ? this.input.isHelp(code) : code === 'F1';
  }

  /** Which key does what; a chosen row waits for its new key. */
  keys(): void {
    this.open(this.keysPanel(this.input!));
  }

  private keysPanel(input: Input): Panel {
    let waiting: string | undefined;
    const wait = (action?: string) => {
      waiting = action;
      this.draw();
    };
    const body = (life: Lifetime) => {
      const rows = make('div', 'game-panel-rows');
      for (const [keys, does] of input.fixed)
        rows.append(make('span', '', this.say(does)), make('span', 'game-panel-fixed', this.say(keys)));
      for (const [action, name] of Object.entries(input.actions)) {
        const keys = input.keys[action]!.map((code) => this.say(keyLabel(code))).join(', ');
        const isWaiting = waiting === action;
        const button = this.button(isWaiting ? texts.pressKey : keys || '—', () => wait(action));
        rows.append(make('span', '', this.say(name)), button);
      }
      if (!waiting) return rows;
      const take = (event: Event, code: string) => {
        event.preventDefault();
        event.stopImmediatePropagation();
        if (code !== 'Escape') void (input.rebind(waiting!, code) || this.message(texts.notSaved));
        wait();
      };
      const isAside = ({ target }: Event) => (target as Element).closest('.game-panel-actions') !== null;
      const options = { capture: true, signal: life.signal };
      this.stage.element.addEventListener('keydown', (event) => take(event, event.code), options);
      this.element.addEventListener(
        'pointerdown',
        (event) => isAside(event) || take(event, `Mouse${event.button}`),
        options,
      );
      this.element.addEventListener('wheel', (event) => take(event, event.deltaY < 0 ? 'WheelUp' : 'WheelDown'), {
        ...options,
        passive: false,
      });
      return rows;
    };
    const reset = () => {
      input.resetKeys();
      wait();
    };
    const leave = () => {
      waiting = undefined;
    };
    const actions = [
      { label: texts.usual, stays: true, act: reset },
      { label: texts.back, act: leave },
    ];
    return { title: texts.keys, body, actions, isRow: true };
  }

  /** A bar while long work is done in parts of a frame; each part tells the share that is done. */
  async loading(title: Line, work: Iterable<number>): Promise<void> {
    const bar = make('div', 'game-panel-bar');
    const panel: Panel = { title, body: () => bar, escape: 'nothing' };
    this.open(panel);
    await new Promise<void>((resolve) => {
      const steps = work[Symbol.iterator]();
      const stop = this.stage.life.frames(() => {
        const until = performance.now() + workTime;
        while (performance.now() < until) {
          const { done, value } = steps.next();
          if (done) {
            stop();
            resolve();
            return;
          }
          bar.style.setProperty('--share', `${Math.round(value * 100)}%`);
        }
      });
    });
    this.stack = this.stack.filter((one) => one !== panel);
    this.draw();
  }

  /** Asks for a slot and a name, saves there, and tells when that was refused. `make` is called when it is decided. */
  save<Data>(saves: Saves<Data> | LargeSaves<Data>, name: () => string, data: () => Data): void {
    const picture = this.stage.snap();
    const timeOf = (slot: Slot) => saves.list.find((save) => save.slot === slot)?.time;
    const keep = async (slot: Slot, text: string, save?: Save) => {
      // Another window may have saved there since the list was drawn: it is drawn anew.
      const isKept =
        timeOf(slot) !== save?.time || (await saves.save(slot, text, data(), picture, doorOf(saves)?.played));
      if (!isKept) await this.message(texts.notSaved);
      else if (this.stack.at(-1) === list) this.draw(); // The list tells of it.
    };
    const choose = (slot: Slot, save?: Save) => {
      this.ask(texts.name, save?.name || name(), (text) => void keep(slot, text || name(), save));
    };
    const list: Panel = {
      title: texts.save,
      body: () =>
        this.slotList(
          Array.from({ length: saves.slots }, (_, slot) => slot),
          saves.list,
          choose,
        ),
      actions: [{ label: texts.back, act: () => {} }],
    };
    this.openList(list, saves);
  }

  /** What another window has saved stands there, too. */
  private openList<Data>(list: Panel, saves: Saves<Data> | LargeSaves<Data>): void {
    this.open(list);
    if ('refresh' in saves) void saves.refresh().then(() => this.stack.at(-1) === list && this.draw());
  }

  /** Offers what was saved, and hands over what can be read; the game's bookmark spares the newer one. */
  load<Data>(saves: Saves<Data> | LargeSaves<Data>, start: (data: Data, slot: Slot) => void): void {
    const choose = async (slot: Slot) => {
      const open = (data: Data) => {
        this.close();
        start(data, slot);
      };
      const door = doorOf<Data>(saves);
      if (door) {
        await door.goOn(slot, open);
        return;
      }
      const data = await saves.load(slot);
      if (data === undefined) await this.message(texts.notLoaded);
      else open(data);
    };
    const body = () => {
      const { list } = saves;
      const slots = list.map(({ slot }) => slot);
      return slots.length
        ? this.slotList(slots, list, (slot) => void choose(slot))
        : make('p', '', this.say(texts.empty));
    };
    this.openList({ title: texts.load, body, actions: [{ label: texts.back, act: () => {} }] }, saves);
  }

  private slotList(slots: readonly Slot[], list: readonly Save[], choose: (slot: Slot, save?: Save) => void): Node {
    const rows = slots.map((slot) => {
      const save = list.find((one) => one.slot === slot);
      const button = this.button('', () => choose(slot, save));
      if (save?.picture) {
        const picture = make('img');
        picture.src = save.picture;
        picture.alt = '';
        button.append(picture);
      }
      const usual = slot === 'quick' ? texts.quick : isSpared(slot) ? texts.spared : texts.auto;
      const name = save?.isDamaged ? texts.damaged : save?.name || (save ? usual : texts.empty);
      const time = save?.time
        ? new Date(save.time).toLocaleString(this.stage.words.language, { dateStyle: 'short', timeStyle: 'short' })
        : '';
      // Two records of one place: which one has the game written by itself?
      const by = save?.name && typeof slot === 'string' ? [this.say(usual)] : [];
      button.append(make('span', '', this.say(name)), make('small', '', [...by, time].filter(Boolean).join(', ')));
      return button;
    });
    return make('div', 'game-panel-slots', ...rows);
  }

  /** A line to type; Enter hands it over. */
  ask(title: Line, text: string, act: (text: string) => void, length = 24, label: Line = texts.keep): void {
    const field = make('input');
    Object.assign(field, { type: 'text', maxLength: length, value: text });
    const done = { label, act: () => act(field.value.trim()) };
    this.open({ title, body: () => field, actions: [done, { label: texts.back, act: () => {} }], isRow: true });
    field.select();
  }

  // ── How they are shown ──

  private say(line: Line): string {
    return this.stage.words.say(line);
  }

  private button(label: Line, act: () => void): HTMLButtonElement {
    const button = make('button', '', this.say(label));
    button.type = 'button';
    button.addEventListener('click', act);
    return button;
  }

  private draw(): void {
    const panel = this.stack.at(-1);
    const wasOpen = !this.element.hidden;
    const chosen = this.places().indexOf(document.activeElement as HTMLElement);
    if (this.shown && chosen >= 0) this.chosenBefore.set(this.shown, chosen);
    // What was clicked stays under the pointer.
    const scrolled = panel === this.shown ? this.element.querySelector('.game-panel-rows')?.scrollTop : undefined;
    this.shown = panel;
    this.shownLife.end();
    this.shownLife = new Lifetime();
    this.element.hidden = !panel;
    this.element.replaceChildren();
    this.lit = undefined;
    if (!panel) {
      if (wasOpen) this.giveBack();
      return;
    }
    const { title, body, actions = [], className = '', isRow = false, enter = 0 } = panel;
    const buttons = (typeof actions === 'function' ? actions() : actions).map((action) =>
      this.actionButton(panel, action),
    );
    this.element.append(
      make(
        'section',
        `game-panel ${className}`,
        ...(title ? [make('h2', '', this.say(title))] : []),
        ...(typeof body === 'function' ? [body(this.shownLife)] : body ? [make('p', '', this.say(body))] : []),
        ...(buttons.length ? [make('nav', `game-panel-actions${isRow ? ' is-row' : ''}`, ...buttons)] : []),
      ),
    );
    if (scrolled) this.element.querySelector('.game-panel-rows')?.scrollTo(0, scrolled);
    const again = this.places()[this.chosenBefore.get(panel) ?? -1];
    this.focusFirst(again ?? (typeof body === 'function' ? undefined : buttons[enter]), again === undefined);
  }

  private actionButton(
    panel: Panel,
    { label, act, isDisabled = false, stays = false }: PanelAction,
  ): HTMLButtonElement {
    const button = this.button(label, () => {
      this.sound('choose');
      if (!stays && this.stack.at(-1) === panel) this.back();
      act();
    });
    button.disabled = isDisabled;
    return button;
  }

  /** What can be chosen, in its order. */
  private places(): HTMLElement[] {
    return [...this.element.querySelectorAll<HTMLElement>('button:not(:disabled), input')];
  }

  /** The keyboard goes back to where it was: a menu of the game's own keeps its choice. */
  private giveBack(): void {
    const { before, stage } = this;
    if (stage.isActive && before instanceof HTMLElement && before.isConnected && stage.element.contains(before))
      before.focus({ preventScroll: true });
    else stage.focus();
    // Not while one panel only follows another.
    queueMicrotask(() => {
      if (this.isOpen || !this.hasPointer) return;
      this.hasPointer = false;
      this.input?.takePointerBack();
    });
  }

  /** Whoever was striking while this panel came has not read it yet; what a script clicks is meant. */
  private hearsNot(event: Event): void {
    if (!event.isTrusted || performance.now() >= this.deafUntil) return;
    event.preventDefault();
    event.stopPropagation();
  }

  /** What is new is read from its beginning, though its first button may lie below. */
  private focusFirst(place = this.places().find((one) => one === this.lit) ?? this.places()[0], isNew = false): void {
    if (this.stage.isActive) (place ?? this.element).focus({ preventScroll: isNew || place === undefined });
  }

  /** The keyboard may have gone back to the game while a panel is open: whoever sees a menu means the menu. */
  private takeBack(event: KeyboardEvent): void {
    if (!this.isOpen || event.target !== this.stage.element) return;
    this.focusFirst();
    if (!directions[event.code] && !/^(Numpad)?Enter$/.test(event.code)) {
      this.keyDown(event);
      return;
    }
    event.preventDefault(); // What is lit now was not seen before.
    event.stopPropagation();
  }

  private keyDown(event: KeyboardEvent): void {
    if (event.altKey && event.code === 'F4') return; // This one belongs to the window.
    event.stopPropagation(); // The game does not hear what is meant for the panel.
    // The key that brought this panel may still be held.
    const isBringer = /^(Escape|Enter|NumpadEnter|Space)$/.test(event.code) || this.isOwnKey(event.code);
    if (event.repeat && isBringer && !isText(event.target)) event.preventDefault();
    else if (this.press(event.code, event)) event.preventDefault();
  }

  private press(code: string, event?: Event): boolean {
    const focused = document.activeElement;
    const field = focused instanceof HTMLInputElement ? focused : undefined;
    const direction = directions[code];
    if (this.isHelp(code)) return this.help();
    if (code === 'Pad0' && performance.now() < this.deafUntil) return true;
    if (this.isOwnKey(code) && !isText(focused)) this.stepBack();
    else if (code === 'Escape' || code === 'Pad1' || (code === 'Backspace' && !field)) this.stepBack();
    else if (code === 'Tab')
      this.move(nextInOrder(this.places(), this.chosen, (event as KeyboardEvent).shiftKey ? -1 : 1));
    else if (direction && field && direction[0]) {
      if (!code.startsWith('Pad') || field.type !== 'range') return false; // The field moves by itself.
      if (direction[0] > 0) field.stepUp();
      else field.stepDown();
      field.dispatchEvent(new Event('input'));
    } else if (direction) this.move(this.towards(...direction));
    else if (field?.type === 'text' && (code === 'Enter' || code === 'NumpadEnter'))
      this.element.querySelector<HTMLElement>('.game-panel-actions > button')?.click();
    else if (code === 'Pad0') this.chosen?.click();
    else return code.startsWith('Pad');
    return true;
  }

  private isOwnKey(code: string): boolean {
    const { key } = this.stack.at(-1) ?? {};
    return key !== undefined && (this.input?.keys[key]?.includes(code) ?? false);
  }

  stepBack(): void {
    const panel = this.stack.at(-1);
    if (!panel || panel.escape === 'nothing') return;
    this.sound('back');
    this.back();
    if (typeof panel.escape === 'function') panel.escape();
  }

  private get chosen(): HTMLElement | undefined {
    return this.places().find((place) => place === document.activeElement);
  }

  private towards(dx: number, dy: number): HTMLElement | undefined {
    const boxes = this.places().map((place) => {
      const { x, y, width, height } = place.getBoundingClientRect();
      return { x, y, width, height, place };
    });
    return nextTowards(
      boxes,
      boxes.find(({ place }) => place === this.chosen),
      dx,
      dy,
    )?.place;
  }

  private move(place: HTMLElement | undefined): void {
    if (!place || place === document.activeElement) return;
    place.focus();
    this.sound('move');
  }
}
