/*
 * Spreads one computer player's turn over many frames. The update method first gives the AI runner
 * a short time budget per call, while look notes where that player's heroes turn up within the
 * viewer's sight. When the thinking is done the sightings become a Parade, which later calls step
 * through with the camera following the rider. At its end the collected events go to the map and
 * the turn passes on. By then the state already holds the final positions, so placeOf supplies the
 * replayed ones for drawing.
 */
import { Parade, type Sighting } from '../../kit/parade.ts';
import { begin, type Runner } from '../rules/ai/turn.ts';
import * as MapData from '../rules/map-data.ts';
import type { GameEvent, Hero } from '../rules/types.ts';
import { PLAYER_COLORS, PLAYER_NAMES } from '../tables/constants.ts';
import type { Surface } from '../view/surface.ts';
import { T } from './ground.ts';
import type { MapView } from './map-view.ts';

interface Seen extends Sighting {
  l: number;
  dir: 1 | -1;
}
/**
 * Milliseconds of thinking allowed per update, so that the page keeps drawing while the AI works.
 */
const slice = 12;
/**
 * Parade steps per second of real time.
 */
const ticks = 40;

/** A computer player's turn: it thinks in slices, and what the player could see of it rides past. */
export class OthersTurn {
  private readonly map: MapView;
  private readonly pid: number;
  private readonly runner: Runner;
  private readonly events: GameEvent[] = [];
  private sightings: Seen[] = [];
  private parade: Parade<Seen> | null = null;
  private isThought = false;
  private rest = 0;
  /** Where whoever was seen has last been seen, until his ride has been shown. */
  private readonly places = new Map<number, string>();

  constructor(map: MapView, pid: number) {
    this.map = map;
    this.pid = pid;
    this.runner = begin(map.state, pid);
    this.look();
  }

  private look(): void {
    const { state, vis, level, isHotSeat } = this.map;
    // In a hot seat game nothing is recorded, so the sightings stay empty and there is no ride to
    // show.
    if (isHotSeat) return;
    for (const hero of state.heroes) {
      if (hero.owner !== this.pid || !hero.alive || hero.l !== level) continue;
      const place = `${hero.c} ${hero.r}`;
      // This runs after every slice of thought, so a hero who stands still must be skipped.
      // Otherwise he would gather several sightings and pass the filter in update as if he had
      // moved.
      if (this.places.get(hero.id) === place) continue;
      this.places.set(hero.id, place);
      if (vis[MapData.idx(state.map, hero.c, hero.r)])
        this.sightings.push({ heroId: hero.id, x: hero.c, y: hero.r, l: hero.l, dir: hero.dir });
    }
  }

  update(seconds: number): void {
    const { map } = this;
    if (this.parade) {
      // The fraction of a step is carried over. A frame of 1/60 s adds about 0.67, so the first
      // frame makes no step and the second makes one and keeps 0.33.
      for (this.rest += seconds * ticks; this.rest >= 1 && this.parade.rider; this.rest--) this.parade.step();
      const { rider } = this.parade;
      if (rider) map.eye.follow((rider.x + 0.5) * T, (rider.y + 0.5) * T);
      else this.end();
      return;
    }
    const until = performance.now() + slice;
    while (!this.isThought && performance.now() < until) {
      const { events, battle, done } = this.runner.run(0.01);
      this.events.push(...events.filter(({ t }) => t !== 'battle'));
      this.look();
      this.isThought = done;
      // A battle interrupts the thinking. The runner keeps its place, and a later update goes on
      // from there.
      if (battle) {
        map.ui.note('На вас напали!', '#ff9080');
        map.runBattle(battle);
        return;
      }
      if (map.state.over) break;
    }
    if (!this.isThought && !map.state.over) return;
    const trails = new Map<string | number, number>();
    for (const { heroId } of this.sightings) trails.set(heroId, (trails.get(heroId) ?? 0) + 1);
    // Who has not moved need not be shown.
    this.sightings = this.sightings.filter(({ heroId }) => trails.get(heroId)! > 1);
    this.parade = new Parade(this.sightings);
  }

  private end(): void {
    const { map } = this;
    map.ai = null;
    map.ver = -1;
    map.foreign(this.events);
    if (!map.state.over) map.passOn();
  }

  placeOf(hero: Hero): { c: number; r: number; dir: 1 | -1 } | null {
    const spot = this.parade?.placeOf(hero.id);
    return spot ? { c: spot.x, r: spot.y, dir: spot.dir } : null;
  }

  draw(g: Surface): void {
    const { color } = this.map.state.players[this.pid]!;
    g.panel(310, 34, 180, 26, 'tip');
    g.ctx.fillStyle = PLAYER_COLORS[color]!;
    g.ctx.fillRect(318, 42, 10, 10);
    g.text(`Ходит ${PLAYER_NAMES[color]!.toLowerCase()} игрок`, 336, 47, {});
  }
}
