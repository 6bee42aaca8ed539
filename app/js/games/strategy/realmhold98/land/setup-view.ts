/*
 * Shows the screen where a scenario is chosen from a list and its seats are filled before a game
 * begins. Whatever route a choice takes, `pick` replaces document, seats, goals and preview
 * together, so they belong to the same record. Map files and the player's own maps arrive later
 * than the screen, which is why the document may be `null` for a while. Drawing registers the
 * clickable regions afresh, and their actions change the fields that the next drawing reads.
 * `start` turns the seats into a new game.
 */
import { paintNight } from '../front/night.ts';
import { mapStore } from '../front/slots.ts';
import type { UI } from '../front/ui.ts';
import { drawTip, Regions, type View } from '../front/views.ts';
import { docOf, LIST, loadFiles, play, type Scenario } from '../maps/list.ts';
import { goalText } from '../rules/goals.ts';
import * as MapFile from '../rules/map-file.ts';
import { rng } from '../rules/realm.ts';
import type { GameState, MapDocument } from '../rules/types.ts';
import { wrap } from '../view/font.ts';
import { INK, type Surface } from '../view/surface.ts';
import { allAllied, drawDifficulty, drawSlots, type PlayerSlot, settled, usualFaction, warn } from './slots.ts';
import { minimap } from './sprites.ts';

const sizes = ['все', '36', '48', '72', '96', '128'] as const;
const rows = 12;

/** A picture of a level as nobody sees it in the game: whole. */
export function previewOf(doc: MapDocument, level = 0): HTMLCanvasElement {
  const { map, players } = doc;
  // The picture needs seats only for their colours, so stand-alone ones are built with the seat
  // number as colour. The viewer is -1, which is nobody's seat, and a mask full of ones uncovers
  // every cell.
  const seats = players.map((_, id) => ({ id, color: id, seen: [] })) as unknown as GameState['players'];
  return minimap({ map, players: seats, heroes: [] }, level, -1, new Uint8Array(map.w * map.h).fill(1));
}

function readable(text: string): MapDocument | null {
  try {
    return MapFile.read(text);
  } catch {
    return null; // The others can still be played.
  }
}

/** Chooses a scenario, and who plays it. */
export class SetupView implements View {
  readonly theme = 'title';
  readonly ui: UI;
  readonly parent: View;
  readonly regions = new Regions();
  size: (typeof sizes)[number] = 'все';
  /**
   * Index of the first visible row in the filtered list; `drawList` keeps it in range.
   */
  top = 0;
  own: Scenario[] = [];
  rec: Scenario;
  doc: MapDocument | null = null;
  /**
   * True when the map itself puts at least two seats in one team; the players cannot change
   * alliances then.
   */
  fixedTeams = false;
  slots: PlayerSlot[] = [];
  preview: HTMLCanvasElement | null = null;
  goals: string[] = [];
  difficulty = 'normal';
  /**
   * Drawn once for the screen, so changing maps or seats keeps the same number.
   */
  seed = Math.floor(Math.random() * 1e9);
  private readonly mouse = { x: 0, y: 0 };
  readonly help = ['Слева карты, справа те, кто за них сядет.', 'Стрелки выбирают карту, Enter начинает.'];

  constructor(ui: UI, parent: View, first: Scenario = LIST[0]!) {
    this.ui = ui;
    this.parent = parent;
    this.rec = first;
    this.pick(first);
    this.regions.hot = 'start';
    void loadFiles().then(() => {
      // Uses `this.rec` and not `first`, because another map may have been chosen during loading.
      // Records with `make` are picked again even if they already have a document.
      if (!this.doc || this.rec.make) this.pick(this.rec);
    });
    void this.readOwn();
  }

  /** The player's own maps; without a store there are none. */
  private async readOwn(): Promise<void> {
    try {
      const store = mapStore();
      const entries = await store.all();
      store.close();
      this.own = entries.map(({ id, name, about, w, players, text }) => {
        // A map that cannot be read stays in the list without a document. It cannot be started,
        // but it can still be selected and deleted.
        const doc = readable(text);
        return {
          id,
          name,
          about: doc ? about || 'Ваша карта.' : 'Эту карту больше не прочесть.',
          w,
          players,
          ...(doc && { doc }),
        };
      });
    } catch {
      this.own = [];
    }
  }

