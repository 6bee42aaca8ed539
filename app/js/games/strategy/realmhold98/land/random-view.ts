/*
 * Lets a person choose the settings of a random map, makes the map in the background and starts
 * the game on it. Each setting that shapes the land ends in changed, which marks the result stale;
 * update then calls generate as soon as nothing is running and no number is being typed. An answer
 * counts only if nothing changed while it was being made. start takes only a finished map that
 * fits the current settings. Regions are registered anew in each draw, and pointer and keys work
 * on those of the last one.
 */
import { Aside } from '#lib/aside.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import type { UI } from '../front/ui.ts';
import { drawTip, Regions, type View } from '../front/views.ts';
import { play } from '../maps/list.ts';
import { type Made, type MakeOptions, makeSteps, playersFor, sizesFor, TEMPLATES } from '../maps/rmg/make.ts';
import type { Strength, Water } from '../maps/rmg/record.ts';
import { INK, type Surface } from '../view/surface.ts';
import { previewOf } from './setup-view.ts';
import { allAllied, drawDifficulty, drawSlots, type PlayerSlot, usualFaction, warn } from './slots.ts';

const waters: Readonly<Record<Water, string>> = { none: 'Сухо', few: 'Речки', many: 'Вода' };
const strengths: Readonly<Record<Strength, string>> = { weak: 'Робкая', normal: 'Крепкая', strong: 'Злая' };

/**
 * The address is resolved against this module, not against the page.
 */
const start = () => new Worker(new URL('../maps/rmg/worker.ts', import.meta.url), { type: 'module' });

/** Sets up a map that nobody has seen yet. */
export class RandomView implements View {
  readonly theme = 'title';
  readonly ui: UI;
  readonly parent: View;
  readonly regions = new Regions();
  template = 'ring';
  /**
   * Side of the map; fitPlayers may change it to suit the template.
   */
  w = 48;
  levels = 1;
  water: Water = 'none';
  neutrals: Strength = 'normal';
  difficulty = 'normal';
  /**
   * From 0 to 999999999, so nine digits at most, the same limit that key keeps for typed numbers.
   */
  seed = Math.floor(Math.random() * 1e9);
  /**
   * While true, digits go into the seed and update holds generation back.
   */
  typing = false;
  slots: PlayerSlot[] = [
    { who: 'human', faction: 'league', hid: null, team: null },
    { who: 'ai', faction: 'barrows', hid: null, team: null },
  ];
  result: Made | null = null;
  preview: HTMLCanvasElement[] = [];
  level = 0;
  /**
   * True from the beginning, so the first update already makes a map.
   */
  stale = true;
  busy = false;
  /**
   * Progress of the running job as a fraction, for the bar in drawPreview.
   */
  private share = 0;
  private readonly life: Lifetime;
  private aside: Aside<MakeOptions, Made> | null = null;
  private readonly mouse = { x: 0, y: 0 };
  readonly help = ['Слева: какой быть земле. Справа: кто на ней сядет.', 'Одно и то же число даёт одну и ту же землю.'];

  constructor(ui: UI, parent: View) {
    this.ui = ui;
    this.parent = parent;
    // A child lifetime ties the background work to this view: start and back end it without ending
    // that of the whole UI.
    this.life = ui.life.child();
    this.regions.hot = 'start';
  }

  /** The preview no longer shows what was asked for. */
  changed(): void {
    // Dropping the result also switches the start button off. The old preview stays on screen
    // until a new one comes.
    this.stale = true;
    this.result = null;
  }

  /**
   * Brings size and slots back within what the template allows. The size goes first, because the
   * possible player counts depend on it.
   */
  fitPlayers(): void {
    const { min } = TEMPLATES[this.template]!;
    if (playersFor(this.template, this.w).length === 0) {
      const sides = sizesFor(this.template, min);
      if (!sides.includes(this.w)) this.w = sides[0]!;
    }
    const counts = playersFor(this.template, this.w);
    // The count is clamped between the first and last possible one: with counts 2, 3, 4 and six
    // slots it becomes 4.
    const count = Math.max(counts[0]!, Math.min(counts.at(-1)!, this.slots.length));
    while (this.slots.length < count)
      this.slots.push({ who: 'ai', faction: usualFaction(this.slots.length), hid: null, team: null });
    // Cutting the list may remove the only human, so the next line gives slot 0 to one.
    this.slots.length = count;
    if (!this.slots.some(({ who }) => who === 'human')) this.slots[0]!.who = 'human';
    this.changed();
  }

  /**
   * If the current size does not take the new count, the map changes to the first size that does.
   * When there is none, the method returns before anything has been altered.
   */
  addPlayer(step: 1 | -1): void {
    const count = this.slots.length + step;
    const { min, max } = TEMPLATES[this.template]!;
    if (count < min || count > max) return;
    if (!playersFor(this.template, this.w).includes(count)) {
      const [side] = sizesFor(this.template, count);
      if (!side) return;
      this.w = side;
    }
    if (step > 0) this.slots.push({ who: 'ai', faction: usualFaction(this.slots.length), hid: null, team: null });
    else this.slots.pop();
    // Needed after a removal too: the popped slot may have been the last human one. It also marks
    // the land stale.
    this.fitPlayers();
  }

