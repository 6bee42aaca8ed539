/*
 * Makes the control bar in two halves that share no state: HTML for the buttons, belt, messages
 * and ready spell, and canvas drawing for the stone panel, the experience bar and the two globes.
 * On the HTML side, say only stores a line; it appears when follow next runs. follow compares what
 * it would show with what it showed last and leaves the message elements alone if nothing changed,
 * so it can be called again and again. On the canvas side, the panel is painted once and then
 * copied under the moving parts.
 */
import { make } from '#lib/make.ts';
import type { Game } from '../rules/game.ts';
import { itemName } from '../rules/items.ts';
import { tile } from '../rules/level.ts';
import { availableSpells } from '../rules/spells.ts';
import { XP } from '../tables/classes.ts';
import { PEOPLE } from '../tables/people.ts';
import { SHRINES } from '../tables/shrines.ts';
import type { UI, UiAction } from '../ui.ts';
import { box, oval, type Pen, shade } from '../view/brush.ts';
import { type Pick, panelTop, stageHeight, stageWidth } from '../view/measures.ts';
import type { Renderer } from '../view/renderer.ts';
import { spellMark } from './hero-panels.ts';
import { button, onBoth } from './parts.ts';

export interface Control {
  element: HTMLElement;
  say(text: string): void;
  clear(): void;
  showBelt(belt: HTMLElement): void;
  /** Shows what the pointer rests on, else the last messages. */
  follow(game: Game, hover: string): void;
  nameOf(game: Game, pick: { [Key in keyof Pick]: Pick[Key] | undefined }): string;
}

/**
 * A type that is missing here gets an empty name from nameOf.
 */
const thingNames: Partial<Record<string, string>> = {
  barrel: 'Бочка',
  chest: 'Сундук',
  coffin: 'Гроб',
  rack: 'Стойка с оружием',
  book: 'Раскрытая книга',
  note: 'Письмена',
  sign: 'Надпись',
  altar: 'Постамент',
  portal: 'Портал',
  well: 'Колодец',
  board: 'Доска почёта',
  photo: 'Фотография',
  chair: 'Стул',
};

