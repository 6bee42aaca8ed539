/*
 * Keeps a stack of pages over the picture and passes keys, controller buttons and pointer to the
 * uppermost. push() and pop() add and drop pages, hide or show the one below, change the exhibit
 * and place the focus, while key() turns a press into a move, a click or a closing. Whatever goes
 * through nav() is marked in the DOM, and navs() looks the marks up afresh, so pages may rebuild
 * their content freely. The later methods build shared parts, questions and cached pictures on top
 * of these.
 */
import { make } from '#lib/make.ts';
import { BY_ID, DRIVES, RARITY } from '../cars/catalogue.ts';
import { HORSE, spec, summary } from '../cars/specs.ts';
import { fmtCR, hexRgb } from '../core/math.ts';
import type { Game } from '../drive/game.ts';
import type { CarEntry } from '../drive/profile.ts';
import { carValue } from '../festival/progress.ts';
import { type Look, lookOf, rigKey, texKey } from '../people/look.ts';
import type { Exhibit } from './showroom.ts';
import type { UI } from './ui.ts';

/**
 * Only el is required; the other members are hooks that Menus calls if they are there.
 */
export interface Screen {
  el: HTMLElement;
  /** What stands on the stage meanwhile. */
  showroom?: () => Exhibit | null;
  /**
   * Written by setFocus and autoFocus, and read again when the page becomes the uppermost once
   * more.
   */
  focus?: HTMLElement | undefined;
  onClose?(): void;
  /** It is the uppermost again. */
  refresh?(): void;
  /** What Escape does; else it closes. */
  back?(): void;
  /**
   * True means the press is dealt with and nothing else happens to it. The code it sees is already
   * translated from controller to keyboard.
   */
  onKey?(event: Press): boolean;
  isPhoto?: boolean;
  /** Turns the stage, or the pages. */
  tab?(way: 1 | -1): void;
  frame?(dt: number): void;
}
/** A key, pressed or made up. */
export interface Press {
  code: string;
  repeat?: boolean;
  preventDefault?(): void;
}
/**
 * The functions hang on the element itself, so key() and setFocus can reach them from whatever is
 * lit, without a table beside it.
 */
type Navigable = HTMLElement & { adjust?: ((way: 1 | -1) => void) | undefined; onLit?: (() => void) | undefined };

/**
 * Steps as x and y, with y growing downwards as on the screen.
 */
const arrows: Readonly<Record<string, readonly [number, number]>> = {
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
};
/**
 * Controller buttons become keyboard codes first, so key() has only one set of cases to handle.
 */
const pads: Readonly<Record<string, string>> = {
  PadUp: 'ArrowUp',
  PadDown: 'ArrowDown',
  PadLeft: 'ArrowLeft',
  PadRight: 'ArrowRight',
  Pad0: 'Enter',
  Pad1: 'Escape',
  Pad4: 'KeyQ',
  Pad5: 'KeyE',
  Pad9: 'Escape',
};
/**
 * Letter, highest rating that still belongs to it, and colour. The limits must rise, because
 * classOf takes the first that fits.
 */
export const CLASSES = [
  ['D', 300, '#8a9ab0'],
  ['C', 500, '#3aa8e0'],
  ['B', 680, '#f0a020'],
  ['A', 850, '#e8402a'],
  ['S', 9999, '#a050e0'],
] as const;
/**
 * The limit itself is included: 500 is still C, 501 is B. A rating above 9999 would find nothing.
 */
export const classOf = (pi: number) => CLASSES.find(([, most]) => pi <= most)!;

/** Pages over the picture, one upon the other, for keys, mouse, fingers and controller alike. */
export class Menus {
  readonly ui: UI;
  readonly root = make('div', 'apxa-menus');
  readonly stack: Screen[] = [];
  readonly thumbs = new Map<string, string>();
  readonly portraits = new Map<string, string>();

