/*
 * Paints the ring of choices, the newspaper, the town map and the journal, and says where each can
 * be clicked. A paint call draws one frame and returns its zones, rectangles with click and tip
 * handlers, with the backdrop that spans the screen first and smaller zones after it. What must
 * outlast a frame stays in the view objects: the opened section and page, the paper of the day,
 * the baked map, the chosen tab. Handlers change that state or call into the shared ui, and the
 * next paint shows the result.
 */
import { bySex } from '#lib/by-sex.ts';
import { METRICS } from '../rules/core.ts';
import { COUPON_DAYS, keepCoupon, type Option } from '../rules/econ.ts';
import { shown } from '../rules/garden.ts';
import { frontOf } from '../rules/house.ts';
import { offerOption, titleAt } from '../rules/jobs.ts';
import { menu, type Target, take, titleOf } from '../rules/menus.ts';
import { type Paper, paperOf } from '../rules/paper.ts';
import { list } from '../rules/queue.ts';
import { chessRank } from '../rules/skills.ts';
import { level, statOf } from '../rules/stats.ts';
import { PAINT } from '../rules/terrain.ts';
import { owns, type Sim } from '../rules/types.ts';
import { COUPONS, FINDS, SETS } from '../tables/hobbies.ts';
import { LEVEL_XP, SKILL_CHALLENGES, SKILLS, TOP } from '../tables/skills.ts';
import type { UI } from '../ui.ts';
import { isIn, type Zone } from './board.ts';
import { centered } from './icons.ts';
import { bar, bubble, fit, glass, INK, measure, type Pen, plate, SOFT, wrap, write } from './kit.ts';

type Zones = Zone[];

/** What one reads is laid aside with the other button, wherever that is pressed. */
const laidAside = (ui: UI, zones: Zones): Zones =>
  zones.map((zone) => ({ ...zone, click: (button) => (button === 0 ? zone.click?.(button) : ui.toggle('')) }));

// The ring of choices.

const PER_PAGE = 9;
/**
 * Cuts one page out of the items and closes it with an entry marked `more`, which PieView.choose
 * turns into a change of page. Items that fit on one page go out whole, whatever page is asked
 * for. The head is repeated on each page and not counted in perPage, so a page can hold
 * head.length + perPage + 1 entries.
 */
export const pageOptions = (
  items: readonly Option[],
  page: number,
  head: readonly Option[] = [],
  perPage = PER_PAGE,
): Option[] => {
  if (items.length <= perPage) return [...head, ...items];
  const from = page * perPage;
  // With 10 items page 0 ends at 9, short of 10, so more follows; page 1 ends at 18 and is the
  // last. With exactly 18 items page 1 is the last as well, so no empty page comes after it.
  const isLast = from + perPage >= items.length;
  return [...head, ...items.slice(from, from + perPage), { label: isLast ? 'В начало' : 'Ещё…', more: true }];
};

/**
 * Holds a menu as levels: `all` is the top one, and `stack` holds the sections opened on the way
 * down, the last of them being shown. `page` counts within the shown level alone, so it goes back
 * to 0 whenever the level changes.
 */
