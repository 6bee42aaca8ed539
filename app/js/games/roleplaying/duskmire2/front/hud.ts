/** What lies over the land: the bar with its orbs, hints, messages, and the stone of which all panels are made. */
import { readingTime } from '#kits/games/bubbles.ts';
import { Pictures } from '#kits/games/pictures.ts';
import { clamp } from '#lib/numbers.ts';
import { itemIcon } from '../picture/icons.ts';
import { entModel } from '../picture/models.ts';
import { glyph } from '../picture/objects.ts';
import { COL } from '../picture/palette.ts';
import { ball, line, mk, oval, type Pen, whenDensityChanges } from '../picture/shapes.ts';
import { skillIcon } from '../picture/skill-icons.ts';
import { sprite } from '../picture/sprites.ts';
import { noiseCanvas } from '../picture/terrain.ts';
import { beltRows, skillById, skillLevel, xpFor } from '../rules/character.ts';
import { CAIRN_RUNES, FONT, fbm, H, hash2, rgb, W } from '../rules/core.ts';
import { useBelt } from '../rules/drinks.ts';
import { buffName } from '../rules/fights.ts';
import { describe, type Line } from '../rules/item-lines.ts';
import { itemCtx, swapWeapons } from '../rules/pack.ts';
import { manaCost } from '../rules/power.ts';
import { skillLines } from '../rules/skill-lines.ts';
import type { Game, Item, Monster, Thing } from '../rules/types.ts';
import { MODS } from '../tables/monsters.ts';
import type { UI } from '../ui.ts';
import type { Left, Right } from './pages.ts';

/**
 * The corner is the top left one, in the fixed W by H picture. Areas given to `ui.hits.hit` spell
 * out `width` and `height`, so a Rect is rewritten by hand at each such call.
 */
export interface Rect {
  x: number;
  y: number;
  w: number;
  h: number;
}
export interface Circle {
  x: number;
  y: number;
  r: number;
}
export const BAR = 553;
/**
 * Both orbs rise above the bar: centre 545 less radius 43 puts their top at 502, while the bar
 * begins at 553. The minimap takes its place from here too.
 */
export const L = {
  lorb: { x: 58, y: 545, r: 43 },
  rorb: { x: 742, y: 545, r: 43 },
  mini: { x: 588, y: 8, w: 204, h: 156 },
  left: { x: 112, y: 553, w: 47, h: 47 },
  right: { x: 641, y: 553, w: 47, h: 47 },
  belt: { x: 334, y: 557, w: 132, h: 31 },
} as const;

/**
 * The left and top edges belong to the rectangle, the right and bottom ones do not, so two that
 * touch never both hold the pointer: with x 166 and w 50, 166 is inside and 216 is outside.
 */
export const inR = (x: number, y: number, r: Rect): boolean => x >= r.x && y >= r.y && x < r.x + r.w && y < r.y + r.h;
export const inCircle = (x: number, y: number, c: Circle): boolean => Math.hypot(x - c.x, y - c.y) <= c.r;

// ── Letters and stone ──

/** Few machines have runes among their letters: a gap is left for each, and it is drawn there. */
const runes = new RegExp(`[${CAIRN_RUNES.join('')}]`, 'g');
/**
 * One character replaces one character, so an index found in the original string also fits the
 * string with gaps. `cutRunes` depends on that.
 */
const withGaps = (what: string) => what.replace(runes, '\u2003');

/**
 * Works with the font and alignment that `text` has just set on the pen; called with others, the
 * runes would miss their gaps.
 */
function cutRunes(c: Pen, what: string, x: number, y: number, size: number, colour: string): void {
  const letters = withGaps(what);
  const widthOf = (part: string) => c.measureText(part).width;
  // Finds where the line really begins, whatever its alignment: centred on 400 and 100 wide, it
  // begins at 350; aligned right, at 300. An alignment missing from the table counts as left.
  const left = x - widthOf(letters) * ({ center: 0.5, right: 1 }[c.textAlign as string] ?? 0);
  for (const { 0: rune, index } of what.matchAll(runes)) {
    // The middle of the gap is the mean of the widths before and after it: 20 up to the rune and
    // 32 with it give 26.
    const middle = (widthOf(letters.slice(0, index)) + widthOf(letters.slice(0, index + 1))) / 2;
    glyph(c, CAIRN_RUNES.indexOf(rune as (typeof CAIRN_RUNES)[0]), left + middle, y, size * 0.8, colour);
  }
}

