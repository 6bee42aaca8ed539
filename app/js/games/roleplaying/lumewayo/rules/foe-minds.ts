/*
 * Runs everything a foe does, from its arrival to its return. foeTick picks one branch by state:
 * idle foes watch and stroll, raiding ones look for the nearest hero, fighting ones warn, summon,
 * flee or strike, evading ones go home, and dead ones wait to be removed or respawned. Branches
 * set wx and wz, call steer, or write the prep that finishPrep later bursts. The field parent ties
 * a called foe to its caller, and pulseAt is shared: the next decision while strolling, the start
 * of the way home while evading.
 */
import { clamp } from '#lib/numbers.ts';
import { FOE_RT, FOES, type PrepDef } from '../tables/foes.ts';
import { canAct, hasAura, stat } from './auras.ts';
import { FIGHT, flat, MOVE, sec, TWO_PI } from './base.ts';
import { spawnChest } from './chest.ts';
import { aggro, damage, isLivingHero, isTroubled, killFoe, noteWarning, trouble } from './harm.ts';
import type { Fighter, Foe, Hero, Npc, ObjectDef, Point, Prep, Shape, Spot, Thing } from './records.ts';
import { inPrep } from './shapes.ts';
import { los } from './sight.ts';
import { fleeStep, steer } from './steering.ts';
import type { World } from './world.ts';

/** How often a plain blow leaves something. */
const touches = 1 / 7;
/** Seconds until somebody new stands there. */
const respawnAfter = { usual: 55, elite: 150, boss: 600 };
/** Seconds after which the Incubator gives up by itself. */
export const crumblesAfter = 300;

/**
 * A parent of 0 means the foe belongs to its place and may respawn; any other value means it was
 * called and is removed in the end.
 */
export function addFoe(world: World, id: string, lvl: number, at: Spot & { y: number }, parent = 0): Foe {
  const def = FOES[id]!;
  // Health and attack grow by 27 percent a level. The softening factor of attack is 0.52 at level
  // 1 and 1.12 at level 6, and stays at 1.15 from level 7 on.
  const base = {
    hp: Math.round(118 * 1.27 ** (lvl - 1) * def.hp),
    // Whoever has only just arrived is not hit hard.
    atk: 7.2 * 1.27 ** (lvl - 1) * def.atk * Math.min(1.15, 0.4 + lvl * 0.12),
    def: 6 * lvl * def.def,
  };
  // Boss is asked before elite, so a foe that is both gets 260.
  const toughMax = def.isBoss ? 260 : def.isElite ? 110 : 45;
  return world.add<Foe>({
    kind: 'foe',
    id,
    name: def.name,
    lvl,
    base,
    hp: base.hp,
    home: { ...at },
    ...at,
    vx: 0,
    vy: 0,
    vz: 0,
    ground: true,
    dead: false,
    auras: [],
    r: def.r,
    h: def.h,
    state: 'idle',
    threat: {},
    aim: 0,
    prep: null,
    tough: toughMax,
    toughMax,
    brokenUntil: 0,
    loot: null,
    path: null,
    pathAt: 0,
    wx: 0,
    wz: 0,
    parent,
    summonAt: 0,
    pulseAt: 0,
    lifeEnd: 0,
    prepNext: 0,
    prepCount: 0,
    swingAt: 0,
    fleeUntil: 0,
    hasFled: false,
    goneAt: 0,
    fightAt: 0,
    phase2: false,
    crumbled: false,
  });
}

export function spawnFoes(world: World): void {
  for (const { id, lvl, x, z, yaw = 0 } of world.zone.foes)
    addFoe(world, id, lvl, { x, z, yaw, y: Math.max(0, world.floorBelow(x, z, 50, MOVE.radius)) });
}

