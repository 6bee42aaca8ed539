/*
 * Lets the player queue shots at parts of bodies while the game is paused, then fires them in
 * order with the time scale at 0.3. The page and the firing share the same cost and chance
 * functions, but the chance is worked out again at each shot, so it may differ from what was
 * shown. Opening fills the targets and lays the page, keys and clicks build the queue, beginning
 * removes the page, and ending restores time and mode. The step method serves both phases and
 * needs a successful opening first, because it reads a target or a queued shot.
 */
import { make } from '#lib/make.ts';
import type { Actor } from '../rules/actor.ts';
import { attack, reload, spreadFor } from '../rules/combat.ts';
import { angDiff, clamp, yawOf } from '../rules/core.ts';
import { hostileToPlayer } from '../rules/factions.ts';
import type { Game } from '../rules/game.ts';
import { eyeOf, type Part, partsOf } from '../rules/harm.ts';
import type { Triple3 } from '../rules/records.ts';
import { update } from '../rules/step.ts';
import type { UI } from '../ui.ts';
import type { OpenPage } from './pages.ts';

export interface TargexTarget {
  a: Actor;
  /**
   * Measured over the ground; a difference in height does not count.
   */
  d: number;
  /**
   * Radians off the player's gaze, without a sign, so left and right weigh the same.
   */
  ang: number;
  hostile: boolean;
}
export function targexTargets(game: Game): TargexTarget[] {
  const { player, cell } = game;
  const weapon = player.weapon();
  const isNear = weapon.wtype === 'melee' || weapon.wtype === 'unarmed';
  // A gun of range 50 reaches 90, while one of range 10 would get 18 and is raised to 30.
  const reach = isNear ? 6 : weapon.thrown ? 30 : Math.max(30, 1.8 * (weapon.range ?? 40));
  // The line of sight is tested last, only for those already within reach and within 1.1 radians,
  // about 63 degrees, to either side. Hostile ones come first whatever their angle; among equals
  // the angle plus a hundredth of the distance decides. So 0.2 radians at 10 scores 0.3 and goes
  // before 0.1 radians at 30, which scores 0.4.
  return cell.actors
    .filter((a) => a !== player && !a.dead && !a.hidden && !a.companion)
    .map((a) => ({
      a,
      d: Math.hypot(a.x - player.x, a.z - player.z),
      hostile: hostileToPlayer(game, a),
      ang: Math.abs(angDiff(player.yaw, yawOf(a.x - player.x, a.z - player.z))),
    }))
    .filter(
      ({ a, d, ang }) =>
        d <= reach && ang <= 1.1 && cell.cw.los(...eyeOf(player), a.x, a.y + 0.6 * (a.height || 1.8), a.z),
    )
    .sort((a, b) => Number(b.hostile) - Number(a.hostile) || a.ang + 0.01 * a.d - (b.ang + 0.01 * b.d));
}

/**
 * Action points for one shot. The order of the tests matters: a thrown weapon costs 26 even if it
 * is two-handed, and a melee one 18.
 */
export const targexCost = ({ player }: Game): number => {
  const { wtype, twoHand, thrown } = player.weapon();
  return wtype === 'unarmed' ? 14 : wtype === 'melee' ? 18 : thrown ? 26 : twoHand ? 24 : 17;
};

