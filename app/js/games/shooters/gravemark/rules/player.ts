/*
 * Runs the player's share of a tic. playerThink turns the command into momentum, moves the body,
 * sets the eye, and then deals with the place, the pick-ups and the weapon. For the dead it hands
 * over to deathThink, which moves body and weapon by itself and waits for the wish to start again.
 * The order matters: the sector and the pick-ups are judged where the body stands after the move.
 */
import { damage } from './damage.ts';
import type { Game } from './game.ts';
import { useLines } from './lines.ts';
import { DEG, MF, normAng, TAU, VIEWHEIGHT } from './measures.ts';
import { xyMovement, zMovement } from './moving.ts';
import { touchSpecials } from './pickups.ts';
import type { Command, Player, Power } from './records.ts';
import { cycleWeapon, movePsprites, selectSlot } from './weapons/hand.ts';

const WALK = 0.75;
const RUN = 1.3;
const STEEPEST = 50 * DEG;
const TURN_OF_THE_DEAD = 5 * DEG;
const LOWEST_EYE = 6;

export function playerThink(game: Game, command: Command): void {
  const { player } = game;
  const { mo } = player;
  countPowers(player);
  if (player.bonuscount > 0) player.bonuscount--;
  if (player.dead) {
    deathThink(game, command);
    return;
  }
  if (player.damagecount > 0) player.damagecount--;
  // While this runs the player can neither walk nor turn, though momentum still carries him.
  if (mo.reactiontime > 0) mo.reactiontime--;
  else walk(player, command);
  xyMovement(game, mo);
  zMovement(game, mo);
  calcHeight(game);
  noteOnPlan(game);
  sectorSpecial(game);
  touchSpecials(game);
  if (command.slot) selectSlot(game, command.slot);
  if (command.cycle) cycleWeapon(game, command.cycle);
  // Acts once for each press: usedown remembers the key from the tic before.
  if (command.use && !player.usedown) useLines(game);
  player.usedown = command.use;
  game.wantsFire = command.fire;
  movePsprites(game);
}

function walk(player: Player, { turn, look, forward, side, run }: Command): void {
  const { mo } = player;
  mo.angle = normAng(mo.angle + turn);
  player.pitch = Math.max(-STEEPEST, Math.min(STEEPEST, player.pitch + look));
  // In the air one can turn and look, but not push.
  if (mo.z > mo.floorz) return;
  const push = run ? RUN : WALK;
  const cos = Math.cos(mo.angle) * push;
  const sin = Math.sin(mo.angle) * push;
  mo.momx += cos * forward + sin * side;
  // A positive side goes to the right: at angle 0 it makes momy smaller.
  mo.momy += sin * forward - cos * side;
}

function countPowers({ powers, mo }: Player): void {
  for (const power of Object.keys(powers) as Power[]) {
    // The map and strength last, since they are not counted down.
    if (power !== 'map' && power !== 'strength' && powers[power] > 0) powers[power]--;
  }
  if (powers.invis > 0) mo.flags |= MF.SHADOW;
  else mo.flags &= ~MF.SHADOW;
}

/** The eye sways while walking and settles after steps and falls. */
export function calcHeight(game: Game): void {
  const { player } = game;
  const { mo } = player;
  player.bob = Math.min(16, (mo.momx ** 2 + mo.momy ** 2) / 4);
  // Half the bob, over a cycle of 20 tics: a momentum of 6 gives a bob of 9 and a sway of up to
  // 4.5.
  const sway = player.dead ? 0 : (player.bob / 2) * Math.sin((TAU * game.leveltime) / 20);
  if (!player.dead) {
    player.viewheight += player.deltaviewheight;
    if (player.viewheight > VIEWHEIGHT) {
      player.viewheight = VIEWHEIGHT;
      player.deltaviewheight = 0;
    }
    if (player.viewheight < VIEWHEIGHT / 2) {
      player.viewheight = VIEWHEIGHT / 2;
      if (player.deltaviewheight <= 0) player.deltaviewheight = 1;
    }
    // The change grows by a quarter each tic, so a dip turns into a rise. At exactly 0 it would
    // stop halfway, so 1 takes its place: -0.25 becomes 1.
    if (player.deltaviewheight !== 0) player.deltaviewheight = player.deltaviewheight + 0.25 || 1;
  }
  player.viewz = Math.min(mo.z + player.viewheight + sway, mo.ceilingz - 4);
}

/** The dead sink to the floor and look at who did it. */
export function deathThink(game: Game, { use = false, fire = false }: Partial<Command>): void {
  const { player } = game;
  const { mo, attacker } = player;
  movePsprites(game);
  if (player.viewheight > LOWEST_EYE) player.viewheight = Math.max(LOWEST_EYE, player.viewheight - 1);
  player.deltaviewheight = 0;
  xyMovement(game, mo);
  zMovement(game, mo);
  player.viewz = mo.z + player.viewheight;
  if (attacker && attacker !== mo && !attacker.removed) {
    const away = normAng(Math.atan2(attacker.y - mo.y, attacker.x - mo.x) - mo.angle);
    // Turns 5 degrees a tic and takes the last bit in one go. The damage count fades only once he
    // faces the attacker.
    if (Math.abs(away) < TURN_OF_THE_DEAD) {
      mo.angle += away;
      if (player.damagecount > 0) player.damagecount--;
    } else mo.angle = normAng(mo.angle + Math.sign(away) * TURN_OF_THE_DEAD);
  } else if (player.damagecount > 0) player.damagecount--;
  const since = game.leveltime - player.deathTime;
  // Whoever was still firing shall see who did it.
  if (!player.usedown && ((use && since > 20) || (fire && since > 35))) game.emit({ kind: 'reborn' });
  // Fire counts here, too: a key held since death must be let go and pressed again.
  player.usedown = use || fire;
}

/** Draws the place and what lies open next to it on the player's plan. */
function noteOnPlan({ L, player }: Game): void {
  const here = L.sectors[player.mo.sector]!;
  here.mapped = true;
  for (const index of here.neighbors) {
    const next = L.sectors[index]!;
    // A closed door has no height between floor and ceiling and stays off the plan until it opens.
    if (next.ceil > next.floor) next.mapped = true;
  }
}

/** Floors that burn, and places that somebody wanted to keep to himself. */
export function sectorSpecial(game: Game): void {
  const { player } = game;
  const sector = game.L.sectors[player.mo.sector]!;
  // Whoever is above the floor is neither hurt nor credited with a secret.
  if (player.mo.z !== sector.floor) return;
  if (sector.hurt > 0 && game.leveltime % 32 === 0) {
    // With ironfeet, damage below 20 is kept off entirely. From 20 on, 5 draws of 256 still let it
    // through, and only then is a random number used up.
    const isSafe = player.powers.ironfeet > 0 && (sector.hurt < 20 || game.rng.P() >= 5);
    if (!isSafe) damage(game, player.mo, undefined, undefined, sector.hurt);
  }
  if (sector.secret) {
    player.secrets++;
    // Cleared at once, so that a secret counts a single time.
    sector.secret = false;
    game.msg('secret');
    game.sound('getpow', player.mo, true);
  }
}