export function respawnFoe(world: World, foe: Foe): void {
  // The same actor is used again, so its uid stays valid; home brings back position and yaw.
  Object.assign(foe, foe.home, { vx: 0, vy: 0, vz: 0, wx: 0, wz: 0, ground: true, dead: false, state: 'idle' });
  Object.assign(foe, { threat: {}, aim: 0, prep: null, auras: [], loot: null, path: null, tough: foe.toughMax });
  Object.assign(foe, { brokenUntil: 0, hasFled: false, fleeUntil: 0, phase2: false, crumbled: false, prepCount: 0 });
  foe.hp = foe.base.hp;
  world.emit('spawn', foe.uid);
}

/** They come from all sides, and from as far away as the room lets them. */
export function wake(world: World, thing: Thing, { id, lvl, count }: NonNullable<ObjectDef['wakes']>): void {
  const first = world.roll() * TWO_PI;
  // A place must be walkable and also have a clear way to the thing, so nobody starts behind a
  // wall.
  const isFree = ({ x, z }: Point) => world.nav.walkable(x, z) && world.nav.clear(x, z, thing.x, thing.z);
  // Each step turns by five twelfths of a circle, 150 degrees. Twelve steps meet every direction
  // once, and two foes in a row arrive from nearly opposite sides.
  const places = Array.from({ length: 12 }, (_, at) => first + (at * TWO_PI * 5) / 12).flatMap((angle) => {
    const on = (away: number) => ({ x: thing.x + Math.sin(angle) * away, z: thing.z + Math.cos(angle) * away });
    // The farthest free distance wins, and a direction with none drops out of the list.
    return [8, 6, 4].map(on).find(isFree) ?? [];
  });
  for (let at = 0; at < count; at++) {
    // With more foes than places they start again at the first one; with no place at all they
    // appear at the thing itself.
    const { x, z } = places[at % Math.max(1, places.length)] ?? thing;
    const foe = addFoe(world, id, lvl, { x, z, y: 0, yaw: 0 }, thing.uid);
    foe.state = 'raid';
    world.emit('summon', foe.uid, { src: thing.uid });
  }
}

/** Gives up and goes home, and those whom it has called are gone. */
export function evade(world: World, foe: Foe): void {
  Object.assign(foe, { state: 'evade', threat: {}, aim: 0, prep: null, auras: [], phase2: false });
  Object.assign(foe, { summonAt: 0, pulseAt: 0, lifeEnd: 0, prepNext: 0, path: null });
  // Called foes die here without killFoe and so without loot; lieThere removes them about four
  // seconds after goneAt.
  for (const child of world.foes())
    if (child.parent === foe.uid && !child.dead)
      Object.assign(child, { hp: 0, dead: true, state: 'dead', goneAt: world.state.tick, wx: 0, wz: 0, prep: null });
  // The target stays selected, only the blows stop.
  for (const hero of world.heroes()) if (hero.target === foe.uid) hero.attacking = false;
  world.emit('evade', foe.uid);
}

/**
 * Returns the uid to strike at, or 0 if nobody on the threat list lives and no living hero taunts;
 * fight takes 0 as the sign to go home.
 */
export function pickAim(world: World, foe: Foe): number {
  // A taunt beats any threat, but only while whoever cast it lives.
  const taunted = foe.auras.find(({ k, src }) => k === 'taunt' && isLivingHero(world.byUid(src)));
  if (taunted) return taunted.src;
  let best: Hero | undefined;
  for (const uid of Object.keys(foe.threat).map(Number)) {
    const hero = world.byUid(uid);
    if (isLivingHero(hero) && (!best || foe.threat[uid]! > foe.threat[best.uid]!)) best = hero;
  }
  if (!best) return 0;
  // If the old aim has fallen or left the list, there is nothing to hold on to and the top hero is
  // taken at once.
  if (!isLivingHero(world.byUid(foe.aim)) || !(foe.aim in foe.threat)) return best.uid;
  const isClose = flat(best, foe) <= FOE_RT[foe.id]!.range + MOVE.radius + 0.5;
  const factor = isClose ? FIGHT.switchMelee : FIGHT.switchRanged;
  // The top hero must clearly pass the present aim, or the foe would turn to and fro. With a
  // factor of 1.1 and a threat of 100 on the aim, 110 is not enough and 111 is.
  return foe.threat[best.uid]! > foe.threat[foe.aim]! * factor ? best.uid : foe.aim;
}