/** Percents of a hit: how much of the spread a part fills, seen from here. */
export function targexChance(game: Game, a: Actor, part: Part): number {
  const { player } = game;
  const weapon = player.weapon();
  // At least 1, so that standing in the target neither divides by zero nor inflates the chance.
  const d = Math.max(1, Math.hypot(a.x - player.x, a.z - player.z));
  const high = (part.y1 - part.y0) * a.height;
  const wide = part.id === 'torso' ? a.radius * 1.9 : part.id === 'head' ? a.radius * 0.8 : a.radius * 0.75;
  const skill = player.sheet.skill(weapon.skill ?? 'guns');
  // Close weapons have no spread: out of reach is a plain 0, which add refuses. Within reach,
  // skill 60 and a part 0.5 high give 45 + 30 + 6 = 81.
  if (weapon.wtype === 'melee' || weapon.wtype === 'unarmed')
    return d > (weapon.range ?? 1.6) + 1.6 ? 0 : clamp(Math.round(45 + skill * 0.5 + high * 12), 5, 95);
  // Half the smaller side over the distance, roughly the angle the part takes up, to be set
  // against the spread.
  const spot = Math.min(high, wide) / 2 / d;
  const spread = Math.max(0.0015, spreadFor(player, weapon, { aim: true }) + 0.004);
  // With spot 0.01, spread 0.02 and skill 50 this is 0.435 × 0.8, so 35 percent. A part wider than
  // the spread counts as just filling it, and the lower bound keeps a ranged shot from ever being
  // 0.
  return clamp(Math.round(100 * Math.min(1, (spot / spread) ** 1.2) * (0.6 + skill / 250)), 2, 95);
}

/**
 * The point in the world to aim at. The part's y0 and y1 are shares of the body's height, cut to 0
 * and 1: from 0.5 to 0.8 on a body 2 high gives 1.3 above its y. The side shifts the point by 0.6
 * of the radius, turned with the body's yaw.
 */
const middleOf = ({ x, y, z, height, radius, yaw }: Actor, { y0, y1, side: own }: Part, side = own ?? 0): Triple3 => [
  x + Math.cos(yaw) * side * radius * 0.6,
  y + ((Math.max(0, y0) + Math.min(1, y1)) / 2) * height,
  z + Math.sin(yaw) * side * radius * 0.6,
];

/** Time stands while one chooses what to hit, and runs slowly while it is hit. */
export class Targex {
  private readonly ui: UI;
  private targets: TargexTarget[] = [];
  private targetAt = 0;
  private partAt = 0;
  private shots: { a: Actor; part: Part }[] = [];
  /**
   * Shots done or skipped so far, and so also the index of the next one.
   */
  private fired = 0;
  private isFiring = false;
  private wait = 0;
  private page: OpenPage | undefined;

  constructor(ui: UI) {
    this.ui = ui;
  }

  private get target(): Actor {
    return this.targets[this.targetAt]!.a;
  }

  open(): void {
    const { ui } = this;
    const game = ui.game!;
    const { player } = game;
    const targets = targexTargets(game);
    if (player.holstered || player.swim || player.ap < targexCost(game) || targets.length === 0) {
      ui.audio.uiSound('targexNo');
      game.msg(
        targets.length === 0 ? 'ТАРГЕКС: целиться не в кого. Это хорошо или обидно?' : 'ТАРГЕКС: сначала отдышитесь.',
        'warn',
      );
      return;
    }
    const torso = partsOf(targets[0]!.a).findIndex(({ id }) => id === 'torso');
    // A missing torso gives -1, which becomes the first part. The old queue is dropped here, since
    // its actors may belong to an earlier opening.
    Object.assign(this, { targets, targetAt: 0, partAt: Math.max(0, torso), shots: [], isFiring: false });
    game.paused = true;
    ui.turnTo('targex');
    ui.input.unlockPointer();
    ui.input.release();
    const el = ui.pages.make('zp-targex');
    el.tabIndex = -1;
    // Must be set before show, which draws into this page.
    this.page = { el, modal: true, key: (code) => this.key(code) };
    ui.pages.lay(this.page);
    this.show();
  }