  constructor(ui: UI) {
    this.ui = ui;
    ui.stage.element.append(this.root);
    // Without an open page, or with a panel open, the answer is false and no page hears of the
    // press. Otherwise the event is reduced to a Press, which key() also accepts when it is made
    // up.
    ui.input.onPress(
      (code, event) => {
        if (!this.top || ui.panels.isOpen) return false;
        if (ui.input.isHelp(code)) return ui.panels.help();
        const press: Press = { code, repeat: (event as KeyboardEvent | undefined)?.repeat ?? false };
        if (event) press.preventDefault = () => event.preventDefault();
        this.key(press);
        return true;
      },
      { repeats: true },
    );
    // Stops here, so that a press on a page doesn't also reach the stage element around it.
    this.root.addEventListener('pointerdown', (event) => event.stopPropagation());
    ui.stage.onRest(() => ui.stage.isActive && this.top?.focus?.focus({ preventScroll: true }));
  }

  /** The game whose data is shown. */
  get g(): Game {
    // The running game goes before the one behind the title; one of the two has to exist by the
    // time a page asks.
    return (this.ui.game ?? this.ui.titleGame)!;
  }
  get top(): Screen | undefined {
    return this.stack.at(-1);
  }

  // ── The stack ──

  push(scr: Screen): void {
    // Must come before the push, while top still means the page to be covered.
    this.top?.el.classList.add('apxa-hidden');
    this.stack.push(scr);
    this.root.append(scr.el);
    this.root.classList.add('on');
    this.ui.input.release();
    this.ui.showroom.show(scr.showroom?.());
    // Needs the page on the stack and in the document already, since it searches the uppermost one
    // and may give it real focus.
    this.autoFocus(scr, false);
    this.ui.audio.play('blip');
  }

  /**
   * The page that goes gets its onClose before the one below is refreshed, so the refresh already
   * sees what closing has changed.
   */
  pop(): void {
    const gone = this.stack.pop();
    gone?.el.remove();
    gone?.onClose?.();
    const { top } = this;
    if (top) {
      top.el.classList.remove('apxa-hidden');
      top.refresh?.();
      this.ui.showroom.show(top.showroom?.());
      // After refresh, because that may have replaced the very element that was lit.
      this.autoFocus(top, true);
    } else {
      this.root.classList.remove('on');
      this.ui.onMenusClosed();
    }
    this.ui.audio.play('back');
  }

  /**
   * Pages in between are neither refreshed nor lit, and the end is reported once. The loop looks
   * at the stack again each time, so a page opened by some onClose is closed as well.
   */
  closeAll(): void {
    while (this.stack.length) {
      const gone = this.stack.pop()!;
      gone.el.remove();
      gone.onClose?.();
    }
    this.root.classList.remove('on');
    this.ui.onMenusClosed();
  }

  key(event: Press): void {
    const { top } = this;
    if (!top) return;
    const code = pads[event.code] ?? event.code;
    // A copy, so the caller's event keeps its own code; only the page's onKey gets the translated
    // one.
    const press = { ...event, code };
    if (top.onKey?.(press)) {
      event.preventDefault?.();
      return;
    }
    const way = arrows[code];
    const lit = top.focus as Navigable | undefined;
    if (way) {
      event.preventDefault?.();
      // Left and right change the value of a lit row that has one; up and down always move on, as
      // their x is 0.
      if (way[0] && lit?.adjust) lit.adjust(way[0] as 1 | -1);
      else this.move(...way);
    } else if (code === 'Enter' || code === 'NumpadEnter' || code === 'Space') {
      // In a text field the space bar has to write a space and not press the field.
      if (lit instanceof HTMLInputElement && code === 'Space') return;
      event.preventDefault?.();
      // Holding Enter clicks once, or it would press through whatever opens next.
      if (!event.repeat) lit?.click();
    } else if (code === 'Escape' || code === 'Backspace') {
      // Otherwise one long press would close the whole stack, page by page.
      if (event.repeat) return;
      if (top.back) top.back();
      else this.pop();
    } else if ((code === 'KeyQ' || code === 'KeyE') && top.tab) top.tab(code === 'KeyE' ? 1 : -1);
    else if (code === 'Tab') {
      event.preventDefault?.();
      const all = this.navs();
      // Runs round from the last to the first. With nothing known lit, indexOf gives -1 and the
      // first is next; on an empty page the index is no number, and setFocus ignores the
      // undefined.
      this.setFocus(all[(all.indexOf(lit!) + 1) % all.length]);
    }
  }