// Warnings on the floor

function beginPrep(world: World, foe: Foe, aim: Hero, def: PrepDef): void {
  const { tick } = world.state;
  const { power, leaves } = def;
  const timing = { from: tick, until: tick + sec(def.cast), power, ...(leaves && { leaves }) };
  const { x, z } = foe;
  // Yaw 0 looks towards negative z, hence the minus; an aim straight along positive x gives a
  // quarter turn.
  const yaw = Math.atan2(aim.x - x, -(aim.z - z));
  // These are functions so that only the chosen shape is built; otherwise every warning would use
  // up rolls for circles nobody sees. The place is fixed here, so heroes can walk out of it before
  // it bursts.
  const shapes: Record<PrepDef['kind'], () => Shape> = {
    around: () => ({ kind: 'around', x, z, r: def.r }),
    cone: () => ({ kind: 'cone', x, z, r: def.r, yaw, arc: def.arc ?? 0.6 }),
    circles: () => ({ kind: 'circles', x: aim.x, z: aim.z, r: def.r, pts: circlesAt(world, aim, def.count ?? 3) }),
    all: () => ({ kind: 'all', x, z, r: def.r }),
  };
  foe.yaw = yaw;
  foe.prep = { ...shapes[def.kind](), ...timing } as Prep;
  foe.wx = foe.wz = 0;
  world.emit('prep', foe.uid, { kind: def.kind, text: def.name });
}
/** One under the feet of whoever is meant, the others around him. */
const circlesAt = (world: World, aim: Point, count: number): Point[] =>
  Array.from({ length: count }, (_, at) => {
    if (!at) return { x: aim.x, z: aim.z };
    // The others lie 3.5 to 7.5 away from the aim.
    const [angle, away] = [world.roll() * TWO_PI, 3.5 + world.roll() * 4];
    return { x: aim.x + Math.sin(angle) * away, z: aim.z + Math.cos(angle) * away };
  });

/** Whoever could have stepped aside is hit harder than by a blow; what nobody escapes is as strong as it says. */
const weightOf = ({ id, lvl }: Foe, { kind }: Prep): number =>
  kind === 'all' ? 1 : FOES[id]!.isElite ? 1.45 : Math.min(2.3, 1.1 + lvl * 0.25);

/** Whatever bursts on the floor is kept off by walls; music and warmth find everybody in the hall. */
function isCaught(world: World, { y }: Foe, prep: Prep, who: Fighter): boolean {
  if (!inPrep(prep, who)) return false;
  if (prep.kind === 'all') return true;
  // Only circles that cover the target count, and one of them with a clear line from its middle is
  // enough. For the other shapes the middle is where the foe stood at the start.
  const middles = prep.kind === 'circles' ? prep.pts.filter((point) => flat(point, who) <= prep.r) : [prep];
  return middles.some(({ x, z }) => los(world, { x, y, z }, who));
}

function finishPrep(world: World, foe: Foe, prep: Prep): void {
  // The prep is cleared before any damage, so whatever the blows set off finds the foe without
  // one.
  foe.prep = null;
  world.emit('prepHit', foe.uid, { kind: prep.kind });
  // Goes through a copy, because damage may change the list of actors on the way.
  for (const actor of [...world.state.actors]) {
    const isMeant = isLivingHero(actor) || (actor.kind === 'npc' && actor.ward);
    const who = actor as Hero | Npc;
    if (!isMeant || !isCaught(world, foe, prep, who) || flat(actor, foe) > 60) continue;
    // Companions and warded npcs get no lesson and are hit the first time.
    if (who.kind === 'hero' && !who.comp && !who.sheet.warned[prep.kind]) {
      noteWarning(who, prep.kind); // The first one of its kind only shows how it will be.
      world.emit('lesson', who.uid, { kind: prep.kind });
      continue;
    }
    // A plain foe of level 2 with attack 10 and power 1 deals 10 * 1.6 = 16 with a floor warning;
    // from level 5 on the weight stays at 2.3.
    damage(world, foe, who, stat(foe, 'atk') * prep.power * weightOf(foe, prep));
    if (prep.leaves && who.kind === 'hero') trouble(world, foe, who, prep.leaves);
  }
}

