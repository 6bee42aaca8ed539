import { anchorSpot } from '../rules/nav.ts';
import type { Hero, Sheet, Spot } from '../rules/records.ts';
import { isResting, nearestMed } from '../rules/services.ts';
import type { World } from '../rules/world.ts';
import { ANCHORS } from '../tables/anchors.ts';
import { ZONES } from '../tables/zones.ts';
import type { UI } from '../ui.ts';

/** In seconds of play. */
const often = 20;

/**
 * Keeps the hero who is out there: every few moments, when he leaves the station, when his player turns to another window,
 * closes this one or leaves the machine. Each hero is a life of his own, so that nothing has to make room for another.
 */
export class Keeper {
  private readonly ui: UI;
  private sinceKept = 0;
  private hasTold = false;

  constructor(ui: UI) {
    this.ui = ui;
    const { stage } = ui;
    stage.onRest(() => stage.isActive || this.keep());
    addEventListener('pagehide', () => this.keep(), { signal: stage.life.signal });
  }

  /** Called with the seconds that were played. */
  step(seconds: number): void {
    this.sinceKept += seconds;
    if (this.sinceKept >= often) this.keep();
  }
  /** Whether he is written down; whoever is not stays in memory, and his player is told once. */
  keep(): boolean {
    const { ui } = this;
    if (ui.debug || ui.mode !== 'world') return false;
    this.sinceKept = 0;
    const isKept = ui.store.save(this.sheetOf(ui.world, ui.hero));
    if (isKept && !ui.storage.isWaiting?.()) this.hasTold = false;
    else this.warnFull();
    return isKept;
  }
  private sheetOf(world: World, hero: Hero): Sheet {
    if (world.state.zone !== 'greybox') hero.sheet.at = safeSpot(world, hero);
    return { ...structuredClone(hero.sheet), savedAt: Date.now(), restOnSave: isResting(world, hero) };
  }

  /** Settings and the like. */
  write(key: string, value: unknown): void {
    try {
      this.ui.storage.setItem(key, JSON.stringify(value));
    } catch {
      this.warnFull();
    }
  }
  private warnFull(): void {
    if (this.hasTold) return;
    this.hasTold = true;
    this.ui.banner = {
      text: 'Диск полон',
      under: 'Новое помнится, пока игра открыта. Прежние герои на месте',
      colour: '#ff8a7a',
      t: this.ui.time,
    };
  }
}

/** Where he stands; whoever is in trouble wakes up at his anchor, or at the nearest bed. */
function safeSpot(world: World, hero: Hero): Spot & { zone: string } {
  const { zone } = world.state;
  const round = (value: number, part: number) => Math.round(value * part) / part;
  if (!hero.inCombat && !hero.dead && !hero.ghost)
    return { zone, x: round(hero.x, 10), z: round(hero.z, 10), yaw: round(hero.yaw, 100) };
  const bound = hero.sheet.anchors[hero.sheet.bind] && ANCHORS[hero.sheet.bind];
  if (bound) return { ...anchorSpot(bound, ZONES), yaw: 0 };
  const { x, z } = nearestMed(world, hero);
  return { zone, x, z, yaw: 0 };
}
