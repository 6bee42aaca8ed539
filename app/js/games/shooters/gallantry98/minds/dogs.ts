/*
 * Runs one step of a dog's behaviour, chosen by beh and then by ai.state. A fed dog just stands
 * and faces the player; a fighting one chases; otherwise it sniffs first and then searches or
 * walks its rounds. Sniffing raises ai.sus until it reaches 1 and acquire takes over, while idling
 * lets it fade. A chase that ends puts the dog back into alert with ai.sus cleared.
 */
import { away, follow, search, stand, turnTo, yawTo } from '#kits/games/minds.ts';
import { weapons } from '../rules/arms.ts';
import type { Game } from '../rules/game.ts';
import { hurtPlayer } from '../rules/hero.ts';
import type { Actor } from '../rules/records.ts';
import { DT } from '../rules/world.ts';
import { wound } from './people.ts';
import { acquire } from './senses.ts';
import { pathTo } from './ways.ts';

export function updateDog(game: Game, dog: Actor): void {
  const { ai } = dog;
  if (dog.beh === 'fed') {
    stand(dog);
    turnTo(dog, yawTo(dog, game.player), 3, DT);
  } else if (ai.state === 'combat') chase(game, dog);
  else if (ai.state === 'alert') {
    sniff(game, dog);
    search(game.W.nav, dog, game.realT, DT, dog.uid, { speed: 3.6 });
  } else {
    sniff(game, dog);
    idle(game, dog);
  }
}

/** A nose needs no light, and it does not read papers. It only wonders. */
function sniff(game: Game, dog: Actor): void {
  const { player } = game;
  const { ai } = dog;
  if (player.dead || game.disguised) return;
  // Crouching is tested before speed, so a crouched player has reach 4 even while moving fast.
  const reach = player.crouch > 0.5 ? 4 : Math.hypot(player.vx, player.vz) > 3 ? 9 : 6;
  const far = away(dog, player);
  if (far > reach || Math.abs(dog.y - player.y) > 3) return;
  // With reach 6 and the player 3 away, the rate is 0.35 + 0.9 * 0.5 = 0.8 a second, so a calm dog
  // needs about 1.25 seconds. The lookAt set below keeps idle from fading ai.sus meanwhile.
  ai.sus += DT * (0.35 + 0.9 * (1 - far / reach));
  ai.lookAt = { x: player.x, z: player.z, t: 0.8 };
  player.seen = Math.max(player.seen, Math.min(0.99, ai.sus));
  if (ai.sus > 0.4 && ai.barkT <= 0) {
    game.sound('dog_growl', dog, 0.8);
    ai.barkT = 3;
  }
  if (ai.sus >= 1) acquire(game, dog, player);
}

function idle(game: Game, dog: Actor): void {
  const { ai, home } = dog;
  if (ai.lookAt) {
    ai.lookAt.t -= DT;
    turnTo(dog, yawTo(dog, ai.lookAt), 5, DT);
    stand(dog);
    if (ai.lookAt.t <= 0) ai.lookAt = undefined;
    return;
  }
  ai.sus = Math.max(0, ai.sus - DT * 0.15);
  if (ai.waitT > 0) {
    ai.waitT -= DT;
    stand(dog);
    return;
  }
  const route = dog.pathId ? game.def.paths[dog.pathId] : undefined;
  if (!ai.path) {
    const angle = game.rng() * 2 * Math.PI;
    const wander = [home.x + Math.sin(angle) * 3, home.z + Math.cos(angle) * 3] as const;
    // The index moves on as the point is picked, so a point without a path is skipped at the next
    // attempt.
    const [x, z] = route ? route[ai.patrolI++ % route.length]! : wander;
    pathTo(game, dog, x, z, 5000);
    if (!ai.path) ai.waitT = 3;
  }
  if (follow(dog, 1.5, DT)) {
    ai.path = null;
    ai.waitT = 2 + game.rng() * 4;
  }
}

function chase(game: Game, dog: Actor): void {
  const { ai } = dog;
  const { target } = ai;
  ai.seenT += DT;
  ai.shootT -= DT;
  // With the usual leash of 60, the dog turns back more than 90 from home. Coming within 12 of the
  // target resets seenT.
  if (!target || target.dead || away(dog, dog.home) > dog.leash + 30 || ai.seenT > 20) {
    Object.assign(ai, { state: 'alert', alertT: 6, path: null, target: null, sus: 0, t: 0 });
    return;
  }
  const far = away(dog, target);
  if (far < 12) ai.seenT = 0;
  if (ai.barkT <= 0) {
    game.sound('dog_bark', dog, 1, 0.6);
    ai.barkT = 0.8 + game.rng();
  }
  if (far < 1.35) {
    stand(dog);
    turnTo(dog, yawTo(dog, target), 9, DT);
    if (ai.shootT > 0) return;
    ai.shootT = weapons.teeth.rate;
    game.sound('dog_bite', dog);
    if (target === game.player) hurtPlayer(game, weapons.teeth.dmg, 'bite', dog);
    else if ('ai' in target) wound(game, target, weapons.teeth.dmg, dog);
    return;
  }
  ai.pathT -= DT;
  if (ai.pathT <= 0) {
    pathTo(game, dog, target.x, target.z, 2500);
    // Distant targets get new paths less often: every 0.7 seconds at 10 away, every 1.3 at 30.
    ai.pathT = 0.4 + far * 0.03;
  }
  // At the end of the path the next one is due almost at once, so the dog does not wait beside a
  // moving target.
  if (follow(dog, 6.4, DT, { rate: 10 })) ai.pathT = Math.min(ai.pathT, 0.1);
}