export class PieView {
  open = false;
  private title = '';
  private sub = '';
  private all: Option[] = [];
  private stack: Option[][] = [];
  private page = 0;
  private x = 0;
  private y = 0;
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
  }

  show(target: Target, x: number, y: number): void {
    const { game, selected } = this.ui;
    if (!selected) return;
    // This is the one place where title and sub are set after construction, by copying the fields
    // that titleOf returns. A field left out there would keep its text from the previous menu.
    Object.assign(this, titleOf(game.world, selected, target));
    this.all = menu(game.world, selected, target);
    // Another person gets one more entry, to be watched if free or played if not. Both wordings
    // lead to the same lookAt call. The entry also makes the list non-empty, so the fallback below
    // concerns things only.
    if (target.type === 'sim' && target.sim !== selected) {
      const { sim } = target;
      const label = sim.free ? 'Понаблюдать' : `Играть за ${bySex({ gender: sim.sex }, 'него', 'неё')}`;
      this.all.push({ label, icon: sim.free ? 'eye' : 'people', act: () => this.ui.lookAt(sim) });
    }
    if (this.all.length === 0 && target.type === 'item') {
      // With a thing that offers nothing one can at least stand before it.
      const [fx, fz] = frontOf(target.item);
      const { lot, item } = target;
      this.all = menu(game.world, selected, { type: 'ground', x: lot.x + fx, z: lot.z + fz, floor: item.floor, lot });
    }
    this.stack = [];
    this.page = 0;
    this.x = x;
    this.y = y;
    // The ring opens only with something in it, since paint takes the widest of the right column
    // and needs at least one option for that.
    this.open = this.all.length > 0;
    if (!this.open) this.ui.toast(`${selected.name}: здесь нечего делать`, true);
  }

  private get items(): Option[] {
    return this.stack.at(-1) ?? this.all;
  }

  /**
   * The order of the checks matters: a page entry is no action at all, a closed option only tells
   * its reason, and a section goes one level down. Only what passes all three shuts the ring and
   * is handed to take. `isFirst` goes on to take as it is.
   */
  choose(option: Option, isFirst = false): void {
    const { ui } = this;
    const sim = ui.selected!;
    if (option.more) {
      // This must agree with the last page in pageOptions. With 10 items, page 0 gives 9, which is
      // below 10, so page 1 follows; page 1 gives 18, so it returns to 0.
      this.page = (this.page + 1) * PER_PAGE >= this.items.length ? 0 : this.page + 1;
      return;
    }
    if (option.closed) {
      // The reason follows a name and a colon, so its first letter is made small and the rest is
      // left alone.
      ui.toast(`${sim.name}: ${option.closed.charAt(0).toLowerCase()}${option.closed.slice(1)}`, true);
      return;
    }
    if (option.section) {
      this.stack.push(option.section);
      this.page = 0;
      return;
    }
    this.open = false;
    // What take returns is the trouble to be told; an empty answer means success and gets the tick
    // sound. The ring is already shut by then, so an action does not run under an open menu.
    const trouble = take(ui.game.world, sim, option, isFirst);
    if (trouble) ui.toast(`${sim.name}: ${trouble}`, true);
    else ui.sound.play('tick');
  }

  /**
   * One step up, or out when the top level is shown. The upper level reappears at its first page,
   * even if the section was opened from a later one.
   */
  back(): void {
    if (this.stack.length > 0) this.stack.pop();
    else this.open = false;
    this.page = 0;
  }

  /** Rows in two columns around the point that was clicked. */
  paint(pen: Pen, sw: number, sh: number): Zones {
    const options = pageOptions(this.items, this.page);
    // On the backdrop button 2 climbs one level, while the other buttons shut the ring from any
    // depth.
    const zones: Zones = [
      { x: 0, y: 0, w: sw, h: sh, click: (button) => (button === 2 ? this.back() : (this.open = false)) },
    ];
    // The 44 pixels leave room for the icon and the margins, and a section gets 8 more for its
    // arrow. Short labels are still at least 96 wide, which keeps them easy to hit.
    const widths = options.map(({ label, section }) => Math.max(96, measure(label, 'bold') + 44 + (section ? 8 : 0)));
    // The right column takes the odd one: 5 options make 3 on the right and 2 on the left. A
    // single option leaves the left column empty, hence the 0 in its maximum.
    const half = Math.ceil(options.length / 2);
    const right = Math.max(...widths.slice(0, half));
    const left = Math.max(0, ...widths.slice(half));
    const rows = half;
    const gap = 30;
    // Moves the centre so that both columns stay on the screen. With sw 800 and a right column 120
    // wide, a click at x 790 gives a centre at 800 - 120 - 30 - 8 = 642. On a screen too narrow
    // for both, the outer maximum wins and the left column is kept in view.
    const cx = Math.max(left + gap + 8, Math.min(sw - right - gap - 8, this.x));
    // The 60 pixels above the rows make room for the title, which starts at most 44 above the
    // first row; 40 pixels stay free below the last.
    const cy = Math.max(60 + (rows * 30) / 2, Math.min(sh - 40 - (rows * 30) / 2, this.y));
    // The second line counts for 330 at most because it is cut to that width when written; the
    // title is not cut and may widen the plate further.
    const head = Math.max(measure(this.title, 'bold'), Math.min(330, measure(this.sub))) + 24;
    const hx = Math.max(6, Math.min(sw - head - 6, cx - head / 2));
    const hy = cy - (rows * 30) / 2 - (this.sub ? 44 : 32);
    glass(pen, Math.round(hx), Math.round(hy), Math.round(head), this.sub ? 34 : 22, 'night', 8);
    write(pen, this.title, hx + head / 2, hy + 7, '#ffe9a0', { face: 'bold', align: 'center' });
    if (this.sub) write(pen, fit(this.sub, 330), hx + head / 2, hy + 20, '#dce8ff', { align: 'center' });
    bubble(pen, cx - 13, cy - 13, 26, 'on');
    centered(pen, this.stack.length > 0 ? 'left' : 'star', 'white', cx, cy);
    zones.push({ x: cx - 13, y: cy - 13, w: 26, h: 26, click: () => this.back() });
    options.forEach((option, at) => {
      const isRight = at < half;
      const row = isRight ? at : at - half;
      const w = widths[at]!;
      // Bows the columns outwards. With 4 rows the first is shifted by 10 * cos(-0.825), about 6.8
      // pixels, and the second by about 9.6. The left column subtracts the same bend, and both use
      // the same row count, so they mirror each other.
      const bend = 10 * Math.cos(((row - (rows - 1) / 2) / Math.max(1, rows)) * 2.2);
      const x = Math.round(isRight ? cx + gap - 10 + bend : cx - gap + 10 - bend - w);
      const y = Math.round(cy - (rows * 30) / 2 + row * 30);
      const zone: Zone = {
        x,
        y,
        w,
        h: 26,
        tip:
          option.tip || option.closed
            ? () => ({
                title: option.tip?.title ?? option.label,
                text: option.tip?.text,
                line: option.tip?.line,
                closed: option.closed ?? undefined,
              })
            : undefined,
        // Shift is read at the moment of the click, not when the frame was painted.
        click: () => this.choose(option, this.ui.isShift),
      };
      zones.push(zone);
      const isHot = isIn(zone, this.ui.pointer);
      // Closed outranks hovering, and hovering outranks the page entry, so a closed option does
      // not light up under the pointer.
      plate(pen, x, y, w, 26, option.closed ? 'off' : isHot ? 'hover' : option.more ? 'slate' : 'normal', 12);
      if (option.icon) centered(pen, option.icon, option.closed ? 'gray' : 'white', x + 16, y + 13);
      write(pen, option.label, x + (option.icon ? 28 : 12), y + 10, option.closed ? '#e4e8f0' : '#ffffff', {
        face: 'bold',
        ...(!option.closed && { shadow: '#12306e' }),
      });
      if (option.section) centered(pen, 'right', 'white', x + w - 9, y + 13, 0.5);
    });
    return zones;
  }
}