  private async forget(map: Scenario): Promise<void> {
    if (!(await this.ui.ask(`Удалить карту «${map.name}» навсегда?`))) return;
    const store = mapStore();
    await store.del(map.id);
    store.close();
    // Removes the entry by identity, and only after the store has deleted it. The size filter may
    // leave nothing to show, in which case the first built-in map is chosen.
    this.own = this.own.filter((one) => one !== map);
    this.choose(this.listed[0] ?? LIST[0]!);
  }

  get count(): number {
    return this.listed.length;
  }
  private get listed(): Scenario[] {
    return [...LIST, ...this.own].filter(({ w }) => this.size === 'все' || String(w) === this.size);
  }

  pick(record: Scenario): void {
    this.rec = record;
    const doc = docOf(record);
    this.doc = doc;
    // Everything that belonged to the former map is cleared before the early return, so a record
    // still without a document shows no old seats or goals.
    this.preview = null;
    this.goals = [];
    this.slots = [];
    if (!doc) return;
    // The first seat not reserved for the computer goes to a person. In a `hotseat` record the
    // other unreserved seats do too.
    const firstOpen = doc.players.findIndex(({ who }) => who !== 'ai');
    // Teams 0, 0, 1 make a set of two for three players, so the alliances are fixed. Teams 0, 1, 2
    // make three, so everybody starts without one.
    this.fixedTeams = new Set(doc.players.map(({ team }) => team)).size < doc.players.length;
    this.slots = doc.players.map(({ who, team, factions }, at) => ({
      who: at === firstOpen || (record.hotseat && who !== 'ai') ? 'human' : 'ai',
      faction: record.make ? usualFaction(at) : (factions[0] ?? usualFaction(at)),
      hid: null,
      team: this.fixedTeams ? team : null,
    }));
    this.preview = previewOf(doc);
    this.goals = goalText(doc.map, doc.goals);
  }

  start(): void {
    const { doc, slots, seed, difficulty, ui } = this;
    // Refuses a land that is not loaded, and seats that would have nobody to fight.
    if (!doc || allAllied(slots)) {
      ui.sfx('refuse');
      return;
    }
    // The chance comes from the seed, so the same seed and seats settle the random peoples alike.
    // Closed seats pass through as well, which keeps the positions in `factions` equal to those in
    // `slots`.
    const random = rng(seed);
    const factions = slots.map(({ faction }) => settled(faction, random));
    ui.startGame(
      play(doc, {
        seed,
        difficulty,
        slots: slots.map(({ who, hid, team }, at) =>
          who === 'none' ? null : { human: who === 'human', hid, team, faction: factions[at]! },
        ),
      }),
    );
  }

  draw(g: Surface): void {
    const { regions, rec, doc, slots, ui } = this;
    regions.clear();
    paintNight(g.ctx);
    g.text('Новая игра', 400, 26, { serif: true, size: 28, align: 'center', color: INK.gold });
    g.panel(14, 50, 286, 536);
    sizes.forEach((size, at) => {
      regions.button(
        g,
        `size-${size}`,
        size,
        [24 + at * 45, 62, 42, 22],
        () => {
          this.size = size;
          this.top = 0;
        },
        { on: size === this.size },
      );
    });
    this.drawList(g);
    g.panel(310, 50, 476, 536);
    g.text(rec.name, 326, 74, { serif: true, size: 20, color: INK.gold });
    wrap('text', rec.about, 296)
      .slice(0, 5)
      .forEach((line, at) => {
        g.text(line, 326, 100 + at * 16);
      });
    if (this.own.includes(rec))
      regions.button(g, 'forget', 'Удалить карту', [326, 540, 124, 30], () => void this.forget(rec));
    else if (!doc) g.text('Карта ещё разворачивается…', 326, 210, { color: INK.quiet });
    if (this.preview) {
      // The longer side becomes 140 and the shape is kept: a picture of 72 by 36 is drawn at 140
      // by 70 inside the frame of 144.
      const scale = 140 / Math.max(this.preview.width, this.preview.height);
      g.ctx.fillStyle = '#6a5430';
      g.ctx.fillRect(632, 62, 144, 144);
      g.ctx.drawImage(this.preview, 634, 64, this.preview.width * scale, this.preview.height * scale);
    }
    this.goals.slice(0, 3).forEach((line, at) => {
      g.text(line, 326, 190 + at * 15, { size: 10, color: line.startsWith('Победа') ? INK.good : INK.news });
    });
    drawSlots(
      g,
      regions,
      slots,
      {
        // The rules read the map's own seats, so a place kept for the computer cannot be taken by
        // a person whatever the slot says now.
        mayBeHuman: (at) => doc?.players[at]?.who !== 'ai',
        fixedTeams: this.fixedTeams,
        factions: (at) => doc?.players[at]?.factions ?? [],
        hero: (at) => doc?.heroes.find(({ owner }) => owner === at)?.hid ?? null,
        changed: () => ui.sfx('click', 0.6),
      },
      [326, 244, 27],
    );
    drawDifficulty(
      g,
      regions,
      this.difficulty,
      (id) => {
        this.difficulty = id;
      },
      [314, 490],
    );
    // `allAllied` is true for an empty list, so without the length test the warning would appear
    // while a map is still loading.
    const isBad = slots.length > 0 && allAllied(slots);
    if (isBad) warn(g, 326, 528);
    regions.button(g, 'back', 'Назад', [460, 540, 150, 30], () => void this.back());
    regions.button(g, 'start', 'Начать', [622, 540, 150, 30], () => this.start(), { off: !doc || isBad });
    // The tip is drawn last so that it lies over the buttons it explains.
    drawTip(g, regions.at(this.mouse.x, this.mouse.y)?.info?.() ?? [], this.mouse.x, this.mouse.y);
  }

