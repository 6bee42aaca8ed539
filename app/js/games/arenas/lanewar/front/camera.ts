/*
 * Decides what part of the map is seen and which unit the mouse points at. Each frame moveView
 * either pushes the view by keys or screen edge, or lets the camera follow somebody. Looking or
 * pushing by hand ends all following, until toggle, leadBack, goBehind or begin sets it up again.
 * For those who only watch, direct chooses whom to follow.
 */
import type { Game } from '../rules/game.ts';
import { isTrueHero } from '../rules/query.ts';
import type { Unit } from '../rules/types.ts';
import type { UI } from '../ui.ts';
import { H, type Renderer, W } from '../view/renderer.ts';
import { placeOf } from '../view/world.ts';

/** Where one looks, and behind whom. */
export class Camera {
  private isWithHero = false;
  private guest: Unit | undefined;
  /**
   * Starts above the 4 seconds that direct waits between cuts, so the first cut need not wait.
   */
  private sinceCut = 9;
  private sincePush = 0;
  private readonly R: Renderer;

  constructor(R: Renderer) {
    this.R = R;
  }

  /** Seconds since the view was moved by hand. */
  get sinceLook(): number {
    return this.sincePush;
  }

  begin({ x, y }: Unit, isWithHero: boolean): void {
    this.look(x, y);
    // Set after look, which clears it.
    this.isWithHero = isWithHero;
  }
  toggle(): void {
    this.isWithHero = !this.isWithHero;
  }
  look(x: number, y: number): void {
    this.sincePush = 0;
    this.isWithHero = false;
    this.guest = undefined;
    this.R.centerOn(x, y);
  }
  goBehind(unit: Unit): void {
    this.guest = unit;
  }
  /** A pupil who has looked around is led back to himself. */
  leadBack(): void {
    if (this.sincePush > 2.5) this.isWithHero = true;
  }

  push(dx: number, dy: number, seconds: number): void {
    const { R } = this;
    this.sincePush = 0;
    this.isWithHero = false;
    this.guest = undefined;
    // Map units per second: half a second to the right moves the view by 450, before clampCam
    // limits it.
    R.cam.x += dx * 900 * seconds;
    R.cam.y += dy * 900 * seconds;
    R.clampCam();
  }
  /** Behind whoever is followed. */
  follow(seconds: number, hero: Unit | undefined, isCalled: boolean): void {
    this.sincePush += seconds;
    // The hero comes first when called or followed, then the guest. A watcher has no hero, so he
    // gets the guest even while isWithHero is set.
    const target = (isCalled || this.isWithHero) && hero ? hero : this.guest;
    if (!target || target.dead) return;
    const { share } = this.R;
    // Drawn between the last place and the present one: from 100 to 110 with a share of 0.3 the
    // view is at 103, which keeps it in step with frames between game ticks.
    this.R.centerOn(target.px + (target.x - target.px) * share, target.py + (target.y - target.py) * share);
  }

  /** Whoever only watches is shown where something happens. */
  direct(game: Game, seconds: number): void {
    this.sinceCut += seconds;
    // For a watcher isWithHero means that the view is directed; moving it by hand stops the cuts.
    if (!this.isWithHero || this.sinceCut < 4) return;
    this.sinceCut = 0;
    const heroes = game.heroes.filter((hero) => isTrueHero(hero) && !hero.dead);
    // Heroes within 900, himself included, plus 4 for a recent fight and 1.5 for the present
    // guest. That bonus keeps the view steady: a guest with three near and a fight has 8.5 and
    // beats a rival with four near and a fight, who has 8.
    const heat = (hero: Unit) =>
      heroes.filter((one) => Math.hypot(one.x - hero.x, one.y - hero.y) < 900).length +
      (game.time - hero.lastHeroDmgT < 3 ? 4 : 0) +
      (hero === this.guest ? 1.5 : 0);
    this.guest = heroes.sort((a, b) => heat(b) - heat(a))[0];
  }
}

/** By keys, at the edge of the window, or behind somebody. */
export function moveView(ui: UI, seconds: number): void {
  const { camera, chat, mouse, input } = ui;
  const isHeld = (code: string) => Number(input.held.has(code) && !chat.isOpen);
  let dx = isHeld('ArrowRight') - isHeld('ArrowLeft');
  let dy = isHeld('ArrowDown') - isHeld('ArrowUp');
  const isFree = !mouse.isOnMap && !chat.isOpen && !ui.overlay && !ui.isOver;
  if (isFree && ui.options.values.edge && mouse.isHere && ui.stage.isActive) {
    if (mouse.x < 6) dx = -1;
    else if (mouse.x > W - 6) dx = 1;
    if (mouse.y < 6) dy = -1;
    else if (mouse.y > H - 6) dy = 1;
  }
  if (dx || dy) {
    camera.push(dx, dy, seconds);
    return;
  }
  if (ui.lesson && !mouse.isOnMap) camera.leadBack();
  camera.follow(seconds, ui.player, ui.isDown('center'));
}

/** Who stands under a point of the screen; heroes win close calls. */
export function unitUnder(
  ui: UI,
  px: number,
  py: number,
  filter: (unit: Unit) => boolean = () => true,
): Unit | undefined {
  const { g } = ui;
  if (!g) return undefined;
  const team = ui.viewTeam();
  let best: Unit | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (const unit of g.units) {
    // Whatever is no structure must have an entry in tops, and the viewer's team must see it.
    if (unit.dead || (!unit.structure && !ui.R.tops.has(unit)) || !g.shows(team, unit) || !filter(unit)) continue;
    const [a, b] = placeOf(ui.R, unit);
    const top = unit.kind === 'ancient' ? b - 120 : unit.structure ? b - 60 : (ui.R.tops.get(unit) ?? b - 40);
    const half = Math.max(12, 0.45 * unit.r + (unit.structure ? 30 : 6));
    if (px < a - half || px > a + half || py < top || py > b + 8) continue;
    // The lowest score wins. At equal height a hero 20 pixels aside scores 8 and beats a creep 10
    // pixels aside with 10.
    const score = Math.abs(px - a) + 0.5 * Math.abs(py - (b + top) / 2) - (unit.kind === 'hero' ? 12 : 0);
    if (score >= least) continue;
    least = score;
    best = unit;
  }
  return best;
}

/** A portrait is clicked: first one sees where somebody is, then one goes behind him. */
export function watch(ui: UI, unit: Unit): void {
  // Must be read before select changes it; a second click on the same portrait is what starts
  // following.
  const isNew = ui.hands.selected !== unit;
  ui.hands.select(unit);
  // A player still selects a unit his team cannot see, but the view does not give away where it
  // is.
  if (ui.player && !ui.g?.shows(ui.viewTeam(), unit)) return;
  ui.camera.look(unit.x, unit.y);
  // Comes after look, which would clear the guest.
  if (!ui.player || !isNew) ui.camera.goBehind(unit);
}