// The newspaper.

const ITEM_H = 30;
const SOFT_INK = '#6a6252';
const PAPER_INK = '#2a2620';

/**
 * Lays out one sheet in three columns. The paper is made once and kept, while things that change
 * by clicking, such as kept coupons and queued trips, are looked up in the world at each paint.
 */
export class NewsView {
  private readonly ui: UI;
  private paper: Paper | null = null;
  private key = '';

  constructor(ui: UI) {
    this.ui = ui;
  }

  private today(sim: Sim): Paper {
    const { world } = this.ui.game;
    // The paper is made anew when the day, the reader, the number of news or the reader's job
    // changes; otherwise each frame gets the same object. News counts by its length only, so a
    // text altered in place would not refresh it.
    const key = `${world.day}|${sim.id}|${world.news.length}|${sim.job?.id}`;
    if (!this.paper || key !== this.key) this.paper = paperOf(world, sim);
    this.key = key;
    return this.paper;
  }

  paint(pen: Pen, sw: number, sh: number): Zones {
    const { ui } = this;
    const sim = ui.selected!;
    const paper = this.today(sim);
    const [w, h] = [620, 440];
    // Centred in the height that is left without the lowest 134 pixels, but no higher than y 6.
    // With sh 768 the top is (768 - 134 - 440) / 2 = 97.
    const [x, y] = [Math.floor((sw - w) / 2), Math.max(6, Math.floor((sh - 134 - h) / 2))];
    const zones: Zones = [
      { x: 0, y: 0, w: sw, h: sh, click: () => ui.toggle('') },
      { x, y, w, h },
    ];
    pen.fillStyle = 'rgba(10,16,34,0.35)';
    pen.fillRect(x + 5, y + 6, w, h);
    pen.fillStyle = '#efe7d2';
    pen.fillRect(x, y, w, h);
    pen.fillStyle = '#e2d8be';
    pen.fillRect(x + w / 2 - 1, y, 2, h);
    pen.fillStyle = PAPER_INK;
    write(pen, 'ВЕЧЕРНИЙ ЗАТОН', x + w / 2, y + 14, PAPER_INK, { face: 'big', align: 'center' });
    // Day 0 is a Monday and bears number 1, as the count of days starts at zero.
    const day = ['понедельник', 'вторник', 'среда', 'четверг', 'пятница', 'суббота', 'воскресенье'][
      ui.game.world.day % 7
    ];
    write(pen, `№ ${ui.game.world.day + 1}`, x + 18, y + 42, SOFT_INK);
    write(pen, `${day}, цена: одна улыбка или §0`, x + w / 2, y + 42, SOFT_INK, { align: 'center' });
    write(pen, 'Вчерашнее завтра', x + w - 18, y + 42, SOFT_INK, { align: 'right' });
    pen.fillRect(x + 16, y + 54, w - 32, 2);
    pen.fillRect(x + 16, y + 58, w - 32, 1);
    // The columns and the two rules between them share fixed numbers: the first column ends at 18
    // + 214 = 232, the rule stands at 240 and the next column starts at 248. A change of one width
    // has to move its neighbours and the rule.
    this.newsColumn(pen, paper, x + 18, y + 72, 214);
    this.middle(pen, paper, sim, x + 248, y + 72, 178, zones);
    this.sideColumn(pen, paper, x + 442, y + 72, 160);
    pen.fillStyle = '#b8ac90';
    for (const column of [240, 434]) pen.fillRect(x + column, y + 70, 1, h - 90);
    const close = { x: x + w - 26, y: y + 6, w: 20, h: 20, click: () => ui.toggle('') };
    zones.push(close);
    centered(pen, 'close', isIn(close, ui.pointer) ? 'red' : 'blue', x + w - 16, y + 16);
    return laidAside(ui, zones);
  }

