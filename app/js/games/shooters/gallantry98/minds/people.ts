/*
 * Builds humans and dogs from their posts and settles what happens when they are hurt or fall.
 * newActor and newDog combine the shared start state from body with fresh timers from newAI. wound
 * takes off health; a survivor may turn on whoever hit him, while a death is counted and passed to
 * fall, which drops the weapon and lets mourn check the objectives. sleep goes straight to fall,
 * so it counts a kill but no headshot or dishonour.
 */
import { type WeaponId, weapons } from '../rules/arms.ts';
import type { Game } from '../rules/game.ts';
import type { Actor, Post, Projectile, Template, Thoughts } from '../rules/records.ts';
import { barks } from '../texts/barks.ts';
import { messages } from '../texts/messages.ts';
import { bark } from './barks.ts';
import { acquire } from './senses.ts';

interface Kind {
  look: string;
  weapon: WeaponId | null;
  hp: number;
  /** A factor on the spread of his shots. */
  aim: number;
  /** Share of cases in which he thinks of the siren first. */
  runs: number;
  /**
   * For the soldier code, 0 pins him in place: he seeks no cover, does not sidestep and does not
   * run from grenades.
   */
  leash: number;
  ally?: boolean;
}

/**
 * The runs value is scaled by 0.7 at each decision in combat, so an officer's 0.85 gives a chance
 * of 0.595 each time. A larger aim widens the spread: 1.25 shoots worse than 0.75.
 */
export const kinds: Readonly<Record<Template, Kind>> = {
  sentry: { look: 'sentry', weapon: 'kar98', hp: 70, aim: 1.25, runs: 0.5, leash: 12 },
  rifleman: { look: 'rifleman', weapon: 'kar98', hp: 80, aim: 1, runs: 0.3, leash: 18 },
  gunner: { look: 'gunner', weapon: 'mp40', hp: 85, aim: 1, runs: 0.25, leash: 24 },
  officer: { look: 'officer', weapon: 'p38', hp: 80, aim: 0.9, runs: 0.85, leash: 8 },
  stahl: { look: 'stahl', weapon: 'stg44', hp: 130, aim: 0.75, runs: 0.1, leash: 40 },
  sailor: { look: 'sailor', weapon: 'mp40', hp: 75, aim: 1.2, runs: 0.4, leash: 15 },
  alpine: { look: 'alpine', weapon: 'kar98', hp: 85, aim: 0.85, runs: 0.35, leash: 18 },
  ranger: { look: 'ranger', weapon: 'stg44', hp: 95, aim: 0.85, runs: 0.25, leash: 30 },
  tanker: { look: 'tanker', weapon: 'p38', hp: 75, aim: 1.2, runs: 0.5, leash: 15 },
  clerk: { look: 'clerk', weapon: null, hp: 55, aim: 2, runs: 1, leash: 20 },
  worker: { look: 'worker', weapon: null, hp: 50, aim: 2, runs: 0, leash: 0 },
  agent: { look: 'miller', weapon: null, hp: 140, aim: 1, runs: 0, leash: 0, ally: true },
  friend: { look: 'friend', weapon: 'garand', hp: 260, aim: 0.8, runs: 0, leash: 0, ally: true },
  prisoner: { look: 'prisoner', weapon: null, hp: 70, aim: 2, runs: 0, leash: 0, ally: true },
};

/**
 * Random first values for percT and decT keep actors who are created together from looking and
 * deciding in the same step. firstShot starts at 1, which makes the opening shots wide.
 */
export function newAI({ rng }: Game): Thoughts {
  // The four draws come in this order.
  const percT = rng() * 0.3;
  const decT = rng() * 0.5;
  const barkT = rng() * 5;
  const nadeT = 6 + rng() * 8;
  return {
    state: 'idle',
    t: 0,
    percT,
    decT,
    target: null,
    lastSeen: null,
    seenT: 99,
    alertT: 0,
    sus: 0,
    path: null,
    pathI: 0,
    pathT: 0,
    cover: null,
    coverT: 0,
    peek: false,
    burst: 0,
    rounds: 0,
    shootT: 0,
    reactT: 0,
    reloadT: 0,
    barkT,
    strafe: 1,
    strafeT: 0,
    nadeT,
    patrolI: 0,
    wanderT: 0,
    waitT: 0,
    stuckT: 0,
    combatT: 0,
    dodgeT: 0,
    bodyT: 0,
    firstShot: 1,
  };
}

/**
 * Start state shared by humans and dogs. The height comes from the ground under the post, and home
 * copies the post's numbers into an object of its own. A post with a group starts hidden, and
 * hidden actors are passed over by barks, hearing and target search.
 */
const body = (game: Game, post: Post, r: number) => ({
  x: post.x,
  y: game.W.groundAt(post.x, post.z, r),
  z: post.z,
  vx: 0,
  vy: 0,
  vz: 0,
  tvx: 0,
  tvz: 0,
  yaw: post.yaw ?? 0,
  onGround: true,
  dead: false,
  deadT: 0,
  freed: false,
  saved: false,
  limp: 0,
  crouch: 0,
  aimT: 0,
  hurtT: 0,
  surrender: 0,
  anim: 0,
  post,
  id: post.id,
  pathId: post.path,
  home: { x: post.x, z: post.z, yaw: post.yaw ?? 0 },
  hidden: post.group !== undefined,
});

/**
 * What the post says goes before the kind's defaults. Because of ??, a leash of 0 in the post is
 * kept, while a null weapon falls back to the kind's weapon.
 */
