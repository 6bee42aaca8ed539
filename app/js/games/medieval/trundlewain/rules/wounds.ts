/*
 * Turns blows into lost health, bleeding, crippled limbs and death, and lets wounds run or close
 * as time passes. A blow enters through damagePart, which weakens it by armour, takes it from the
 * health, passes it on to the limb and calls die when nothing is left. stepWounds does the slow
 * part for one actor and can end in die as well. All state lies on the actor and the game, and the
 * rest of the program hears of wounds and deaths through emitted events.
 */
import { fall } from '../../kit/fallen.ts';
import { dropItem, take } from './bag.ts';
import type { Game } from './game.ts';
import { aggro } from './hostility.ts';
import { ITEMS } from './items.ts';
import { armUse, distance } from './people.ts';
import type { Actor, BodyPart, LimbName, Stack } from './records.ts';
import { limbPiece, poseOf } from './skeleton.ts';

interface Blow {
  kind?: string;
  /** Of a blade that cuts. */
  isSharp?: boolean;
}

/** How much of a blow goes through what is worn there. */
function through(a: Actor, part: BodyPart): number {
  const slot = part === 'head' ? 'head' : part === 'torso' ? 'body' : part.startsWith('arm') ? 'arms' : 'legs';
  // The share that is left over: armour of 0.3 lets 0.7 of the blow through, and a slot without
  // armour lets all of it through.
  return 1 - (ITEMS[a.equip[slot] ?? '']?.armor ?? 0);
}

const mostMarks = 80;
const isLimb = (part: BodyPart): part is LimbName => part !== 'head' && part !== 'torso';

/** Wounds a part of the body. `isSure` goes through every armour. */
export function damagePart(
  g: Game,
  victim: Actor,
  attacker: Actor | undefined,
  part: BodyPart,
  isSure: boolean,
  amount: number,
  blow: Blow = {},
): void {
  // Keeps die from running twice for blows that land on a body.
  if (victim.dead) return;
  if (attacker) aggro(g, attacker, victim);
  // A blow of 20 to a head under armour of 0.25 does 20 * 0.75 * 1.5 = 22.5; to a bare arm it does
  // 15. isSure skips the armour but not the factor of the part.
  const hurt = amount * (isSure ? 1 : through(victim, part)) * (part === 'head' ? 1.5 : isLimb(part) ? 0.75 : 1);
  victim.hp -= hurt;
  // A cut of 15 adds 0.27 to the bleeding, which is health lost per unit of time in stepWounds.
  // Cuts of 7 or less do not bleed.
  if (blow.isSharp && hurt > 7) victim.bleed = Math.min(3, victim.bleed + hurt * 0.018);
  if (blow.isSharp && hurt > 5 && distance(victim, g.player) < 70) markGround(g, victim, hurt);
  if (isLimb(part) && !victim.quad) hurtLimb(g, victim, part, hurt, blow.isSharp ?? false);
  g.emit('hurt', {
    id: victim.id,
    by: attacker?.id ?? null,
    part,
    amount: hurt,
    x: victim.x,
    y: victim.y + 1.1,
    z: victim.z,
  });
  // Comes last, so that listeners get 'hurt' before 'died'.
  if (victim.hp <= 0) die(g, victim, attacker);
}

/** Days later one still sees where somebody was struck. */
function markGround(g: Game, { x, z, yaw }: Actor, hurt: number): void {
  // Seven places across the body, from -0.42 to 0.42, chosen by the tick, so marks do not pile up
  // on one point and no random number is used.
  const aside = (g.tick % 7) * 0.14 - 0.42;
  const r = Math.min(0.55, 0.14 + hurt * 0.012);
  g.decals.push({ x: x + Math.cos(yaw) * aside, z: z + Math.sin(yaw) * aside, t: g.time, r });
  // One mark in, the oldest out: the list stays at 80.
  if (g.decals.length > mostMarks) g.decals.shift();
}

function hurtLimb(g: Game, victim: Actor, part: LimbName, hurt: number, isSharp: boolean): void {
  const limb = victim.limbs[part];
  if (limb.state === 'lost') return;
  // Goes on below zero and is not set back, so later blows to a broken limb add up towards its
  // loss. With a max of 40, a sharp blow takes the limb of others below -10 and the hero's below
  // -32; a blunt one can just break it.
  limb.hp -= hurt;
  if (limb.hp > 0) return;
  // Remembered before the state changes, so the hero is told of the break once and not at every
  // further blow.
  const wasBroken = limb.state === 'broken';
  // The hero's own limbs go only to what cuts twice at the same place.
  if (isSharp && limb.hp < -limb.max * (victim.player ? 0.8 : 0.25)) {
    limb.state = 'lost';
    delete victim.pros[part];
    victim.stumps.push({ limb: part, bandaged: false });
    victim.bleed += 0.7;
    cutOff(g, victim, part);
    if (victim.player)
      g.msg(
        part.startsWith('arm')
          ? 'Рука больше не ваша! Кузнец продаёт другие!'
          : 'Нога ушла без вас! Кузнец продаёт другие!',
        '#ff6040',
      );
  } else limb.state = 'broken';
  if (!wasBroken && victim.player && limb.state === 'broken')
    g.msg(part.startsWith('arm') ? 'Рука сломана.' : 'Нога сломана.', '#ff8060');
  if (part.startsWith('arm')) loseGrip(g, victim, part);
}

