import type { Input as Hands } from '#kits/games/input.ts';
import { clamp } from '#lib/numbers.ts';
import { away, heartOf, wayTo, wrapAng } from '../rules/combat.ts';
import type { Game } from '../rules/game.ts';
import type { Foe, Triple } from '../rules/records.ts';
import type { Action } from './controls.ts';

export interface Shot {
  eye: Triple;
  at: Triple;
  fov: number;
}
interface Turning {
  speed: number;
  invert: boolean;
}

/** Follows the hero, turns when he is turned, and makes room for whoever stands behind him. */
export class Camera {
  yaw = 0;
  pitch = 0.3;
  dist = 6.4;
  /** Seconds since the player last turned it himself. */
  manualT = 9;
  private focus: [number, number, number] | undefined;
  private sceneTime = 0;
  /** Where he came in: there one looks into the place, whatever wall is at one's back. */
  private entry = { x: 0, z: 0 };

  begin(game: Game): void {
    this.entry = { x: game.player.x, z: game.player.z };
    Object.assign(this, { yaw: game.player.face, pitch: 0.3, dist: 6.4, manualT: 9, px: undefined, focus: undefined });
  }

  turn(hands: Hands<Action>, seconds: number, { speed, invert }: Turning): void {
    const move = hands.takeMove();
    const [, , rx, ry] = hands.sticks as [number, number, number, number];
    const by = 0.0006 * (speed + 1);
    // Looking along +z, the right hand lies at −x: a turn to the right makes the yaw smaller.
    const across = -move.x * by - rx * seconds * (1.2 + speed * 0.3);
    const down = (move.y * by + ry * seconds * 1.4) * (invert ? -1 : 1);
    if (Math.abs(across) + Math.abs(down) > 0.0001) this.manualT = 0;
    else this.manualT += seconds;
    this.yaw = wrapAng(this.yaw + across);
    this.pitch = clamp(this.pitch + down, -0.25, 1.1);
  }

  follow(game: Game, seconds: number): void {
    const { player } = game;
    const { lock } = player;
    const near = game.foes.filter((foe) => !foe.dead && away(foe, player) < 14);
    const isBoss = game.boss !== undefined && !game.boss.won;
    const behind = near.some((foe) => Math.abs(wrapAng(wayTo(player, foe) - this.yaw)) > 1.1);
    const room = isBoss ? 8.6 + game.boss!.h * 0.28 : behind ? 8.4 : near.length > 3 ? 7.4 : 6.2;
    this.dist += (room - this.dist) * Math.min(1, seconds * 1.6);
    if (lock) {
      const left = wrapAng(wayTo(player, lock) - this.yaw);
      // Both are seen: he a little aside, and whom he looks at.
      this.yaw = wrapAng(this.yaw + (left - clamp(left, -0.24, 0.24)) * Math.min(1, seconds * 5));
      const up = heartOf(lock) - player.y;
      this.pitch += (clamp(0.3 - up * 0.05, 0, 0.55) - this.pitch) * Math.min(1, seconds * 3);
    } else if (this.manualT > 1.2) {
      const speed = Math.hypot(player.vx, player.vz);
      const left = wrapAng(Math.atan2(player.vx, player.vz) - this.yaw);
      const foe = this.unseen(game, near);
      if (foe) this.yaw = wrapAng(this.yaw + Math.sign(wrapAng(wayTo(player, foe) - this.yaw)) * seconds * 1.7);
      // Whoever runs towards it is not turned away from.
      else if (speed > 2 && Math.abs(left) < 2.2 && !isBoss)
        this.yaw = wrapAng(this.yaw + left * Math.min(1, seconds * 0.9));
      this.pitch += ((isBoss ? 0.24 : 0.32) - this.pitch) * Math.min(1, seconds);
      if (away(this.entry, player) > 2) this.leaveWall(game, seconds);
    }
    const wanted: [number, number, number] = [player.x, player.y + 1.45, player.z];
    const { focus } = this;
    if (!focus || Math.hypot(focus[0] - wanted[0], focus[2] - wanted[2]) > 8) this.focus = wanted;
    else
      for (let at = 0; at < 3; at++)
        focus[at]! += (wanted[at]! - focus[at]!) * Math.min(1, seconds * (at === 1 ? 7 : 13));
  }

  /** Whom one should see and does not: the boss, or the nearest of a crowd that is all behind one's back. */
  private unseen({ boss, player }: Game, near: readonly Foe[]): Foe | undefined {
    const aside = (foe: Foe) => Math.abs(wrapAng(wayTo(player, foe) - this.yaw));
    if (boss && !boss.won) return aside(boss) > 0.45 ? boss : undefined;
    if (near.some((foe) => aside(foe) < 0.8)) return undefined;
    return near.toSorted((one, other) => away(one, player) - away(other, player))[0];
  }

