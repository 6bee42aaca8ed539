import { clamp } from '#lib/numbers.ts';
import { weaponStats } from '../../rules/bag.ts';
import type { Game } from '../../rules/game.ts';
import { activeWeapon } from '../../rules/hands.ts';
import type { Camera, Lightning } from '../../types.ts';

interface Flash {
  dist?: number;
  az?: number;
  seed?: number;
}

/** The hero's eye, and what shakes and blinds it. */
export class Eye {
  bobT = 0;
  shake = 0;
  bolt: Lightning | undefined;
  lightning = 0;
  lightningK = 0;
  flashT = 0;

  cameraFor(game: Game, dt: number, options: { bob: boolean; fov: number }): Camera {
    const { player } = game;
    const speed = Math.hypot(player.vx, player.vy);
    this.bobT += dt * speed * 1.9;
    this.shake = Math.max(0, this.shake - 1.5 * dt);
    const wide = (options.fov * Math.PI) / 180;
    if (game.dead) return { x: player.x, y: player.y, z: player.z + 0.35, yaw: player.yaw, pitch: 0.25, fov: wide };
    const bob = options.bob && player.ground ? Math.sin(this.bobT) * 0.035 * Math.min(1, speed / 3) : 0;
    const shaken = this.shake * 0.02;
    const sway = Math.sin(1.1 * game.realTime) * player.drunk * 0.0006;
    return {
      x: player.x,
      y: player.y,
      z: game.eyeZ() + bob,
      yaw: player.yaw + (Math.random() - 0.5) * shaken + sway,
      pitch: player.pitch + (Math.random() - 0.5) * shaken,
      fov: wide / this.zoomOf(game),
    };
  }

  zoomOf(game: Game): number {
    const weapon = activeWeapon(game);
    const zoom = weapon && weaponStats(weapon).zoom;
    const { aimK } = game.player;
    return zoom && aimK > 0.85 ? zoom : 1 + 0.22 * aimK;
  }

  /** Answers after how many seconds the thunder comes, and how loud. */
  onLightning({ dist: told, az, seed }: Flash): { after: number; volume: number } {
    const dist = told || 300 + 500 * Math.random();
    const near = clamp(520 / dist, 0.35, 1);
    this.bolt = {
      az: az ?? Math.random() * 2 * Math.PI,
      dist,
      t: 0.5,
      seed: seed || Math.floor(Math.random() * 65535),
    };
    this.lightning = 0.35;
    this.lightningK = near;
    this.flashT = Math.max(this.flashT, 0.25 * near);
    return { after: dist / 340, volume: clamp(1.25 - dist / 1300, 0.3, 1) };
  }

  fade(seconds: number): void {
    this.lightning = Math.max(0, this.lightning - seconds);
    this.flashT = Math.max(0, this.flashT - seconds);
    if (!this.bolt) return;
    const t = this.bolt.t - seconds;
    this.bolt = t > 0 ? { ...this.bolt, t } : undefined;
  }
}