// What a foe does

export function foeTick(world: World, foe: Foe): void {
  const { tick } = world.state;
  if (foe.state === 'dead') {
    lieThere(world, foe);
    return;
  }
  // A lifeEnd of 0 means no limit. This comes before the states, so a called foe's time runs out
  // even while it is still raiding.
  if (foe.lifeEnd && foe.lifeEnd <= tick) {
    killFoe(world, foe);
    return;
  }
  if (foe.state === 'idle') {
    idle(world, foe);
    return;
  }
  if (foe.state === 'raid') {
    raid(world, foe);
    return;
  }
  if (foe.state === 'evade') {
    steer(world, foe, foe.home, 9, tick);
    // After twelve seconds it counts as home wherever it is, so a foe stuck on the way does not
    // stay in evade for good.
    if (flat(foe, foe.home) >= 1 && tick <= foe.pulseAt + sec(12)) return;
    // Whoever was only called has no home to stay in.
    if (foe.parent) world.remove(foe.uid);
    else respawnFoe(world, foe);
    return;
  }
  fight(world, foe);
}

function lieThere(world: World, foe: Foe): void {
  const gone = world.state.tick - foe.goneAt;
  const def = FOES[foe.id]!;
  // The exact tick is compared, so one death asks for a chest once and not on every tick after.
  if (def.leavesChest && gone === sec(1)) spawnChest(world, foe);
  if (foe.parent) {
    // A called foe with loot lies for 40 seconds so that somebody can take it, otherwise for 4.
    if (gone > sec(foe.loot ? 40 : 4)) world.remove(foe.uid);
    return;
  }
  const after = def.isBoss ? respawnAfter.boss : def.isElite ? respawnAfter.elite : respawnAfter.usual;
  // A foe that leaves a chest is not brought back from here, however long it lies.
  if (gone >= sec(after) && !def.leavesChest) respawnFoe(world, foe);
}

function idle(world: World, foe: Foe): void {
  const { tick } = world.state;
  // Looking around is done every sixth tick, shifted by uid so that not all foes look at once.
  if ((tick + foe.uid) % 6) return;
  const { sight, isStill } = FOES[foe.id]!;
  let nearest = Infinity;
  for (const hero of world.heroes()) {
    if (!isLivingHero(hero) || hasAura(hero, 'calm')) continue;
    const away = flat(hero, foe);
    nearest = Math.min(nearest, away);
    // A sight of 8 against a hero three levels lower reaches 10.4; the limits keep it between 2.5
    // and 15 whatever the levels.
    const notices = clamp(sight + (foe.lvl - hero.lvl) * 0.8, 2.5, 15);
    if (away <= notices && Math.abs(hero.y - foe.y) < 3 && los(world, foe, hero)) {
      aggro(world, foe, hero);
      return;
    }
  }
  if (nearest < 60 && !isStill) stroll(world, foe);
  else foe.wx = foe.wz = 0; // Where nobody looks, nobody walks on and on.
}

