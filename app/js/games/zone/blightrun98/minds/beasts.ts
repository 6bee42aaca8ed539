/*
 * Runs the beasts, one call of updateMutant per beast and frame. Timers and perception come first,
 * then flight, which goes before everything else, and then one of three states: idle, alert or
 * hunt. A hunt hands over to the style of the species, and the styles share chase and bites for
 * moving and striking. The phases of an attack live in the timers of the actor's AI, mainly
 * attackT for the pause between strikes, tellT for a warning or a special phase, and rushT for a
 * charge.
 */
import { away, follow, lookAround, stand, turnBetween, turnTo, yawTo } from '#kits/games/minds.ts';
import type { Game } from '../rules/game.ts';
import { hurtPlayer } from '../rules/hero.ts';
import { IT } from '../rules/items.ts';
import type { Actor } from '../rules/records.ts';
import { MUTANTS, type MutantDef } from '../rules/tables.ts';
import { BARK } from '../story/barks.ts';
import { damageActor, say } from './actors.ts';
import { pathTo } from './humans.ts';
import { alertPack, perceive, placeOf } from './senses.ts';

/**
 * The little that an attack has to know of its victim, so that the player and other actors can be
 * treated alike.
 */
interface Prey {
  x: number;
  y: number;
  z: number;
  r: number;
  dead: boolean;
}

/**
 * Neither dead nor hidden is checked here, so the caller has to leave such beasts out.
 */
export function updateMutant(game: Game, actor: Actor, dt: number): void {
  const { ai } = actor;
  const def = MUTANTS[actor.type]!;
  ai.barkT -= dt;
  actor.hurtT = Math.max(0, actor.hurtT - dt);
  ai.attackT -= dt;
  ai.percT -= dt;
  if (ai.percT <= 0) {
    // The beast looks around four times a second, not in each frame.
    ai.percT = 0.25;
    // Dogs remember: one that has been beaten keeps out of the way.
    const isShy = actor.beh === 'beaten' && ai.state !== 'hunt';
    // Clearing the path makes flee choose a new one, away from the player.
    if (isShy && away(actor, game.player) < 13 && ai.fleeT <= 0) Object.assign(ai, { fleeT: 3, path: null });
    if (!actor.ignore && !isShy) perceive(game, actor);
    // Comes after perceive on purpose: food in range overrides what was just noticed, and takes a
    // dog off its prey.
    if (def.style === 'pack') sniff(game, actor);
  }
  if (actor.invis > 0 || def.invis) fade(game, actor, def, dt);
  if (ai.fleeT > 0) {
    flee(game, actor, def, dt);
    return;
  }
  if (ai.state === 'hunt') hunt(game, actor, def, dt);
  else if (ai.state === 'alert') search(game, actor, def, dt);
  else idle(game, actor, def, dt);
}

/** What cannot be seen is seen when it strikes, when it is hurt, and when it is wet. */
function fade(game: Game, actor: Actor, def: MutantDef, dt: number): void {
  // A strike sets attackT to def.every, so this holds for the first 0.9 seconds after it.
  const isShown = actor.hurtT > 0 || actor.ai.attackT > def.every - 0.9;
  // In full rain the goal is 0.55 instead of 1. A beast whose definition is not invisible keeps
  // the value it has, because the burrow style changes invis by itself.
  const goal = def.invis ? (isShown ? 0.1 : 1 - 0.45 * game.weather.rain) : actor.invis;
  // The step is cut off at the goal, so it cannot swing past it. Showing itself takes 0.15 seconds
  // from 1 to 0.1, vanishing again 0.75.
  actor.invis += Math.sign(goal - actor.invis) * Math.min(Math.abs(goal - actor.invis), dt * (isShown ? 6 : 1.2));
}

// ── At peace ──