interface TextStyle {
  size?: number;
  align?: CanvasTextAlign;
  bold?: boolean;
}
/**
 * Paints from back to front: shadow, outline, letters, and last the runes in their gaps. Font,
 * alignment, baseline and fill colour stay changed on the pen afterwards, so whoever measures next
 * must set the font again.
 */
export function text(
  c: Pen,
  what: string,
  x: number,
  y: number,
  colour: string = COL.white,
  { size = 13, align = 'left', bold }: TextStyle = {},
) {
  c.font = `${bold ? 'bold ' : ''}${size}px ${FONT}`;
  c.textAlign = align;
  c.textBaseline = 'alphabetic';
  const letters = withGaps(what);
  c.fillStyle = 'rgba(0,0,0,.8)';
  c.fillText(letters, x + 1, y + 1);
  // Just large bold headings get the dark outline; at small sizes a stroke 4 wide would choke the
  // letters.
  if (bold && size > 20) {
    c.strokeStyle = 'rgba(0,0,0,.85)';
    c.lineWidth = 4;
    c.strokeText(letters, x, y);
  }
  c.fillStyle = colour;
  c.fillText(letters, x, y);
  if (letters !== what) cutRunes(c, what, x, y, size, colour);
}

/** Lines no wider than `width`; an empty paragraph stays an empty line. */
export function wrap(c: Pen, what: string, width: number): string[] {
  // Measures with whatever font the pen holds, so the caller sets the font first. Runes are
  // measured as gaps, just as `text` will paint them.
  return what.split('\n').flatMap((paragraph) => {
    const lines = [''];
    for (const word of paragraph.split(' ')) {
      const now = lines[lines.length - 1]!;
      const longer = now ? `${now} ${word}` : word;
      // A first word is taken whatever its width. Without the check of `now`, a word wider than
      // the limit would leave an empty row above itself.
      if (now && c.measureText(withGaps(longer)).width > width) lines.push(word);
      else lines[lines.length - 1] = longer;
    }
    return lines;
  });
}

const textures = new Pictures();
/**
 * Size, colour and seed all go into the key; a new parameter that changes the look must go in as
 * well, or two different stones would share one picture.
 */
export const stoneTex = (w: number, h: number, base: string, seed = 3): HTMLCanvasElement =>
  textures.get(`${w}|${h}|${base}|${seed}`, () => {
    const colour = rgb(base);
    return noiseCanvas(w, h, (x, y) => {
      const n = 0.7 * fbm(0.06 * x, 0.06 * y, seed, 4) + 0.3 * hash2(x, y, seed);
      // Cracks run where a second, slower noise passes close to 0.5; the narrow band of 0.012 to
      // either side makes them thin lines instead of blots.
      const crack = Math.abs(fbm(0.03 * x + 40, 0.03 * y, seed + 9, 3) - 0.5) < 0.012 ? 0.55 : 1;
      // With n at 0.5 the base colour is multiplied by 0.9, and inside a crack by 0.495.
      const k = (0.6 + 0.6 * n) * crack;
      return [colour[0] * k, colour[1] * k, colour[2] * k];
    });
  });

/**
 * Light above and to the left makes a raised edge; with the two colours swapped the same call
 * makes a hollow, as the belt cells do. The dark sides are painted last and so take the corners
 * they share with the light ones.
 */
export function bevel(
  c: Pen,
  x: number,
  y: number,
  w: number,
  h: number,
  light: string,
  dark: string,
  width = 1,
): void {
  c.fillStyle = light;
  c.fillRect(x, y, w, width);
  c.fillRect(x, y, width, h);
  c.fillStyle = dark;
  c.fillRect(x, y + h - width, w, width);
  c.fillRect(x + w - width, y, width, h);
}
export function frame(c: Pen, x: number, y: number, w: number, h: number): void {
  bevel(c, x, y, w, h, '#a89468', '#1c1610', 2);
  bevel(c, x + 3, y + 3, w - 6, h - 6, '#14100c', '#7a6a48', 1);
  // `dx` and `dy` point inwards from each corner, so one formula draws all four brackets: 6 in
  // from the edges, with arms reaching to 26.
  for (const [px, py, dx, dy] of [
    [x, y, 1, 1],
    [x + w, y, -1, 1],
    [x, y + h, 1, -1],
    [x + w, y + h, -1, -1],
  ] as const)
    line(c, '#c8ac6c', 2, [px + dx * 6, py + dy * 26], [px + dx * 6, py + dy * 6], [px + dx * 26, py + dy * 6]);
}
/**
 * `x` is the wished-for middle and `y` the baseline of the letters.
 */