  private key(code: string): boolean {
    const { targets } = this;
    const parts = partsOf(this.target);
    // Other keys give undefined here and fall through to the tests below.
    const turn = { ArrowLeft: -1, KeyA: -1, ArrowRight: 1, KeyD: 1, Tab: 1 }[code];
    const up = { ArrowUp: -1, KeyW: -1, ArrowDown: 1, KeyS: 1 }[code];
    if (turn) {
      // Adding the length keeps the remainder from going negative: left from 0 among three targets
      // is (0 - 1 + 3) % 3 = 2.
      this.targetAt = (this.targetAt + turn + targets.length) % targets.length;
      // The new target may have fewer parts than the last one.
      this.partAt = Math.min(this.partAt, partsOf(this.target).length - 1);
    } else if (up) this.partAt = (this.partAt + up + parts.length) % parts.length;
    else if (code === 'Space' || code === 'KeyE' || code === 'Mouse0') return (this.add(), true);
    else if (code === 'Enter' || code === 'KeyV') return (this.begin(), true);
    else if (code === 'Backspace') this.shots.pop();
    else if (code === 'Escape') return (this.end(), true);
    else return false;
    this.ui.audio.uiSound('click');
    this.show();
    return true;
  }

  /** One more shot at what is lit, if there is breath and ammunition for it. */
  private add(): void {
    const { ui, target: a } = this;
    const game = ui.game!;
    const { player } = game;
    const count = this.shots.length + 1;
    // Points are only reckoned here and spent when the shot is fired, so the whole queue is
    // counted with the new shot. With 42 points at 14 each the third shot leaves 0 and passes, the
    // fourth does not. The 0.01 forgives rounding in fractional points.
    if (player.ap - count * targexCost(game) < -0.01) {
      ui.audio.uiSound('targexNo');
      return;
    }
    const weapon = player.weapon();
    // Carried rounds count too, because fire reloads in the middle of the queue.
    if (weapon.mag && (player.equip.weapon?.loaded ?? 0) + player.count(weapon.ammo ?? '') < count) return;
    if (weapon.thrown && player.count(weapon.id) < count) return;
    const part = partsOf(a)[this.partAt]!;
    if (targexChance(game, a, part) <= 0) return;
    this.shots.push({ a, part });
    ui.audio.uiSound('targexQ');
    this.show();
  }

  private begin(): void {
    if (this.shots.length === 0) {
      this.end();
      return;
    }
    this.lift();
    Object.assign(this, { isFiring: true, wait: 0.25, fired: 0 });
    // The mode stays 'targex' during the firing; end turns it back.
    Object.assign(this.ui.game!, { paused: false, timeScale: 0.3, targexActive: true });
    this.ui.audio.uiSound('targexGo');
  }

  private lift(): void {
    if (this.page) this.ui.pages.lift(this.page);
    this.page = undefined;
  }

  /**
   * Serves both giving up and running out of shots, so the page may already be lifted. The mode
   * goes back to play only if nothing else has changed it meanwhile.
   */
  private end(): void {
    const { ui } = this;
    this.lift();
    Object.assign(ui.game!, { paused: false, timeScale: 1, targexActive: false });
    if (ui.mode === 'targex') ui.turnTo('play');
    ui.stage.focus();
    ui.input.forgetPresses();
    ui.lock();
  }

  /** Looks at the target while it is being chosen; fires one after the other while time runs slowly. */
  step(dt: number): void {
    const { ui } = this;
    const game = ui.game!;
    const { player } = game;
    // After the last shot the index equals the length while the wait runs down; the clamp keeps
    // the eyes on that last target.
    const goal = this.isFiring
      ? this.shots[Math.min(this.fired, this.shots.length - 1)]!
      : { a: this.target, part: partsOf(this.target)[this.partAt]! };
    const at = middleOf(goal.a, goal.part);
    const eye = eyeOf(player);
    const pitch = Math.atan2(at[1] - eye[1], Math.hypot(at[0] - eye[0], at[2] - eye[2]));
    ui.eyes.turnTo({ yaw: yawOf(at[0] - eye[0], at[2] - eye[2]), pitch }, dt);
    if (this.isFiring) {
      update(game, dt);
      // The player may have died in the update just above, and then must not shoot.
      if (player.dead) return;
      this.fire(goal, dt);
    }
    ui.held.update(player, [0, 0], dt);
    ui.eyes.lookClosely();
  }