function idle(game: Game, actor: Actor, def: MutantDef, dt: number): void {
  const { ai, home, homeR } = actor;
  // Set by the cry of the still style. Only a beast in the idle state reacts to it.
  if (ai.lookAt) {
    ai.lookAt.t -= dt;
    turnTo(actor, yawTo(actor, ai.lookAt), 4, dt);
    stand(actor);
    if (ai.lookAt.t <= 0) ai.lookAt = null;
    return;
  }
  if (def.style === 'still' || def.style === 'unseen') {
    stand(actor);
    // Sways by up to 0.8 to either side of its first direction; the uid shifts the phase, so that
    // neighbours do not turn together.
    turnTo(actor, actor.homeYaw + Math.sin(game.realT * 0.2 + actor.uid) * 0.8, 0.7, dt);
    return;
  }
  if (ai.path) {
    if (follow(actor, 1.3, dt)) ai.path = null;
    return;
  }
  ai.wanderT -= dt;
  lookAround(actor, game.realT, actor.uid, dt);
  if (ai.wanderT > 0) return;
  // Waits 3 to 11 seconds before the next walk.
  ai.wanderT = 3 + game.rng() * 8;
  const angle = game.rng() * 2 * Math.PI;
  // Even in distance rather than in area, so the walks end more often near home than at the edge.
  const far = game.rng() * homeR;
  pathTo(game, actor, home.x + Math.cos(angle) * far, home.z + Math.sin(angle) * far, 600);
}

/**
 * Goes at less than half speed to where something was last noticed and looks around there until
 * alertT runs out.
 */
function search(game: Game, actor: Actor, def: MutantDef, dt: number): void {
  const { ai, home, homeR } = actor;
  ai.alertT -= dt;
  // The place may lie at most 45 beyond the home radius: with a homeR of 15, anything more than 60
  // from home is given up.
  if (ai.alertT <= 0 || !ai.lastSeen || away(home, ai.lastSeen) > homeR + 45) {
    Object.assign(ai, { state: 'idle', path: null, sus: 0 });
    return;
  }
  if (away(actor, ai.lastSeen) < 3 || def.style === 'still') {
    lookAround(actor, game.realT, actor.uid, dt);
    return;
  }
  // If no way leads there, the zero ends the search in the next frame.
  if (!ai.path && !pathTo(game, actor, ai.lastSeen.x, ai.lastSeen.z, 1500)) ai.alertT = 0;
  follow(actor, def.speed * 0.45, dt);
}

/** A dog that has been given something does not forget it. Nor does one that has been beaten. */
function sniff(game: Game, dog: Actor): void {
  if (dog.ignore) return;
  // Takes the first treat in the item list within 14, which need not be the nearest.
  const treat = game.items.find((one) => (one.id === 'sausage' || one.id === 'bread') && away(one, dog) < 14);
  if (!treat) return;
  if (away(treat, dog) < 1.3) {
    game.items.splice(game.items.indexOf(treat), 1);
    const friends =
      IT[treat.id]!.id === 'sausage' ? game.actors.filter((one) => one.type === 'dog' && away(one, dog) < 18) : [dog];
    // A sausage wins over all dogs within 18, bread only the one that eats it. The ignore flag
    // then holds off perceive, hunt and sniff, until the player hurts the dog.
    for (const one of friends) {
      one.ignore = true;
      Object.assign(one.ai, { state: 'idle', target: null, path: null, sus: 0 });
    }
    game.flags.dogs_fed = Number(game.flags.dogs_fed ?? 0) + friends.length;
    game.sound('dog_happy', dog.x, dog.y + 0.5, dog.z);
    return;
  }
  // Each sniff renews these three seconds, so the dog keeps coming as long as the food lies there;
  // search does the walking.
  Object.assign(dog.ai, { state: 'alert', alertT: 3, target: null, lastSeen: { x: treat.x, z: treat.z } });
  if (!dog.ai.path) pathTo(game, dog, treat.x, treat.z, 900);
}