export function tipBox(c: Pen, label: string, x: number, y: number): void {
  c.font = `12px ${FONT}`;
  const width = c.measureText(label).width + 14;
  // Near an edge the box slides inwards: at x 68 a box 164 wide would begin at -14 and is moved to
  // 2. The label is therefore centred on the box and not on `x`.
  const left = clamp(x - width / 2, 2, W - width - 2);
  c.fillStyle = 'rgba(0,0,0,.86)';
  c.fillRect(left, y - 15, width, 20);
  bevel(c, left, y - 15, width, 20, '#6a5a3c', '#2c2418');
  text(c, label, left + width / 2, y, '#e8d8a8', { size: 12, align: 'center' });
}

// ── Hints ──

function tip(
  c: Pen,
  lines: readonly Line[],
  x: number,
  above: number,
  below: number,
  alpha: number,
  isHeld: boolean,
): void {
  // The widths below are measured in the size in which the rows are later painted.
  c.font = `12px ${FONT}`;
  const width = Math.max(...lines.map(({ t }) => c.measureText(t).width)) + 16;
  const height = 15 * lines.length + 8;
  // For a box wider than the picture the upper limit would fall under the lower one; the inner
  // `max` keeps it at 2, so the beginning of the rows stays visible.
  const left = clamp(x - width / 2, 2, Math.max(2, W - width - 2));
  let top = above - height;
  // The box stands above its object if it fits and goes below otherwise. An item at y 100 with
  // eight lines needs 128, would begin at -34, and so begins at 134 instead. When `isHeld` is set,
  // it is also pushed up far enough to end inside the picture.
  if (top < 2) top = isHeld ? Math.min(below, H - height - 2) : below;
  c.fillStyle = `rgba(0,0,0,${alpha})`;
  c.fillRect(left, top, width, height);
  bevel(c, left, top, width, height, '#5c4e34', '#2c2418');
  lines.forEach(
    ({ t, c: colour }, at) =>
      void text(c, t, left + width / 2, top + 16 + 15 * at, COL[colour], { size: 12, align: 'center' }),
  );
}
export function itemTip(c: Pen, game: Game, item: Item, x: number, y: number, more: readonly Line[] = []): void {
  tip(c, [...describe(item, itemCtx(game)), ...more], x, y - 6, y + 34, 0.88, true);
}
export function skillTip(c: Pen, game: Game, id: string, x: number, y: number): void {
  c.font = `12px ${FONT}`;
  const lines = skillLines(game, id);
  // The limit for wrapping is 2 more than the longest line, so short hints stay whole: 200 gives a
  // width of 216 and rows of up to 202. A line of 500 meets the cap of 360 and breaks at 346.
  const width = Math.min(360, Math.max(...lines.map(({ t }) => c.measureText(t).width)) + 16);
  // Each row made from a long line keeps that line's colour.
  const rows = lines.flatMap(({ t, c: colour }) => wrap(c, t, width - 14).map((row): Line => ({ t: row, c: colour })));
  tip(c, rows, x, y - 6, y + 54, 0.9, true);
}

// ── What things are called ──

const names: Readonly<Partial<Record<Thing['type'], string>>> = {
  chest: 'Сундук',
  barrel: 'Бочка',
  urn: 'Урна',
  body: 'Мёртвое тело',
  shrine: 'Святилище',
  stash: 'Сундук',
  wp: 'Путевая точка',
  stairs_down: 'Вниз',
  stairs_up: 'Вверх',
  cairn: 'Камень Каирна',
  quellith: 'Древо Квеллит',
  cage: 'Клетка',
  tome: 'Заплесневелый фолиант',
  brakkum: 'Молот Эстеварна',
  tobble: 'Тело Тоббла',
  corpse: 'Ваше тело',
  portal: 'Городской портал',
  redportal: 'Портал',
  gate: 'Врата',
};
/**
 * Gives undefined for a type without a name here. A locked chest is called so until it is open.
 */
export const objName = ({ type, locked, open }: Thing, _game: Game): string | undefined =>
  type === 'chest' && locked && !open ? 'Запертый сундук' : names[type];

// ── The bar ──

export function orbFrame(c: Pen, x: number, y: number, r: number): void {
  // The ring is painted as a full disc and the black disc then covers its middle, leaving a rim 9
  // wide. The radius must be at least 4, since a canvas gradient refuses a negative one.
  const ring = c.createRadialGradient(x, y, r - 4, x, y, r + 10);
  for (const [at, colour] of [
    [0, '#2a2620'],
    [0.4, '#8a806c'],
    [0.7, '#4a443a'],
    [1, '#1a1814'],
  ] as const)
    ring.addColorStop(at, colour);
  oval(c, ring, x, y, r + 9);
  oval(c, '#050404', x, y, r);
}