export function newActor(game: Game, post: Post): Actor {
  const kind = kinds[post.tpl];
  const uid = ++game.uids;
  // A path wins over everything else, so even a friend with a route patrols. Without one, a friend
  // is an ally, other allied kinds start as captives, and the rest stand guard.
  const usual = post.path
    ? 'patrol'
    : kind.ally && post.tpl !== 'friend'
      ? 'captive'
      : post.tpl === 'friend'
        ? 'ally'
        : 'guard';
  return {
    uid,
    kind: 'human',
    tpl: post.tpl,
    look: post.look ?? kind.look,
    ...body(game, post, 0.3),
    r: 0.3,
    h: 1.78,
    hp: kind.hp,
    maxHp: kind.hp,
    beh: post.beh ?? usual,
    leash: post.leash ?? kind.leash,
    ally: kind.ally === true,
    weapon: post.weapon ?? kind.weapon,
    ai: newAI(game),
  };
}

export const dogRecord = { r: 0.35, h: 0.8, hp: 45 };

/**
 * A dog carries the sentry template, so tests on tpl treat it as an ordinary foe. Whatever is
 * special to dogs hangs on kind.
 */
export function newDog(game: Game, post: Post): Actor {
  const { r, h, hp } = dogRecord;
  const uid = ++game.uids;
  return {
    uid,
    kind: 'dog',
    tpl: 'sentry',
    look: 'dog',
    ...body(game, post, 0.3),
    r,
    h,
    hp,
    maxHp: hp,
    beh: post.beh ?? (post.path ? 'patrol' : 'guard'),
    leash: 60,
    ally: false,
    weapon: null,
    ai: newAI(game),
  };
}

// ── How he falls ──

export function dropWeapon(game: Game, actor: Actor): void {
  const { weapon, x, z, yaw, uid } = actor;
  // Cleared before the checks, so that a second call drops nothing: a man who surrendered has
  // already lost his gun when fall calls this again.
  actor.weapon = null;
  if (!weapon || !weapons[weapon] || weapons[weapon].npcOnly) return;
  const { mag } = weapons[weapon];
  // For a magazine of 30 the draw gives 18 to 42, and the maximum lifts it to at least 30. A
  // weapon without mag counts as 5 in the draw and at least 1.
  const count = Math.max(mag ?? 1, Math.round((mag ?? 5) * (0.6 + game.rng() * 0.8)));
  const y = game.W.groundAt(x, z, 0.2) + 0.02;
  game.pickups.push({ kind: weapon, count, x: x + Math.sin(yaw) * 0.6, y, z: z + Math.cos(yaw) * 0.6, dropped: uid });
}

/** Unarmed, surrendered, a worker, a prisoner or a comrade: that counts against whoever shot. */
const isProtected = ({ tpl, ally, kind, ai, weapon, surrender }: Actor) =>
  kind === 'human' &&
  (ally || tpl === 'worker' || tpl === 'prisoner' || ai.state === 'surrender' || surrender > 0 || !weapon);

export function wound(game: Game, actor: Actor, dmg: number, source: Projectile['owner'], isHead = false): void {
  if (actor.dead) return;
  const { ai } = actor;
  const isPlayer = source === 'player';
  const wasProtected = isProtected(actor);
  // Comrades are hard to kill by others: they carry the story.
  actor.hp -= actor.ally && !isPlayer ? dmg * 0.3 : dmg;
  actor.hurtT = 0.35;
  // With 80 health he limps below 32. The flag is worked out anew at each hit, and pace in
  // soldiers.ts slows him by it.
  actor.limp = actor.hp < actor.maxHp * 0.4 ? 1 : 0;
  if (actor.hp > 0) {
    if (actor.kind === 'dog') game.sound('dog_yelp', actor);
    else bark(game, actor, barks.hurt);
    if (!actor.ally && ai.state !== 'surrender') {
      // The player's case has to be tested first, because there source is a string and the in
      // operator throws on strings.
      if (isPlayer) {
        game.blow();
        acquire(game, actor, game.player, true);
      } else if ('ai' in source) acquire(game, actor, source, true);
    }
    return;
  }
  if (isPlayer) {
    game.stats.kills++;
    if (isHead && actor.kind === 'human') game.stats.headshots++;
    if (wasProtected) {
      game.stats.dishonor++;
      game.msg(game.str('dishonor'), '#ff9070', 'dishonor', 3);
    }
  }
  game.sound(actor.kind === 'dog' ? 'dog_yelp' : 'death', actor, 0.9, 1);
  fall(game, actor);
}

/** Knocked out. For all that follows in this mission, he is gone. */
export function sleep(game: Game, actor: Actor): void {
  game.stats.kills++;
  fall(game, actor);
}

function fall(game: Game, actor: Actor): void {
  Object.assign(actor, { dead: true, deadT: 0, hp: 0, tvx: 0, tvz: 0, crouch: 0 });
  // Leaves combat and raise behind, so that code which looks just at ai.state does not take the
  // fallen for active.
  actor.ai.state = 'idle';
  actor.ai.siren = undefined;
  dropWeapon(game, actor);
  if (actor.ally || actor.tpl === 'worker') mourn(game, actor);
}

/** Whether what was promised can still be kept. */
function mourn(game: Game, { post: { id }, tpl }: Actor): void {
  const isAlive = (one: string) => game.actors.some((other) => other.id === one && !other.dead);
  // Relies on fall having set dead already. Without a count, all ids must live. With a count of 2
  // out of 3, the first death leaves 2 and passes, and the second leaves 1 and fails the mission.
  const isLost = game.objectives.some(
    ({ ids, optional, state, count = ids?.length }) =>
      !optional && state !== 'failed' && ids?.includes(id!) && ids.filter(isAlive).length < count!,
  );
  if (id && isLost) game.fail(messages[tpl === 'agent' ? 'agentDead' : 'prisonerDead']);
}
