import { onTestFinished, vi } from 'vitest';
import { mulberry32, type Random } from '../lib/random.ts';
import { i18n } from '../shell/texts.ts';

/** Something that a player of the game wants, and how one gets nearer to it. */
export interface Goal<Game> {
  name: string;
  isDone(game: Game): boolean;
  /** One deed towards it, with the time that it takes. */
  act(game: Game): void;
  /** Deeds after which a player has given up; 2,000 when left out. */
  most?: number;
}

/** Plays a game through, one goal after the other, and says where it stuck. `tell` adds what the game looks like there. */
export function playThrough<Game>(game: Game, goals: readonly Goal<Game>[], tell?: (game: Game) => unknown): void {
  const reached: string[] = [];
  for (const { name, isDone, act, most = 2000 } of goals) {
    for (let deeds = 0; !isDone(game); deeds++) {
      if (deeds >= most) {
        const state = tell ? `\n${JSON.stringify(tell(game))?.slice(0, 2000)}` : '';
        throw new Error(
          `Stuck at "${name}" after ${most} deeds; before it: ${reached.join(', ') || 'nothing'}${state}`,
        );
      }
      act(game);
    }
    reached.push(name);
  }
}

/** A restless player, who does anything: afterwards all goals must still be within reach. */
export function fidget(seed: number, deed: (random: Random) => void, times = 2000): void {
  const random = mulberry32(seed);
  for (let time = 0; time < times; time++) deed(random);
}

interface Game {
  destroy?(): void;
}

type GameClass<Kind extends Game> = new (root: HTMLElement, host?: { isActive(): boolean; onExit(): void }) => Kind;

const clockParts = [
  'requestAnimationFrame',
  'cancelAnimationFrame',
  'setTimeout',
  'clearTimeout',
  'setInterval',
  'clearInterval',
  'performance',
  'Date',
] as const;

/** Notes what a game begins outside its root, and tells what of it still runs. */
function watchLeftovers(): { leftovers(): string[]; stop(): void } {
  const listeners = new Map<string, { of: string; signal?: AbortSignal | undefined }>();
  const numbers = new WeakMap<object, number>();
  let count = 0;
  const numberOf = (thing: object) => {
    if (!numbers.has(thing)) numbers.set(thing, count++);
    return numbers.get(thing);
  };
  const sounds = new Set<AudioContext>();
  const cards = new Set<WebGL2RenderingContext>();
  const restores: (() => void)[] = [];
  const replace = <Owner extends object, Key extends keyof Owner>(
    owner: Owner,
    key: Key,
    make: (old: Owner[Key]) => Owner[Key],
  ) => {
    const hadOwn = Object.hasOwn(owner, key);
    const old = owner[key];
    owner[key] = make(old);
    restores.push(() => {
      if (hadOwn) owner[key] = old;
      else delete owner[key];
    });
  };

  for (const [name, target] of [
    ['window', window],
    ['document', document],
  ] as [string, EventTarget][]) {
    const keyOf = (type: string, listener: object, options: unknown) => {
      const isCapturing = options === true || Object(options).capture === true;
      return `${name} ${type} ${numberOf(listener)} ${isCapturing}`;
    };
    replace(
      target,
      'addEventListener',
      (old) => (type: string, listener: never, options?: boolean | AddEventListenerOptions) => {
        old.call(target, type, listener, options);
        const { signal, once } = Object(options) as AddEventListenerOptions;
        if (listener && !once && !signal?.aborted)
          listeners.set(keyOf(type, listener, options), { of: `${type} on the ${name}`, signal });
      },
    );
    replace(
      target,
      'removeEventListener',
      (old) => (type: string, listener: never, options?: boolean | EventListenerOptions) => {
        old.call(target, type, listener, options);
        if (listener) listeners.delete(keyOf(type, listener, options));
      },
    );
  }
  replace(
    window,
    'AudioContext',
    (Old) =>
      class extends Old {
        constructor(options?: AudioContextOptions) {
          super({ sampleRate: 8000, ...options }); // Nobody listens, and sounds are made in a fifth of the time.
          sounds.add(this);
        }
        override close(): Promise<void> {
          sounds.delete(this);
          return super.close();
        }
      },
  );
  replace(
    HTMLCanvasElement.prototype,
    'getContext',
    (old) =>
      function getContext(this: HTMLCanvasElement, ...options: Parameters<typeof old>) {
        const context = old.apply(this, options);
        if (context instanceof WebGL2RenderingContext) cards.add(context);
        return context;
      } as typeof old,
  );
  const heard = i18n.listeners.length;

  return {
    leftovers: () => [
      ...[...listeners.values()].flatMap(({ of, signal }) => (signal?.aborted ? [] : [`a listener for ${of}`])),
      ...[...sounds].map(() => 'an audio context that was not closed'),
      ...[...cards].flatMap((card) => (card.isContextLost() ? [] : ['a graphics context that was not given back'])),
      ...(i18n.listeners.length > heard ? ['a listener for the language'] : []),
    ],
    stop: () => {
      for (const restore of restores.reverse()) restore();
    },
  };
}