function orb(
  ui: UI,
  c: Pen,
  { x, y, r }: Circle,
  share: number,
  colours: readonly [string, string],
  poison = false,
): void {
  orbFrame(c, x, y, r);
  c.save();
  c.beginPath();
  c.arc(x, y, r - 1, 0, 7);
  // Liquid, bubbles and shine are all cut to the circle. The clip lasts until `restore`; without
  // that, everything painted later would be cut to this orb.
  c.clip();
  // The height of the surface: for an orb at 545 with radius 43, a full share gives 502, half
  // gives 545, and none gives 588.
  const top = y + r - 2 * r * clamp(share);
  const fill = c.createLinearGradient(0, top, 0, y + r);
  fill.addColorStop(0, poison ? '#80b040' : colours[0]);
  fill.addColorStop(1, colours[1]);
  c.fillStyle = fill;
  c.beginPath();
  c.moveTo(x - r, y + r);
  // Twelve steps of a sixth of the radius cross the whole orb. The wave moves with `ui.t`, so it
  // needs no state of its own.
  for (let step = 0; step <= 12; step++)
    c.lineTo(x - r + (step * r) / 6, top + Math.sin(ui.t * 2.2 + step * 0.8) * 1.4);
  c.lineTo(x + r, y + r);
  c.fill();
  for (let bubble = 0; bubble < 6; bubble++) {
    // The remainder sends a bubble back to the bottom once it reaches the top. Each has its own
    // speed and start, so they do not rise in step.
    const rise = (ui.t * (0.1 + bubble * 0.02) + bubble * 0.21) % 1;
    const high = y + r - rise * 2 * r;
    // Bubbles above the surface, or less than 4 under it, are left out, so a nearly empty orb
    // shows few or none.
    if (high > top + 4) oval(c, 'rgba(255,255,255,.18)', x + Math.sin(bubble * 2.4 + ui.t) * r * 0.5, high, 1.8);
  }
  const shine = c.createRadialGradient(x - 14, y - 18, 2, x, y, r);
  shine.addColorStop(0, 'rgba(255,255,255,.5)');
  shine.addColorStop(0.28, 'rgba(255,255,255,.08)');
  shine.addColorStop(1, 'rgba(0,0,0,.55)');
  c.fillStyle = shine;
  c.fillRect(x - r, y - r, 2 * r, 2 * r);
  c.restore();
}

/**
 * Paints the button and its hint but takes no clicks; `growth` adds the area for those.
 */
export function lvlButton(c: Pen, r: Rect, label: string, ui: UI): void {
  c.fillStyle = '#2a2014';
  c.fillRect(r.x, r.y, r.w, r.h);
  bevel(c, r.x, r.y, r.w, r.h, '#c0a060', '#1a140c', 2);
  const pulse = 0.6 + 0.25 * Math.sin(4 * ui.t);
  c.fillStyle = `rgba(255,200,80,${0.4 * pulse})`;
  c.fillRect(r.x + 3, r.y + 3, r.w - 6, r.h - 6);
  text(c, '+', r.x + r.w / 2, r.y + r.h / 2 + 10, '#fff0b0', { size: 30, align: 'center', bold: true });
  if (inR(ui.mx, ui.my, r)) tipBox(c, label, r.x + r.w / 2, r.y - 12);
}

/**
 * Paints the icon alone: the bar and the choice of skills each add their own clickable area.
 */
export function skillBtn(c: Pen, r: Rect, id: string, game: Game, _ui: UI): void {
  const { char, hero } = game;
  c.drawImage(skillIcon(id, 46), r.x + 1, r.y, 46, 46);
  const key = Object.keys(char.hot).find((one) => char.hot[one] === id);
  if (key) text(c, key, r.x + 44, r.y + 12, '#e0d0a0', { size: 10, align: 'right' });
  // `cd` holds the moment at which the skill is ready again, not the time left. This veil and the
  // blue one for lacking mana may lie over each other.
  if ((hero.cd[id] ?? 0) > game.time) {
    c.fillStyle = 'rgba(0,0,0,.55)';
    c.fillRect(r.x + 1, r.y, 46, 46);
  }
  const skill = skillById(id);
  if (skill && hero.mp < manaCost(skill, skillLevel(hero, id))) {
    c.fillStyle = 'rgba(0,0,80,.45)';
    c.fillRect(r.x + 1, r.y, 46, 46);
  }
  if (id !== 'tp' && id !== 'id') return;
  // Takes the count from the first fitting tome in the pack, and shows 0 when there is none.
  const tome = char.inv.find(({ item }) => item.base === `${id}_tome`)?.item;
  text(c, String(tome?.qty ?? 0), r.x + 44, r.y + 44, '#ffffff', { size: 11, align: 'right' });
}