  // ── What is lit ──

  navs(): Navigable[] {
    const found = this.top?.el.querySelectorAll<HTMLElement>('[data-nav="1"]') ?? [];
    // Elements that have no disabled property stay in.
    return [...found].filter((el) => !(el as HTMLButtonElement).disabled);
  }

  setFocus(el: HTMLElement | undefined): void {
    const { top } = this;
    if (!top || !el) return;
    top.focus?.classList.remove('apxa-focus');
    // Kept on the page and not in Menus, so each page in the stack remembers its own place.
    top.focus = el;
    el.classList.add('apxa-focus');
    el.scrollIntoView?.({ block: 'nearest', inline: 'nearest' });
    // The browser's focus is moved only while the stage is active, so a menu doesn't pull it away
    // from elsewhere on the page.
    if (this.ui.stage.isActive) el.focus({ preventScroll: true });
    (el as Navigable).onLit?.();
  }

  autoFocus(scr: Screen, isAgain: boolean): void {
    const all = this.navs();
    const first = scr.el.querySelector<HTMLElement>('[data-first="1"]:not(:disabled)');
    // The old place counts only on return and only if it is still among the navigable elements.
    // Then comes the one marked as first, then simply the first.
    const known = isAgain && scr.focus && all.includes(scr.focus) ? scr.focus : undefined;
    const next = known ?? first ?? all[0];
    if (next) this.setFocus(next);
    else {
      // Forgets an element that is no longer there and gives the keys to the stage itself.
      scr.focus = undefined;
      this.ui.stage.focus();
    }
  }

  /**
   * Lights the nearest element in the direction pressed, measured on the screen as it is laid out
   * now. One of dx and dy is 0, the other 1 or -1. If nothing lies that way, the focus stays and
   * no sound plays.
   */
  move(dx: number, dy: number): void {
    const all = this.navs();
    const from = this.top?.focus;
    if (!all.length) return;
    // The lit element may have been rebuilt or disabled meanwhile; then the press only finds a new
    // start.
    if (!from || !all.includes(from)) {
      this.setFocus(all[0]);
      return;
    }
    const own = from.getBoundingClientRect();
    const middle = ({ left, top, width, height }: DOMRect) => [left + width / 2, top + height / 2] as const;
    const [cx, cy] = middle(own);
    let best: { el: HTMLElement; score: number } | undefined;
    for (const el of all) {
      if (el === from) continue;
      const its = el.getBoundingClientRect();
      const [x, y] = middle(its);
      const [px, py] = [x - cx, y - cy];
      // How far its middle lies in the direction pressed; negative is behind.
      const along = px * dx + py * dy;
      // What lies above or below is not beside, however its middle is shifted.
      const apart = dx
        ? Math.max(its.left - own.right, own.left - its.right)
        : Math.max(its.top - own.bottom, own.top - its.bottom);
      // It must lie ahead by more than 4 pixels and may overlap along that axis by 4 at most,
      // which forgives borders and rounding.
      if (along <= 4 || apart < -4) continue;
      // Under a wide row lie several buttons: the first of them is next.
      const isUnder = dy !== 0 && its.left < own.right && its.right > own.left;
      // The lowest score wins, and sideways distance costs 2.2 times as much. Going right, a
      // button 100 away on the same height scores 100; one 60 away but 30 lower scores 60 + 66 and
      // loses. For a row overlapped from above or below, left edges 50 apart add only 1.
      const score = along + (isUnder ? 0.02 * Math.abs(its.left - own.left) : 2.2 * Math.abs(px * dy - py * dx));
      if (!best || score < best.score) best = { el, score };
    }
    if (!best) return;
    this.setFocus(best.el);
    this.ui.audio.play('blip');
  }

