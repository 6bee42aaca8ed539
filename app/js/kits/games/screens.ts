import type { Stage } from './stage.ts';
import type { Line } from './words.ts';

/** One page of a game that is drawn on a canvas. Points are in the units of the `Screens`. */
export interface Screen<Given = never> {
  enter?(given: Given): void;
  leave?(): void;
  update?(seconds: number): void;
  draw?(pen: CanvasRenderingContext2D): void;
  move?(x: number, y: number): void;
  click?(x: number, y: number, button: number): void;
  /** A key by its code; who answers `true` has used it up. */
  key?(code: string, event?: Event): unknown;
}

/** What can be clicked, as the screen has drawn it in this frame. */
export interface Region {
  x: number;
  y: number;
  width: number;
  height: number;
  isDisabled?: boolean;
  act?(): void;
}

interface ScreensOptions {
  /** The units in which screens draw and hear of points; the pixels of the canvas when left out. */
  width?: number;
  height?: number;
  /** The canvas on which they draw; the stage's picture when left out. */
  canvas?: HTMLCanvasElement;
  /** Whether what lies below a question goes on. */
  goesOn?: boolean;
}

/** What a screen wants to be given when it is entered. */
type Needs<Entered> = Entered extends { enter(given: infer Given): void } ? (unknown extends Given ? [] : [Given]) : [];

/** One screen at a time; a question lies over it and hears everything first. */
export class Screens<All extends Record<string, Screen<never>>> {
  name: keyof All | undefined;
  private readonly all: All;
  private readonly stage: Stage;
  private readonly options: ScreensOptions;
  private readonly pen: CanvasRenderingContext2D;
  private before: { name: keyof All; given: unknown }[] = [];
  private given: unknown;
  private questions: Screen<never>[] = [];

  constructor(stage: Stage, all: All, options: ScreensOptions = {}) {
    this.stage = stage;
    this.all = all;
    this.options = options;
    this.pen = (options.canvas ?? stage.view).getContext('2d')!;
    const { signal } = stage.life;
    const { element } = stage;
    const hear = (event: PointerEvent, tell: (screen: Screen<never>, x: number, y: number) => void) => {
      const { shown } = this;
      const { width, height } = this.size;
      const { x, y } = stage.pointOf(event, width, height);
      if (shown && event.target instanceof HTMLCanvasElement) tell(shown, x, y);
    };
    element.addEventListener('pointermove', (event) => hear(event, (shown, x, y) => shown.move?.(x, y)), { signal });
    element.addEventListener(
      'pointerdown',
      (event) => hear(event, (shown, x, y) => shown.click?.(x, y, event.button)),
      {
        signal,
      },
    );
    element.addEventListener('keydown', (event) => this.key(event.code, event) && event.preventDefault(), { signal });
    stage.life.onEnd(() => this.current?.leave?.());
  }

  private get size(): { width: number; height: number } {
    const { canvas } = this.pen;
    return { width: this.options.width ?? canvas.width, height: this.options.height ?? canvas.height };
  }

  private get current(): Screen<never> | undefined {
    return this.name === undefined ? undefined : this.all[this.name];
  }

  /** Who hears keys and clicks. */
  private get shown(): Screen<never> | undefined {
    return this.questions.at(-1) ?? this.current;
  }

  go<Name extends keyof All>(name: Name, ...given: Needs<All[Name]>): void {
    if (this.name !== undefined) this.before.push({ name: this.name, given: this.given });
    if (this.before.length > 50) this.before.shift();
    this.change(name, given[0]);
  }

  private change(name: keyof All, given: unknown): void {
    this.current?.leave?.();
    this.questions = [];
    this.name = name;
    this.given = given;
    this.current?.enter?.(given as never);
  }

  /** To the screen before this one, as it was entered. */
  back(): void {
    const last = this.before.pop();
    if (last) this.change(last.name, last.given);
  }

  /** Lays a question over the screen; the answer takes it away again. */
  ask(question: Screen<never>): () => void {
    this.questions.push(question);
    question.enter?.(undefined as never);
    return () => {
      if (!this.questions.includes(question)) return;
      this.questions = this.questions.filter((one) => one !== question);
      question.leave?.();
    };
  }

  key(code: string, event?: Event): boolean {
    return this.shown?.key?.(code, event) === true;
  }

  /** Moves on and draws: once a frame. */
  frame(seconds: number): void {
    const { pen, current, questions } = this;
    if (!questions.length || this.options.goesOn) current?.update?.(seconds);
    questions.at(-1)?.update?.(seconds);
    const { width, height } = this.size;
    pen.setTransform(pen.canvas.width / width, 0, 0, pen.canvas.height / height, 0, 0);
    for (const screen of [this.current, ...this.questions]) screen?.draw?.(pen);
  }