/**
 * The label is also part of the area's id, so two buttons of the bar must not share one. An active
 * button keeps its colour under the pointer, where just the letters turn white.
 */
function smallButton(ui: UI, c: Pen, r: Rect, label: string, hint: string, isActive: boolean, act: () => void): void {
  const isHot = inR(ui.mx, ui.my, r);
  c.fillStyle = isActive ? '#6a5424' : isHot ? '#4a3e2a' : '#2a241a';
  c.fillRect(r.x, r.y, r.w, r.h);
  bevel(c, r.x, r.y, r.w, r.h, '#8a7a52', '#0e0a06');
  text(c, label, r.x + r.w / 2, r.y + r.h / 2 + 4, isHot ? '#ffffff' : '#d8c8a0', { size: 10, align: 'center' });
  ui.hits.hit({ x: r.x, y: r.y, width: r.w, height: r.h }, `bar-${label}`, { act });
  if (isHot) ui.tips.say(hint, r.x + r.w / 2, r.y - 8);
}

let bar: HTMLCanvasElement | undefined;
// The picture is made for one pixel density; dropping it here makes the next `barPicture` paint it
// again.
whenDensityChanges(() => {
  bar = undefined;
});
function barPicture(): HTMLCanvasElement {
  bar ??= mk(W, H - BAR, (c) => {
    c.drawImage(stoneTex(W, H - BAR, '#4c4840', 5), 0, 0);
    const dark = c.createLinearGradient(0, 0, 0, H - BAR);
    dark.addColorStop(0, 'rgba(0,0,0,.05)');
    dark.addColorStop(1, 'rgba(0,0,0,.5)');
    c.fillStyle = dark;
    c.fillRect(0, 0, W, H - BAR);
    line(c, '#a89468', 2, [0, 1], [W, 1]);
    line(c, '#14100c', 1, [0, 3], [W, 3]);
    for (let x = 172; x < 640; x += 58) ball(c, [x, 1.5], 2.6, '#9a8a60');
  });
  return bar;
}

export function drawBar(ui: UI, c: Pen, game: Game): void {
  const { hero, char } = game;
  c.drawImage(barPicture(), 0, BAR, W, H - BAR);
  // The whole bar is entered before its parts, in the same order as they are painted: ground
  // first, then what lies on it.
  ui.hits.hit({ x: 0, y: BAR, width: W, height: H - BAR }, 'bar');
  orb(ui, c, L.lorb, hero.hp / hero.hpMax, ['#e03028', '#5a0808'], Boolean(hero.fx.poison));
  orb(ui, c, L.rorb, hero.mp / hero.mpMax, ['#4060f0', '#0c1460']);
  for (const [circle, now, most, name] of [
    [L.lorb, hero.hp, hero.hpMax, 'Здоровье'],
    [L.rorb, hero.mp, hero.mpMax, 'Мана'],
  ] as const) {
    // The area is a square, yet the numbers appear over the round orb alone. The current value is
    // rounded up, so a hero with 0.3 health left reads 1 and not 0.
    ui.hits.hit({ x: circle.x - 40, y: circle.y - 40, width: 80, height: 80 }, name);
    if (inCircle(ui.mx, ui.my, circle))
      text(c, `${Math.ceil(now)}/${Math.round(most)}`, circle.x, circle.y + 4, '#ffffff', {
        size: 12,
        align: 'center',
      });
  }
  for (const side of ['left', 'right'] as const) {
    const r = L[side];
    skillBtn(c, r, char[side], game, ui);
    ui.hits.hit({ x: r.x, y: r.y, width: r.w, height: r.h }, side, { act: () => ui.pages.pickSkill(side) });
    // While a skill is being picked, the hints of the two buttons keep quiet, as the choices are
    // laid out just above them.
    if (inR(ui.mx, ui.my, r) && !ui.pages.skillPick) ui.tips.skill(char[side], r.x + 23, r.y);
  }
  drawEffort(ui, c, game);
  drawBelt(ui, c, game);
  // Returns a deed for later: the panel is toggled on the click, not while the bar is painted.
  const open = (id: Left | Right) => () => ui.togglePanel(id);
  const row = 568;
  for (const [at, [label, hint, id]] of (
    [
      ['Герой', 'Герой (A)', 'char'],
      ['Умения', 'Умения (T)', 'skills'],
      ['Дела', 'Задания (Q)', 'quests'],
    ] as const
  ).entries())
    smallButton(
      ui,
      c,
      { x: 166 + at * 53, y: row, w: 50, h: 19 },
      label,
      hint,
      ui.pages.left === id || ui.pages.right === id,
      open(id),
    );
  smallButton(ui, c, { x: 478, y: row, w: 50, h: 19 }, 'Вещи', 'Вещи (I)', ui.pages.right === 'inv', open('inv'));
  smallButton(ui, c, { x: 531, y: row, w: 50, h: 19 }, 'Карта', 'Карта (Tab)', ui.pages.isMapOpen, () => {
    ui.pages.toggleMap();
  });
  smallButton(ui, c, { x: 584, y: row, w: 50, h: 19 }, 'Меню', 'Меню (Esc)', ui.menu !== null, () => ui.openMenu());
  // The plus buttons last as long as there are points to spend.
  if (char.statPts > 0) growth(ui, c, { x: 116, y: 506, w: 40, h: 40 }, `Очки характеристик: ${char.statPts}`, 'char');
  if (char.skillPts > 0) growth(ui, c, { x: 644, y: 506, w: 40, h: 40 }, `Очки умений: ${char.skillPts}`, 'skills');
}