/** A game on the page whose time passes by hand. */
export interface OpenedGame<Kind> {
  game: Kind;
  root: HTMLElement;
  /** Set `isActive` to false, and the game lies behind another window. */
  host: { isActive: boolean; hasExited: boolean };
  /** Lets seconds pass, frame by frame, without waiting for them. */
  run(seconds: number): void;
  /** Presses and lets go, one key after the other, with a frame for each. */
  press(...codes: string[]): void;
  /** Writes into the field that has the keyboard. */
  type(text: string): void;
  /** Clicks the button that has this text. */
  click(text: string): void;
  /** Ends the game twice, and fails if anything of it is left. */
  end(): void;
}

/** Mounts a game as its window does. Everything ends with the test. */
export function openGame<Kind extends Game>(UI: GameClass<Kind>, size = { width: 800, height: 576 }): OpenedGame<Kind> {
  vi.useFakeTimers({ toFake: [...clockParts] });
  const watched = watchLeftovers();
  const root = document.body.appendChild(document.createElement('div'));
  Object.assign(root.style, { width: `${size.width}px`, height: `${size.height}px` });
  const host = { isActive: true, hasExited: false };
  const exit = () => {
    host.hasExited = true;
  };
  const game = new UI(root, { isActive: () => host.isActive, onExit: exit });
  onTestFinished(() => {
    game.destroy?.();
    root.remove();
    watched.stop();
    vi.useRealTimers();
  });
  const run = (seconds: number) => void vi.advanceTimersByTime(seconds * 1000);
  const press = (...codes: string[]) => {
    for (const code of codes) {
      const key = code.replace(/^(Key|Digit)/, '');
      const options = { code, key: key.length === 1 ? key.toLowerCase() : key, bubbles: true, cancelable: true };
      const focused = document.activeElement;
      const target = focused && root.contains(focused) ? focused : (root.querySelector('[tabindex]') ?? root);
      const isTaken = !target.dispatchEvent(new KeyboardEvent('keydown', options));
      if (!isTaken && code === 'Enter' && target instanceof HTMLButtonElement) target.click();
      target.dispatchEvent(new KeyboardEvent('keyup', options));
      run(0.02);
    }
  };
  const type = (text: string) => {
    const field = document.activeElement;
    if (!(field instanceof HTMLInputElement) || !root.contains(field))
      throw new Error('No field of the game has the keyboard');
    field.value = text;
    field.dispatchEvent(new Event('input', { bubbles: true }));
  };
  const click = (text: string) => {
    const buttons = [...root.querySelectorAll('button')];
    const button = buttons.find(({ textContent }) => textContent?.trim() === text);
    if (!button)
      throw new Error(`No button "${text}" among ${buttons.map(({ textContent }) => `"${textContent}"`).join(', ')}`);
    button.click();
    run(0.02);
  };
  const end = () => {
    game.destroy?.();
    game.destroy?.();
    const left = watched.leftovers();
    if (root.childNodes.length) left.push(`${root.childNodes.length} elements in its root`);
    if (root.className) left.push(`the class ${root.className}`);
    const timers = vi.getTimerCount();
    if (timers) left.push(`${timers} timers or frames`);
    if (left.length) throw new Error(`The game has left behind: ${left.join(', ')}`);
  };
  return { game, root, host, run, press, type, click, end };
}
