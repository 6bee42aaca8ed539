/*
 * Moves every enemy by one step and lets it act. For each one the timers run first, then fire does
 * its damage, then comes a look at whether the player can be reached, then the mind chosen by its
 * breed sets speeds and strikes, and at last the body moves. After all have moved, they are pushed
 * apart, due blasts go off and the dead are removed. The minds share a few fields: t is the time
 * since the state began, attackT the wait until the next attack, and count means something
 * different to each mind that uses it.
 */
import type { Game } from './game.ts';
import { explode, hurtEnemy, hurtPlayer, shootAt } from './hits.ts';
import { wrapAng } from './random.ts';
import type { Breed, Enemy } from './records.ts';
import { faceTo, go, rescueStranded, spawnEnemy, steer } from './waves.ts';

/**
 * Called only while both the enemy and the player live. The distance is measured on the ground
 * plane, before this step's movement.
 */
type Mind = (game: Game, e: Enemy, away: number) => void;

const pace = ({ skill }: Game, e: Enemy) => e.def.speed * skill.pace;
/**
 * A mind that passes undefined gets the usual pace through the default; 0 makes it stand while it
 * still steers.
 */
const run = (game: Game, e: Enemy, speed = pace(game, e)) => steer(game, e, speed, e.isClear);
/**
 * Starts the clock of the new state at zero. The minds time their states by t, so setting state
 * alone would carry the old time over.
 */
const enter = (e: Enemy, state: Enemy['state']) => Object.assign(e, { state, t: 0 });
const isLevel = ({ player }: Game, e: Enemy) => player.y < e.y + e.h + 0.4 && player.y + player.h > e.y - 0.4;

/** A blow with hands, horns or a tray, for whoever stands near. */
function strike(game: Game, e: Enemy, away: number, every = 0.85, reach = 1.3): boolean {
  // The reach counts from the enemy's edge. A blow starts the same wait that shots use, so whoever
  // has just struck does not shoot at once. The result tells the caller whether a blow was dealt.
  if (away > e.r + reach || e.attackT > 0 || !isLevel(game, e)) return false;
  e.attackT = every;
  e.anim.attack = 1;
  game.sound('swing', e.x, e.y + 1, e.z, 0.7);
  hurtPlayer(game, { damage: e.def.dmg, kind: e.kind, from: e });
  return true;
}

/** Stands off: nearer or farther as it likes it, and round about. */
function keepOff(game: Game, e: Enemy, away: number, near: number, far: number): void {
  const { player } = game;
  if (away > far || !e.isClear) {
    run(game, e);
    return;
  }
  const speed = pace(game, e);
  const [dx, dz] = [(player.x - e.x) / away, (player.z - e.z) / away];
  // Odd and even numbers circle in opposite directions, so a group spreads round the player.
  // Between near and far there is only this sideways step at 0.6 of the pace; nearer than that, a
  // full step back is added.
  const side = e.uid % 2 ? 1 : -1;
  const back = away < near ? -1 : 0;
  go(game, e, (dx * back + dz * side * 0.6) * speed, (dz * back - dx * side * 0.6) * speed);
  faceTo(e, player.x, player.z, 6 * game.DT);
}

