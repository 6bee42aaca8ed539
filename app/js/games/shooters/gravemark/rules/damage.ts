/*
 * Takes health from things and settles what comes of it. damage() is the way in: it pushes the
 * target, lets skill and armour change what a player suffers, subtracts the rest, and hands over
 * to kill() or react(). A player's health stands both on the thing and on the Player record; the
 * thing's may fall below zero, the record's stops there.
 */
import type { Game } from './game.ts';
import { setState, spawn } from './life.ts';
import { MF } from './measures.ts';
import type { Player, Thing } from './records.ts';

/** How long a monster stays with whoever hurt it last, in tics. */
const GRUDGE = 100;
/** Hurt that no armour and no charm keeps off. */
const CERTAIN = 1000;

/** Hurts a thing. `inflictor` is what touched it, `source` who is to blame. */
export function damage(
  game: Game,
  target: Thing,
  inflictor: Thing | undefined,
  source: Thing | undefined,
  amount: number,
) {
  // kill() clears SHOOTABLE, so a body hit again is not killed or counted twice.
  if (!(target.flags & MF.SHOOTABLE) || target.health <= 0) return;
  // Stopping comes before the push below, which would otherwise be wiped out with the charge.
  if (target.flags & MF.CHARGING) {
    target.flags &= ~MF.CHARGING;
    target.momx = target.momy = target.momz = 0;
  }
  // The push uses the full amount, before armour or a charm, so even an unhurt player is shoved.
  if (inflictor && inflictor !== target && !(target.flags & MF.NOCLIP)) push(target, inflictor, amount);
  if (target.player) {
    const left = takeHurt(game, target.player, source, amount);
    if (left <= 0) return;
    amount = left;
  }
  target.health -= amount;
  if (target.player) target.player.health = Math.max(0, target.health);
  if (target.health <= 0) kill(game, target, source);
  else react(game, target, source);
}

function push(target: Thing, { x, y }: Thing, amount: number): void {
  const angle = Math.atan2(target.y - y, target.x - x);
  // An amount of 30 against a mass of 100 gives 3.6; the limit of 25 holds for very heavy blows.
  const thrust = Math.min(25, (amount * 12) / target.info.mass);
  target.momx += Math.cos(angle) * thrust;
  target.momy += Math.sin(angle) * thrust;
}

/** What gets through to the player's body. */
function takeHurt(game: Game, player: Player, source: Thing | undefined, amount: number): number {
  if (amount < CERTAIN && (player.god || player.powers.invuln > 0)) return 0;
  let left = Math.max(1, Math.floor(amount * game.sk.hurt));
  if (player.armortype > 0) {
    // Armour of type 1 takes a third, other types half, but not more than is left of it. With 25
    // hurt, type 1 and 5 points: 8 would be saved, 5 are, the armour is gone and 20 get through.
    const saved = Math.min(player.armor, Math.floor(left / (player.armortype === 1 ? 3 : 2)));
    player.armor -= saved;
    if (player.armor <= 0) player.armortype = 0;
    left -= saved;
  }
  player.attacker = source;
  player.damagecount = Math.min(100, player.damagecount + left);
  return left;
}

function react(game: Game, target: Thing, source: Thing | undefined): void {
  if (game.rng.P() < target.info.pain && !(target.flags & MF.CHARGING)) {
    target.flags |= MF.JUSTHIT;
    if (target.player) game.sound('mypain', target);
    else setState(game, target, 'pain');
  }
  if (target.player || !target.info.speed || target.removed) return;
  target.reactiontime = 0;
  if (target.type === 'chief' && target.state.label === 'spawn') game.run(game.info.events?.angered ?? []);
  // A monster that still bears a grudge and has a target is not drawn away by a new culprit.
  if (!source || source === target || (target.threshold > 0 && target.target)) return;
  target.target = source;
  target.threshold = GRUDGE;
  if (target.state.label === 'spawn') setState(game, target, 'see');
}

function kill(game: Game, target: Thing, source: Thing | undefined): void {
  target.flags &= ~(MF.SHOOTABLE | MF.FLOAT | MF.CHARGING | MF.SHADOW);
  if (target.type !== 'soul') target.flags &= ~MF.NOGRAVITY;
  target.flags |= MF.CORPSE | MF.DROPOFF;
  target.height /= 4;
  // The player gets no death state here, and leaves no kill and nothing to pick up.
  if (target.player) {
    die(game, target.player);
    return;
  }
  if (target.flags & MF.COUNTKILL) game.player.kills++;
  // Strictly below: with 60 health at full, -60 is a plain death and -61 a torn one, if the type
  // has that state.
  const isTorn = target.health < -target.info.health && target.info.st.xdeath;
  setState(game, target, isTorn ? 'xdeath' : 'death');
  // Up to 3 tics are cut from the first death frame, so those killed together do not fall in step.
  if (!target.removed) target.tics = Math.max(1, target.tics - (game.rng.P() & 3));
  // Whoever dies with nobody to blame drops nothing.
  if (target.info.drops && source) {
    const left = spawn(game, target.info.drops, target.x, target.y);
    left.flags |= MF.DROPPED;
  }
}

function die(game: Game, player: Player): void {
  player.dead = true;
  player.deathTime = game.leveltime;
  player.health = 0;
  player.mo.flags &= ~MF.SOLID;
  game.sound('mydeath', player.mo);
  game.msg('died');
}