  destroy(): void {
    this.stage.destroy();
  }
}

/** A line of a drawn menu: it does something, or has a value that steps. A line without both is only read. */
export interface MenuLine {
  label: Line;
  act?(): void;
  value?(): Line;
  /** One step down or up. */
  step?(side: -1 | 1): void;
  isDisabled?: boolean;
}

export interface Menu {
  title?: Line;
  lines: readonly MenuLine[];
  chosen?: number;
}

type Opened<Kind extends Menu> = Kind & { chosen: number };

interface MenuLook<Kind extends Menu> {
  /** Where a line lies, for the pointer. */
  place(index: number, menu: Opened<Kind>): Region | undefined;
  draw?(pen: CanvasRenderingContext2D, menu: Opened<Kind>): void;
  sound?(name: 'move' | 'choose' | 'back'): void;
  /** A press left of here steps down, right of it up. */
  middle?: number;
  /** The last menu was left by Escape. */
  left(): void;
}

/** Menus that the game draws itself: keys, pointer and touch; they lie on each other, and Escape takes one away. */
export class CanvasMenu<Kind extends Menu = Menu> implements Screen<never> {
  stack: Opened<Kind>[] = [];
  private readonly look: MenuLook<Kind>;

  constructor(look: MenuLook<Kind>) {
    this.look = look;
  }

  get menu(): Opened<Kind> | undefined {
    return this.stack.at(-1);
  }

  open(menu: Kind): void {
    const canBeChosen = ({ act, step, isDisabled }: MenuLine) => (act || step) && !isDisabled;
    this.stack.push({ ...menu, chosen: menu.chosen ?? Math.max(0, menu.lines.findIndex(canBeChosen)) });
  }

  back(): void {
    this.look.sound?.('back');
    this.stack.pop();
    if (!this.menu) this.look.left();
  }

  close(): void {
    this.stack = [];
  }

  draw(pen: CanvasRenderingContext2D): void {
    if (this.menu) this.look.draw?.(pen, this.menu);
  }

  key(code: string): boolean {
    const { menu } = this;
    if (!menu) return false;
    const line = menu.lines[menu.chosen];
    if (code === 'ArrowUp' || code === 'PadUp') this.choose(-1);
    else if (code === 'ArrowDown' || code === 'PadDown') this.choose(1);
    else if (code === 'ArrowLeft' || code === 'PadLeft') this.step(line, -1);
    else if (code === 'ArrowRight' || code === 'PadRight') this.step(line, 1);
    else if (['Enter', 'NumpadEnter', 'Space', 'Pad0'].includes(code)) this.press(line);
    else if (['Escape', 'Backspace', 'Pad1'].includes(code)) this.back();
    else return false;
    return true;
  }

  private choose(step: number): void {
    const menu = this.menu!;
    const { length } = menu.lines;
    for (let count = 0; count < length; count++) {
      menu.chosen = (menu.chosen + step + length) % length;
      const { act, step: steps, isDisabled } = menu.lines[menu.chosen]!;
      if ((act || steps) && !isDisabled) break;
    }
    this.look.sound?.('move');
  }

  private step(line: MenuLine | undefined, side: -1 | 1): void {
    if (!line?.step || line.isDisabled) return;
    line.step(side);
    this.look.sound?.('move');
  }

  private press(line: MenuLine | undefined): void {
    if (!line || line.isDisabled) return;
    if (!line.act) {
      this.step(line, 1);
      return;
    }
    this.look.sound?.('choose');
    line.act();
  }

  /** The line under a point, if it can be chosen. */
  lineAt(x: number, y: number): number {
    const { menu } = this;
    if (!menu) return -1;
    return menu.lines.findIndex(({ act, step, isDisabled }, index) => {
      const box = this.look.place(index, menu);
      const isOver = box && x >= box.x && y >= box.y && x < box.x + box.width && y < box.y + box.height;
      return isOver && (act || step) && !isDisabled;
    });
  }

  move(x: number, y: number): void {
    const index = this.lineAt(x, y);
    if (index >= 0) this.menu!.chosen = index;
  }

  click(x: number, y: number, button = 0): void {
    const index = this.lineAt(x, y);
    if (index < 0 || button !== 0) return;
    const menu = this.menu!;
    menu.chosen = index;
    const line = menu.lines[index]!;
    const { middle } = this.look;
    if (line.step && middle !== undefined) this.step(line, x < middle ? -1 : 1);
    else this.press(line);
  }
}