export function createControl(
  ui: UI,
  keys: Readonly<Record<UiAction, readonly string[]>>,
  names: Readonly<Record<UiAction, string>>,
): Control {
  // The first key of an action is the one shown, so its list must not be empty. 'KeyI' becomes 'I'
  // and 'Escape' becomes 'Esc'.
  const key = (action: UiAction) => keys[action][0]!.replace('Key', '').replace('Escape', 'Esc');
  const buttons = (actions: readonly UiAction[]) =>
    make(
      'div',
      'mire98-buttons',
      ...actions.map((action) => {
        const made = button(names[action], action, () => ui.uiAction(action));
        made.append(make('kbd', '', key(action)));
        return made;
      }),
    );
  const belt = make('div', 'mire98-beltplace');
  const talk = make('div', 'mire98-messages');
  const ready = make('div', 'mire98-ready');
  onBoth(ready, () => ui.uiAction('spells'));
  // 'char' must stay first: follow puts the mark for unspent points on the first child of the left
  // group.
  const [left, right] = [buttons(['char', 'quest', 'map', 'menu']), buttons(['inv', 'book'])];
  right.append(ready);
  right.classList.add('is-right');
  const element = make('div', 'mire98-control', left, belt, talk, right);
  // Keeps a press on the bar from reaching listeners on the elements around it.
  element.addEventListener('pointerdown', (event) => event.stopPropagation());
  const lines: { text: string; at: number }[] = [];
  let shown = '';
  let shownReady = '';

  const showReady = (game: Game) => {
    const { id, src } = game.hero.ready;
    const entry = availableSpells(game).find((one) => one.id === id && one.src === src);
    // A key of what is on show. When a count falls from 3 to 2 the key differs and the mark is
    // built anew; otherwise the elements stay.
    const now = `${id} ${src} ${entry?.count ?? ''}`;
    if (now === shownReady) return;
    shownReady = now;
    ready.replaceChildren(
      spellMark(id, 30),
      make(
        'span',
        entry ? '' : 'is-gone',
        entry ? `${entry.name}${entry.count === undefined ? '' : ` · ${entry.count}`}` : 'Истрачено',
      ),
    );
  };

  return {
    element,
    say: (text) => {
      if (lines.at(-1)?.text !== text) lines.push({ text, at: performance.now() });
      // A call adds one line at most, so one shift is enough to hold the list at three.
      if (lines.length > 3) lines.shift();
    },
    clear: () => {
      // The texts leave the screen at the next follow, which then finds nothing fresh. Emptying
      // shownReady makes that call build the spell mark again too.
      lines.length = 0;
      shownReady = '';
    },
    showBelt: (bar) => belt.replaceChildren(bar),
    follow: (game, hover) => {
      // At most two lines, none older than nine seconds. With lines said at 1 s, 4 s and 6 s, the
      // clock at 10.5 s leaves the last two.
      const fresh = lines.filter(({ at }) => performance.now() - at < 9000).slice(-2);
      const now = hover || fresh.map(({ text }) => text).join('\n');
      left.firstElementChild!.classList.toggle('is-calling', game.hero.points > 0);
      showReady(game);
      // What stands above must run on each call, since points and the ready spell can change while
      // the text stays the same.
      if (now === shown) return;
      shown = now;
      talk.classList.toggle('is-hover', hover !== '');
      talk.replaceChildren(...now.split('\n').map((line) => make('div', '', line)));
      // The mark comes off before measuring, so that the new text is judged without it. If the
      // text overflows, the mark goes on; if it still overflows, the oldest lines are dropped
      // until it fits or one is left.
      talk.classList.toggle('is-full', false);
      if (talk.scrollHeight > talk.clientHeight) talk.classList.add('is-full');
      while (talk.scrollHeight > talk.clientHeight && talk.childElementCount > 1) talk.firstElementChild!.remove();
    },
    nameOf: ({ level }, { n, o, f, stairs }) => {
      // The order decides when several are set: a person comes before a thing on the floor, then
      // stairs, then an object.
      if (n) return `${PEOPLE[n.id]!.name}, ${PEOPLE[n.id]!.trade}`;
      if (f) return itemName(f.item);
      if (stairs) return level.get(stairs.x, stairs.y) === tile.DOWN ? 'Лестница вниз' : 'Лестница наверх';
      if (!o) return '';
      if (o.type === 'shrine') return SHRINES[o.what!]!.name;
      return `${thingNames[o.type] ?? ''}${o.explosive ? ' с красным обручем' : ''}`;
    },
  };
}

/** A ball of glass that is filled to a share. */
function globe(pen: Pen, x: number, y: number, share: number, colour: string, time: number): void {
  const r = 37;
  oval(pen, '#0a0608', x, y, r + 7, r + 7);
  oval(pen, '#8a6a34', x, y, r + 5, r + 5);
  oval(pen, '#4c3418', x, y, r + 2.6, r + 2.6);
  oval(pen, '#100a10', x, y, r, r);
  // A clip can only be narrowed, so restore is what lifts it again. Without the pair, later
  // drawing would be cut to this circle.
  pen.save();
  pen.beginPath();
  pen.arc(x, y, r - 1, 0, 2 * Math.PI);
  pen.clip();
  // The height of the surface. A share of 1 gives y - 37, a half gives y, and 0 gives y + 37, the
  // bottom of the glass.
  const top = y + r - 2 * r * share;
  pen.fillStyle = shade(colour, -0.35);
  pen.beginPath();
  pen.moveTo(x - r, y + r);
  // Thirteen points, r / 6 apart, carry the wave across the full width from x - r to x + r.
  for (let step = 0; step <= 12; step++)
    pen.lineTo(x - r + (step * r) / 6, top + Math.sin(time * 2.4 + step * 0.9) * 1.4);
  pen.lineTo(x + r, y + r);
  pen.fill();
  pen.fillStyle = colour;
  pen.beginPath();
  pen.moveTo(x - r, y + r);
  // The brighter wave lies 3 lower and moves at another pace, so a changing rim of the darker one
  // shows above it.
  for (let step = 0; step <= 12; step++)
    pen.lineTo(x - r + (step * r) / 6, top + 3 + Math.sin(time * 1.9 + step * 0.9 + 2) * 1.4);
  pen.lineTo(x + r, y + r);
  pen.fill();
  for (let bubble = 0; bubble < 5; bubble++) {
    const rise = (time * (0.12 + bubble * 0.03) + bubble * 0.23) % 1;
    const high = y + r - rise * 2 * r;
    // Bubbles stop short of the surface. At half full top is y: a rise of 0.4 puts the bubble at y
    // + 7.4 and it is drawn, while 0.5 puts it at y and it is not.
    if (high > top + 4) oval(pen, 'rgba(255,255,255,.25)', x + Math.sin(bubble * 2.4 + time) * 18, high, 1.6, 1.6);
  }
  const shine = pen.createRadialGradient(x - 13, y - 15, 2, x, y, r);
  shine.addColorStop(0, 'rgba(255,255,255,.5)');
  shine.addColorStop(0.25, 'rgba(255,255,255,.1)');
  shine.addColorStop(1, 'rgba(0,0,0,.45)');
  pen.fillStyle = shine;
  pen.fillRect(x - r, y - r, 2 * r, 2 * r);
  pen.restore();
}