/** A few steps around its place, so that nobody takes it for furniture. */
function stroll(world: World, foe: Foe): void {
  const { tick } = world.state;
  // Reaching the chosen spot does not end a walk, so this turns the foe back once it has drifted
  // too far from home.
  if (flat(foe, foe.home) > 3.5 && (foe.wx || foe.wz)) {
    const back = Math.atan2(foe.home.x - foe.x, -(foe.home.z - foe.z));
    Object.assign(foe, { wx: Math.sin(back) * 1.3, wz: -Math.cos(back) * 1.3, yaw: back });
  }
  if (tick < foe.pulseAt) return;
  // The next decision is 2 to 7 seconds away, and about half of them are to stand still.
  foe.pulseAt = tick + sec(2 + world.roll() * 5);
  foe.wx = foe.wz = 0;
  if (world.roll() < 0.5) return;
  const yaw = world.roll() * TWO_PI;
  const to = { x: foe.home.x + Math.sin(yaw) * 3, z: foe.home.z - Math.cos(yaw) * 3 };
  if (!world.nav.clear(foe.x, foe.z, to.x, to.z)) return;
  foe.yaw = Math.atan2(to.x - foe.x, -(to.z - foe.z));
  foe.wx = Math.sin(foe.yaw) * 1.3;
  foe.wz = -Math.cos(foe.yaw) * 1.3;
}

/** Called by somebody, it looks for whoever is nearest. */
function raid(world: World, foe: Foe): void {
  // Neither distance nor sight matters here. If no hero lives, the foe stays in raid and asks
  // again on the next tick.
  const nearest = world
    .heroes()
    .filter(isLivingHero)
    .sort((one, other) => flat(one, foe) - flat(other, foe))[0];
  if (nearest) aggro(world, foe, nearest, false);
}

function fight(world: World, foe: Foe): void {
  const { tick } = world.state;
  const def = FOES[foe.id]!;
  foe.aim = pickAim(world, foe);
  const aim = world.byUid(foe.aim) as Hero | undefined;
  // A boss gives up 34 from home and others at 48, so nobody can drag them across the zone.
  if (!aim || flat(foe, foe.home) > (def.isBoss ? 34 : 48)) {
    evade(world, foe);
    // Must come after evade, which sets pulseAt to 0; otherwise the twelve seconds for the way
    // home would seem long past and the foe would respawn on the spot.
    foe.pulseAt = tick;
    return;
  }
  // This stands before the check for broken or stunned, so holding the boss does not stretch its
  // time.
  if (def.leavesChest && tick - foe.fightAt > sec(crumblesAfter)) {
    // Set before the kill, because spawnChest reads it a second later to decide on the bonus.
    foe.crumbled = true;
    world.emit('crumbled', foe.uid);
    killFoe(world, foe);
    return;
  }
  foe.wx = foe.wz = 0;
  // A warning is not finished while the foe is broken or cannot act; if it is still there
  // afterwards and its time is over, it bursts on the first free tick.
  if (foe.brokenUntil > tick || !canAct(foe)) return;
  if (foe.prep) {
    if (foe.prep.until <= tick) finishPrep(world, foe, foe.prep);
    return;
  }
  if (def.phase2 && !foe.phase2 && foe.hp < foe.base.hp / 2) {
    // Setting summonAt to now makes the call of helpers a few lines below happen in this very
    // tick; the next warning follows after a second at the earliest.
    Object.assign(foe, { phase2: true, prepNext: tick + sec(1), summonAt: tick });
    world.emit('phase2', foe.uid, { text: def.phase2 });
  }
  summon(world, foe);
  if (fleesNow(world, foe)) {
    fleeStep(world, foe, aim);
    return;
  }
  const preps = def.preps.filter(({ isLate }) => !isLate || foe.phase2);
  if (preps.length && foe.prepNext <= tick && flat(foe, aim) < 22) {
    // Warnings take turns by count. When the late ones join in the second phase the list grows, so
    // the turn may jump.
    const prep = preps[foe.prepCount++ % preps.length]!;
    // An interval of 8 seconds becomes 6 in the second phase.
    foe.prepNext = tick + sec(prep.every * (foe.phase2 ? 0.75 : 1));
    beginPrep(world, foe, aim, prep);
    return;
  }
  closeIn(world, foe, aim);
}