function growth(ui: UI, c: Pen, r: Rect, label: string, panel: Left | Right): void {
  // With its panel already open the button is neither painted nor clickable.
  if (ui.pages.left === panel || ui.pages.right === panel) return;
  lvlButton(c, r, label, ui);
  ui.hits.hit({ x: r.x, y: r.y, width: r.w, height: r.h }, `grow-${panel}`, { act: () => ui.togglePanel(panel) });
}

/** Breath, experience, the other pair of weapons. */
function drawEffort(ui: UI, c: Pen, { hero, char }: Game): void {
  // The given rectangle is the filling; the dark ground reaches one pixel further on each side.
  // The share is clamped, so a value above its maximum does not run out of the gauge.
  const gauge = (x: number, y: number, w: number, h: number, share: number, colour: string) => {
    c.fillStyle = '#0a0806';
    c.fillRect(x - 1, y - 1, w + 2, h + 2);
    c.fillStyle = colour;
    c.fillRect(x, y, w * clamp(share), h);
    c.fillStyle = 'rgba(255,255,255,.25)';
    c.fillRect(x, y, w * clamp(share), 1);
  };
  const run = { x: 166, y: 556, w: 22, h: 10 };
  c.fillStyle = char.runOn ? '#c89a30' : '#4a4030';
  c.fillRect(run.x, run.y, run.w, run.h);
  bevel(c, run.x, run.y, run.w, run.h, '#c8b070', '#1a140c');
  for (const at of [0, 1])
    line(
      c,
      '#1a1008',
      1.4,
      [run.x + 6 + at * 6, run.y + 2],
      [run.x + 10 + at * 6, run.y + 5],
      [run.x + 6 + at * 6, run.y + 8],
    );
  ui.hits.hit({ x: run.x, y: run.y, width: run.w, height: run.h }, 'run', {
    act: () => void (char.runOn = !char.runOn),
  });
  if (inR(ui.mx, ui.my, run)) ui.tips.say(char.runOn ? 'Бег (R)' : 'Шаг (R)', run.x + 30, run.y - 8);
  // Turns red under a fifth: of 100, 19 is red and 20 still gold.
  gauge(192, 558, 131, 6, hero.sp / hero.spMax, hero.sp < hero.spMax * 0.2 ? '#c04020' : '#c8a030');
  if (inR(ui.mx, ui.my, { x: 190, y: 554, w: 134, h: 13 }))
    ui.tips.say(`Силы: ${Math.round(hero.sp)}/${Math.round(hero.spMax)}`, 256, 548);
  const [from, to] = [xpFor(char.level), xpFor(char.level + 1)];
  // Shows the way through the present level, not the total: between 1000 and 3000, 1500 fills a
  // quarter. The `max` prevents a division by zero if both thresholds are equal.
  gauge(166, 592, 468, 4, (char.xp - from) / Math.max(1, to - from), '#a090d8');
  if (inR(ui.mx, ui.my, { x: 160, y: 588, w: 480, h: 12 }))
    ui.tips.say(`Опыт: ${Math.round(char.xp).toLocaleString('ru')} из ${to.toLocaleString('ru')}`, W / 2, 584);
  const swap = { x: 478, y: 555, w: 34, h: 11 };
  c.fillStyle = '#2a241a';
  c.fillRect(swap.x, swap.y, swap.w, swap.h);
  bevel(c, swap.x, swap.y, swap.w, swap.h, '#8a7a52', '#0e0a06');
  for (const second of [false, true])
    text(
      c,
      second ? 'II' : 'I',
      swap.x + (second ? 25 : 10),
      swap.y + 9,
      char.swap === second ? '#ffe8a0' : '#6a6050',
      { size: 9, align: 'center' },
    );
  ui.hits.hit({ x: swap.x, y: swap.y, width: swap.w, height: swap.h }, 'swap', {
    // Reads `ui.g` at the moment of the click, and does nothing if no game is there by then.
    act: () => void (ui.g && swapWeapons(ui.g)),
  });
  if (inR(ui.mx, ui.my, swap)) ui.tips.say('Сменить оружие (W)', swap.x + 17, swap.y - 8);
  text(c, `${char.gold.toLocaleString('ru')} зол.`, 633, 565, COL.gold, { size: 11, align: 'right' });
}