let panelArt: HTMLCanvasElement | undefined;

/** Carved stone and worn brass, painted once. */
function paintPanel(): HTMLCanvasElement {
  const art = document.createElement('canvas');
  // Twice the stage size, for sharpness when the stage is scaled up. Setting the size resets the
  // context, so pen.scale has to come after it.
  Object.assign(art, { width: stageWidth * 2, height: (stageHeight - panelTop) * 2 });
  const pen = art.getContext('2d')!;
  pen.scale(2, 2);
  const high = stageHeight - panelTop;
  const stone = pen.createLinearGradient(0, 0, 0, high);
  stone.addColorStop(0, '#4a3c34');
  stone.addColorStop(0.12, '#382c28');
  stone.addColorStop(1, '#1a1214');
  pen.fillStyle = stone;
  pen.fillRect(0, 0, stageWidth, high);
  for (let speck = 0; speck < 2600; speck++) {
    // Fixed steps wrapped by the remainder scatter the specks without chance, so the stone looks
    // the same each time it is painted.
    const [x, y] = [(speck * 137.51) % stageWidth, (speck * 61.803) % high];
    box(pen, speck % 2 ? 'rgba(255,230,200,.05)' : 'rgba(0,0,0,.2)', x, y, 1 + (speck % 3), 1);
  }
  box(pen, '#c09850', 0, 0, stageWidth, 1.2);
  box(pen, '#0a0608', 0, 5, stageWidth, 1.2);
  for (let x = 20; x < stageWidth; x += 40) {
    oval(pen, '#0c0808', x, 3, 2.2, 2.2);
    oval(pen, '#b08c48', x - 0.4, 2.6, 1.5, 1.5);
  }
  box(pen, 'rgba(0,0,0,.5)', 206, 38, 228, 46);
  box(pen, 'rgba(200,160,90,.3)', 206, 83.4, 228, 0.8);
  return art;
}

export function drawControl({ ctx, time }: Renderer, { hero }: Game): void {
  panelArt ??= paintPanel();
  ctx.drawImage(panelArt, 0, panelTop, stageWidth, stageHeight - panelTop);
  // The threshold of the present level sits at level - 1. Past the end of the table the upper
  // bound becomes from + 1, which keeps the division below from being by zero.
  const [from, to] = [XP[hero.level - 1]!, XP[hero.level] ?? XP[hero.level - 1]! + 1];
  // With thresholds of 2000 and 4000, 3000 points would fill half the width.
  box(ctx, '#c8a040', 0, panelTop + 1.6, stageWidth * Math.min(1, (hero.xp - from) / (to - from)), 2.6);
  globe(ctx, 52, 434, hero.life / hero.stats.maxLife, '#c01c1c', time);
  // The floor of 1 avoids dividing by zero for a hero without mana. The shifted time keeps the two
  // globes from moving in step.
  globe(ctx, 588, 434, hero.mana / Math.max(1, hero.stats.maxMana), '#2040c0', time + 3);
}