  private heading(pen: Pen, text: string, x: number, y: number): void {
    write(pen, text, x, y, '#8a2c1c', { face: 'bold' });
  }

  newsColumn(pen: Pen, { news }: Paper, x: number, y: number, width: number): void {
    this.heading(pen, 'Новости', x, y);
    if (news.length === 0) {
      for (const [at, line] of wrap('В городе тихо. Редакция ждёт ваших новостей.', width).entries())
        write(pen, line, x, y + 22 + at * 12, SOFT_INK);
      return;
    }
    let top = y + 22;
    // The first piece is the lead, in bold and up to 5 lines; the others are small and up to 4. A
    // piece is begun only while its top is within 300 pixels, so the last one may run past that
    // mark. Wrapping and writing must use the same face, or the lines would not match the width.
    for (const [at, { text }] of news.entries()) {
      if (top > y + 300) break;
      const lines = wrap(text, width, at ? 'small' : 'bold').slice(0, at ? 4 : 5);
      for (const line of lines) {
        write(pen, line, x, top, PAPER_INK, { face: at ? 'small' : 'bold' });
        top += 12;
      }
      top += 8;
    }
  }

  private middle(pen: Pen, paper: Paper, sim: Sim, x: number, y: number, width: number, zones: Zones): void {
    const { ui } = this;
    const { world } = ui.game;
    // Draws one cut-out row and adds its zone to the list of the caller, so the order of the calls
    // is the order of the zones. `isOff` only fades the title; whether a click does anything is up
    // to the handler.
    const row = (top: number, title: string, text: string, isOff: boolean, click: () => void, tip?: Zone['tip']) => {
      const zone: Zone = { x, y: top, w: width, h: ITEM_H - 4, click, tip };
      zones.push(zone);
      pen.fillStyle = isIn(zone, ui.pointer) ? '#fffaea' : '#e6dcc2';
      pen.fillRect(x, top, width, ITEM_H - 4);
      pen.strokeStyle = '#a89a7a';
      pen.lineWidth = 1;
      pen.setLineDash([3, 2]);
      // A line one pixel wide is sharp when it runs through pixel centres, hence the halves. The
      // dashes are taken off again right after, since the pen keeps them for later strokes.
      pen.strokeRect(x + 0.5, top + 0.5, width - 1, ITEM_H - 5);
      pen.setLineDash([]);
      write(pen, fit(title, width - 12, 'bold'), x + 6, top + 4, isOff ? SOFT_INK : PAPER_INK, { face: 'bold' });
      write(pen, fit(text, width - 12), x + 6, top + 15, SOFT_INK);
    };
    this.heading(pen, 'Требуются', x, y);
    // Four rows of 30 from y + 20 end at y + 140, above the next heading at y + 150; below it two
    // coupons end at y + 230, above the one at y + 242. A further row in either block would run
    // into the heading that follows.
    paper.vacancies.forEach(({ job }, at) => {
      const option = offerOption(world, sim, job);
      const isOnWay = list(sim).some((act) => act.job === job.id);
      row(
        y + 20 + at * ITEM_H,
        titleAt(job, 1, null, sim.sex === 'm' ? 0 : 1),
        isOnWay ? `${sim.name}: уже в пути` : `${job.name}, §${job.pay[0]}/ч`,
        !!option.closed || isOnWay,
        () => isOnWay || ui.applyJob(sim, job.id),
        () => ({ ...option.tip!, closed: option.closed ?? undefined, keys: 'Щелчок: пойти устраиваться' }),
      );
    });
    this.heading(pen, 'Ножницы в руки', x, y + 150);
    paper.coupons.forEach((id, at) => {
      const [name] = COUPONS[id]!;
      // Looked up in the world at each paint, so the row turns to its cut state in the next frame
      // although the paper itself stays the same.
      const isKept = world.coupons.some((one) => one.id === id);
      row(y + 170 + at * ITEM_H, name, isKept ? 'вырезан' : `действует ${COUPON_DAYS} дня`, isKept, () => {
        if (isKept) return;
        keepCoupon(world, id);
        ui.sound.play('tick');
        ui.toast(`Купон вырезан: ${name.toLowerCase()}, ${COUPON_DAYS} дня`);
      });
    });
    this.heading(pen, 'Разное', x, y + 242);
    let top = y + 262;
    for (const text of paper.ads) {
      for (const line of wrap(text, width)) {
        write(pen, line, x, top, PAPER_INK);
        top += 12;
      }
      top += 6;
    }
  }