  /**
   * Makes an element reachable for all kinds of input. fn runs on a click, adj on left and right,
   * and a row may have both. Returns the same element, so it can be used in place.
   */
  nav<Kind extends HTMLElement>(el: Kind, fn?: () => void, adj?: (way: 1 | -1) => void): Kind {
    el.dataset.nav = '1';
    (el as Navigable).adjust = adj;
    el.addEventListener('mousemove', () => {
      // Elements of covered pages are left alone, and one already lit isn't lit again with each
      // movement of the mouse.
      if (this.top?.el.contains(el) && this.top.focus !== el) this.setFocus(el);
    });
    el.addEventListener('click', (event) => {
      event.stopPropagation();
      if (this.top?.el.contains(el) && this.top.focus !== el) this.setFocus(el);
      // Only a click on something marked as back goes through adj. Any other click runs fn, so a
      // row with arrows has to step forward in fn.
      if (adj && (event.target as Element).closest('[data-back]')) adj(-1);
      else fn?.();
    });
    return el;
  }

  // ── Parts of screens ──

  button(label: string, fn: () => void, className = ''): HTMLButtonElement {
    const button = make('button', `apxa-btn ${className}`.trim(), label);
    // A plain button, which wouldn't send off a form around it.
    button.type = 'button';
    return this.nav(button, () => {
      this.ui.audio.play('select');
      fn();
    });
  }
  /** What a row may be, between two arrows: whoever clicks the first one goes back. */
  arrows(shown: HTMLElement): HTMLElement[] {
    const back = make('i', '', '‹');
    // This mark is what the click handler in nav() looks for.
    back.dataset.back = '1';
    return [back, shown, make('i', '', '›')];
  }
  /** What happens when it is lit. */
  lit<Kind extends HTMLElement>(el: Kind, act: () => void): Kind {
    (el as Navigable).onLit = act;
    return el;
  }

  hints(...pairs: readonly (readonly [string, string])[]): HTMLElement {
    return make('p', 'apxa-hints', ...pairs.flatMap(([key, word]) => [make('kbd', '', key), ` ${word} `]));
  }

  /** A page with a heading; whatever else it needs is given to it. */
  page(title: string, className: string, ...children: (Node | string)[]): HTMLElement {
    return make('section', `apxa-scr ${className}`, ...(title ? [make('h2', '', title)] : []), ...children);
  }

  /**
   * A picture of the moment: money, level and car are read once, so a page has to build the bar
   * again to show changes.
   */
  topBar(): HTMLElement {
    const { profile, entry } = this.g;
    const car = BY_ID[entry.id]!;
    // The rating takes the car's upgrades into account, not just its model.
    const { pi } = summary(spec(entry.id, entry.up));
    const face = Object.assign(make('img'), { src: this.portrait(lookOf(profile.driver)), alt: '' });
    return make(
      'header',
      'apxa-bar',
      face,
      make('span', '', this.badge(pi), ` ${car.make} ${car.model}`),
      make('span', '', `Уровень ${profile.level} · `, make('b', '', profile.name), ` · CR ${fmtCR(profile.credits)}`),
    );
  }
  badge(pi: number): HTMLElement {
    const [letter, , colour] = classOf(pi);
    const badge = make('b', 'apxa-class', `${letter} ${pi}`);
    badge.style.background = colour;
    return badge;
  }