function flee(game: Game, actor: Actor, def: MutantDef, dt: number): void {
  const { ai } = actor;
  ai.fleeT -= dt;
  if (!ai.path) {
    // The direction from the player to the beast, blurred by up to half a radian. It runs from the
    // player even if somebody else hurt it.
    const yaw = yawTo(game.player, actor) + (game.rng() - 0.5);
    // Without a way out the flight ends in this same frame, and the last line puts the beast back
    // to idle.
    if (!pathTo(game, actor, actor.x + Math.sin(yaw) * 16, actor.z + Math.cos(yaw) * 16, 900)) ai.fleeT = 0;
  }
  if (follow(actor, def.speed, dt)) ai.path = null;
  if (ai.fleeT <= 0) Object.assign(ai, { state: 'idle', path: null, target: null, sus: 0 });
}

// ── On the hunt ──

function hunt(game: Game, actor: Actor, def: MutantDef, dt: number): void {
  const { ai } = actor;
  const prey = ai.target && placeOf(game, ai.target);
  // Counts up in each frame, and the hunt ends above 12.
  ai.seenT += dt;
  const isOut = away(actor, actor.home) > actor.homeR + 60;
  if (!prey || prey.dead || ai.seenT > 12 || isOut || actor.ignore) {
    // One that strayed too far gets no time to search and goes idle in the next frame; otherwise
    // it looks around for six seconds.
    Object.assign(ai, { state: 'alert', alertT: isOut ? 0 : 6, path: null, target: null, sus: 0, rushT: 0 });
    return;
  }
  // Within 8 the count is held at 3, so prey that slips away from there still has about nine
  // seconds of hunt behind it.
  if (away(actor, prey) < 8) ai.seenT = Math.min(ai.seenT, 3);
  // One that is beaten runs, and the last of a pack does, too.
  if (def.style !== 'unseen' && actor.hp < actor.maxHp * 0.3 && game.rng() < dt * 0.9) {
    // The roll is scaled by dt, so the odds do not hang on the frame rate: at 60 frames a second
    // it is 0.015 per frame.
    ai.fleeT = 7;
    ai.path = null;
    // Flight ends after seven seconds, but this stays, and updateMutant keeps such a dog at a
    // distance from then on.
    if (def.style === 'pack') actor.beh = 'beaten';
    return;
  }
  styles[def.style](game, actor, def, prey, dt);
}

/** Runs after the prey over the ground, as quickly as said. */
function chase(game: Game, actor: Actor, place: { x: number; z: number }, speed: number, dt: number): void {
  const { ai } = actor;
  ai.pathT -= dt;
  if (ai.pathT <= 0 || !ai.path) {
    // Far prey is planned for less often, since its small moves hardly change the way: every 0.95
    // seconds at a distance of 20, every 0.41 at 2.
    ai.pathT = 0.35 + away(actor, place) * 0.03;
    pathTo(game, actor, place.x, place.z, 2200);
  }
  if (follow(actor, speed, dt, { rate: 9 })) {
    // The last metre needs no path.
    const yaw = yawTo(actor, place);
    turnTo(actor, yaw, 9, dt);
    actor.tvx = Math.sin(yaw) * speed * 0.6;
    actor.tvz = Math.cos(yaw) * speed * 0.6;
  }
}

/**
 * True means that the prey is within reach, not that it was bitten: while attackT runs the beast
 * stands and waits. Callers chase only on false; whoever must know of a real strike has to look at
 * attackT.
 */
function bites(game: Game, actor: Actor, def: MutantDef, prey: Prey, dt: number, force = 1): boolean {
  const { ai } = actor;
  if (away(actor, prey) > def.reach + prey.r || Math.abs(actor.y - prey.y) > 1.8) return false;
  stand(actor);
  turnTo(actor, yawTo(actor, prey), 9, dt);
  if (ai.attackT > 0) return true;
  ai.attackT = def.every;
  game.sound(`m_attack_${actor.type}`, actor.x, actor.y + 0.6, actor.z);
  wound(game, actor, def, force);
  return true;
}