  /**
   * All blocks hang on one running `top`, which print moves by 12 for each line written, so a
   * short text pulls up what follows. The limit of lines per text keeps a long one from taking the
   * whole column.
   */
  sideColumn(pen: Pen, { review, joke, letter, weather }: Paper, x: number, y: number, width: number): void {
    let top = y;
    const print = (text: string, most: number, face: 'small' | 'bold' = 'small') => {
      for (const line of wrap(text, width, face).slice(0, most)) {
        write(pen, line, x, top, PAPER_INK, { face });
        top += 12;
      }
    };
    this.heading(pen, review ? 'Рецензия' : 'Улыбка дня', x, top);
    top += 22;
    if (review) {
      print(`«${review.title}»`, 2, 'bold');
      top += 4;
      print(review.text, 9);
      top += 12;
      this.heading(pen, 'Улыбка дня', x, top);
      top += 22;
    }
    print(joke, 9);
    top += 12;
    this.heading(pen, 'Нам пишут', x, top);
    top += 22;
    print(`«${letter[0]}»`, 9);
    write(pen, letter[1], x + width, top, SOFT_INK, { align: 'right' });
    top += 24;
    // The weather is printed only if room is left. Without a review the fullest texts end at 22 +
    // 108 + 12 + 22 + 108 + 24 = 296 and it fits; with a full review the sum is 466 and it is left
    // out.
    if (top > y + 300) return;
    this.heading(pen, 'Погода', x, top);
    top += 22;
    print(weather, 4);
  }
}

// The town from above.

const PERSON_REACH = 7;

/**
 * Draws the town as a baked picture with live marks over it. `hidden` names the layers switched
 * off, and `mark` points at one person while its `until` is later than ui.time.
 */
export class MapView {
  readonly hidden = new Set<string>();
  mark: { sim: Sim; until: number } | null = null;
  private readonly ui: UI;
  private base: HTMLCanvasElement | null = null;

  constructor(ui: UI) {
    this.ui = ui;
  }

  /** One pixel for a tile; what is higher is lighter. */
  bake(): HTMLCanvasElement {
    // The picture is made at the first call and kept as long as the view lives, so later changes
    // of the ground or the lots do not reach it.
    if (this.base) return this.base;
    const { terrain, lots } = this.ui.game.world;
    const side = METRICS.town;
    // The place in this list is the paint number of a tile, so the order must follow those
    // numbers. A paint number without a row here would make the unpacking below throw.
    const colours: readonly (readonly [number, number, number])[] = [
      [120, 162, 88],
      [170, 178, 104],
      [80, 118, 66],
      [232, 214, 162],
      [150, 146, 138],
      [74, 140, 166],
      [96, 98, 106],
      [198, 192, 180],
      [214, 190, 158],
      [206, 182, 140],
      [120, 92, 66],
      [136, 178, 98],
      [168, 128, 88],
    ];
    const canvas = Object.assign(document.createElement('canvas'), { width: side, height: side });
    const pen = canvas.getContext('2d')!;
    const image = pen.createImageData(side, side);
    for (let at = 0; at < side * side; at++) {
      const [x, z] = [at % side, Math.floor(at / side)];
      // Land at height 0 gets 0.82 + 0.16 = 0.98 and at height 10 gets 1.10; from about 14 up the
      // cap of 1.15 holds. Heights are stored with their own row length, terrain.side, whereas
      // paint is read by the tile number directly.
      const k = Math.max(
        0.7,
        Math.min(
          1.15,
          0.82 + 0.012 * terrain.heights[x + z * terrain.side]! + (terrain.paint[at] === PAINT.seabed ? 0.1 : 0.16),
        ),
      );
      const [r, g, b] = colours[terrain.paint[at]!]!;
      image.data.set([Math.min(255, r * k), Math.min(255, g * k), Math.min(255, b * k), 255], at * 4);
    }
    pen.putImageData(image, 0, 0);
    for (const lot of lots) {
      const { floors } = lot.house;
      // A lot without a house keeps the colours of its ground. The others get a block set in from
      // the borders, with a lighter upper half as its roof.
      if (floors.length === 0) continue;
      pen.fillStyle = lot.kind === 'home' ? '#b06a50' : lot.kind === 'plot' ? '#a89a88' : '#5f7fa8';
      pen.fillRect(lot.x + 4, lot.z + 5, lot.w - 8, lot.d - 10);
      pen.fillStyle = 'rgba(255,255,255,0.25)';
      pen.fillRect(lot.x + 4, lot.z + 5, lot.w - 8, (lot.d - 10) / 2);
    }
    this.base = canvas;
    return canvas;
  }

