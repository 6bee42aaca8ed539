/*
 * Turns points and wishes into the fields of a command, and answers whether something can be seen.
 * Each turn is limited by rate and time step, so facing a point may take several calls. Steering
 * uses the turn already in the command and so belongs after aiming.
 */
import { eye } from '../rules/bodies.ts';
import type { Game } from '../rules/game.ts';
import { clamp, dist, distXZ, forward, rightOf, turnBetween, type Vec, vnorm, vsub, yawTo } from '../rules/math.ts';
import type { Command } from '../rules/records.ts';
import { WEAPONS, type WeaponId } from '../rules/tables.ts';
import { traceLine } from '../rules/weapons.ts';

/**
 * Aiming and steering write into the command they get, so give them a copy of this shared one.
 */
export const still: Command = {
  fwd: 0,
  side: 0,
  yaw: 0,
  pitch: 0,
  jump: false,
  duck: false,
  sprint: false,
  walk: false,
  use: false,
  using: false,
  reload: false,
  flashlight: false,
  fire1: false,
  fire2: false,
  last: false,
  squad: false,
  slot: 0,
  next: false,
  prev: false,
};

/** Looks and steps as a hand on the mouse would. */
export class Head {
  /** Counts up, so that a button is let go between two presses. */
  presses = 0;
  private readonly game: Game;
  private readonly dt: number;

  constructor(game: Game, dt: number) {
    this.game = game;
    this.dt = dt;
  }

  /** Turns towards a point and answers whether it lies before the eyes. */
  aim(command: Command, at: Vec, rate = 9): boolean {
    const { player } = this.game;
    const from = eye(player);
    const yaw = turnBetween(player.yaw, yawTo(from, at));
    const pitch = Math.atan2(at.y - from.y, distXZ(at, from)) - player.pitch;
    // At rate 9 and a step of 1/60 this is 0.15 radians.
    const most = rate * this.dt;
    command.yaw = clamp(yaw, -most, most);
    command.pitch = clamp(pitch, -most, most);
    // Judged by the whole angle left before this turn, not by the clamped part.
    return Math.abs(yaw) < 0.06 && Math.abs(pitch) < 0.06;
  }

  steer(command: Command, wish: Vec): void {
    const { yaw } = this.game.player;
    const [ahead, right] = [forward(yaw + command.yaw), rightOf(yaw + command.yaw)];
    command.fwd = wish.x * ahead.x + wish.z * ahead.z;
    command.side = wish.x * right.x + wish.z * right.z;
  }

  sees(from: Vec, to: Vec, thing: object): boolean {
    const far = dist(from, to);
    const hit = traceLine(this.game, from, vnorm(vsub(to, from)), far + 0.2, { ignore: this.game.player });
    // A hit close to the goal still counts as seen: at distance 10, one at 9.8 passes and one at
    // 9.5 blocks.
    return !hit || hit.ent === thing || hit.t > far - 0.25;
  }

  slot(id: WeaponId): number {
    return this.game.player.cur === id ? 0 : WEAPONS[id].slot;
  }
}
