/*
 * Draws the moving picture behind the menu and makes the small pictures its screens use. Each
 * frame first does a slice of hidden work on the shared canvas, a portrait or part of an arena
 * build, and only then clears it and draws the flight and the people. Finished arena shots go to
 * storage and come back in the constructor, whereas portraits last as long as the object.
 */
import { hashText } from '#lib/hash-text.ts';
import { make } from '#lib/make.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { ARENAS, MAPS, type MapId } from '../arenas/arenas.ts';
import type { Team } from '../rules/records.ts';
import { BOTS, type BotKey, botKeys } from '../texts/cast.ts';
import { flightAt } from './flight.ts';
import type { Menu } from './menu.ts';
import type { UI } from './ui.ts';

const shotsKey = 'orvane_voltgrave3_shots';
const oldShotsKey = 'vlta_shots_v1';
const shotSize = [192, 120] as const;
const backdropMs = 8;

/** What is seen behind the menu and in its holes, and the photographs of arenas and faces that its screens show. */
export class Backdrop {
  readonly shots = new Map<MapId, string>();
  readonly portraits = new Map<BotKey, string>();
  time = 0;
  private readonly menu: Menu;
  private readonly ui: UI;
  private job: { map: MapId; steps: Iterator<number> } | undefined;
  private arena: MapId | undefined;
  private restAt = 0;

  constructor(menu: Menu) {
    this.menu = menu;
    this.ui = menu.ui;
    localStorage.removeItem(oldShotsKey);
    // Object() turns a stored null or number into something that can be indexed, and the check
    // below lets only image data through.
    const stored = readStored(shotsKey, {} as Record<string, string>, (_, kept) => Object(kept));
    for (const { map } of ARENAS) {
      const shot = stored[this.shotKey(map)];
      if (typeof shot === 'string' && shot.startsWith('data:image/')) this.shots.set(map, shot);
    }
  }

  frame(seconds: number): void {
    const { ui, menu } = this;
    const { renderer, scene } = ui;
    const before = Math.floor(this.time / 9);
    this.time += seconds;
    if (!renderer || !scene || ui.mode === 'paused') return;
    // The person changes when time passes a multiple of 9 seconds, hence the comparison with the
    // count from before the addition.
    if (menu.cur === 'main' && Math.floor(this.time / 9) !== before) this.changePerson();
    this.makePortraits();
    this.makeShots(seconds);
    const { view } = ui.stage;
    // This has to come after the portraits and shots, which leave their own drawings on the same
    // canvas.
    renderer.clear([0.07, 0.03, 0.03]);
    const { world } = renderer;
    if (world && this.arena) {
      const look = flightAt(this.arena, this.time * 0.55);
      const camera = renderer.camera({ w: view.width, h: view.height, fov: 90, ...look });
      renderer.drawWorld(camera, look.pos, [], this.time);
    }
    this.drawPeople();
  }

  private changePerson(): void {
    const { el, screens } = this.menu;
    const hole = el.querySelector<HTMLElement>('[data-person]');
    const text = el.querySelector('.vlt-mdesc');
    const model = botKeys[Math.floor(this.time / 9) % botKeys.length]!;
    if (hole) hole.dataset.person = model;
    if (text) text.innerHTML = screens.describe(model);
  }

  private drawPeople(): void {
    const { stage, scene } = this.ui;
    // Canvas pixels for one unit of the stage's width; the fallback to 1 avoids a division by
    // zero.
    const k = stage.view.width / (stage.width || 1);
    const frame = stage.element.getBoundingClientRect();
    const zoom = frame.width / (stage.width || 1) || 1; // The whole machine may be shown larger.
    for (const [at, hole] of this.menu.el.querySelectorAll<HTMLElement>('[data-person]').entries()) {
      const box = hole.getBoundingClientRect();
      // From screen to stage to canvas: with zoom 1.5 and k = 2, a hole 150 from the left edge
      // starts at 150 / 1.5 * 2 = 200.
      const [x, y, w, h] = [box.left - frame.left, box.top - frame.top, box.width, box.height].map(
        (part) => (part / zoom) * k,
      ) as [number, number, number, number];
      // A hole that is not laid out measures 0 and is skipped here too.
      if (w < 8 || h < 8) continue;
      const model = hole.dataset.person as BotKey;
      const time = this.time + at * 1.7; // They do not all wave at once.
      const turn = Math.sin(time * 0.7) * 0.7;
      scene!.drawPerson(model, BOTS[model].fav, x, y, w, h, Math.PI + turn, time, {
        gestureT: time % 9,
        team: (hole.dataset.team || undefined) as Team | undefined,
      });
    }
  }