/**
 * Hits the target of the AI. With dmg 10 and force 0.7 the player is dealt 7 and another actor
 * 9.1, from which armour still takes its share.
 */
function wound(game: Game, actor: Actor, def: MutantDef, force = 1): void {
  const { target } = actor.ai;
  if (target === 'player') hurtPlayer(game, def.dmg * force, 'bite', actor, def.bleed ?? 0);
  else if (target) damageActor(game, target, { amount: def.dmg * 1.3 * force, by: actor, weapon: 'bite' });
}

/** In seconds: the first pack that somebody meets says so before it bites. */
const firstGrowl = 5;

function growls(game: Game, dog: Actor, prey: Prey, dt: number): boolean {
  if (game.skill > 1) return false;
  // The first call stores the time of the meeting in the flags, shared by all dogs, so the warning
  // is given once and not by each pack.
  const since = game.realT - Number((game.flags.dogs_met ??= game.realT));
  // A wounded dog no longer warns, and one further away than 7 first comes closer.
  if (since > firstGrowl || dog.hp < dog.maxHp || away(dog, prey) > 7) return false;
  stand(dog);
  turnTo(dog, yawTo(dog, prey), 9, dt);
  dog.ai.barkT -= dt;
  if (dog.ai.barkT <= 0) {
    dog.ai.barkT = 0.9 + game.rng();
    game.sound('m_alert_dog', dog.x, dog.y + 0.5, dog.z);
  }
  return true;
}

type Style = (game: Game, actor: Actor, def: MutantDef, prey: Prey, dt: number) => void;