  /** Makes the land aside, so that the picture goes on moving. */
  private async generate(): Promise<void> {
    if (this.busy) return;
    this.busy = true;
    // Cleared before the wait, so that a change during the work sets it again and can be told
    // apart afterwards.
    this.stale = false;
    this.share = 0;
    // Made on the first request and used again for later ones.
    this.aside ??= new Aside<MakeOptions, Made>({ start, alone: (order) => makeSteps(order) }, this.life);
    // Copied out before the wait, so one order has settings of one moment. Of the slots only the
    // factions go in; who plays, hero and team matter first in start.
    const { template, w, levels, water, neutrals, seed, slots } = this;
    const order: MakeOptions = {
      template,
      w,
      levels,
      water,
      neutrals,
      seed,
      seats: slots.map(({ faction }) => ({ faction })),
    };
    try {
      const made = await this.aside.ask(order, (share) => {
        this.share = share;
      });
      // A late answer to old settings is thrown away, and the next update asks again.
      if (!this.stale) {
        this.result = made;
        // A result without a doc gives no levels: the preview becomes empty and level 0, while the
        // result stays for its log of reasons.
        const count = made.doc?.map.levels ?? 0;
        this.preview = Array.from({ length: count }, (_, level) => previewOf(made.doc!, level));
        this.level = Math.min(this.level, Math.max(0, count - 1));
      }
    } finally {
      // Lifted also when the request fails, or else the first line of generate would turn away
      // every later attempt.
      this.busy = false;
    }
  }

  start(): void {
    // The factions come from the result, not from the slots, and are matched by position. An empty
    // seat therefore stays in the list as null, so that those after it keep their index.
    const { result, slots, seed, difficulty, ui } = this;
    if (this.busy || this.stale || !result?.doc || allAllied(slots)) {
      ui.sfx('refuse');
      return;
    }
    // The view's background work ends before the game takes over.
    this.life.end();
    ui.startGame(
      play(result.doc, {
        seed,
        difficulty,
        slots: slots.map(({ who, hid, team }, at) =>
          who === 'none' ? null : { human: who === 'human', hid, team, faction: result.factions[at]! },
        ),
      }),
    );
  }

  update(): void {
    // Called again and again; busy keeps it to one job at a time, and typing spares a new map for
    // each digit.
    if (this.stale && !this.busy && !this.typing) void this.generate();
  }

  draw(g: Surface): void {
    const { regions, ui, slots } = this;
    // Each draw registers its buttons again, so old ones must go first.
    regions.clear();
    g.ctx.fillStyle = '#0a1028';
    g.ctx.fillRect(0, 0, 800, 600);
    g.text('Случайная карта', 400, 22, { serif: true, align: 'center', color: INK.gold });
    this.drawSettings(g);
    g.panel(270, 40, 520, 510);
    this.drawPreview(g);
    drawSlots(
      g,
      regions,
      slots,
      {
        mayBeHuman: () => true,
        changed: () => {
          ui.sfx('click', 0.6);
          this.changed();
        },
      },
      [284, 236, 27],
    );
    drawDifficulty(
      g,
      regions,
      this.difficulty,
      (id) => {
        // Difficulty does not shape the land, so the map is not marked stale.
        this.difficulty = id;
      },
      [284, 462],
    );
    const isBad = allAllied(slots);
    if (isBad) warn(g, 284, 516);
    regions.button(g, 'back', 'Назад', [460, 500, 150, 30], () => void this.back());
    regions.button(g, 'start', 'Начать', [620, 500, 150, 30], () => this.start(), {
      off: this.busy || isBad || !this.result?.doc,
    });
    // Comes last, to lie over the panels and to find the regions of this draw.
    drawTip(g, regions.at(this.mouse.x, this.mouse.y)?.info?.() ?? [], this.mouse.x, this.mouse.y);
  }

