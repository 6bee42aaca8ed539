import { clamp, wrapAng } from '../rules/core.ts';
import type { KeyName } from './commands.ts';
import type { Action } from './options.ts';
import type { UI } from './ui.ts';

const mostPitch = 1.55;

/** Turns keys, mouse and gamepad into what the next commands are made of. */
export function readKeys(ui: UI, seconds: number): void {
  const { input, o, keys } = ui;
  for (const name of Object.keys(keys) as KeyName[]) keys[name] = input.wants(name);
  const [, , rx, ry] = input.sticks as [number, number, number, number];
  const move = input.takeMove();
  const pace = (0.0006 + o.mouse * 0.00034) * (ui.picture.fov / 90);
  turn(ui, -move.x * pace - rx * 3 * seconds, move.y * pace + ry * 2 * seconds);
  followPointer(ui, seconds);
  for (let wp = 1; wp <= 9; wp++) if (input.take(`weapon${wp}` as Action)) ui.selectWeapon(wp);
  if (input.take('next')) ui.cycleWeapon(1);
  if (input.take('previous')) ui.cycleWeapon(-1);
  if (input.take('last')) ui.selectWeapon(ui.lastWeapon);
}

function turn(ui: UI, left: number, down: number): void {
  ui.yaw = wrapAng(ui.yaw + left);
  ui.pitch = clamp(ui.pitch + down * (ui.o.invert ? -1 : 1), -mostPitch, mostPitch);
}

/** Where the pointer may not be taken, the view follows it, and goes on turning at the edges. */
function followPointer(ui: UI, seconds: number): void {
  const { input, pointer } = ui;
  const { x, y } = input.pointer;
  ui.pointer = { x, y };
  if (input.isLocked || !(input.isLockDenied || ui.opts.noLock)) return;
  const beyond = Math.max(0, Math.abs(x - 0.5) - 0.36) * Math.sign(x - 0.5);
  turn(ui, -(x - pointer.x) * 3.4 - beyond * 22 * seconds, (y - pointer.y) * 2.2);
}