  statPanel(entry: Pick<CarEntry, 'id' | 'up'>): HTMLElement {
    const car = BY_ID[entry.id]!;
    const own = spec(entry.id, entry.up);
    const { top, to100, pi } = summary(own);
    const rarity = make('b', 'apxa-class', RARITY[car.rarity].name);
    rarity.style.background = RARITY[car.rarity].col;
    const value = (name: string, amount: number) => {
      const bar = make('i');
      // Ten is full width, so 7.5 gives 75%. At least 4% stays, so that a very low value still
      // shows a bar.
      bar.style.width = `${Math.max(4, Math.min(100, amount * 10))}%`;
      return make('li', '', make('span', '', name), make('b', '', amount.toFixed(1)), make('em', '', bar));
    };
    // Each row is squeezed to a scale up to 10 by its own formula: a top speed of 240 gives 7.5,
    // and 4.6 seconds to 100 give 26 / 5.2 + 0.8 = 5.8. The text at the bottom shows the plain
    // figures.
    return make(
      'div',
      'apxa-stats',
      make('p', 'apxa-make', car.make, ' ', rarity),
      make(
        'ul',
        '',
        value('Скорость', Math.min(10, top / 32)),
        value('Разгон', Math.max(0.4, Math.min(10, 26 / (to100 + 0.6) + 0.8))),
        value('Повороты', Math.min(10, (own.grip - 0.72) * 17 + 2)),
        value('Тормоза', Math.min(10, own.brake * own.grip * 7)),
        value('Бездорожье', Math.min(10, (own.soft - 0.9) * 17 + (own.split > 0 && own.split < 1 ? 2 : 0.5))),
      ),
      make('p', '', this.badge(pi), ` привод ${DRIVES[car.drive]}`),
      make(
        'p',
        '',
        `${Math.round(own.P / HORSE)} л.с. · ${Math.round(own.mass - 75)} кг · 0–100 ${to100.toFixed(1)} с · ${Math.round(top)} км/ч`,
      ),
      make('p', 'apxa-cr', `CR ${fmtCR(carValue(entry))}`),
    );
  }

  /** Whoever drags turns what stands on the stage. */
  studio(scr: Screen, el: HTMLElement): () => void {
    // Where the pointer was last; undefined means nobody is dragging.
    let from: number | undefined;
    el.addEventListener('pointerdown', (event) => {
      // Whoever holds the pointer also gets the click, and no button would.
      if ((event.target as Element).closest('[data-nav="1"]')) return;
      from = event.clientX;
      el.setPointerCapture(event.pointerId);
    });
    el.addEventListener('pointermove', ({ clientX }) => {
      if (from === undefined) return;
      this.ui.showroom.turn((clientX - from) * 0.01);
      // Moves along with the pointer, so each event turns only by the new distance: 50 pixels make
      // 0.5, as much as one tab.
      from = clientX;
    });
    for (const name of ['pointerup', 'pointercancel'] as const) el.addEventListener(name, () => (from = undefined));
    // A page that brought its own tab keeps it.
    scr.tab ??= (way) => {
      this.ui.showroom.turn(0.5 * way);
    };
    // The caller gets this to show the exhibit again after a change. It does nothing while another
    // page lies on top.
    return () => {
      if (this.top === scr) this.ui.showroom.show(scr.showroom?.());
    };
  }

  // ── Questions ──

  confirm(title: string, text: string, yes: () => void, no?: () => void): void {
    // Wraps both answers. The question is closed first, because an answer may open a page of its
    // own, which the pop would otherwise take away.
    const answer = (act?: () => void) => () => {
      this.pop();
      act?.();
    };
    const refuse = this.button('Нет', answer(no));
    // No is lit at the start, so a hasty Enter does no harm.
    refuse.dataset.first = '1';
    // Names that somebody typed stay what they are.
    const el = this.page(
      title,
      'apxa-modal',
      make('p', '', text),
      make('div', 'apxa-row', this.button('Да', answer(yes), 'apxa-main'), refuse),
    );
    // Read before the push, as afterwards top would be the question itself. This way the exhibit
    // stays standing behind it.
    const below = this.top?.showroom;
    // Escape counts as No and runs no as well, unlike in choose.
    this.push({ el, back: answer(no), ...(below && { showroom: below }) });
  }