  /**
   * The square that holds the map. Painting and the search for a person both take it from here, so
   * they agree as long as paint is given the size that ui.screen holds.
   */
  private layout(sw: number, sh: number): { x: number; y: number; size: number } {
    const size = Math.min(sh - 60, sw - 60, 560);
    return { x: Math.floor((sw - size) / 2), y: Math.floor((sh - size) / 2), size };
  }

  /**
   * Finds the nearest person within 7 screen pixels, not tiles, so the reach feels the same at any
   * map size. A distance of exactly 7 is too far, and of two equally near the earlier stays.
   * People indoors are passed over, and a hidden layer answers nobody.
   */
  personAt(px: number, py: number): Sim | null {
    if (this.hidden.has('people')) return null;
    const { x, y, size } = this.layout(this.ui.screen.sw, this.ui.screen.sh);
    const k = size / METRICS.town;
    let [best, least]: [Sim | null, number] = [null, PERSON_REACH];
    for (const sim of this.ui.game.world.dollhome) {
      const away = Math.hypot(x + sim.x * k - px, y + sim.z * k - py);
      if (!sim.inside && away < least) [best, least] = [sim, away];
    }
    return best;
  }

  paint(pen: Pen, sw: number, sh: number): Zones {
    const { ui } = this;
    const { world } = ui.game;
    const { x, y, size } = this.layout(sw, sh);
    const k = size / METRICS.town;
    const zones: Zones = [{ x: 0, y: 0, w: sw, h: sh, click: () => ui.toggle('') }];
    glass(pen, x - 10, y - 10, size + 20, size + 20, 'night', 12);
    // Smoothing serves the enlarged town picture only and is off again before the icons.
    pen.imageSmoothingEnabled = true;
    pen.drawImage(this.bake(), x, y, size, size);
    pen.imageSmoothingEnabled = false;
    zones.push({
      x,
      y,
      w: size,
      h: size,
      // A person comes before the lot he stands on. The pointer is taken from ui at the time of
      // the call and turned into tiles by removing the corner and dividing by k, the pixels per
      // tile.
      tip: () => {
        const person = this.personAt(ui.pointer!.x, ui.pointer!.y);
        const lot = world.ground.lotAt((ui.pointer!.x - x) / k, (ui.pointer!.y - y) / k);
        return person
          ? { title: `${person.name} ${person.surname}`, text: person.about }
          : lot
            ? { title: lot.name, text: lot.about, keys: 'Щелчок: посмотреть. Правая: пойти туда' }
            : null;
      },
      click: (button) => {
        const [tx, tz] = [(ui.pointer!.x - x) / k, (ui.pointer!.y - y) / k];
        const lot = world.ground.lotAt(tx, tz);
        // With button 2 on a lot the map is closed first and then the ring opens at the pointer.
        // Any other click, and button 2 beside the lots, moves the view to that point and closes
        // the map.
        if (button === 2 && lot) {
          ui.toggle('');
          ui.pie.show({ type: 'lot', lot }, ui.pointer!.x, ui.pointer!.y);
          return;
        }
        ui.sight.lookAtPoint(tx, tz);
        ui.toggle('');
      },
    });
    if (!this.hidden.has('places'))
      for (const lot of world.lots) {
        // Homes and plots have no icon, and neither has a lot that is less than 20 pixels wide on
        // the screen, where it would cover the whole block.
        if (lot.kind === 'home' || lot.kind === 'plot' || lot.w * k < 20) continue;
        const icon = { work: 'job', school: 'book', shop: 'basket', park: 'leaf' }[lot.kind];
        centered(
          pen,
          icon,
          lot.kind === 'park' ? 'white' : 'gold',
          x + (lot.x + lot.w / 2) * k,
          y + (lot.z + lot.d / 2) * k,
        );
      }
    const home = world.family[0]?.home;
    if (home) centered(pen, 'home', 'red', x + (home.x + home.w / 2) * k, y + (home.z + home.d / 2) * k, 1);
    if (!this.hidden.has('people'))
      for (const sim of world.dollhome) {
        // Free people vanish from the map when indoors, while the others keep their dot, drawn
        // green instead of white. The dark square of 5 beneath the one of 3 gives each dot its
        // rim.
        if (sim.inside && sim.free) continue;
        pen.fillStyle = '#101a34';
        pen.fillRect(Math.round(x + sim.x * k) - 2, Math.round(y + sim.z * k) - 2, 5, 5);
        pen.fillStyle = sim.free ? '#ffffff' : '#5cdc50';
        pen.fillRect(Math.round(x + sim.x * k) - 1, Math.round(y + sim.z * k) - 1, 3, 3);
      }
    if (owns(ui.shown, 'sharpEye'))
      for (const spot of shown(world)) {
        pen.fillStyle = '#fff6b0';
        pen.fillRect(Math.round(x + spot.x * k) - 1, Math.round(y + spot.z * k) - 1, 3, 3);
      }
    const { camera } = ui;
    if (this.mark && this.mark.until > ui.time) {
      const { sim } = this.mark;
      // A person indoors is marked at the door of the building, where one can look for him.
      const [px, pz] = sim.inside ? sim.inside.doorOut : [sim.x, sim.z];
      pen.strokeStyle = '#ff5a3c';
      pen.lineWidth = 3;
      pen.beginPath();
      // The ring swells between 6 and 12 pixels with ui.time. An end angle of 7 is more than a
      // full turn of about 6.28, so the circle closes.
      pen.arc(x + px * k, y + pz * k, 9 + 3 * Math.sin(6 * ui.time), 0, 7);
      pen.stroke();
      write(pen, sim.name, x + px * k, y + pz * k - 24, '#ffffff', {
        face: 'bold',
        align: 'center',
        shadow: '#0a1a3c',
      });
    }
    pen.strokeStyle = '#ffffff';
    pen.lineWidth = 1;
    // A frame of fixed size, 25 by 19, centred on the camera; it shows the place and not how much
    // is in view.
    pen.strokeRect(Math.round(x + camera.x * k) - 12.5, Math.round(y + camera.z * k) - 9.5, 25, 19);
    // These two lie on the lower left corner of the map, so their zones are added after the one of
    // the map.
    (['people', 'places'] as const).forEach((layer, at) => {
      const zone: Zone = {
        x: x + at * 84,
        y: y + size - 24,
        w: 80,
        h: 20,
        click: () => (this.hidden.has(layer) ? this.hidden.delete(layer) : this.hidden.add(layer)),
      };
      zones.push(zone);
      plate(pen, zone.x, zone.y, 80, 20, this.hidden.has(layer) ? 'off' : 'on', 6);
      write(pen, layer === 'people' ? 'Люди' : 'Места', zone.x + 40, zone.y + 7, '#ffffff', {
        face: 'bold',
        align: 'center',
      });
    });
    // Returned without laidAside, because the other button has its own meaning on the map.
    return zones;
  }
}

