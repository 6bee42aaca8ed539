// Making people, animals and machines; what happens to them; and how they are kept.
import { killNpc } from '../rules/damage.ts';
import type { Game } from '../rules/game.ts';
import { dist, distXZ, type Vec, vadd, vcopy, vec } from '../rules/math.ts';
import { explode } from '../rules/phys.ts';
import type { DamageInfo, Npc, NpcOptions } from '../rules/records.ts';
import { NPCS, type NpcType } from '../rules/tables.ts';
import { LINES } from '../texts/barks.ts';
import { targetPos } from './moves.ts';

/**
 * Builds somebody from his row in the table and the wishes of the caller, but does not enter him
 * in game.npcs; that is left to whoever calls.
 */
export function make(
  game: Game,
  type: NpcType,
  x: number,
  y: number | undefined,
  z: number,
  opts: NpcOptions = {},
): Npc {
  const row = NPCS[type];
  // A wrong name in a map fails here at once, with the name in the message.
  if (!row) throw new Error(`resonant2: nobody is called ${type}`);
  const ground = game.world.spawnY(x, z);
  // Pets follow unless told otherwise, yet they join no squad by that: inSquad asks for an
  // explicit follow.
  const isPet = opts.team === 'pet';
  // Without a y he stands on the ground, or 2.6 metres over it if he flies. The random starts of
  // wcd, thinkT and walked keep those made together from moving as one. For a barnacle, reach is a
  // length: hung at 5 metres over ground 0 it gets 3.8, and never less than 0.6. For soldiers the
  // field starts at 0 and counts bursts.
  const npc: Npc = {
    kind: 'npc',
    id: game.id('n', opts.id),
    type,
    team: opts.team ?? row.team,
    cat: row.cat,
    pos: vec(x, y ?? (row.flying ? ground + 2.6 : ground), z),
    vel: vec(),
    yaw: opts.yaw ?? 0,
    hp: row.hp,
    alive: true,
    deadT: 0,
    deadDir: vec(0, 0, 1),
    state: 'idle',
    sight: row.sight,
    enemy: opts.hate ? game.player : undefined,
    lastSeenT: game.time,
    lastSeenPos: undefined,
    follow: opts.follow ?? isPet,
    inSquad: (opts.follow ?? false) && row.squad === true,
    hold: opts.hold ? vec(x, y ?? ground, z) : undefined,
    essential: opts.essential ?? false,
    speaker: opts.speaker ?? (type === 'medic' ? 'medic' : ''),
    opts,
    said: 0,
    script: undefined,
    patrol: opts.patrol,
    patrolAt: 0,
    weapon: opts.weapon ?? row.weapon,
    passive: opts.passive ?? false,
    sleep: opts.sleep ?? false,
    tag: opts.tag,
    alt: 2.4,
    tipped: false,
    headless: false,
    grenades: type === 'soldier' ? 2 : 0,
    leapmites: type === 'zombie' ? 1 : 0,
    fetch: undefined,
    dropGroup: opts.dropGroup,
    dropAt: opts.dropAt ?? 0,
    held: undefined,
    knockT: 0,
    faceT: opts.yaw,
    act: '',
    actT: 0,
    wcd: game.rng() * 0.8,
    burst: 0,
    arrived: -99,
    cutT: -99,
    runOverT: -99,
    airborne: false,
    thrown: false,
    jumping: false,
    onGround: !row.flying,
    bait: undefined,
    baitT: 0,
    way: undefined,
    thinkT: game.rng() * 0.3,
    walked: game.rng() * 3,
    reach: type === 'barnacle' ? Math.max(0.6, (y ?? ground + 2.6) - ground - 1.2) : 0,
    strafe: 0,
    crashing: false,
  };
  // He already has the player as enemy, and no last seen place; hunting then falls back on his own
  // position.
  if (opts.hate) npc.state = 'combat';
  // The burrow act is set by hand because stepNpcs() does not clear it when the timer ends.
  if (opts.burrow) Object.assign(npc, { act: 'burrow', actT: 0.9 });
  return npc;
}

// ── What is done to them ──