  private drawSettings(g: Surface): void {
    const { regions } = this;
    g.panel(10, 40, 250, 510);
    const row = (title: string, y: number) => g.text(title, 24, y, { bold: true, color: INK.gold });
    // Wraps a setting's action: first the new value, then the sound, then fitPlayers, which checks
    // the value and marks the land stale.
    const pick = (act: () => void) => () => {
      act();
      this.ui.sfx('click', 0.6);
      this.fitPlayers();
    };
    row('Какая земля', 58);
    Object.entries(TEMPLATES).forEach(([id, { name, about }], at) => {
      // Two columns, filled row by row: the third template, at 2, lands at x 22 and y 98.
      regions.button(
        g,
        `template-${id}`,
        name,
        [22 + (at % 2) * 114, 70 + Math.floor(at / 2) * 28, 110, 25],
        pick(() => {
          this.template = id;
        }),
        { on: id === this.template, info: () => [name, about] },
      );
    });
    row('Размер', 172);
    [48, 72, 96, 128].forEach((side, at) => {
      regions.button(
        g,
        `side-${side}`,
        String(side),
        [22 + at * 57, 184, 53, 25],
        pick(() => {
          this.w = side;
        }),
        { on: side === this.w, off: playersFor(this.template, side).length === 0 },
      );
    });
    row('Этажи', 230);
    for (const levels of [1, 2])
      regions.button(
        g,
        `levels-${levels}`,
        levels === 1 ? 'Только верх' : 'И подземелье',
        [22 + (levels - 1) * 114, 242, 110, 25],
        pick(() => {
          this.levels = levels;
        }),
        { on: levels === this.levels || this.template === 'under' },
      );
    row('Вода между соседями', 288);
    (Object.keys(waters) as Water[]).forEach((id, at) => {
      regions.button(
        g,
        `water-${id}`,
        waters[id],
        [22 + at * 76, 300, 72, 25],
        pick(() => {
          this.water = id;
        }),
        { on: id === this.water },
      );
    });
    row('Стража', 346);
    (Object.keys(strengths) as Strength[]).forEach((id, at) => {
      regions.button(
        g,
        `guards-${id}`,
        strengths[id],
        [22 + at * 76, 358, 72, 25],
        pick(() => {
          this.neutrals = id;
        }),
        { on: id === this.neutrals },
      );
    });
    row('Игроки', 404);
    regions.button(g, 'fewer', '−', [22, 416, 40, 25], () => this.addPlayer(-1));
    g.text(this.slots.length, 92, 428, { align: 'center', serif: true });
    regions.button(g, 'more', '+', [122, 416, 40, 25], () => this.addPlayer(1));
    row('Число земли', 462);
    const text = this.typing ? `${this.seed}_` : String(this.seed);
    // Switching typing on or off goes without pick, since the number itself has not changed yet.
    regions.button(
      g,
      'seed',
      text,
      [22, 474, 130, 25],
      () => {
        this.typing = !this.typing;
      },
      { on: this.typing, info: () => ['Щёлкните и наберите своё', 'Enter заканчивает'] },
    );
    regions.button(
      g,
      'dice',
      'Другое',
      [158, 474, 88, 25],
      pick(() => {
        this.seed = Math.floor(Math.random() * 1e9);
      }),
    );
  }

  private drawPreview(g: Surface): void {
    const { ctx } = g;
    const { preview, level, result } = this;
    ctx.fillStyle = '#6a5430';
    ctx.fillRect(283, 52, 176, 176);
    ctx.fillStyle = '#05060c';
    ctx.fillRect(284, 53, 174, 174);
    const picture = preview[level];
    if (picture) ctx.drawImage(picture, 284, 53, 174, 174);
    const { name, about } = TEMPLATES[this.template]!;
    g.text(name, 474, 66, { serif: true, color: INK.gold });
    g.text(about, 474, 88, { size: 10 });
    if (this.busy) {
      g.text('Земля ещё не остыла…', 474, 116, { color: INK.quiet });
      ctx.fillStyle = '#c89c48';
      // The full bar is 280 wide, so half the work shows 140.
      ctx.fillRect(474, 128, 280 * this.share, 4);
    } else if (result && !result.doc) {
      g.text('Такая земля не сложилась:', 474, 112, { color: INK.bad });
      // Several attempts may fail for the same reason; each is named once, and four at most.
      const reasons = [...new Set(result.log.map(({ why }) => why))];
      reasons.slice(0, 4).forEach((why, at) => {
        g.text(why, 474, 130 + at * 14, { size: 10, color: INK.news });
      });
    } else if (result) g.text(`Готово с попытки ${result.tries}.`, 474, 112, { color: INK.good });
    if (preview.length > 1)
      this.regions.button(g, 'level', level ? 'Показать верх' : 'Показать низ', [474, 196, 130, 25], () => {
        this.level = (level + 1) % preview.length;
      });
  }

  pointer(type: 'down' | 'up' | 'move', x: number, y: number, button: number): void {
    // Kept because draw, not pointer, shows the tip.
    Object.assign(this.mouse, { x, y });
    this.regions.pointer(this.ui.gfx, type, x, y, button);
    // With nothing under the mouse the highlight goes back to the start button.
    this.regions.hot ??= 'start';
  }
  key(code: string): void {
    if (!this.typing) {
      if (code === 'Enter') this.start();
      else this.regions.walk(code);
      return;
    }
    const digit = /^(?:Digit|Numpad)(\d)$/.exec(code)?.[1];
    if (digit !== undefined) {
      // A zero is replaced, so no leading zero arises: 0 and 7 give 7, 42 and 7 give 427.
      const text = this.seed === 0 ? digit : `${this.seed}${digit}`;
      // A tenth digit is ignored, and the map is not made again.
      if (text.length > 9) return;
      this.seed = Number(text);
    } else if (code === 'Backspace') this.seed = Math.floor(this.seed / 10);
    else if (code === 'Enter') this.typing = false;
    else return;
    // Enter arrives here as well; with typing now off, the next update makes the map.
    this.changed();
  }
  /**
   * While a number is being typed, the first call only ends the typing; the next one leaves the
   * view.
   */
  back(): boolean {
    if (this.typing) this.typing = false;
    else {
      this.life.end();
      this.ui.show(this.parent);
    }
    return true;
  }
}