// What somebody has learnt and found.

export class JournalView {
  tab: 'skills' | 'collections' = 'skills';
  skill = 'cooking';
  set = 'shells';
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
  }

  paint(pen: Pen, sw: number, sh: number): Zones {
    const { ui } = this;
    const sim = ui.selected!;
    const [w, h] = [540, 390];
    // At least 30 from the top, because the tabs stick out 22 pixels above the panel.
    const [x, y] = [Math.floor((sw - w) / 2), Math.max(30, Math.floor((sh - 134 - h) / 2))];
    const zones: Zones = [
      { x: 0, y: 0, w: sw, h: sh, click: () => ui.toggle('') },
      { x, y, w, h },
    ];
    (['skills', 'collections'] as const).forEach((tab, at) => {
      const zone: Zone = {
        x: x + 14 + at * 116,
        y: y - 22,
        w: 112,
        h: 26,
        click: () => {
          this.tab = tab;
          ui.sound.play('tick');
        },
      };
      zones.push(zone);
      // The plate is 30 high and starts 22 above the panel, which is painted later over its last 8
      // pixels, so the tab seems to grow out of it.
      plate(pen, zone.x, zone.y, 112, 30, this.tab === tab ? 'on' : 'normal', 8);
      write(pen, tab === 'skills' ? 'Навыки' : 'Находки', zone.x + 56, zone.y + 9, '#ffffff', {
        face: 'bold',
        align: 'center',
        shadow: '#12306e',
      });
    });
    glass(pen, x, y, w, h, 'pale', 10);
    const close: Zone = { x: x + w - 28, y: y + 8, w: 20, h: 20, click: () => ui.toggle('') };
    zones.push(close);
    centered(pen, 'close', isIn(close, ui.pointer) ? 'red' : 'blue', x + w - 18, y + 18);
    // Brings both tables to one shape so that a single loop draws the list; sets carry no icon of
    // their own here and share the basket.
    const list =
      this.tab === 'skills'
        ? Object.values(SKILLS).map(({ id, name, icon }) => ({ id, name, icon }))
        : Object.values(SETS).map(({ id, name }) => ({ id, name, icon: 'basket' }));
    const chosen = this.tab === 'skills' ? this.skill : this.set;
    list.forEach(({ id, name, icon }, at) => {
      const zone: Zone = {
        x: x + 12,
        y: y + 12 + at * 30,
        w: 150,
        h: 27,
        click: () => {
          if (this.tab === 'skills') this.skill = id;
          else this.set = id;
          ui.sound.play('tick');
        },
      };
      zones.push(zone);
      plate(pen, zone.x, zone.y, 150, 27, chosen === id ? 'on' : isIn(zone, ui.pointer) ? 'hover' : 'normal', 7);
      centered(pen, icon, 'white', zone.x + 15, zone.y + 13);
      write(pen, fit(name, 104, 'bold'), zone.x + 28, zone.y + 10, '#ffffff', { face: 'bold', shadow: '#12306e' });
      if (this.tab === 'skills')
        write(pen, String(level(sim, id)), zone.x + 141, zone.y + 10, '#fff3b0', { face: 'bold', align: 'center' });
    });
    if (this.tab === 'skills') this.skillPage(pen, sim, x + 176, y + 16, w - 192);
    else this.setPage(pen, sim, x + 176, y + 16, w - 192);
    return laidAside(ui, zones);
  }

  private skillPage(pen: Pen, sim: Sim, x: number, y: number, width: number): void {
    const { name, text } = SKILLS[this.skill]!;
    const now = level(sim, this.skill);
    const xp = sim.skill?.xp[this.skill] ?? 0;
    write(pen, `${name}, уровень ${now}`, x, y, INK, { face: 'bold' });
    let top = y + 18;
    for (const line of wrap(text, width)) {
      write(pen, line, x, top, '#3c4c78');
      top += 13;
    }
    const [from, to] = [LEVEL_XP[now]!, LEVEL_XP[Math.min(TOP, now + 1)]!];
    // Shows the way from this level to the next: xp halfway between the two thresholds fills half.
    // At the top both thresholds are the same entry, so the bar is set full instead of dividing by
    // zero.
    bar(pen, x, top + 4, width, 12, now >= TOP ? 1 : (xp - from) / (to - from), '#4cc8e8');
    top += 30;
    if (this.skill === 'logic') {
      write(pen, `Шахматный разряд: ${chessRank(sim)}`, x, top, INK);
      top += 20;
    }
    write(pen, 'Вызовы', x, top, '#8a2c1c', { face: 'bold' });
    top += 18;
    for (const row of SKILL_CHALLENGES.filter(({ skill }) => skill === this.skill)) {
      const isDone = sim.skill?.done.includes(row.id) ?? false;
      centered(pen, 'star', isDone ? 'gold' : 'gray', x + 8, top + 8);
      write(pen, row.name, x + 22, top, INK, { face: 'bold' });
      write(
        pen,
        `${row.perk} ${Math.floor(Math.min(row.n, statOf(sim, row.stat)))} из ${row.n}`,
        x + 22,
        top + 12,
        isDone ? '#2a7a34' : '#3c4c78',
      );
      top += 32;
    }
  }

  private setPage(pen: Pen, sim: Sim, x: number, y: number, width: number): void {
    const finds = Object.values(FINDS).filter(({ set }) => set === this.set);
    const deeds = sim.wish?.memo.deeds ?? {};
    // Counts kinds and not pieces: a find picked up three times adds one here and shows its 3 in
    // its own row. Someone without any record has found nothing.
    const count = finds.filter(({ id }) => deeds[`find_${id}`]).length;
    write(pen, `${SETS[this.set]!.name}: ${count} из ${finds.length}`, x, y, INK, { face: 'bold' });
    finds.forEach(({ id, name, value }, at) => {
      const times = deeds[`find_${id}`] ?? 0;
      const top = y + 24 + at * 36;
      glass(pen, x, top, width, 32, times ? 'white' : 'well', 7);
      centered(pen, times ? 'basket' : 'question', times ? 'blue' : 'gray', x + 17, top + 16);
      // Until the first find its name and value stay hidden, so the row tells only that something
      // is missing.
      write(pen, times ? name : 'Ещё не найдено', x + 34, top + 7, times ? INK : SOFT, { face: 'bold' });
      write(pen, times ? `§${value}, найдено раз: ${times}` : 'Лежит где-то и не скучает', x + 34, top + 19, '#3c4c78');
    });
  }
}