const styles: Readonly<Record<MutantDef['style'], Style>> = {
  /** One dog always goes around: every four seconds they throw dice for it. */
  pack(game, actor, def, prey, dt) {
    // The actor is in the list too, being on the hunt itself, so a lone dog counts as a pack of
    // one.
    const pack = game.actors.filter(
      (one) => one.type === actor.type && !one.dead && !one.hidden && one.ai.state === 'hunt',
    );
    // The mercy below works because attackT equals def.every only in the frame of the bite; after
    // that updateMutant has already counted it down.
    const isPlayer = actor.ai.target === 'player';
    if (isPlayer && growls(game, actor, prey, dt)) return;
    if (bites(game, actor, def, prey, dt)) {
      // They let the one who bites finish, unless nobody is to be spared.
      if (isPlayer && game.skill <= 1 && actor.ai.attackT === def.every)
        for (const { ai } of pack) ai.attackT = Math.max(ai.attackT, def.every);
      return;
    }
    const turn = Math.floor(game.realT / 4);
    // Each dog works this out for itself and comes to the same answer. At 30 seconds the turn is
    // 7, and with three dogs (49 + 3) % 3 = 1 picks the second.
    const chosen = pack[(turn * 7 + pack.length) % pack.length];
    if (pack.length > 1 && chosen === actor && away(actor, prey) > 3.5) {
      // Aims at a point 6 behind the back of the player, a little to the side that orbit gives.
      const yaw = game.player.yaw + Math.PI + actor.ai.orbit * 0.5;
      chase(game, actor, { x: prey.x + Math.sin(yaw) * 6, z: prey.z + Math.cos(yaw) * 6 }, def.speed * 1.1, dt);
    } else chase(game, actor, prey, def.speed, dt);
    if (actor.ai.barkT <= 0) {
      actor.ai.barkT = 1.2 + game.rng() * 2;
      game.sound('m_alert_dog', actor.x, actor.y + 0.5, actor.z, 0.7);
    }
  },

  /** It stamps, and then it runs straight on, whatever stands there. */
  charge(game, actor, def, prey, dt) {
    const { ai } = actor;
    // The phases are checked from the last to the first: rush, then warning, then choice. During
    // the rush the yaw is not changed, so stepping aside helps.
    if (ai.rushT > 0) {
      ai.rushT -= dt;
      actor.tvx = Math.sin(actor.yaw) * def.speed * 1.45;
      actor.tvz = Math.cos(actor.yaw) * def.speed * 1.45;
      if (away(actor, prey) < def.reach + 0.2 && ai.attackT <= 0) {
        ai.attackT = def.every;
        wound(game, actor, def, 1.4);
        game.sound(`m_attack_${actor.type}`, actor.x, actor.y + 0.6, actor.z);
        if (ai.target === 'player')
          Object.assign(game.player, { vx: actor.vx * 1.2, vz: actor.vz * 1.2, vy: 3.5, onGround: false });
        ai.rushT = 0;
      } else if (actor.hitWall) Object.assign(ai, { rushT: 0, attackT: 2.4 }); // It has to think about that wall.
      return;
    }
    if (ai.tellT > 0) {
      ai.tellT -= dt;
      stand(actor);
      turnTo(actor, yawTo(actor, prey), 4, dt);
      if (ai.tellT <= 0) ai.rushT = 1.5;
      return;
    }
    // It charges only from between 5 and 17 and with a clear view. Closer in it bites with 0.7 of
    // its force, and while attackT runs it only trots at 2.2.
    const far = away(actor, prey);
    if (
      far > 5 &&
      far < 17 &&
      ai.attackT <= 0 &&
      game.world.sees(actor.x, actor.y + 0.7, actor.z, prey.x, prey.y + 0.9, prey.z)
    ) {
      ai.tellT = 0.85;
      game.sound(`m_alert_${actor.type}`, actor.x, actor.y + 0.6, actor.z);
    } else if (!bites(game, actor, def, prey, dt, 0.7))
      chase(game, actor, prey, ai.attackT > 0 ? 2.2 : def.speed * 0.7, dt);
  },

  /** It stands on one leg and minds its own business, until somebody comes too near; then everybody hears of it. */
  still(game, actor, def, prey, dt) {
    const { ai } = actor;
    const far = away(actor, prey);
    if (far > 11 && ai.tellT <= 0) {
      stand(actor);
      turnTo(actor, yawTo(actor, prey), 2, dt);
      return;
    }
    // While these 30 seconds run, the distance no longer matters and it gives chase. If the prey
    // is still near afterwards, it screams again.
    if (ai.tellT <= 0) {
      ai.tellT = 30;
      game.sound('heron_scream', actor.x, actor.y + 1.5, actor.z, 1.4);
      for (const one of game.actors)
        if (one.kind === 'mutant' && one !== actor && away(one, actor) < 55)
          one.ai.lookAt = { x: prey.x, z: prey.z, t: 2 };
      alertPack(game, actor, ai.target);
    }
    ai.tellT -= dt;
    if (!bites(game, actor, def, prey, dt)) chase(game, actor, prey, def.speed, dt);
  },

  /** Under the earth it is quick; stone and boards stop it. */
  burrow(game, actor, def, prey, dt) {
    const { ai } = actor;
    const far = away(actor, prey);
    // Prey standing more than 0.08 above the bare ground has a floor under its feet.
    const isSafe = prey.y - game.world.height(prey.x, prey.z) > 0.08;
    // Once it has come up it stays up for its 3.2 seconds, slower than below, and a floor no
    // longer stops it.
    if (ai.tellT > 0) {
      ai.tellT -= dt;
      actor.invis = Math.max(0, actor.invis - dt * 5);
      if (bites(game, actor, def, prey, dt)) return;
      chase(game, actor, prey, def.speed * 0.55, dt);
      return;
    }
    actor.invis = Math.min(1, actor.invis + dt * 2);
    if (isSafe) {
      // It waits, and scratches at the floor.
      if (far > 4) chase(game, actor, prey, def.speed * 0.8, dt);
      else stand(actor);
      return;
    }
    if (far < 2.6 && ai.attackT <= 0) {
      ai.tellT = 3.2;
      // A short delay, so that the first bite does not come in the moment it appears.
      ai.attackT = 0.45;
      game.sound('m_alert_mole', actor.x, actor.y + 0.3, actor.z, 1.2);
    } else chase(game, actor, prey, def.speed * 1.25, dt);
  },

  /** It swells for a second, and spits at where somebody stood then. */
  spit(game, actor, def, prey, dt) {
    const { ai } = actor;
    const far = away(actor, prey);
    if (ai.tellT > 0) {
      ai.tellT -= dt;
      stand(actor);
      if (ai.tellT > 0) return;
      game.sound('m_attack_toad', actor.x, actor.y + 0.7, actor.z);
      const aim = ai.goal ?? [prey.x, prey.z];
      game.emit({ t: 'anom', type: 'spit', x: aim[0], y: prey.y + 0.3, z: aim[1], phase: 'strike' });
      // Whoever has moved more than 1.9 from the place aimed at is missed.
      if (Math.hypot(prey.x - aim[0], prey.z - aim[1]) > 1.9) return;
      if (ai.target === 'player') hurtPlayer(game, def.dmg * 1.5, 'acid', actor);
      else wound(game, actor, def);
      return;
    }
    turnTo(actor, yawTo(actor, prey), 3, dt);
    const sees = game.world.sees(actor.x, actor.y + 0.6, actor.z, prey.x, prey.y + 1, prey.z);
    if (far < def.reach && ai.attackT <= 0 && sees) {
      // The pause starts with the swelling, so that second is part of def.every. The goal is a
      // copy of the position, which is why moving away helps.
      Object.assign(ai, { attackT: def.every, tellT: 1, goal: [prey.x, prey.z] });
      say(game, actor, BARK.toad![Math.floor(game.rng() * BARK.toad!.length)]!);
    } else if (far > def.reach * 0.8 || !sees) chase(game, actor, prey, def.speed, dt);
    else if (far < 5) {
      // Too close and not ready to spit, it backs away from the prey.
      const yaw = yawTo(prey, actor);
      actor.tvx = Math.sin(yaw) * def.speed;
      actor.tvz = Math.cos(yaw) * def.speed;
    } else stand(actor);
  },

  /** Strikes, and is gone for some seconds. */
  stalk(game, actor, def, prey, dt) {
    const { ai } = actor;
    if (ai.tellT > 0) {
      ai.tellT -= dt;
      // The side on which it already stands, turned by 0.9, so it leaves in a curve to a point 11
      // from the prey.
      const yaw = yawTo(prey, actor) + ai.orbit * 0.9;
      chase(game, actor, { x: prey.x + Math.sin(yaw) * 11, z: prey.z + Math.cos(yaw) * 11 }, def.speed * 1.1, dt);
      return;
    }
    // bites also gives true while merely waiting; only a real strike raises attackT, and only then
    // does it withdraw for 3 to 5 seconds.
    const before = ai.attackT;
    if (!bites(game, actor, def, prey, dt)) chase(game, actor, prey, def.speed, dt);
    else if (ai.attackT > before) Object.assign(ai, { tellT: 3 + game.rng() * 2, path: null });
  },

  /** It comes only as long as nobody looks. Being looked at, it is a man with a bag. */
  unseen(game, actor, def, prey, dt) {
    const { player, world } = game;
    const aside = Math.abs(turnBetween(player.yaw, yawTo(player, actor)));
    // Watched means that the player is the target, faces it to within 0.75 radians, about 43
    // degrees, and has a clear line to it. Its attackT runs on meanwhile, so it may strike as soon
    // as he turns away.
    const isWatched =
      actor.ai.target === 'player' &&
      aside < 0.75 &&
      world.sees(player.x, game.eye, player.z, actor.x, actor.y + 1.4, actor.z);
    if (isWatched) {
      stand(actor);
      actor.vx = actor.vz = 0;
      return;
    }
    if (!bites(game, actor, def, prey, dt)) chase(game, actor, prey, def.speed, dt);
  },
};
