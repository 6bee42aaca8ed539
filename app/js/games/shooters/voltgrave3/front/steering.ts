import { clamp, wrapAng } from '../rules/core.ts';
import type { Command, Player } from '../rules/records.ts';
import { WP } from '../rules/tables.ts';
import { buildCmd, type Hand, type KeyName, nextWeapon, noKeys, selectWeapon } from './commands.ts';
import type { Action } from './options.ts';
import type { UI } from './ui.ts';

const mostPitch = 1.55;

/** The player's own hand: turns keys, mouse and gamepad into what the next commands are made of. */
export class Steering {
  private readonly ui: UI;
  private readonly hand: Hand = { keys: noKeys(), yaw: 0, pitch: 0, wantWeapon: 0, lastWeapon: WP.GAUNTLET };
  /** Where the pointer was when it was last followed. */
  private pointer = { x: 0.5, y: 0.5 };

  constructor(ui: UI) {
    this.ui = ui;
  }

  /** Where he looks now, which is ahead of what the match knows. */
  get view(): { yaw: number; pitch: number } {
    const { yaw, pitch } = this.hand;
    return { yaw, pitch };
  }

  face({ yaw, pitch }: { yaw: number; pitch: number }): void {
    Object.assign(this.hand, { yaw, pitch });
  }

  /** Whatever was held or asked for is no longer. */
  letGo(): void {
    Object.assign(this.hand, { keys: noKeys(), wantWeapon: 0 });
  }

  command(): Command {
    return buildCmd(this.hand, this.ui.o.alwaysRun);
  }

  read(seconds: number): void {
    const { input, o, picture } = this.ui;
    const { keys, lastWeapon } = this.hand;
    for (const name of Object.keys(keys) as KeyName[]) keys[name] = input.wants(name);
    const [, , rx, ry] = input.sticks as [number, number, number, number];
    const move = input.takeMove();
    const pace = (0.0006 + o.mouse * 0.00034) * (picture.fov / 90);
    this.turn(-move.x * pace - rx * 3 * seconds, move.y * pace + ry * 2 * seconds);
    this.followPointer(seconds);
    for (let wp = 1; wp <= 9; wp++) if (input.take(`weapon${wp}` as Action)) this.takeWeapon(wp);
    if (input.take('next')) this.cycleWeapon(1);
    if (input.take('previous')) this.cycleWeapon(-1);
    if (input.take('last')) this.takeWeapon(lastWeapon);
  }

  private takeWeapon(wp: number, me: Player | undefined = this.ui.game?.local): void {
    if (selectWeapon(this.hand, me, wp)) this.ui.hud.chooseWeapon(wp, this.ui.time);
  }

  private cycleWeapon(direction: number): void {
    const { game, hud, time } = this.ui;
    const me = game?.local;
    if (me) this.takeWeapon(nextWeapon(me, hud.chosenWeapon(time) ?? me.weapon, direction), me);
  }

  private turn(left: number, down: number): void {
    const { yaw, pitch } = this.hand;
    this.face({
      yaw: wrapAng(yaw + left),
      pitch: clamp(pitch + down * (this.ui.o.invert ? -1 : 1), -mostPitch, mostPitch),
    });
  }

  /** Where the pointer may not be taken, the view follows it, and goes on turning at the edges. */
  private followPointer(seconds: number): void {
    const { input, opts } = this.ui;
    const before = this.pointer;
    const { x, y } = input.pointer;
    this.pointer = { x, y };
    if (input.isLocked || !(input.isLockDenied || opts.noLock)) return;
    const beyond = Math.max(0, Math.abs(x - 0.5) - 0.36) * Math.sign(x - 0.5);
    this.turn(-(x - before.x) * 3.4 - beyond * 22 * seconds, (y - before.y) * 2.2);
  }
}