function drawBelt(ui: UI, c: Pen, game: Game): void {
  const { char } = game;
  const { x, y } = L.belt;
  const rows = beltRows(char);
  // The belt grows upwards from its bottom row: three rows begin at 557 - 66 = 491 and are 99
  // high.
  const whole = { x, y: y - 33 * (rows - 1), w: 132, h: 33 * rows };
  const isOpen = ui.pages.isBeltOpen && inR(ui.mx, ui.my, whole);
  // A closed belt opens from its bottom row alone, but an open one stays so while the pointer is
  // anywhere over its rows. With one area for both, it would either shut on the way up or open
  // from the land above it.
  ui.pages.openBelt(inR(ui.mx, ui.my, isOpen ? whole : { x, y, w: 132, h: 33 }));
  for (let row = 0; row < (isOpen || (ui.pages.isBeltOpen && rows > 1) ? rows : 1); row++)
    for (let column = 0; column < 4; column++) {
      const r = { x: x + column * 33, y: y - row * 33, w: 31, h: 31 };
      // Cells count from the bottom row upwards, four to a row: row 1, column 2 is cell 6.
      const item = char.belt[row * 4 + column];
      c.fillStyle = row ? 'rgba(16,12,8,.92)' : '#14100c';
      c.fillRect(r.x, r.y, r.w, r.h);
      bevel(c, r.x, r.y, r.w, r.h, '#0a0806', '#7a6a48');
      if (item) c.drawImage(itemIcon(item), r.x + 1.5, r.y + 1, 28, 28);
      if (!row) text(c, String(column + 1), r.x + 3, r.y + 10, '#a09070', { size: 9 });
      const cell = row * 4 + column;
      // The area is 2 larger than the painted cell and so closes the gap to the next one, as cells
      // stand 33 apart.
      ui.hits.hit({ x: r.x, y: r.y, width: r.w + 2, height: r.h + 2 }, `belt${cell}`, {
        act: () => ui.clickBelt(cell),
        // The bottom row goes by its column, while the upper rows hand over the item itself; an
        // empty upper cell does nothing.
        rightAct: () => void (row ? item && ui.drinkFromBelt(item) : useBelt(game, column)),
      });
      // Over an open belt the hint is placed by its top row, so it does not hide the cells. With
      // something in hand there is none.
      if (item && inR(ui.mx, ui.my, r) && !game.held) ui.tips.item({ item, x: r.x + 15, y: isOpen ? whole.y : r.y });
    }
}

// ── Messages ──

const standing = 8;
/** As long as it takes to read a line in the middle of a fight. */
const timeFor = readingTime(1 / 14, standing, 5);

export function messages(ui: UI, c: Pen): void {
  let y = 488;
  // Goes from the newest message at the bottom to older ones above, until the column reaches 360.
  for (let at = ui.msgs.length - 1; at >= 0 && y > 360; at--) {
    const { text: what, c: colour, t } = ui.msgs[at]!;
    // Age is shifted so that each message reaches `standing` exactly when its own reading time is
    // over: one with a time of 10 starts at -2.
    const age = ui.t - t + standing - timeFor(what); // Long lines begin to fade later.
    // Goes on instead of stopping, because an older long message may outlast a newer short one.
    if (age > standing) continue;
    c.font = `13px ${FONT}`;
    const rows = wrap(c, what, ui.pages.right ? 456 : 776);
    // Full strength until age 2.4, then fading to about 0.07 at age 8.
    c.globalAlpha = clamp(1.4 - age / 6);
    // Makes room for the extra rows first: three rows move y from 488 to 454, are painted at 454,
    // 471 and 488, and leave the next message at 437.
    y -= 17 * (rows.length - 1);
    if (!ui.pages.left)
      rows.forEach((row, line) => {
        c.fillStyle = 'rgba(0,0,0,.5)';
        c.fillRect(6, y + 17 * line - 13, c.measureText(row).width + 12, 17);
        text(c, row, 12, y + 17 * line, COL[colour], { size: 13 });
      });
    c.globalAlpha = 1;
    y -= 17;
  }
  if (!ui.areaTitle || ui.t - ui.areaTitle.t > 3) return;
  // The title stands at full strength for the first unit of time and has faded to nothing at 3,
  // when the check above drops it.
  c.globalAlpha = clamp(1.5 - (ui.t - ui.areaTitle.t) / 2);
  text(c, ui.areaTitle.text, W / 2, 110, COL.gold, { size: 26, align: 'center', bold: true });
  c.globalAlpha = 1;
}