const minds: Readonly<Record<Breed['ai'], Mind>> = {
  rush(game, e, away) {
    run(game, e, away < 1.2 ? 0 : undefined);
    strike(game, e, away);
  },

  /** Bursts beside the player, or wherever it is stopped. */
  bomb(game, e, away) {
    run(game, e);
    // It ends itself by way of hurtEnemy, with a million damage, instead of setting off a blast
    // here.
    if (away < 2 && isLevel(game, e)) hurtEnemy(game, e, { damage: 1e6, kind: 'env', at: [e.x, e.y + 1, e.z] });
  },

  sling(game, e, away) {
    keepOff(game, e, away, 9, 24);
    e.anim.aim = e.attackT < 0.6 && e.isClear ? 1 : 0;
    if (strike(game, e, away) || e.attackT > 0 || !e.isClear || away > 34) return;
    Object.assign(e, { attackT: 1.9 + game.rng() * 0.8 });
    e.anim.attack = 1;
    shootAt(game, e, 'stone', [e.x, e.y + 1.7, e.z]);
    game.sound('sling', e.x, e.y + 1, e.z, 0.7);
  },

  /** Jumps at where the player stands; whoever goes on is somewhere else by then. */
  leap(game, e, away) {
    const { player } = game;
    if (!e.onGround) {
      if (strike(game, e, away, 1.2, 0.9)) e.vx = e.vz = 0;
      return;
    }
    if (e.state === 'wind') {
      go(game, e, 0, 0);
      faceTo(e, player.x, player.z, 9 * game.DT);
      if (e.t < 0.35) return;
      const time = 0.85;
      // Half the gravity times the flight time brings it back to its own height after 0.85
      // seconds; the next line adds what the player's height needs. From 8.5 metres away it flies
      // at 10 metres a second, and with the player 3.4 higher it gains 4 upwards.
      Object.assign(e, { vx: (player.x - e.x) / time, vz: (player.z - e.z) / time, vy: game.W.gravity * time * 0.5 });
      e.vy += (player.y - e.y) / time;
      e.onGround = false;
      game.sound('leap', e.x, e.y, e.z, 0.8);
      enter(e, 'chase');
      // 1.4 to 2.4 seconds until the next leap, counted only on the ground.
      e.count = 1.4 + game.rng();
      return;
    }
    run(game, e, away < 1.2 ? 0 : undefined);
    e.count -= game.DT;
    if (!strike(game, e, away) && away > 4 && away < 15 && e.isClear && e.count <= 0) enter(e, 'wind');
  },

  /** Paws the ground, runs in a straight line, and has a headache when that ends at a wall. */
  charge(game, e, away) {
    const { player, DT } = game;
    const isBig = e.def.boss === true;
    if (e.state === 'stun') {
      go(game, e, 0, 0);
      if (e.t > (isBig ? 5.5 : 3)) enter(e, 'chase');
    } else if (e.state === 'wind') {
      go(game, e, 0, 0);
      faceTo(e, player.x, player.z, 5 * DT);
      e.anim.attack = 0.5 + 0.5 * Math.sin(e.t * 20);
      if (e.t < 0.75) return;
      e.way = e.yaw;
      enter(e, 'rush');
      game.sound('charge', e.x, e.y + 1, e.z);
    } else if (e.state === 'rush') {
      const wanted = Math.atan2(player.x - e.x, player.z - e.z);
      const turn = wrapAng(wanted - e.way);
      // It can bend its run by 0.6 radians a second at most, 0.5 for a boss, so a step aside at
      // the last moment gets the player out of its way.
      const most = (isBig ? 0.5 : 0.6) * DT;
      e.way += Math.max(-most, Math.min(most, turn));
      const speed = (isBig ? 19 : 17) * game.skill.pace;
      go(game, e, Math.sin(e.way) * speed, Math.cos(e.way) * speed);
      e.yaw = e.way;
      // The first quarter of a second does not count, or a run begun beside a wall would end in a
      // stun at once.
      if (e.hitWall && e.t > 0.25) {
        enter(e, 'stun');
        game.sound('crash', e.x, e.y + 1, e.z);
        game.emit({ t: 'boom', x: e.x + Math.sin(e.way) * e.r, y: e.y + 1.5, z: e.z + Math.cos(e.way) * e.r, r: 2 });
      } else if (strike(game, e, away, 1.4, 0.9)) {
        player.vx += Math.sin(e.way) * 12;
        player.vz += Math.cos(e.way) * 12;
        player.vy = 5;
        // The run also ends by time, or when the player is more than 2 radians off its course,
        // which means well behind it.
        player.onGround = false;
      } else if (e.t > (isBig ? 3.4 : 2.4) || (e.t > 0.5 && Math.abs(turn) > 2)) enter(e, 'chase');
    } else {
      run(game, e);
      strike(game, e, away, 1.4);
      if (e.isClear && e.t > 0.9 && away < (isBig ? 60 : 26) && away > 4) enter(e, 'wind');
    }
  },

  flyer(game, e, away) {
    const { player, DT, W } = game;
    e.count += DT * (0.8 + (e.uid % 5) * 0.12);
    // Each flyer has its own rhythm from its number, so a swarm does not dive all together. Beyond
    // 16 metres none dives.
    const isDiving = Math.sin(e.count * 1.3 + e.uid) > 0.1 && away < 16;
    const speed = pace(game, e) * (isDiving ? 1.25 : 0.8);
    const round = isDiving ? 0.12 : 1.1 * (e.uid % 2 ? 1 : -1);
    const angle = Math.atan2(player.x - e.x, player.z - e.z) + (away < 12 ? round : 0.2 * Math.sin(e.count * 2));
    go(game, e, Math.sin(angle) * speed, Math.cos(angle) * speed);
    // Over walls it goes in good time.
    const topAt = (ahead: number) => W.floorAt(e.x + e.vx * ahead, e.z + e.vz * ahead, 0.8, 1e3);
    const top = Math.max(topAt(0), topAt(0.4));
    const low = Math.max(top + 0.7, player.y + 1.1);
    const wanted = e.hitWall ? e.y + 9 : isDiving ? low : top + 4.2 + Math.sin(e.count * 2.4 + e.uid);
    // Climbs or sinks towards a speed of 2.6 times the missing height, but changes by no more than
    // 24 a second. 4 metres too low asks for 10.4, and the limit makes it swing up softly.
    e.vy += Math.max(-24 * DT, Math.min(24 * DT, (wanted - e.y) * 2.6 - e.vy));
    e.yaw = Math.atan2(e.vx, e.vz);
    if (away < 1.6 && strike(game, e, away, 1.1)) e.vy = 7;
  },

  /** Two guns on two legs; its coals follow, slowly. */
  brazier(game, e, away) {
    const { player, DT } = game;
    if (e.state === 'rush') {
      go(game, e, 0, 0);
      faceTo(e, player.x, player.z, 2.4 * DT);
      const shot = Math.floor(e.t / 0.32);
      // Shots fall at 0.32, 0.64, 0.96 and 1.28 seconds, from alternating sides. The count keeps
      // the number of the last one, so none is fired twice within its span.
      if (shot > e.count && shot <= 4) {
        e.count = shot;
        e.anim.attack = 1;
        const side = shot % 2 ? 0.95 : -0.95;
        const [x, z] = [e.x - Math.cos(e.yaw) * side, e.z + Math.sin(e.yaw) * side];
        shootAt(game, e, 'coal', [x + Math.sin(e.yaw) * 1.2, e.y + 2.2, z + Math.cos(e.yaw) * 1.2]);
        game.sound('coal', e.x, e.y + 2, e.z, 0.9);
      }
      if (e.t > 2) enter(e, 'chase');
      return;
    }
    keepOff(game, e, away, 7, 26);
    strike(game, e, away, 1.2);
    if (!e.isClear || e.t < 2.4 || away > 45) return;
    e.count = 0;
    enter(e, 'rush');
  },

  /** Calls others as long as nobody stops it. */
  herald(game, e, away) {
    keepOff(game, e, away, 17, 32);
    strike(game, e, away);
    if (e.t < 5.5) return;
    enter(e, 'chase');
    // A called runner carries its caller's number in count, see bring(). With five left three more
    // may come, so one herald has eight at most.
    const mine = game.enemies.filter(({ count, kind, dead }) => kind === 'runner' && count === e.uid && !dead).length;
    if (mine >= 6) return;
    e.anim.attack = 1;
    game.sound('horn', e.x, e.y + 2, e.z);
    for (let each = 0; each < 3; each++) {
      const angle = game.rng() * 6.28;
      const [x, z] = [e.x + Math.sin(angle) * 2.4, e.z + Math.cos(angle) * 2.4];
      const cell = game.W.cellOf(x, z);
      if (cell < 0 || !game.W.navOK[cell]) continue;
      bring(game, e, 'runner', x, z);
    }
  },

  /** Comes on behind its door, which only what bursts and what burns gets past. */
  shield(game, e, away) {
    if (e.state === 'stun') {
      go(game, e, 0, 0);
      if (e.t > 1.6) enter(e, 'chase');
      return;
    }
    run(game, e, away < 1.5 ? 0 : undefined);
    if (away < 8) faceTo(e, game.player.x, game.player.z, 1.1 * game.DT);
    // After a blow the door stands open for a moment.
    if (strike(game, e, away, 1.9, 1.5)) enter(e, 'stun');
  },

  /** Stone as long as somebody looks; quick as soon as nobody does. */
  hush(game, e, away) {
    const { player } = game;
    // How far the enemy is from the middle of the player's view: 0.85 radians is about 49 degrees
    // to either side. Behind a wall it is not seen, but isClear is only renewed four times a
    // second.
    const side = Math.abs(wrapAng(Math.atan2(e.x - player.x, e.z - player.z) - player.yaw));
    const isSeen = side < 0.85 && e.isClear && !player.dead;
    if (isSeen) {
      if (e.state !== 'idle') game.sound('freeze', e.x, e.y + 1, e.z, 0.6);
      Object.assign(e, { state: 'idle', vx: 0, vz: 0 });
      e.anim.move = 0;
      return;
    }
    e.state = 'chase';
    run(game, e, away < 1.4 ? 0 : undefined);
    strike(game, e, away, 1.3);
  },

  /** Strikes the ground: whoever is in the air when the wave comes by has not noticed a thing. */
  mason(game, e, away) {
    // 0.85 seconds of warning, the blow, 0.9 seconds of rest, then at least 2.2 of walking: nearly
    // 4 seconds between two shocks.
    if (e.state === 'wind') {
      go(game, e, 0, 0);
      e.anim.attack = Math.min(1, e.t / 0.8);
      if (e.t < 0.85) return;
      stomp(game, e, 15, e.def.dmg * 0.8);
      enter(e, 'stun');
    } else if (e.state === 'stun') {
      go(game, e, 0, 0);
      if (e.t > 0.9) enter(e, 'chase');
    } else {
      run(game, e, away < 3 ? 0 : undefined);
      if (e.t > 2.2 && away < 11) enter(e, 'wind');
    }
  },

  /** Nobody gets past him while his heralds stand. */
  steward(game, e, away) {
    const { player, DT } = game;
    keepOff(game, e, away, 12, 30);
    faceTo(e, player.x, player.z, 3 * DT);
    strike(game, e, away, 1.3, 2);
    // Phases by health: above 66 percent 1, above 33 percent 2, below that 3. Each is entered
    // once, since count only grows, and calls 3, 4 or 5 heralds in a ring 13 metres wide on each
    // side. A hit that takes him from 1 straight to 3 skips the second call.
    const wanted = e.hp > e.def.hp * 0.66 ? 1 : e.hp > e.def.hp * 0.33 ? 2 : 3;
    if (e.count < wanted) {
      e.count = wanted;
      game.sound('horn', e.x, e.y + 3, e.z);
      for (let each = 0; each < 2 + wanted; each++) {
        const angle = (each / (2 + wanted)) * 2 * Math.PI + wanted;
        const spot = near(game, e.x + Math.sin(angle) * 13, e.z + Math.cos(angle) * 13);
        bring(game, e, 'herald', ...spot);
      }
    }
    if (e.attackT > 0 || !e.isClear) return;
    e.attackT = 2.3;
    e.anim.attack = 1;
    shootAt(game, e, 'plate', [e.x, e.y + 3, e.z], 5 + wanted * 2);
    game.sound('plates', e.x, e.y + 3, e.z);
  },

  /** Sends urns from his feet. What bursts there opens his mask. */
  host(game, e, away) {
    const { player, DT } = game;
    if (e.state === 'open') {
      go(game, e, 0, 0);
      e.anim.attack = 0.4;
      if (e.t > 7) enter(e, 'chase');
      return;
    }
    run(game, e, away < 14 ? 0 : undefined);
    faceTo(e, player.x, player.z, 1.5 * DT);
    strike(game, e, away, 2, 2);
    e.count += DT;
    if (e.count > 4.6) {
      e.count = 0;
      e.anim.attack = 1;
      game.sound('laugh', e.x, e.y + 8, e.z);
      const alive = game.enemies.filter(({ kind, dead }) => kind === 'urn' && !dead).length;
      // All living urns count, not only his own. With ten alive two are sent, with twelve or more
      // none.
      for (let each = 0; each < Math.min(4, 12 - alive); each++) {
        const angle = e.yaw + (each - 1.5) * 0.7;
        bring(game, e, 'urn', ...near(game, e.x + Math.sin(angle) * 5.5, e.z + Math.cos(angle) * 5.5));
      }
    }
    if (e.attackT > 0 || away > 26) return;
    e.attackT = 5.5;
    stomp(game, e, 26, 22);
  },
};

