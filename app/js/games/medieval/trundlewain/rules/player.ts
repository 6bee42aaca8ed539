/*
 * Turns one step's command into the player's view, wanted velocity, stamina and blows. stepPlayer
 * settles movement first, then the block, then the weapon, and each early return keeps the later
 * stages from running. The ranged slot goes to bend, which gathers p.draw over many steps and
 * shoots on release; a melee command ends in startMelee or in a house set on fire. Slot changes
 * write the same p.drawn, p.atk and p.draw, so they can cut a blow short.
 */
import { clamp } from '#lib/numbers.ts';
import { equip, has } from './bag.ts';
import { ignite } from './fires.ts';
import type { Game } from './game.ts';
import { WEAPONS } from './items.ts';
import { armUse, distance, mobility, weaponOf } from './people.ts';
import type { Actor } from './records.ts';
import { arrowsOf, shoot, startMelee } from './strike.ts';

/** What whoever plays wants in this step. */
export interface Command {
  ahead: number;
  right: number;
  yaw: number;
  pitch: number;
  runs: boolean;
  jump: boolean;
  attack: boolean;
  block: boolean;
  kick: boolean;
}

const warn = '#e0a080';

export function selectSlot(g: Game, p: Actor, sl: 1 | 2 | 3): void {
  if (sl === 1) {
    // Choosing melee again while it is the current slot puts the weapon away or takes it out;
    // coming from the ranged slot it is out at once.
    p.drawn = p.slot !== 'melee' || !p.drawn;
    p.slot = 'melee';
  } else if (sl === 2) {
    if (!p.equip.ranged) {
      g.msg('Нет лука или арбалета.', warn);
      return;
    }
    p.slot = 'ranged';
    p.drawn = true;
  } else if (p.torch) p.torch = false;
  else if (has(p, 'torch')) {
    p.torch = true;
    if (p.equip.off) g.msg('Факел в левой руке, щит за спиной.', '#e0d0a0');
  } else g.msg('Нет факела.', warn);
  // A blow or a half-drawn bow belongs to the old choice, so both are dropped.
  p.atk = null;
  p.draw = 0;
}

/** The next weapon of those that he has: whoever carries no bow keeps his sword in hand. */
export function swapWeapon(g: Game, p: Actor): void {
  if (!p.drawn || p.slot === 'ranged') selectSlot(g, p, 1);
  else if (p.equip.ranged) selectSlot(g, p, 2);
}

/** The hand that can still hold something takes the weapon. */
function chooseHand(p: Actor): boolean {
  const can = (side: 'L' | 'R') => armUse(p, side) === 'full' || armUse(p, side) === 'weak';
  if (can(p.leftMain ? 'L' : 'R')) return true;
  p.leftMain = !p.leftMain;
  // If the other hand fails too, stepPlayer strikes with a kick instead.
  return can(p.leftMain ? 'L' : 'R');
}

function bend(g: Game, p: Actor, command: Command, dt: number): void {
  const w = weaponOf(p);
  if (command.attack) {
    if (p.draw === 0 && arrowsOf(p) < 1) {
      g.msg('Стрелы кончились.', warn);
      return;
    }
    p.drawn = true;
    // Ranged skill 20 gives 1.2 - 0.08 = 1.12 times w.time to a full draw, skill 100 only 0.8
    // times.
    p.draw = Math.min(1, p.draw + dt / (w.time * (1.2 - (p.skills.ranged ?? 20) / 250)));
    return;
  }
  // Reached once attack is released: a bow needs more than 0.3 of its draw, a crossbow nearly all
  // of it; below that nothing flies.
  if (p.draw > (w.kind === 'xbow' ? 0.98 : 0.3)) shoot(g, p, p.draw);
  p.draw = 0;
}

export function stepPlayer(g: Game, command: Command, dt: number): void {
  const { player: p } = g;
  if (p.dead) return;
  p.yaw = command.yaw;
  p.pitch = clamp(command.pitch, -1.2, 1.2);
  const isHeld = p.stun > 0.3 || p.action?.lock === true;
  const { mode, speed } = mobility(p);
  const isStriking = p.atk !== null;
  // Ahead and right both 1 give 1.41, so a diagonal is no faster; without any input the 1 avoids 0
  // / 0.
  const length = Math.hypot(command.ahead, command.right) || 1;
  const isSprinting = command.runs && command.ahead > 0 && p.stamina > 2 && mode === 'run' && !p.block;
  if (isSprinting) p.stamina = Math.max(0, p.stamina - dt * 17);
  let pace = (isSprinting ? 6.3 : 4.3) * speed;
  if (command.ahead < 0) pace *= 0.62;
  if (p.block) pace *= 0.45;
  if (isStriking || p.draw > 0) pace *= 0.55;
  if (p.action) pace *= 0.6;
  if (isHeld) pace = 0;
  const [ahead, right] = [(command.ahead / length) * pace, (command.right / length) * pace];
  // At yaw 0 ahead is -z and right is +x.
  p.want = {
    x: Math.sin(p.yaw) * ahead + Math.cos(p.yaw) * right,
    z: -Math.cos(p.yaw) * ahead + Math.sin(p.yaw) * right,
  };
  g.sneaks = !command.runs && Math.hypot(command.ahead, command.right) < 0.1;
  if (command.jump && p.vy === 0 && p.stamina > 8 && mode === 'run') {
    p.vy = 4.5;
    p.y += 0.05;
    p.stamina -= 7;
  }
  const wasBlocking = p.block;
  // The pace above still used the block of the step before.
  p.block = command.block && !isStriking && !isHeld && p.slot === 'melee';
  if (p.block && !wasBlocking) p.blockT = 0;
  if (p.block) p.drawn = true;
  if (isHeld || p.action) return;
  if (p.slot === 'ranged') {
    bend(g, p, command, dt);
    return;
  }
  if (isStriking || p.stun > 0) return;
  if (command.kick) {
    startMelee(g, p, WEAPONS.kick!);
    return;
  }
  if (!command.attack || p.block) return;
  // When nothing catches fire, the same command becomes an ordinary blow.
  if (p.torch && tryFire(g, p)) return;
  p.drawn = true;
  startMelee(g, p, chooseHand(p) ? weaponOf(p) : WEAPONS.kick!);
}

/** Who strikes at an enemy's house with a torch in his hand sets it on fire. */
function tryFire(g: Game, p: Actor): boolean {
  const at = Object.entries(g.world.burn).find(([, one]) => one.state === 'ok' && distance(p, one) < 6.2);
  if (!at || (g.pf === 'elf' && at[0].startsWith('elf_'))) return false;
  return ignite(g, at[0], p);
}

/** Puts on what one starts with. */
export function dress(g: Game, p: Actor, ids: readonly string[]): void {
  for (const id of ids) equip(g, p, id);
}