  /** One of several things; Escape leaves all as it was. */
  choose(title: string, choices: readonly (readonly [label: string, act: () => void])[]): void {
    const buttons = choices.map(([label, act]) =>
      this.button(label, () => {
        // Closed before acting, for the same reason as in confirm.
        this.pop();
        act();
      }),
    );
    const below = this.top?.showroom;
    const back = this.button('Назад', () => this.pop());
    this.push({ el: this.page(title, 'apxa-modal', ...buttons, back), ...(below && { showroom: below }) });
  }

  popup(
    title: string,
    body: string | Node,
    { col = '#e6146e', label = 'Продолжить', act = undefined as (() => void) | undefined, picture = '' } = {},
  ): void {
    // Button and Escape both lead here, so act runs however the page is left by hand; closeAll
    // skips it.
    const close = () => {
      this.pop();
      act?.();
    };
    const band = make('i', 'apxa-band');
    band.style.background = col;
    const image = picture ? Object.assign(make('img'), { src: picture, alt: '' }) : '';
    const el = this.page(
      title,
      'apxa-modal',
      image,
      typeof body === 'string' ? make('p', '', body) : body,
      this.button(label, close, 'apxa-main'),
    );
    el.prepend(band);
    this.push({ el, back: close });
  }

  /** Asks for a line of text. */
  askText(title: string, value: string, use: (text: string) => void, most = 20): void {
    const field = this.nav(Object.assign(make('input'), { type: 'text', value, maxLength: most }));
    field.dataset.first = '1';
    // The field keeps its text after it has left the document. The text arrives trimmed and may be
    // empty, so use has to cope with that; leaving by Escape doesn't call it.
    const done = () => {
      this.pop();
      use(field.value.trim());
    };
    // A controller presses what is lit, and whoever holds one does not want to write.
    field.addEventListener('click', ({ isTrusted }) => isTrusted || done());
    field.addEventListener('keydown', (event) => {
      if (event.code === 'Enter' || event.code === 'NumpadEnter') done();
      else if (event.code === 'Escape') this.pop();
      else return;
      event.preventDefault();
      event.stopPropagation();
    });
    const el = this.page(title, 'apxa-modal', field, this.button('Дальше', done, 'apxa-main'));
    const below = this.top?.showroom;
    this.push({ el, ...(below && { showroom: below }) });
  }

  // ── Pictures ──

  private picture(list: Map<string, string>, key: string, make: () => string): string {
    // Draws a picture once per key. A failed drawing is remembered as an empty text, so it isn't
    // tried again each time; that is why the test is for undefined and not for emptiness.
    let found = list.get(key);
    if (found === undefined) {
      try {
        found = make();
      } catch {
        found = '';
      }
      list.set(key, found);
    }
    return found;
  }
  thumb(id: string, c1: string, c2: string, livery = 'none', wing: string | null = null, metal = false): string {
    // Whatever changes the picture has to be part of the key, or two different cars would share
    // one.
    const key = [id, c1, c2, livery, wing ?? '', metal ? 'm' : ''].join('|');
    return this.picture(this.thumbs, key, () =>
      this.ui.painter
        .thumbnail(
          { id, x: 0, y: 0, z: 0, yaw: 0, paint1: hexRgb(c1), paint2: hexRgb(c2), livery, wing, metal },
          256,
          150,
        )
        .toDataURL(),
    );
  }
  portrait(look: Look): string {
    // Both keys are needed: one alone would hand the same face to looks that differ only in the
    // other.
    return this.picture(this.portraits, `${rigKey(look)}#${texKey(look)}`, () =>
      this.ui.painter.figureShot(look, 160, 200, 'head').toDataURL(),
    );
  }
  portraitTop(look: Look): string {
    // Shares the list with portrait(), and the prefix keeps the two views of one look apart.
    return this.picture(this.portraits, `top#${rigKey(look)}#${texKey(look)}`, () =>
      this.ui.painter.figureShot(look, 120, 150, 'top').toDataURL(),
    );
  }
}