function fleesNow(world: World, foe: Foe): boolean {
  const { tick } = world.state;
  // A rooted foe returns before hasFled is set, so it keeps its one flight for when it is free
  // again.
  if (!FOES[foe.id]!.flees || hasAura(foe, 'root')) return false;
  if (!foe.hasFled && foe.hp < foe.base.hp * 0.3) {
    Object.assign(foe, { hasFled: true, fleeUntil: tick + sec(3.5) });
    world.emit('flees', foe.uid);
  }
  return foe.fleeUntil > tick;
}

function summon(world: World, foe: Foe): void {
  const { summons } = FOES[foe.id]!;
  const { tick } = world.state;
  if (!summons || (summons.isLate && !foe.phase2)) return;
  // Zero means nothing is planned yet. The first call waits half the interval: with every at 20,
  // helpers come after 10 seconds and then every 20.
  if (!foe.summonAt) foe.summonAt = tick + sec(summons.every / 2);
  if (foe.summonAt > tick) return;
  foe.summonAt = tick + sec(summons.every);
  for (let at = 0; at < summons.count; at++) {
    const angle = world.roll() * TWO_PI;
    const [x, z] = [foe.x + Math.sin(angle) * (foe.r + 3), foe.z + Math.cos(angle) * (foe.r + 3)];
    // A blocked spot is skipped without another try, so fewer helpers than count may come.
    if (!world.nav.walkable(x, z)) continue;
    const child = addFoe(world, summons.id, foe.lvl, { x, z, y: foe.y, yaw: angle }, foe.uid);
    Object.assign(child, { state: 'raid', lifeEnd: tick + sec(summons.lives) });
    world.emit('summon', child.uid, { src: foe.uid });
  }
}

function closeIn(world: World, foe: Foe, aim: Hero): void {
  const { tick } = world.state;
  const { range, speed } = FOE_RT[foe.id]!;
  const away = flat(foe, aim);
  // Reach is measured with the foe's own radius and a little extra, so a small step back by the
  // hero does not stop the blows.
  const sees = away < range + foe.r + 0.5 && los(world, foe, aim);
  if (!sees) {
    if (!hasAura(foe, 'root')) steer(world, foe, aim, speed * stat(foe, 'move'), tick);
    return;
  }
  // One more step, or it would strike from where nobody's arm reaches back.
  const isArm = range < 4 && !FOES[foe.id]!.isStill;
  // With range 2 and radius 0.5 it strikes from below 3.0 but keeps stepping in until 2.3. The
  // step does not cost the blow, which may fall in the same tick.
  if (isArm && away > range + foe.r - 0.2 && !hasAura(foe, 'root'))
    steer(world, foe, aim, speed * stat(foe, 'move'), tick);
  foe.yaw = Math.atan2(aim.x - foe.x, -(aim.z - foe.z));
  if (foe.swingAt > tick) return;
  // Two seconds between blows, stretched or shortened by the swing stat.
  foe.swingAt = tick + sec(2 * stat(foe, 'swing'));
  world.emit('swing', foe.uid, { tgt: aim.uid });
  // Each blow varies by a tenth up or down, so attack 20 gives 18 to 22 before damage does its
  // part.
  damage(world, foe, aim, stat(foe, 'atk') * (0.9 + world.roll() * 0.2));
  const { touch } = FOES[foe.id]!;
  // Somebody already troubled is spared another one, and the roll is then not even made.
  if (touch && !isTroubled(aim) && world.roll() < touches) trouble(world, foe, aim, touch);
}

/** What was broken is whole again after a while. */
export function mendToughness(world: World, foe: Foe): void {
  // Toughness above 0 means it is not broken, so there is nothing to mend; otherwise it returns in
  // full once brokenUntil has passed.
  if (foe.dead || foe.tough > 0 || foe.brokenUntil > world.state.tick) return;
  foe.tough = foe.toughMax;
  world.emit('mended', foe.uid);
}