  /** How far it could stand back, if it were turned by so much. */
  private room(game: Game, turn: number): number {
    const [x, y, z] = this.focus ?? [game.player.x, game.player.y + 1.45, game.player.z];
    const way = [-Math.sin(this.yaw + turn), 0.2, -Math.cos(this.yaw + turn)] as const;
    return Math.min(6, game.W.boxes.ray([x, y, z], way, 6, { ground: false })?.t ?? 6);
  }

  /** With a wall at its back it goes to the side on which there is more room. */
  private leaveWall(game: Game, seconds: number): void {
    const behind = this.room(game, 0);
    if (behind > 3.4) return;
    const [left, right] = [this.room(game, 0.7), this.room(game, -0.7)];
    if (Math.max(left, right) > behind + 0.2)
      this.yaw = wrapAng(this.yaw + Math.sign(left - right || 1) * seconds * 1.5);
  }

  /** Where it stands, before walls rather than in them. */
  shot(game: Game, seconds: number, isCalm: boolean): Shot {
    const { cut, W, shake } = game;
    if (cut) return this.scene(game, seconds);
    this.sceneTime = 0;
    const [fx, fy, fz] = this.focus ?? [game.player.x, game.player.y + 1.45, game.player.z];
    const [s, c] = [Math.sin(this.yaw), Math.cos(this.yaw)];
    const flat = Math.cos(this.pitch);
    const way = [-s * flat, Math.sin(this.pitch), -c * flat] as const;
    const hit = W.boxes.ray([fx, fy, fz], way, this.dist + 0.4, { ground: false });
    const dist = hit ? Math.max(0.5, hit.t - 0.35) : this.dist;
    // With a wall at his back, one looks over his head.
    const close = Math.max(0, 3 - dist);
    const over = close && W.boxes.ray([fx, fy, fz], [0, 1, 0], close * 0.65 + 0.4, { ground: false });
    const lift = over ? Math.max(0, over.t - 0.4) : close * 0.65;
    const t = game.t * 60;
    const jolt = isCalm ? 0 : Math.min(0.5, shake);
    const [jx, jy] = [Math.sin(t * 1.7) * jolt * 0.2, Math.cos(t * 2.3) * jolt * 0.2];
    const eye = [fx + way[0] * dist + jx, fy + way[1] * dist + jy + 0.15 + lift, fz + way[2] * dist] as const;
    return {
      eye: beforeDoors(game, eye),
      at: [fx + s * (0.6 + close * 0.25) + jx * 0.5, fy + 0.1 - close * 0.16, fz + c * (0.6 + close * 0.25)],
      fov: 58,
    };
  }

  /** Scenes have their own places; each comes a little closer while somebody sings. */
  private scene(game: Game, seconds: number): Shot {
    const { c, line, actors } = game.cut!;
    this.sceneTime += seconds;
    const placed = c.lines.slice(0, line + 1).findLast(({ eye }) => eye !== undefined);
    const who = actors[c.lines[line]?.who ?? ''] ?? Object.values(actors)[0];
    const at: Triple =
      placed?.at ?? (who ? [who.x, who.y + 1.4, who.z] : [game.player.x, game.player.y + 1.4, game.player.z]);
    const face = who?.face ?? 0;
    const eye: Triple = placed?.eye ?? [
      at[0] + Math.sin(face + 0.5) * 3.2,
      at[1] + 0.2,
      at[2] + Math.cos(face + 0.5) * 3.2,
    ];
    const near = 1 - 0.05 * Math.min(1, game.cut!.t / 5);
    const moved = eye.map((part, index) => at[index]! + (part - at[index]!) * near) as unknown as Triple;
    return { eye: moved, at, fov: 42 };
  }
}

/** A door stands out of its wall: whoever has just come through it must not look at its wood from inside. */
function beforeDoors({ def }: Game, eye: Triple): Triple {
  for (const { x, y, z, face, w, h } of def.doors) {
    const [s, c] = [Math.sin(face), Math.cos(face)];
    const out = (eye[0] - x) * s + (eye[2] - z) * c;
    const aside = Math.abs((eye[0] - x) * c - (eye[2] - z) * s);
    if (out > -0.1 || out < -1 || aside > w / 2 + 0.5 || eye[1] < y || eye[1] > y + h) continue;
    return [eye[0] + s * (-0.1 - out), eye[1], eye[2] + c * (-0.1 - out)];
  }
  return eye;
}