function cutOff(g: Game, victim: Actor, part: LimbName): void {
  // Far from the player the limb is lost all the same; just the flying piece is spared.
  if (g.player && distance(victim, g.player) > 70) return;
  // The joints must be posed first, because limbPiece cuts the piece out of them.
  poseOf(g, victim);
  const piece = limbPiece(victim.joints!, part, 'lower', [g.R.range(-2, 2), 2.5, g.R.range(-2, 2)]);
  g.pieces.push({ t: 0, ...piece, color: part.startsWith('arm') ? victim.look.shirt : victim.look.legs });
}

/** A crippled hand holds nothing. */
export function loseGrip(g: Game, t: Actor, part: LimbName): void {
  const side = part === 'armR' ? 'R' : 'L';
  if (armUse(t, side) === 'full') return;
  // True when the hand on this side holds the main weapon: the left for a left-hander, the right
  // for others. The other hand is the one for t.equip.off.
  const isWeaponHand = (side === 'L') === t.leftMain;
  const drop = (id: string, apart: number) => {
    take(t, id);
    dropItem(g, id, t.x + g.R.range(-apart, apart), t.z + g.R.range(-apart, apart));
  };
  if (isWeaponHand && t.equip.main && t.slot === 'melee') {
    // The hero gets the message and his bag stays as it is; others lose the weapon to the ground.
    if (t.player) g.msg('Оружие выпало из руки. Возьмите его другой рукой, если она цела.', '#ff9060');
    else drop(t.equip.main, 0.5);
  } else if (!isWeaponHand && !t.player && t.equip.off) drop(t.equip.off, 0);
  t.atk = null;
}

/**
 * Ends whatever the actor was doing, throws the body over if the player is near enough to see it,
 * and then spreads the news. Without a killer, as after bleeding to death, the body gets no push
 * and the events carry null.
 */
export function die(g: Game, a: Actor, killer: Actor | undefined): void {
  a.dead = true;
  a.hp = 0;
  a.deadT = 0;
  a.bleed = 0;
  a.atk = null;
  a.action = null;
  a.block = false;
  a.cry = null;
  a.want = { x: 0, z: 0 };
  if (g.player && distance(a, g.player) < 80) {
    poseOf(g, a);
    // The distance turns the offset from the killer into a direction of length 1; the 1 stands in
    // when both are on the same spot and would divide by zero.
    const push = killer ? distance(a, killer) || 1 : 1;
    const [px, pz] = killer ? [(a.x - killer.x) / push, (a.z - killer.z) / push] : [0, 0];
    a.rag = fall(a.joints!, [a.vx * 0.6 + px * 2.2, 0.6, a.vz * 0.6 + pz * 2.2]);
  }
  g.emit('died', { id: a.id, by: killer?.id ?? null, fac: a.fac, kind: a.kind });
  g.emit('sfx', {
    s: a.quad ? `${a.kind === 'cow' ? 'cow' : 'wolf'}_die` : a.look.isWoman ? 'die_w' : 'die_m',
    x: a.x,
    z: a.z,
  });
  if (killer?.player) {
    g.stats.kills = (g.stats.kills ?? 0) + 1;
    // The player's kills also shrink the reserve of the dead one's faction, down to 0 at the
    // least. Wild things and folk are left out.
    if (a.fac !== 'wild' && a.fac !== 'folk') g.pools[a.fac] = Math.max(0, g.pools[a.fac] - 1);
  }
  if (a.player) g.emit('playerDied', { by: killer?.id ?? null });
}

export function healFull(a: Actor): void {
  a.hp = a.maxHp;
  a.bleed = 0;
  a.stamina = 100;
  for (const limb of Object.values(a.limbs)) {
    // A lost limb stays lost even after a full cure; its stump is bandaged below, so stepWounds
    // lets the bleeding stop.
    if (limb.state === 'lost') continue;
    limb.state = 'ok';
    limb.hp = limb.max;
  }
  for (const stump of a.stumps) stump.bandaged = true;
}

const near: Actor[] = [];
const isSought = (g: Game, a: Actor): boolean =>
  g.near(a.x, a.z, 40, near).some((one) => !one.dead && one.ai.target === a.id);

/** What bleeds loses strength until somebody ties it off, or it closes by itself. */
export function stepWounds(g: Game, a: Actor, dt: number): void {
  if (a.bleed > 0) {
    a.hp -= a.bleed * dt;
    const isOpen = a.stumps.some(({ bandaged }) => !bandaged);
    // With an unbandaged stump the bleeding does not sink below 0.25, so it goes on until the
    // stump is tied off.
    a.bleed = Math.max(isOpen ? 0.25 : 0, a.bleed - dt * 0.035);
    if (a.hp <= 0) die(g, a, undefined);
  } else if (!a.player) a.hp = Math.min(a.maxHp, a.hp + dt * 0.25);
  else if (a.hp < a.maxHp * 0.7 && !isSought(g, a)) a.hp += dt * 0.7; // He gets his breath back; the rest is the healer's.
  a.stamina = Math.min(100, a.stamina + dt * (a.block ? 5 : 13));
  for (const limb of Object.values(a.limbs))
    if (limb.state === 'ok' && limb.hp < limb.max) limb.hp = Math.min(limb.max, limb.hp + dt * 0.2);
}

export const lootOf = (a: Actor): readonly Stack[] => a.inv;