export function mercPortrait(ui: UI, c: Pen, game: Game): void {
  const merc = game.pets.find(({ kind }) => kind === 'merc');
  if (!merc) return;
  c.fillStyle = 'rgba(0,0,0,.6)';
  c.fillRect(8, 8, 44, 58);
  bevel(c, 8, 8, 44, 58, '#8a7a5a', '#1a140c');
  const { cv, ox, oy, w, h } = sprite(entModel(merc), 'idle', 0.2, Math.PI / 4);
  c.save();
  c.beginPath();
  c.rect(10, 10, 40, 44);
  c.clip();
  // The sprite's anchor lands at (30, 72), below the window that ends at 54, so the clip leaves
  // the upper part of the figure.
  c.drawImage(cv, 30 - ox * 0.7, 72 - oy * 0.7, w * 0.7, h * 0.7);
  c.restore();
  c.fillStyle = '#300';
  c.fillRect(11, 56, 38, 6);
  c.fillStyle = merc.dead ? '#444' : '#1c9a1c';
  c.fillRect(11, 56, 38 * clamp(merc.hp / merc.hpMax), 6);
  ui.hits.hit({ x: 8, y: 8, width: 44, height: 58 }, 'merc');
  if (inR(ui.mx, ui.my, { x: 8, y: 8, w: 44, h: 58 }))
    tipBox(c, `${merc.name}, ур. ${merc.lvl} — ${Math.round(merc.hp)}/${Math.round(merc.hpMax)}`, 68, 78);
}

/** Who lies under the pointer, and how he feels. */
export function enemyBar(c: Pen, monster: Monster): void {
  const { hp, hpMax, name, mods, boss } = monster;
  const width = boss ? 300 : 220;
  const x = (W - width) / 2;
  c.fillStyle = 'rgba(0,0,0,.6)';
  c.fillRect(x, 8, width, 20);
  c.fillStyle = monster.dead ? '#3a3a3a' : '#8a1414';
  c.fillRect(x + 1, 9, (width - 2) * clamp(hp / hpMax), 18);
  bevel(c, x, 8, width, 20, '#6a5a3c', '#1a140c');
  // Mods decide the colour before rank does: a boss with mods is blue, not gold.
  text(c, name, W / 2, 23, mods.length ? '#9098ff' : boss ? COL.gold : COL.white, { size: 13, align: 'center' });
  // A mod without an entry in the table becomes an empty string and is dropped, so no stray comma
  // remains.
  const about = mods
    .map((mod) => MODS[mod as keyof typeof MODS] ?? '')
    .filter(Boolean)
    .join(', ');
  if (about) text(c, about, W / 2, 41, COL.blue, { size: 11, align: 'center' });
}

/** Blessings and their seconds. */
export function blessings(ui: UI, c: Pen, { hero }: Game): void {
  let x = 60;
  if (ui.pages.left) return;
  for (const [id, { t }] of Object.entries(hero.fx.buffs)) {
    const known = buffName(id);
    // `buffName` handing back the id itself is taken to mean that it knows no name; then the
    // skill's name serves, and a buff with neither is not shown.
    const name = known === id ? skillById(id)?.name : known;
    if (!name) continue;
    // An endless blessing gets no number. Others are rounded up, so 4.2 reads 5.
    const label = Number.isFinite(t) ? `${name} ${Math.ceil(t)}` : name;
    c.font = `11px ${FONT}`;
    const width = c.measureText(label).width + 10;
    c.fillStyle = 'rgba(20,24,60,.7)';
    c.fillRect(x, 10, width, 16);
    text(c, label, x + 5, 22, '#b0b8ff', { size: 11 });
    x += width + 4;
    // Checked after painting, so the last label may itself reach past 250, but no further one
    // begins there.
    if (x > 250) break;
  }
}
