// Fire, smoke and what betrays the hidden: all that hangs in the air of a level by itself.
import type { Effects } from '#kits/games/effects.ts';
import type { Game } from '../rules/game.ts';
import type { Actor } from '../rules/records.ts';
import { flames } from './surfaces.ts';

/**
 * Sends out particles but keeps none: they belong to the effects it is given. Strike answers a
 * single event at once, while step runs on a short beat of its own and lets fires and hidden
 * mutants give their signs.
 */
export class Haze {
  private readonly effects: Effects;
  private wait = 0;
  /**
   * Index into flames. Each beat adds at least 1 and at most one less than their number, then
   * wraps: with four pictures, 3 goes to 0, 1 or 2 and cannot stay 3.
   */
  private picture = 0;

  constructor(effects: Effects) {
    this.effects = effects;
  }

  /** The texture that all fires show now. */
  get flame(): string {
    return flames[this.picture]!;
  }

  /** An anomaly has caught somebody. */
  strike(type: string, x: number, y: number, z: number): void {
    const { effects } = this;
    if (type === 'electra') {
      // The index serves as an angle in radians: 0 to 6 goes nearly once around. The ends lie 2.4
      // out, at heights of 0.2, 0.9 and 1.6 in turn.
      for (let at = 0; at < 7; at++)
        effects.arc([x, y + 0.3, z], [x + Math.cos(at) * 2.4, y + 0.2 + (at % 3) * 0.7, z + Math.sin(at) * 2.4], 0.25);
      effects.flash(x, y + 1, z, 14, [1.4, 1.9, 3], 0.4);
    } else if (type === 'stove') {
      effects.puff(x, y + 0.2, z, 40, {
        col: [1, 0.45, 0.1, 0.8],
        add: true,
        speed: 1.2,
        up: 4,
        life: 0.9,
        size: 0.5,
        grow: -0.2,
        spread: 3.6,
        flatY: true,
      });
      effects.flash(x, y + 1, z, 13, [3, 1.3, 0.4], 0.7);
    } else if (type === 'draught')
      effects.puff(x, y + 0.4, z, 46, {
        col: [0.6, 0.56, 0.48, 0.6],
        speed: 6,
        up: 5,
        life: 0.9,
        size: 0.14,
        grav: 1,
        spread: 1,
      });
    else if (type === 'clock')
      effects.puff(x, y + 1, z, 40, {
        col: [0.9, 0.85, 0.5, 0.8],
        add: true,
        speed: 3,
        life: 1,
        size: 0.06,
        swirl: 4,
        spread: 2,
      });
    else if (type === 'spit')
      effects.puff(x, y, z, 22, {
        col: [0.6, 0.75, 0.2, 0.7],
        speed: 2.4,
        up: 1,
        life: 0.7,
        size: 0.16,
        grav: 0.6,
        spread: 0.8,
      });
  }

  /** What is far from `at` neither smokes nor shimmers. */
  step(game: Game, seconds: number, at: readonly number[]): void {
    this.wait -= seconds;
    if (this.wait > 0) return;
    // Set anew, not added to: a frame of half a second gives one beat and no burst to catch up.
    // The chances below are per beat, so at some 14 beats a second 0.3 means about four sparks a
    // second for each fire.
    this.wait = 0.07;
    // Never the same picture twice in a row.
    this.picture = (this.picture + 1 + Math.floor(Math.random() * (flames.length - 1))) % flames.length;
    this.glow(game, at);
    this.betray(game, at);
  }

  private glow(game: Game, at: readonly number[]): void {
    const { effects } = this;
    for (const { x, y, z, fire } of game.def.lights) {
      // Measured on the map alone: a fire high above or far below still counts as near.
      if (!fire || Math.hypot(x - at[0]!, z - at[2]!) > 60) continue;
      if (Math.random() < 0.3)
        effects.puff(x, y - 0.4, z, 1, {
          col: [1, 0.6, 0.2, 1],
          add: true,
          speed: 0.5,
          up: 1.9,
          life: 0.9,
          size: 0.025,
          spread: 0.4,
        });
      if (Math.random() < 0.25)
        effects.puff(x, y + 0.2, z, 1, {
          col: [0.3, 0.3, 0.29, 0.26],
          speed: 0.3,
          up: 1.5,
          life: 3,
          size: 0.25,
          grow: 0.4,
          spread: 0.3,
        });
    }
  }

  private betray(game: Game, at: readonly number[]): void {
    const { effects } = this;
    for (const one of game.actors) {
      // The dead and the hidden give no sign, nor does anybody but a mutant within 40.
      if (one.dead || one.hidden || one.kind !== 'mutant' || Math.hypot(one.x - at[0]!, one.z - at[2]!) > 40) continue;
      // At 0.3 or less it is visible enough to need no sign.
      if (one.type === 'hush' && one.invis > 0.3) this.shimmer(one);
      else if (one.type === 'mole' && one.invis > 0.3)
        effects.puff(one.x, one.y + 0.05, one.z, 3, {
          col: [0.32, 0.25, 0.17, 0.9],
          speed: 0.8,
          up: 1.2,
          life: 0.5,
          size: 0.12,
          grav: 1,
          spread: 0.5,
        });
    }
  }

  /** What betrays somebody whom one cannot see. */
  private shimmer({ x, y, z, yaw }: Actor): void {
    const r = Math.random;
    // What both particles have in common. It is spread first, so a field written after it would
    // win.
    const still = { vx: 0, vz: 0, t: 0, grow: 0, grav: 0, drag: 0 };
    // Faint grey flecks, within 0.3 to each side and up to 1.8 above the feet.
    if (r() < 0.3)
      this.effects.add({
        ...still,
        x: x + (r() - 0.5) * 0.6,
        y: y + r() * 1.8,
        z: z + (r() - 0.5) * 0.6,
        vy: 0.2,
        life: 0.4,
        size: 0.25,
        col: [0.8, 0.8, 0.8, 0.08],
        add: false,
      });
    // Once in 20 beats, or about every 1.4 seconds, a short glint at the height of the eyes, 0.2
    // ahead along the yaw.
    if (r() < 0.05)
      this.effects.add({
        ...still,
        x: x + Math.sin(yaw) * 0.2,
        y: y + 1.72,
        z: z + Math.cos(yaw) * 0.2,
        vy: 0,
        life: 0.15,
        size: 0.06,
        col: [1, 0.85, 0.4, 1],
        add: true,
      });
  }
}