/** A place to stand beside a point, or the point itself. */
function near({ W }: Game, x: number, z: number): [x: number, z: number] {
  // A point that cannot be walked on is only moved to at least 3 metres inside the bounds; the new
  // place is not tested again.
  const cell = W.cellOf(x, z);
  if (cell >= 0 && W.navOK[cell]) return [x, z];
  const [x0, z0, x1, z1] = W.bounds;
  return [Math.max(x0 + 3, Math.min(x1 - 3, x)), Math.max(z0 + 3, Math.min(z1 - 3, z))];
}

/** Somebody whom another one has called; he belongs to the same wave. */
function bring(game: Game, caller: Enemy, kind: Enemy['kind'], x: number, z: number): void {
  const wave = caller.wave === undefined ? undefined : game.waves.get(caller.wave);
  // The wave has to count the guest as well, or it could end while somebody called is still about.
  // Callers without a wave bring guests without one.
  if (wave) wave.alive++;
  game.stats.total++;
  const guest = spawnEnemy(game, kind, x, z, caller.wave);
  if (kind === 'runner') guest.count = caller.uid;
}

function stomp(game: Game, { x, y, z }: Enemy, r: number, dmg: number): void {
  game.shocks.push({ x, y, z, r: 0, most: r, dmg });
  game.emit({ t: 'shock', x, y, z, r });
  game.sound('stomp', x, y, z);
}

