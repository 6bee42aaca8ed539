import * as Adventure from '../rules/adv.ts';
import { foeAt, monsterNear, type PlannedWay, path } from '../rules/ground.ts';
import * as MapData from '../rules/map-data.ts';
import type { GameEvent, Hero, MapObject } from '../rules/types.ts';
import { UNITS } from '../tables/units.ts';
import { INK } from '../view/surface.ts';
import { ExchangeView } from './exchange-view.ts';
import { T } from './ground.ts';
import type { MapView } from './map-view.ts';
import type { Ride } from './painter.ts';

const stepSeconds = 0.13;

/** The way that is planned for the chosen hero, and how he rides along it. */
export class Journey {
  plan: PlannedWay | null = null;
  moving: { stop: boolean } | null = null;
  hoverPath: { key: string; path: PlannedWay | null } | null = null;
  /** Where he was sent; he goes on tomorrow. */
  goal: { c: number; r: number } | null = null;
  ride: (Ride & { left: number; events: readonly GameEvent[] }) | null = null;
  /** Who was seen at the end of the way when the hero set out. */
  private awaited: MapObject | null = null;
  private readonly map: MapView;

  constructor(map: MapView) {
    this.map = map;
  }

  /** Goes on with a ride that has begun; false when nobody rides. */
  update(seconds: number): boolean {
    if (this.ride) this.rideOn(seconds);
    else if (this.moving) this.stepOn();
    else return false;
    return true;
  }

  /** The way to a cell, as far as this player may know; nobody is betrayed whom he cannot see. */
  aim(c: number, r: number): PlannedWay | null {
    const { hero, state, level, pid } = this.map;
    if (!hero || hero.l !== level || this.moving || !MapData.inside(state.map, c, r)) return null;
    const cell = MapData.idx(state.map, c, r);
    if (!state.players[pid]!.seen[level]![cell]) return null;
    this.map.refresh();
    if (foeAt(state, hero, level, c, r) && !this.map.vis[cell]) return null;
    const key = `${c} ${r} ${state.ver} ${hero.id} ${hero.steps}`;
    if (this.hoverPath?.key !== key) this.hoverPath = { key, path: path(state, hero, c, r) };
    return this.hoverPath.path;
  }

  go(): void {
    const { hero, state } = this.map;
    const { plan } = this;
    if (!plan || !hero || this.moving || state.pending || !this.map.isFree) return;
    if (plan.here && plan.target) {
      this.plan = null;
      if (plan.kind !== 'meet') this.map.ui.wars.bookmark.keep();
      if (plan.kind === 'meet') this.meet(hero, plan.target as Hero);
      else this.map.take(Adventure.engage(state, hero, plan.target, plan.kind));
      return;
    }
    if (plan.steps[0]?.day !== 0) {
      this.map.ui.sfx('refuse');
      this.map.ui.note('На сегодня хватит', INK.bad);
      return;
    }
    if (this.map.warning) this.map.ui.wars.bookmark.keep(); // Whoever leaves in the fight comes back to where he set out.
    this.awaited = this.map.guardAhead;
    this.moving = { stop: false };
  }

  /** Whoever comes in sight only on the way is nobody's choice: the hero stops before him, and the player decides. */
  private isSurprised(hero: Hero, { steps, kind }: PlannedWay): boolean {
    const [next] = steps;
    const guard =
      steps.length === 1 && kind !== 'attack' ? monsterNear(this.map.state, hero.l, next!.c, next!.r) : null;
    if (!guard || guard === this.awaited) return false;
    this.map.ui.note(`Впереди сторожат: ${UNITS[guard.unit ?? 'wolves']!.many.toLowerCase()}`, INK.bad);
    return true;
  }

  private meet(hero: Hero, other: Hero): void {
    this.map.ui.show(new ExchangeView(this.map.ui, this.map, hero, other, { allied: other.owner !== hero.owner }));
  }

  /** The next step of the plan: the rules take it at once, the picture follows. */
  private stepOn(): void {
    const { hero, state } = this.map;
    const { plan, moving } = this;
    const next = plan?.steps[0];
    if (!plan || !hero || !next || next.day > 0 || moving?.stop) {
      this.arrive();
      return;
    }
    if (this.isSurprised(hero, plan)) {
      this.moving = null;
      this.plan = path(state, hero, next.c, next.r);
      return;
    }
    const { c, r, l } = hero;
    const done = Adventure.step(state, hero, next.c, next.r);
    if (!done.ok) {
      if (done.why) this.map.ui.note(done.why, INK.bad);
      this.plan = null;
      this.arrive();
      return;
    }
    plan.steps.shift();
    this.map.ui.sfx(hero.boat !== null ? 'planks' : 'walk', 0.35);
    if (hero.l !== l || Math.max(Math.abs(hero.c - c), Math.abs(hero.r - r)) > 1) {
      // Gates throw one elsewhere.
      this.plan = null;
      this.map.take(done.ev);
      this.map.centre();
      this.arrive();
      return;
    }
    this.ride = { hero: hero.id, dc: c - hero.c, dr: r - hero.r, frame: 1, left: 1, events: done.ev };
  }

  private rideOn(seconds: number): void {
    const { hero } = this.map;
    const { ride } = this;
    if (!ride) return;
    const before = ride.left;
    ride.left -= seconds / stepSeconds / (ride.dc && ride.dr ? 1.3 : 1);
    if (ride.left > 0 && hero) {
      const share = ride.left / before;
      ride.dc *= share;
      ride.dr *= share;
      ride.frame = 1 + (Math.floor(this.map.time * 11) % 4);
      this.map.eye.follow((hero.c + 0.5 + ride.dc) * T, (hero.r + 0.5 + ride.dr) * T);
      return;
    }
    this.ride = null;
    const { events } = ride;
    const isHeldUp =
      events.some(({ t }) => ['battle', 'pending', 'town', 'read'].includes(t)) || this.map.state.scene !== null;
    if (isHeldUp && this.moving) {
      this.moving = null;
      if (events.some(({ t }) => t === 'battle') || this.plan?.steps.length === 0) this.plan = null;
    }
    this.map.take(events);
  }

  /** The walk is over: whoever stands there is met, and the rest of the way waits for tomorrow. */
  private arrive(): void {
    const { hero, state } = this.map;
    const { plan, moving } = this;
    this.moving = null;
    this.map.pickTheme();
    if (!plan || !hero) return;
    if (plan.steps.length > 0) {
      const end = plan.steps.at(-1)!;
      const goal = plan.target && 'army' in plan.target ? plan.target : end;
      this.plan = moving?.stop ? null : path(state, hero, goal.c, goal.r);
      return;
    }
    this.plan = null;
    const { target, kind } = plan;
    if (!target || kind === 'visit' || kind === 'walk') return;
    if (Math.max(Math.abs(target.c - hero.c), Math.abs(target.r - hero.r)) > 1) return;
    if (kind === 'meet') this.meet(hero, target as Hero);
    else this.map.take(Adventure.engage(state, hero, target, kind));
  }
}