export function onUse(game: Game, npc: Npc): void {
  const row = NPCS[npc.type];
  const speaker = npc.speaker || 'rebel';
  // Rebels of a squad type do not talk when used but join or leave. Essential ones are exempt and
  // go on to their lines.
  if (row.squad && npc.team === 'rebel' && !npc.essential) {
    const joins = !npc.inSquad;
    // Leaving means holding the spot where he stands now, so the position is copied. Any script
    // ends in both cases.
    Object.assign(npc, { inSquad: joins, follow: joins, hold: joins ? undefined : vcopy(npc.pos), script: undefined });
    game.say(speaker, game.pick(joins ? LINES.join : LINES.leave), 1.8);
    return;
  }
  const { lines } = npc.opts;
  if (!lines?.length) return;
  // The lines go round: with three of them, the fourth use gives the first again.
  game.say(speaker, lines[npc.said % lines.length]!, 3);
  npc.said++;
  // The flag holds how often he has talked, under his tag if he has one, so it is at least 1 once
  // it exists.
  game.flags[`talked:${npc.tag ?? npc.id}`] = npc.said;
}

/**
 * Categories that are not listed here fall back to the sound of a dying machine.
 */
const cries: Partial<Record<string, string>> = {
  soldier: 'man_dies',
  sniper: 'man_dies',
  zombie: 'zombie_dies',
  leapmite: 'leapmite_dies',
  sandmite: 'sandmite_dies',
  sandguard: 'sandguard_dies',
  barnacle: 'barnacle_dies',
  turret: 'turret_dies',
};

export function onDeath(game: Game, npc: Npc, info: Partial<DamageInfo>): void {
  game.sound(cries[npc.cat] ?? 'machine_dies', npc.pos);
  if (npc.team === 'dominion' && npc.cat === 'soldier') {
    game.sound('radio_off', npc.pos);
    const { weapon } = npc;
    // What he drops suits the weapon he carried. All others leave pistol ammunition, or a vial in
    // three cases of ten.
    if (weapon === 'pulsar') game.spawnItem('ammo_cells', npc.pos.x, npc.pos.z, { y: npc.pos.y + 0.4 });
    else if (weapon === 'shotgun') game.spawnItem('ammo_shells', npc.pos.x, npc.pos.z, { y: npc.pos.y + 0.4 });
    else game.spawnItem(game.rng() < 0.3 ? 'vial' : 'ammo_pistol', npc.pos.x, npc.pos.z, { y: npc.pos.y + 0.4 });
  }
  // A leapmite may survive its zombie, but not after a slash, a blast or energy. The dice come
  // last, so nothing is drawn when the death rules it out.
  if (
    npc.type === 'zombie' &&
    npc.leapmites > 0 &&
    info.type !== 'slash' &&
    info.type !== 'blast' &&
    info.type !== 'energy' &&
    game.rng() < 0.35
  ) {
    // Not all of him has died.
    npc.headless = true;
    // The rider takes over tag and enemy and starts in combat, leaping upwards from the height of
    // the head.
    const rider = game.spawnNpc('leapmite', npc.pos.x, npc.pos.z, { y: npc.pos.y + 1.2, tag: npc.tag });
    Object.assign(rider, { vel: vec(0, 3, 0), onGround: false, enemy: npc.enemy, state: 'combat' });
  }
  if (npc.type === 'gunship' || npc.type === 'apc') {
    npc.crashing = true;
    explode(game, vadd(npc.pos, vec(0, 1, 0)), 40, 6);
  }
  // The killer is passed on to this blast, so what it does can be credited to him; the larger
  // wrecks above explode without one.
  if (npc.type === 'roller' || npc.type === 'scanner')
    explode(game, vadd(npc.pos, vec(0, 0.3, 0)), 25, 2.5, info.attacker);
  if (info.attacker === game.player) commentKill(game, npc, info);
}

/** Friends say what they think of how it was done. */
function commentKill(game: Game, npc: Npc, info: Partial<DamageInfo>): void {
  // The first fitting friend in the list speaks, not the nearest. Distance is measured from the
  // player, who is to hear it.
  const friend = game.npcs.find(
    ({ alive, team, type, pos }) => alive && team === 'rebel' && type !== 'person' && dist(pos, game.player.pos) < 16,
  );
  // About a third of the kills pass without a word.
  if (!friend || friend === npc || game.rng() < 0.35) return;
  // A thrown prop lying within 2.5 metres of the body is taken as the cause, whatever the damage
  // says.
  const thrown = game.props.find(({ thrownBy, pos }) => thrownBy && dist(pos, npc.pos) < 2.5);
  const lines = thrown
    ? (LINES.thrown[thrown.type] ?? LINES.thrown.any!)
    : info.type === 'blast'
      ? LINES.blast
      : LINES.kill;
  game.bark('comment', friend.speaker || 'rebel', game.pick(lines), friend.pos, 9);
}