export function updateShocks(game: Game): void {
  const { player } = game;
  for (const shock of game.shocks) {
    const away = Math.hypot(player.x - shock.x, player.z - shock.z);
    const before = shock.r;
    shock.r += 13 * game.DT;
    // The ring hurts only in the step in which its front passes the player, so a jump at that
    // moment is enough. At 13 metres a second it reaches somebody 5 metres away after 0.38
    // seconds, and the 26 metres of the largest take 2.
    if (away >= before && away < shock.r && player.onGround && Math.abs(player.y - shock.y) < 2) {
      hurtPlayer(game, { damage: shock.dmg, kind: 'shock', from: shock });
      player.vy = 6;
      player.onGround = false;
    }
  }
  game.shocks = game.shocks.filter(({ r, most }) => r < most);
}

export function updateEnemies(game: Game): void {
  const { DT, W, player, enemies } = game;
  // One flow towards the player serves all who walk, and renewing it every tenth step is enough.
  if (game.steps % 10 === 1) W.aimFlow(player.x, player.y, player.z);
  for (const e of enemies) {
    if (e.dead) continue;
    e.flash = Math.max(0, e.flash - DT);
    if (e.spawnT > 0) {
      e.spawnT -= DT;
      continue;
    }
    e.t += DT;
    e.attackT -= DT;
    e.anim.attack = Math.max(0, e.anim.attack - 2.6 * DT);
    burn(game, e);
    // Fire may just have killed it, and the dead must neither think nor strike.
    if (e.dead) continue;
    const away = Math.hypot(player.x - e.x, player.z - e.z);
    // Everybody looks four times a second, and not all at once.
    if ((game.steps + e.uid) % 15 === 0) look(game, e, away);
    e.callT -= DT;
    if (e.callT <= 0) {
      e.callT = e.def.calls * (0.7 + 0.6 * game.rng());
      if (e.kind !== 'hush' || e.state !== 'idle') game.sound(`call_${e.kind}`, e.x, e.y + e.h * 0.8, e.z, 0.7);
    }
    if (player.dead) go(game, e, 0, 0);
    else minds[e.def.ai](game, e, away);
    move(game, e);
  }
  part(game);
  game.blasts = game.blasts.filter((blast) => {
    blast.t -= DT;
    if (blast.t > 0) return true;
    explode(game, blast);
    return false;
  });
  if (enemies.some(({ dead }) => dead)) game.enemies = enemies.filter(({ dead }) => !dead);
}