  /** The small pictures of all faces, one in each frame. */
  private makePortraits(): void {
    const bot = botKeys.find((one) => !this.portraits.has(one));
    if (!bot) return;
    const { stage, scene, renderer } = this.ui;
    const size = Math.min(96, stage.view.width, stage.view.height);
    renderer!.clear([0.2, 0.11, 0.08]);
    scene!.drawHead(bot, 0, 0, size, size, Math.PI - 0.35);
    // The copy must be taken now, since the same frame goes on to clear the canvas.
    this.portraits.set(bot, this.snap([0, 0, size, size], 64, 64));
    // One redraw after the last face is enough to show them all.
    if (this.portraits.size === botKeys.length && this.menu.cur !== 'main') this.menu.redraw();
  }

  private snap(from: readonly [number, number, number, number], w: number, h: number): string {
    const canvas = make('canvas');
    Object.assign(canvas, { width: w, height: h });
    canvas.getContext('2d')!.drawImage(this.ui.stage.view, ...from, 0, 0, w, h);
    return canvas.toDataURL('image/jpeg', 0.75);
  }

  private shotKey(map: MapId): string {
    // The key contains a hash of the build function's source text. When that text changes, the
    // stored shot is no longer found and a new one is taken.
    return `${map}:${hashText(String(MAPS[map]?.build ?? ''))}`;
  }

  /** Builds one arena after the other while somebody reads the menu; each is photographed once and kept. */
  private makeShots(seconds: number): void {
    if (this.time < this.restAt) return;
    if (!this.job) {
      // Without a backdrop the first arena is built even if its shot is already known, because its
      // world is needed; after that only arenas without a shot are built.
      const map = this.arena ? ARENAS.map((arena) => arena.map).find((one) => !this.shots.has(one)) : firstBackdrop();
      if (!map) return;
      this.job = { map, steps: this.ui.builds.prepare(map, this.ui.renderer) };
    }
    // Where frames take long anyway, more is done in each.
    const until = performance.now() + Math.max(backdropMs, seconds * 350);
    // The deadline is checked between steps, so one long step can overrun it. At 60 frames a
    // second the budget is 8 ms, at 10 it is 35 ms. An unfinished job stays in this.job and goes
    // on in the next frame.
    while (performance.now() < until) {
      if (!this.job.steps.next().done) continue;
      this.photograph(this.job.map);
      this.job = undefined;
      this.restAt = this.time + 0.25;
      return;
    }
  }

  private photograph(map: MapId): void {
    const { renderer, stage } = this.ui;
    const { world, baker } = this.ui.builds.get(map)!;
    const { width: w, height: h } = stage.view;
    if (!this.shots.has(map)) {
      renderer!.loadWorld(world, baker);
      const look = flightAt(map, 0);
      renderer!.clear();
      renderer!.drawWorld(renderer!.camera({ w, h, ...look }), look.pos, [], 1);
      // The largest centred cut of 8 to 5: a canvas of 1000 by 500 gives 800 by 500, starting at x
      // = 100.
      const wide = Math.min(w, (h * shotSize[0]) / shotSize[1]);
      const high = (wide * shotSize[1]) / shotSize[0];
      this.shots.set(map, this.snap([(w - wide) / 2, (h - high) / 2, wide, high], ...shotSize));
      const kept = Object.fromEntries([...this.shots].map(([one, shot]) => [this.shotKey(one), shot]));
      writeStored(shotsKey, kept); // Without room they are made anew next time.
      // Only the picture: a new page would take the button away from under a finger.
      for (const place of this.menu.el.querySelectorAll<HTMLElement>(`[data-shot="${map}"]`))
        place.style.backgroundImage = `url('${this.shots.get(map)}')`;
    }
    // The first arena finished stays the backdrop; later ones are loaded only for their picture.
    this.arena ??= map;
    const shown = this.ui.builds.get(this.arena)!;
    // Puts the backdrop's world back after a photograph, or the flight path of one arena would run
    // through another.
    if (renderer!.world !== shown.world) renderer!.loadWorld(shown.world, shown.baker);
  }

  /** After a match its arena stands behind the menu. */
  lookAt(map: MapId): void {
    // Only the name is set and no world is loaded. The renderer should already hold this arena,
    // and photograph() relies on finding its build.
    this.arena = map;
  }
}

/**
 * The day of the month picks one of three, so it stays the same all day: the 15th gives vltdm4.
 */
const firstBackdrop = (): MapId => (['vltdm4', 'vltdm6', 'vltdm1'] as const)[new Date().getDate() % 3]!;