// ── Keeping ──

export type NpcRecord = ReturnType<typeof serialize>;

/**
 * Thousandths are fine enough for places and angles: 1.23456 is kept as 1.235.
 */
const exact = (value: number) => Math.round(value * 1000) / 1000;

/**
 * Turns somebody into a plain record. The enemy is a reference and shrinks to the question whether
 * it was the player. Speeds, ways and short timers are not kept, so they start again as make()
 * sets them.
 */
export function serialize(npc: Npc) {
  const { opts: given, hold, script } = npc;
  // What the map says of somebody is read from the map again.
  const { lines: _lines, ...opts } = given;
  return {
    id: npc.id,
    type: npc.type,
    team: npc.team,
    tag: npc.tag,
    pos: [exact(npc.pos.x), exact(npc.pos.y), exact(npc.pos.z)] as const,
    yaw: exact(npc.yaw),
    hp: npc.hp,
    alive: npc.alive,
    follow: npc.follow,
    inSquad: npc.inSquad,
    hold: hold && vcopy(hold),
    weapon: npc.weapon,
    passive: npc.passive,
    sleep: npc.sleep,
    script: script && { ...script },
    opts,
    tipped: npc.tipped,
    patrol: npc.patrol,
    speaker: npc.speaker,
    headless: npc.headless === true,
    grenades: npc.grenades,
    leapmites: npc.leapmites,
    fetch: npc.fetch ?? null,
    enemyPlayer: npc.alive && npc.enemy?.kind === 'player',
    dropGroup: npc.dropGroup ?? null,
    dropAt: npc.dropAt,
    alt: npc.alt,
    essential: npc.essential,
  };
}

export function deserialize(game: Game, record: NpcRecord): Npc {
  const {
    id,
    type,
    team,
    tag,
    pos,
    yaw,
    weapon,
    passive,
    sleep,
    speaker,
    enemyPlayer,
    fetch,
    dropGroup,
    opts,
    ...rest
  } = record;
  // His entry in the map is found by type, tag and starting place. The place comes from the kept
  // options, because he may have walked far from it since.
  const own = game.def.npcs.find(
    (spec) =>
      spec.type === type &&
      spec.tag === tag &&
      spec.x === (opts as { x?: number }).x &&
      spec.z === (opts as { z?: number }).z,
  );
  // Later spreads win: first the map, then the kept options, then the state at the time of saving.
  // Tag and weapon are added only if they are set, so that an undefined one does not wipe out what
  // the options say.
  const npc = make(game, type, pos[0], pos[1], pos[2], {
    ...own,
    ...opts,
    id,
    team,
    yaw,
    passive,
    sleep,
    speaker,
    ...(tag !== undefined && { tag }),
    ...(weapon !== undefined && { weapon }),
  });
  const { hold, script, patrol, ...fields } = rest;
  // These are named one by one so that even an absent value overwrites what make() derived.
  // Somebody who has left his post to follow would otherwise be holding it again.
  Object.assign(npc, fields, { hold, script, patrol, fetch: fetch ?? undefined, dropGroup: dropGroup ?? undefined });
  npc.opts = { ...(own?.lines && { lines: own.lines }), ...opts };
  // make() may have set the player as enemy from the options, so this is cleared before the record
  // decides.
  npc.enemy = undefined;
  npc.state = 'idle';
  // A death dated a minute back is past the four seconds in which bodies still move, so he stays
  // where he lay.
  if (!npc.alive) Object.assign(npc, { state: 'dead', deadT: game.time - 60 });
  else if (enemyPlayer) {
    const { player } = game;
    // Seen a second ago means that a soldier begins by hunting towards the player's place, and
    // shoots only after he has really seen him.
    Object.assign(npc, {
      state: 'combat',
      enemy: player,
      lastSeenT: game.time - 1,
      lastSeenPos: vcopy(targetPos(player)),
    });
  }
  return npc;
}

/**
 * Height is ignored here, so somebody on the floor above counts as near.
 */
export const isNear = (a: Npc, b: { pos: Vec }, reach: number): boolean => distXZ(a.pos, b.pos) < reach;
export { killNpc };