/** Two who stand close to two sides of a wall or a terrace are not together, though the way over it is even. */
const isWalledOff = ({ W, player }: Game, { x, y, z }: Enemy) =>
  !!W.ray([x, y + 1.2, z], [player.x - x, player.y - y, player.z - z], 1, { ground: false });

function look(game: Game, e: Enemy, away: number): void {
  const { W, player } = game;
  e.isClear = away < 70 && (e.fly || (W.isStraight(e.x, e.z, player.x, player.z) && !isWalledOff(game, e)));
  const isLost = !e.fly && !e.isClear && !W.hasRoute(e.x, e.z, e.y);
  // Whoever does not get on, or comes from too far, is brought along as well: nobody looks for the last guest.
  const isStuck = away > 9 && e.state === 'chase' && Math.hypot(e.x - e.was.x, e.z - e.was.z) < 0.25;
  e.was = { x: e.x, z: e.z };
  // Lost or stuck adds the full quarter of a second, so help comes after a good 4 seconds; mere
  // distance adds 0.06 a look and takes about 17. One look without trouble starts again from 0.
  e.lostT = isLost || isStuck ? e.lostT + 0.25 : away > 75 ? e.lostT + 0.06 : 0;
  if (e.lostT > 4) rescueStranded(game, e);
}