  private fire({ a, part }: { a: Actor; part: Part }, dt: number): void {
    const game = this.ui.game!;
    const { player } = game;
    this.wait -= dt;
    if (this.wait > 0) return;
    // Tested after the wait, so the last shot also gets its 0.55 before time returns to normal.
    if (this.fired >= this.shots.length) {
      this.end();
      return;
    }
    // A target killed by an earlier shot costs neither points nor a wait.
    if (a.dead) {
      this.fired++;
      return;
    }
    const weapon = player.weapon();
    // Comes back here each step until the reload is done. If none is running and none can start,
    // the rest of the queue counts as fired, and the next step ends it.
    if (weapon.mag && !player.equip.weapon?.loaded) {
      if (player.reloading <= 0 && !reload(game, player)) this.fired = this.shots.length;
      return;
    }
    const eye = eyeOf(player);
    const isHit = game.rng() * 100 < targexChance(game, a, part);
    const at = middleOf(a, part);
    // A miss is turned aside on purpose: 0.5 moves the aim by 0.5 in x, 0.3 up and -0.5 in z.
    const miss = isHit ? 0 : 0.5 + game.rng() * 0.5;
    const way = [at[0] - eye[0] + miss, at[1] - eye[1] + miss * 0.6, at[2] - eye[2] - miss] as const;
    const d = Math.hypot(...way);
    // The queue keeps its own pace through wait, so the weapon's cooldown is cleared.
    player.cool = 0;
    // A refused attack changes neither fired nor wait, so the same shot is rolled again on the
    // next step and no points are lost.
    if (!attack(game, player, { aim: true, origin: eye, dir: [way[0] / d, way[1] / d, way[2] / d] })) return;
    player.ap = Math.max(0, player.ap - targexCost(game));
    this.fired++;
    this.wait = 0.55;
  }

  private show(): void {
    const game = this.ui.game!;
    const { a, hostile } = this.targets[this.targetAt]!;
    const { shots } = this;
    const { el } = this.page!;
    // What would remain if the whole queue were fired.
    const left = Math.round(game.player.ap - shots.length * targexCost(game));
    el.firstElementChild!.replaceChildren(
      make('h2', '', `ТАРГЕКС: ${a.name}${hostile ? '' : ' (мирный!)'}`),
      ...partsOf(a).map((part, at) => {
        const one = make('button', `zp-line${at === this.partAt ? ' is-lit' : ''}`);
        one.type = 'button';
        const count = shots.filter((shot) => shot.a === a && shot.part === part).length;
        one.append(
          make('span', '', `${part.name}${count > 0 ? ` × ${count}` : ''}`),
          make('b', '', `${targexChance(game, a, part)}%`),
        );
        // A click lights the part and queues a shot at once, where the keys need two presses.
        one.addEventListener('click', () => {
          this.partAt = at;
          this.add();
        });
        return one;
      }),
      make('p', 'dim', `Очков действия: ${left}. Выстрел: ${targexCost(game)}. В очереди: ${shots.length}.`),
      make(
        'div',
        'zp-row',
        deed('Огонь (Enter)', () => this.begin()),
        ...(this.targets.length > 1 ? [deed('Другая цель (D)', () => this.key('KeyD'))] : []),
        deed('Отставить (Esc)', () => this.end()),
      ),
    );
    // The pressed button is gone, and its keys with it.
    if (!el.contains(document.activeElement)) el.focus({ preventScroll: true });
  }
}

function deed(text: string, act: () => void): HTMLButtonElement {
  const one = make('button', 'zp-btn', text);
  one.type = 'button';
  // Kept out of the Tab order, as Tab goes to the next target here.
  one.tabIndex = -1;
  one.addEventListener('click', act);
  return one;
}