  private drawList(g: Surface): void {
    const { regions, listed, rec } = this;
    // Brings back a `top` that the arrows or a new filter pushed too far. With 20 maps it ends at
    // 8; with fewer than 12 the upper bound is negative and 0 wins.
    this.top = Math.max(0, Math.min(this.top, listed.length - rows));
    listed.slice(this.top, this.top + rows).forEach((one, at) => {
      const y = 92 + at * 37;
      const id = `map-${one.id}`;
      if (one === rec || regions.hot === id) {
        g.ctx.fillStyle = one === rec ? 'rgba(168,132,60,0.35)' : 'rgba(140,120,200,0.25)';
        g.ctx.fillRect(22, y, 270, 35);
      }
      g.text(one.name, 30, y + 11, { bold: true, color: one === rec ? '#fff4c8' : INK.text });
      g.text(`${one.w} × ${one.w}, игроков: ${one.players}${one.hotseat ? ', за одним столом' : ''}`, 30, y + 26, {
        size: 10,
        color: INK.quiet,
      });
      regions.add({ id, x: 22, y, w: 270, h: 35, act: () => this.choose(one) });
    });
    if (listed.length === 0) g.text('Таких карт пока нет', 157, 200, { align: 'center', color: INK.quiet });
    if (listed.length <= rows) return;
    regions.button(g, 'up', '↑', [24, 548, 128, 26], () => void (this.top -= 4), { off: this.top === 0 });
    regions.button(g, 'down', '↓', [158, 548, 128, 26], () => void (this.top += 4), {
      off: this.top >= listed.length - rows,
    });
  }
  private choose(one: Scenario): void {
    this.ui.sfx('page');
    this.pick(one);
    this.regions.hot = 'start';
  }

  pointer(type: 'down' | 'up' | 'move', x: number, y: number, button: number): void {
    Object.assign(this.mouse, { x, y });
    this.regions.pointer(this.ui.gfx, type, x, y, button);
    // Leaving all regions with the mouse puts the highlight back on the start button, so the
    // keyboard has somewhere to begin.
    this.regions.hot ??= 'start';
  }
  key(code: string): void {
    const step = { ArrowDown: 1, ArrowUp: -1 }[code];
    if (!step) {
      this.regions.walk(code);
      return;
    }
    const { listed } = this;
    // A current map hidden by the filter has index -1, and both arrows then lead to row 0. An
    // empty list gives 0 as well, and the next line stops there.
    const at = Math.max(0, Math.min(listed.length - 1, listed.indexOf(this.rec) + step));
    if (!listed[at]) return;
    this.choose(listed[at]);
    if (at < this.top) this.top = at;
    // Scrolls just far enough: with `top` at 0, moving to index 12 sets it to 1, and the chosen
    // map becomes the last visible row.
    if (at >= this.top + rows) this.top = at - rows + 1;
  }
  back(): boolean {
    this.ui.show(this.parent);
    return true;
  }
}