function burn(game: Game, e: Enemy): void {
  if (e.burnT <= 0) return;
  e.burnT -= game.DT;
  // Damage falls each time the remaining time crosses a fifth of a second: five times 4.5, or 22.5
  // a second, whatever the length of a step.
  if (Math.floor(e.burnT * 5) !== Math.floor((e.burnT + game.DT) * 5))
    hurtEnemy(game, e, { damage: 4.5, kind: 'fire', at: [e.x, e.y + e.h / 2, e.z] });
}

function move(game: Game, e: Enemy): void {
  const { W, DT, player } = game;
  if (e.fly) {
    e.x += e.vx * DT;
    e.z += e.vz * DT;
    // Cleared before the walls are tested, because a flyer reads it in the next step to climb over
    // what it hit.
    e.hitWall = false;
    W.resolve(e, 0);
    e.y = Math.max(W.height(e.x, e.z) + 0.5, e.y + e.vy * DT);
  } else {
    W.run(e, DT);
    // Whoever runs against a ledge below the player jumps.
    if (e.hitWall && e.onGround && player.y > e.y + 0.5 && e.state === 'chase' && e.h < 2.5) e.vy = 8.4;
  }
  e.anim.walk += (Math.hypot(e.vx, e.vz) * DT * 2.3) / Math.max(0.8, e.h * 0.5);
}

const [cellSide, buckets] = [2.5, 4096];
/** The last guest in each bucket, and who was there before him. */
const heads = new Int32Array(buckets);
let before = new Int32Array(512);

/**
 * The mask needs a power of two and also gives negative cells a bucket from 0 to 4095. Distant
 * cells may share one; the distance test in separate() sorts them out.
 */
const bucketOf = (i: number, j: number) => (Math.imul(i, 73) ^ Math.imul(j, 19349)) & (buckets - 1);

/** Nobody stands inside another one. */
function part({ enemies }: Game): void {
  heads.fill(-1);
  if (before.length < enemies.length) before = new Int32Array(enemies.length * 2);
  for (let at = 0; at < enemies.length; at++) {
    const e = enemies[at]!;
    if (e.dead || e.spawnT > 0) continue;
    const [i, j] = [Math.floor(e.x / cellSide), Math.floor(e.z / cellSide)];
    // Whoever came earlier is met once, from here.
    for (let di = -1; di < 2; di++)
      for (let dj = -1; dj < 2; dj++)
        for (let other = heads[bucketOf(i + di, j + dj)]!; other >= 0; other = before[other]!)
          separate(e, enemies[other]!);
    // Entered only after the search, so nobody meets himself. Each bucket is a chain: if 3 and
    // then 7 fall into it, heads holds 7, before[7] is 3 and before[3] is -1, the end.
    const bucket = bucketOf(i, j);
    before[at] = heads[bucket]!;
    heads[bucket] = at;
  }
}

function separate(e: Enemy, other: Enemy): void {
  const [dx, dz] = [other.x - e.x, other.z - e.z];
  const room = (e.r + other.r) * 1.05;
  const square = dx * dx + dz * dz;
  if (square >= room * room || Math.abs(e.y - other.y) > 2) return;
  const away = Math.sqrt(square) || 0.01;
  // Only 35 percent of the overlap is undone in one step, so crowds give way smoothly instead of
  // jumping.
  const give = ((room - away) / away) * 0.35;
  // The heavier one stays where it is.
  const share = other.def.hp / (e.def.hp + other.def.hp);
  // With 30 hit points against 90, by breed and not by what is left, the weaker one takes 0.75 of
  // the way and the stronger 0.25.
  e.x -= dx * give * share;
  e.z -= dz * give * share;
  other.x += dx * give * (1 - share);
  other.z += dz * give * (1 - share);
}
