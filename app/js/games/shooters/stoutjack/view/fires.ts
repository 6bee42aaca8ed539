// What burns, smokes and sparks by itself while a level goes on.
import type { Effects } from '#kits/games/effects.ts';
import type { Game } from '../rules/game.ts';
import type { Enemy } from '../rules/records.ts';

/** Seconds between two flames of a fire. */
const pause = 0.06;

export class Fires {
  private readonly effects: Effects;
  private wait = 0;

  constructor(effects: Effects) {
    this.effects = effects;
  }

  /** What is far from `at` is not seen, and does not burn. */
  step(game: Game, seconds: number, at: readonly number[]): void {
    this.followShots(game);
    this.wait -= seconds;
    if (this.wait > 0) return;
    this.wait = pause;
    const isNear = (one: { x: number; z: number }) => Math.hypot(one.x - at[0]!, one.z - at[2]!) < 50;
    for (const { kind, x, y, z } of game.def.fx)
      if (kind === 'fire' && isNear({ x, z })) this.flame(x, y + 0.2, z, 1.1);
    for (const enemy of game.enemies) if (isNear(enemy)) this.mark(enemy);
    for (const shock of game.shocks) this.ring(shock);
    if (game.def.env.fog[1] < 140) this.blowSand(at);
  }

  private followShots({ projs }: Game): void {
    const { effects } = this;
    for (const { kind, x, y, z, t } of projs) {
      if (kind === 'flame')
        effects.add({
          x,
          y,
          z,
          vx: 0,
          vy: 0.6,
          vz: 0,
          t: 0,
          life: 0.22,
          size: 0.14 + t * 0.9,
          grow: 1,
          grav: 0,
          drag: 0,
          col: [1, 0.55, 0.16, 0.7],
          add: true,
        });
      else if (kind === 'rocket')
        effects.puff(x, y, z, 1, { col: [0.85, 0.8, 0.72, 0.5], speed: 0.4, life: 0.7, size: 0.15, grow: 0.6 });
    }
  }

  private flame(x: number, y: number, z: number, size: number): void {
    this.effects.puff(x, y, z, 1, {
      col: [1, 0.5, 0.14, 0.8],
      add: true,
      speed: 0.25,
      up: 1.5,
      life: 0.5,
      size: size * 0.32,
      grow: -0.35,
      spread: size * 0.4,
    });
  }

  /** Whoever burns, glows or sees stars. */
  private mark(e: Enemy): void {
    if (e.burnT > 0) this.flame(e.x, e.y + e.h * 0.5, e.z, e.h * 0.5);
    if (e.kind === 'urn' && e.spawnT <= 0)
      this.effects.puff(e.x, e.y + 2.25, e.z, 1, {
        col: [1, 0.85, 0.4, 1],
        add: true,
        speed: 1.6,
        up: 1,
        life: 0.3,
        size: 0.05,
        grav: 1,
      });
    if (e.state === 'stun' && e.def.ai === 'charge')
      this.effects.puff(e.x, e.y + e.h * 1.1, e.z, 1, {
        col: [1, 0.95, 0.5, 1],
        add: true,
        speed: 1.4,
        spread: e.r,
        life: 0.5,
        size: 0.09,
      });
  }

  /** Dust that runs outwards from where something heavy came down. */
  private ring({ x, y, z, r }: Game['shocks'][number]): void {
    for (let turn = 0; turn < 22; turn++) {
      const angle = (turn / 22) * 2 * Math.PI + r;
      this.effects.add({
        x: x + Math.sin(angle) * r,
        y: y + 0.3,
        z: z + Math.cos(angle) * r,
        vx: 0,
        vy: 2.4,
        vz: 0,
        t: 0,
        life: 0.35,
        size: 0.4,
        grow: 0.8,
        grav: 0.8,
        drag: 0,
        col: [0.95, 0.76, 0.46, 0.6],
        add: false,
      });
    }
  }

  private blowSand(at: readonly number[]): void {
    const [dx, dz] = [(Math.random() - 0.5) * 30, (Math.random() - 0.5) * 30];
    this.effects.add({
      x: at[0]! + dx,
      y: at[1]! + Math.random() * 3 - 1,
      z: at[2]! + dz,
      vx: 9,
      vy: 0.3,
      vz: 3,
      t: 0,
      life: 1.6,
      size: 0.5,
      grow: 0.5,
      grav: 0,
      drag: 0,
      col: [0.86, 0.66, 0.38, 0.16],
      add: false,
    });
  }
}
