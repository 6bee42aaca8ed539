/*
 * Carries a fighter's blow from wind-up through contact to its consequences. Each step moves the
 * current act on; during a swing or thrust the blade is swept through small slices of time and
 * tested against people, beasts and walls, using the same hold that is drawn. A contact is weighed
 * against shield, guard and armour, then turned into harm, stun, a push and perhaps a severed
 * limb. The fighters and the shared state are changed in place, while `events` gathers what
 * happened in order.
 */
import { clamp } from '#lib/numbers.ts';
import type { Random } from '#lib/random.ts';
import type { Vector } from '#lib/vector.ts';
import { segDist } from '../../kit/segments.ts';
import { apart } from '../core.ts';
import { away, type World } from '../move/world.ts';
import { FIST, type Weapon, weaponOf } from '../tables/weapons.ts';
import type { GameEvent, PartName, Piece, Place, State } from '../types.ts';
import { type Hold, holdOf, lengthOf, view } from './blade.ts';
import {
  blockedBy,
  canAct,
  centred,
  chokeFor,
  cutThreshold,
  dirOf,
  dropGear,
  EYE_R,
  KICK,
  kickBody,
  type Material,
  material,
} from './combat.ts';
import { type Capsule, capsules, figure, OWNED, PARTS, particles } from './figure.ts';
import { shieldDisc } from './shield.ts';
import { eyePoints, idOf, isPlayer, isStraw, type Soul } from './souls.ts';
import { KO, pool, wound } from './wounds.ts';

/** How much of edge, weight and point each stuff lets through. */
const through: Readonly<Record<Material, readonly [edge: number, blunt: number, stab: number]>> = {
  flesh: [1, 1, 1],
  mail: [0.3, 0.8, 0.5],
  plate: [0.1, 0.62, 0.16],
  wood: [0, 0.1, 0],
  iron: [0, 0.05, 0],
  straw: [0, 0, 0],
};
/** How much it hurts there. */
const tender = [1.75, 1.08, 1.15, 0.62, 0.62, 0.5, 0.5, 0.74, 0.74, 0.6, 0.6];
/**
 * Parts 0 to 2 kill at a smaller loss of life than the limbs do; see the thresholds in `hurt`.
 */
const isVital = (part: number) => part <= 2;

// ── To begin and to let go ──

export function wind(soul: Soul, dir?: number): boolean {
  // Starting needs only 40% of the cost, but `winding` takes the whole of it on release. With a
  // cost of 10, a fighter at 4 may begin, and ends at 0 and tired.
  const { fight, mv } = soul;
  if (!canAct(fight) || fight.act || fight.mode !== 'melee' || fight.switching > 0 || mv.ladder || mv.swim)
    return false;
  fight.guard = null;
  const weapon = weaponOf(fight.weapon);
  if (mv.stamina < weapon.cost * 0.4) return false;
  fight.act = { kind: 'wind', t: 0, dir: dir ?? fight.lastDir, power: 0 };
  // `winding` works the direction out again from `steer` at each step, so a direction given here
  // must be written there too or it would be lost.
  if (dir !== undefined) fight.steer = [Math.cos((dir * Math.PI) / 4), Math.sin((dir * Math.PI) / 4)];
  return true;
}

/** Strikes, at once or as soon as the arm is back far enough. */
export function loose(soul: Soul): void {
  // Only leaves a mark; the release itself happens in `winding`, so an early call is remembered
  // until the arm is back.
  if (soul.fight.act?.kind === 'wind') soul.fight.act.isLoosed = true;
}

export function kick(soul: Soul): boolean {
  const { fight, mv } = soul;
  if (!canAct(fight) || fight.act || mv.stamina < 8 || mv.ladder || mv.crawl) return false;
  fight.act = { kind: 'kick', t: 0, dir: 0, power: 1 };
  fight.guard = null;
  mv.stamina -= 8;
  return true;
}

// ── One step of whoever strikes ──

export interface Ring {
  /**
   * What a step works on, passed down to each helper that needs it.
   */
  S: State;
  W: World;
  rnd: Random;
  events: GameEvent[];
  /** Whether a blade between two points has met a beast. */
  meetsBeast?(by: Soul, grip: Place, tip: Place, weapon: Weapon, isThrust: boolean): boolean;
}

/**
 * To be called once per step for each fighter, even an idle one, since stun, hook and guard timers
 * run here before the act is looked at.
 */
export function attackStep(ring: Ring, soul: Soul, near: readonly Soul[], dt: number): void {
  const { fight } = soul;
  const { guard, act } = fight;
  fight.stun = Math.max(0, fight.stun - dt);
  fight.hooked = Math.max(0, fight.hooked - dt);
  if (guard) {
    guard.t += dt;
    guard.sw = Math.min(1, guard.sw + dt / 0.14);
  }
  if (!act) return;
  // Being down or stunned breaks off an act, except the recovery, which runs on through a stun.
  if (fight.down || (fight.stun > 0 && act.kind !== 'back')) {
    fight.act = null;
    return;
  }
  const weapon = weaponOf(fight.weapon);
  const before = act.t;
  act.t += dt;
  if (act.kind === 'wind') {
    winding(soul, weapon);
    // `winding` may have put a new act in place of the old one, so it is read again; the local
    // `act` still points at the wind-up.
    const now = fight.act?.kind;
    if (now === 'swing' || now === 'thrust')
      ring.events.push({
        kind: 'swing',
        who: idOf(soul),
        weapon: fight.weapon,
        thrust: now === 'thrust',
        at: [...fight.aim.eye],
      });
  } else if (act.kind === 'swing' || act.kind === 'thrust') {
    // The time is capped at the swing's length, so a long step doesn't test the blade beyond the
    // end of its arc. After a parry the act is already null and `end` does nothing.
    if (strike(ring, soul, near, before, Math.min(act.t, weapon.swing))) end(soul);
    else if (act.t >= weapon.swing) {
      if (isPlayer(soul)) ring.events.push({ kind: 'missed', who: 0 });
      end(soul);
    }
  } else if (act.kind === 'back') {
    if (act.t >= weapon.back) fight.act = null;
  } else if (act.kind === 'kick') {
    // True only in the step that crosses 0.18 s, so a kick lands once whatever the step length.
    if (before < 0.18 && act.t >= 0.18) kicked(ring, soul, near);
    if (act.t > 0.45) fight.act = null;
  }
}

function winding({ fight, mv }: Soul, weapon: Weapon): void {
  const act = fight.act!;
  // A centred steer means a thrust if the weapon's stab is at least 12; otherwise the blow stays a
  // swing in the direction it already had.
  const isMiddle = centred(fight.steer);
  act.isThrust = isMiddle && weapon.stab >= 12;
  if (!isMiddle) act.dir = dirOf(...fight.steer, fight.lastDir);
  act.power = clamp(act.t / weapon.wind);
  // Release comes at 82% of the wind-up at the earliest. With a wind of 0.5 s that is 0.41 s and a
  // power of 0.82; holding on to 0.5 s gives the full 1.
  if (!act.isLoosed || act.t < weapon.wind * 0.82) return;
  fight.lastDir = act.dir;
  mv.stamina = Math.max(0, mv.stamina - weapon.cost);
  if (mv.stamina <= 0) mv.tired = true;
  fight.act = {
    kind: act.isThrust ? 'thrust' : 'swing',
    t: 0,
    dir: act.dir,
    power: act.power,
    isThrust: act.isThrust,
    met: [],
  };
}

/**
 * Copies the act so that `dir` and `isThrust` survive: `holdOf` needs them to bring the weapon
 * back from where the blow ended.
 */
function end({ fight }: Soul, share = 0): void {
  const { act } = fight;
  if (act) fight.act = { ...act, kind: 'back', t: share * weaponOf(fight.weapon).back };
}

/**
 * The nearest contact found for one position of the blade. A `cap` whose part is -1 stands for a
 * shield.
 */
interface Meeting {
  def: Soul;
  cap: Capsule;
  /** How far along the blade. */
  s: number;
  at: Place;
}

/** Moves the blade on and answers whether something has stopped it. */
function strike(ring: Ring, soul: Soul, near: readonly Soul[], from: number, to: number): boolean {
  // View and choke are taken once per step; only the act's time moves between samples.
  const { fight } = soul;
  const act = fight.act!;
  const weapon = weaponOf(fight.weapon);
  const choke = chokeFor(fight, near);
  const long = Math.max(0.06, lengthOf(fight, choke));
  const basis = view(fight);
  // Slices of at most 0.012 s keep a fast blade from jumping over a thin limb. A step of 0.033 s
  // gives 3 samples.
  const samples = Math.max(2, Math.ceil((to - from) / 0.012));
  for (let sample = 1; sample <= samples; sample++) {
    // Written back to the act because `holdOf` reads its time from there. On a contact it stays at
    // that moment, and `land` takes the force of the blow from it.
    act.t = from + ((to - from) * sample) / samples;
    const hold = holdOf(fight, basis);
    const tip: Place = [
      hold.grip[0] + hold.way[0] * long,
      hold.grip[1] + hold.way[1] * long,
      hold.grip[2] + hold.way[2] * long,
    ];
    const met = meet(soul, near, hold, tip);
    if (met) {
      act.met?.push(idOf(met.def));
      land(ring, soul, met, weapon);
      return true;
    }
    if (ring.meetsBeast?.(soul, hold.grip, tip, weapon, act.kind === 'thrust')) return true;
    const share = act.t / weapon.swing;
    // Walls count only in the middle of the blow, and only at the last sample of a step, after
    // people and beasts have been tried.
    if (share > 0.3 && share < 0.7 && sample === samples && hitsWall(ring, hold, tip)) {
      ring.events.push({ kind: 'clang', who: idOf(soul), at: tip, on: 'wall' });
      return true;
    }
  }
  act.t = to;
  return false;
}

/**
 * The lowest score wins across all fighters near enough, so a blow meets one target, not each one
 * it overlaps.
 */
function meet(soul: Soul, near: readonly Soul[], { grip }: Hold, tip: Place): Meeting | undefined {
  let best: (Meeting & { score: number }) | undefined;
  for (const def of near) {
    if (def === soul || !def.frames || def.fight.down || soul.fight.act!.met?.includes(idOf(def))) continue;
    if (apart(def.mv.pos, soul.mv.pos) > 3.4) continue;
    // A shield that hangs at the side stops what meets it, too.
    if (def.fight.shield && !def.fight.guard && !def.fight.act && def.fight.hooked <= 0) {
      const { c, n, r } = shieldDisc(def.fight);
      const { d, s, at } = segDist(grip, tip, c, c);
      const front = (grip[0] - c[0]) * n[0] + (grip[1] - c[1]) * n[1] + (grip[2] - c[2]) * n[2];
      // The hand must be in front of the disc, so a blow from behind passes the shield. The score
      // of -1 puts it ahead of the bearer's body, as capsule scores start from minus their radius.
      if (d < r * 0.62 && front > 0.1 && (!best || -1 < best.score))
        best = { def, cap: { part: -1, a: c, b: c, r }, s, at: [...at] as Place, score: -1 };
    }
    for (const cap of capsules(def.kit, def.frames)) {
      const { d, s, at } = segDist(grip, tip, cap.a, cap.b);
      if (d >= cap.r + 0.015) continue;
      // Prefers the deeper contact and, between like ones, the one nearer the hand. A distance of
      // 0.02, radius 0.1 and `s` of 0.5 give -0.03.
      const score = d - cap.r + 0.1 * s;
      if (!best || score < best.score) best = { def, cap, s, at: [...at] as Place, score };
    }
  }
  return best;
}

function hitsWall({ W }: Ring, { grip }: Hold, tip: Vector): boolean {
  let isWall = W.flora.nearTrunk(tip[0], tip[2], 0);
  W.each(tip[0], tip[2], 0.02, (box) => {
    isWall ||= box.y0 < tip[1] && box.y1 > tip[1] && box.kind !== 'roof' && away(box, grip[0], grip[2]) > 0;
  });
  return isWall;
}

// ── What a blow does ──

function land(ring: Ring, att: Soul, { def, cap, s, at }: Meeting, weapon: Weapon): void {
  const { events, rnd, S } = ring;
  const act = att.fight.act!;
  const isThrust = act.kind === 'thrust';
  const event = { who: idOf(att), to: idOf(def), at, weapon: att.fight.weapon };
  def.fight.hitBy = idOf(att);
  const stopped = cap.part < 0 ? 'shield' : blockedBy(att, def);
  // A light blade in the way of a heavy one holds back only a part of it.
  const own = weaponOf(def.fight.weapon);
  // Share of a blocked blow that still gets through. A wind of 0.6 against 0.3 gives (0.3 - 0.1) *
  // 2 = 0.4; a chain weapon has at least 0.4, and nothing exceeds 0.6. Shield and parry let
  // nothing through.
  const weak =
    stopped === 'block' ? clamp(Math.max((weapon.wind - own.wind - 0.1) * 2, weapon.chain ? 0.4 : 0), 0, 0.6) : 0;
  if (stopped) {
    // Stopping a blow costs stamina by its weight. Blunt 10 and edge 20 at full power weigh 17: a
    // block costs 8.5, a shield 5.44, a parry 1.7.
    const weight = (weapon.blunt + weapon.edge * 0.35) * (0.6 + 0.4 * act.power);
    def.mv.stamina = Math.max(
      0,
      def.mv.stamina - weight * (stopped === 'shield' ? 0.32 : stopped === 'parry' ? 0.1 : 0.5),
    );
    if (stopped === 'parry') {
      att.fight.stun = 0.5;
      att.fight.act = null;
    } else att.fight.stun = Math.max(att.fight.stun, 0.1);
    // A defender worn down to nothing still stopped this blow, but stands open for the next.
    if (def.mv.stamina <= 0) {
      def.fight.guard = null;
      def.fight.stun = 0.7;
      def.mv.tired = true;
    }
    events.push({ kind: 'blocked', by: stopped, power: act.power, ...event });
    // Below a tenth the blow is over. Otherwise it breaks the guard and goes on to do reduced
    // harm.
    if (weak < 0.1) return;
    def.fight.guard = null;
  }
  const { part } = cap;
  const stuff = material(def.kit, part);
  const [me, mb, ms] = through[stuff];
  const q = act.t / weapon.swing;
  // A swing is strongest near the middle of its arc: at full power 0.55 at the start and 1 at
  // about 45% of the way. A thrust gains steadily, from 0.8 to 1.
  const drive =
    (0.62 + 0.38 * act.power) * (isThrust ? 0.8 + 0.2 * q : 0.55 + 0.45 * Math.sin(Math.PI * clamp(q * 1.1)));
  // Met nearer the hand than `from`, a swing strikes with the shaft: no edge, and a fixed small
  // blunt force instead of the weapon's own.
  const isHead = isThrust || s >= weapon.from;
  const edge = isThrust || !isHead ? 0 : weapon.edge * drive;
  const blunt = (isHead ? weapon.blunt : weapon.hands === 2 ? 11 : 6) * drive;
  const stab = isThrust ? weapon.stab * drive : 0;
  const quilt = def.kit.armor.includes('pads') && part >= 1 && part <= 4 ? 0.74 : 1;
  // Zero means that nothing was held back, so it must become 1 here and not cancel the harm.
  const share = weak || 1;
  const harm = (edge * me + stab * ms + blunt * mb) * tender[part]! * quilt * (0.88 + 0.24 * rnd()) * share;
  // Straw lets no harm through, yet its edge counts in full here, so a dummy can still lose limbs.
  const cutForce = share * edge * (stuff === 'straw' ? 1 : me) * (0.7 + 0.5 * rnd());
  // The head comes off only when struck low, by the neck; a higher cut wounds but doesn't sever.
  const isNeck = part === 0 && at[1] < (def.frames?.[10] ?? 0) + 0.1;
  const isCut = edge > 0 && cutForce >= cutThreshold(def.kit, part, isNeck ? 'neck' : '') && (part !== 0 || isNeck);
  // Comes before `sever`, which for a living target's head then overrides whatever life and state
  // this leaves. Wounds bleed only if more than 4 of edge and point gets past the armour.
  hurt(ring, def, { harm, part, by: idOf(att), isSharp: edge * me + stab * ms > 4, at });
  if (isThrust && part === 0 && stuff === 'flesh') pierceEye(ring, def, at);
  if (stuff !== 'straw' && blunt * mb > 11 && part === 0)
    def.fight.stun = Math.max(def.fight.stun, 0.4 + blunt * 0.012);
  else if (harm > 8) def.fight.stun = Math.max(def.fight.stun, 0.22);
  // Who has come too near to a long weapon meets its shaft.
  shove(att, def, !isHead && weapon.hands === 2 ? 1.5 : (blunt + edge * 0.2) * 0.035);
  events.push({ kind: 'hit', part, material: stuff, harm, cut: isCut, thrust: isThrust, ...event });
  if (isCut) sever(ring, def, part, att);
  S.version++;
}

export interface Harm {
  harm: number;
  part: number;
  by: number | null;
  isSharp: boolean;
  at: Place;
}

/** Takes life, opens wounds, and says when somebody falls. */
export function hurt({ S, rnd }: Ring, def: Soul, { harm, part, by, isSharp, at }: Harm): void {
  // Any hit breaks off binding and drawing, even for somebody whose life is infinite and who
  // therefore loses none.
  const { fight } = def;
  fight.hitBy = by;
  fight.hitTime = S.time;
  fight.binding = null;
  if (fight.draw) fight.draw = null;
  if (!Number.isFinite(fight.life)) return;
  fight.life = Math.max(-100, fight.life - harm);
  if (isSharp) wound(fight.bleed, harm);
  if (isSharp && harm > 9 && rnd() < 0.7)
    pool(S, at[0] + rnd() * 0.5 - 0.25, at[2] + rnd() * 0.5 - 0.25, 0.07 + harm * 0.005, S.time, def.mv.pos[1]);
  // Somebody already down isn't judged again, so a knocked-out fighter isn't turned dead here by
  // further harm.
  if (fight.life > 0 || fight.down) return;
  // With 10 life left, 30 harm leaves -20: dead if it struck the trunk, only knocked out if it
  // struck a leg.
  const isDead = fight.life < (isVital(part) ? -16 : -30);
  fight.down = isDead ? 'dead' : 'ko';
  fight.ko = isDead ? 0 : KO;
}

function shove(att: Soul, def: Soul, by: number): void {
  if (isStraw(def)) return;
  // The fallback of 1 avoids dividing by zero when both stand on one spot; the push is then zero.
  const far = apart(att.mv.pos, def.mv.pos) || 1;
  def.mv.vel[0] += ((def.mv.pos[0] - att.mv.pos[0]) / far) * by * 1.6;
  def.mv.vel[2] += ((def.mv.pos[2] - att.mv.pos[2]) / far) * by * 1.6;
}

function pierceEye({ events }: Ring, def: Soul, at: Place): void {
  const eye = eyePoints(def).find(
    ({ at: one }) => Math.hypot(one[0] - at[0], one[1] - at[1], one[2] - at[2]) < EYE_R * 2.4,
  );
  if (!eye) return;
  // A new object, not a change to the old one: pieces cut off earlier copy the kit but still share
  // its `eyes`.
  def.kit.eyes = { ...def.kit.eyes, [eye.side]: 'fresh' };
  def.fight.stun = 1;
  events.push({ kind: 'eye', to: idOf(def), side: eye.side, at });
}

/** With an upper limb goes the lower one. */
const withLower: Readonly<Partial<Record<PartName, PartName>>> = {
  lArm: 'lFore',
  rArm: 'rFore',
  lThigh: 'lShin',
  rThigh: 'rShin',
};

/** What is cut off falls by itself, and keeps what it held. */
export function sever(ring: Ring, def: Soul, part: number, att?: Soul): Piece {
  // The order matters: gear is settled first, then the piece is copied from the still whole kit,
  // and only then is the limb marked as cut.
  const { S, events } = ring;
  const { kit, fight, frames, mv } = def;
  const name = PARTS[part]!;
  const lower = withLower[name];
  // A lower limb lost before doesn't fall a second time with the upper one.
  const keep = [part, ...(lower && !(lower in kit.cut) ? [PARTS.indexOf(lower)] : [])];
  const isArm = part >= 3 && part <= 6;
  // Odd arm parts belong to hand 5, even ones to hand 6, so cutting part 4 takes hand 6 with it if
  // that is still there.
  const handPart = isArm ? (part % 2 === 1 ? 5 : 6) : -1;
  const isMain = handPart === (fight.hand === 'l' ? 5 : 6);
  let item: string | null = null;
  // A one-handed weapon leaves with the hand that holds it. A two-handed one is dropped by the
  // loss of either arm, and the other arm otherwise lets go of the shield.
  if (isArm && isMain && fight.weapon && weaponOf(fight.weapon).hands === 1 && keep.includes(handPart)) {
    item = fight.weapon;
    fight.weapon = null;
  } else if (isArm && isMain) dropGear(S, def, 'weapon');
  else if (isArm && fight.shield) dropGear(S, def, 'shield');
  else if (isArm && fight.weapon && weaponOf(fight.weapon).hands === 2) dropGear(S, def, 'weapon');
  // The nested parts that change below are copied, so marking the cut on the body doesn't mark it
  // on the piece.
  const pieceKit = { ...kit, cut: { ...kit.cut }, pros: { ...kit.pros }, armor: [...kit.armor] };
  const pts = particles(figure(kit), frames!);
  const away = att ? [mv.pos[0] - att.mv.pos[0], 0, mv.pos[2] - att.mv.pos[2]] : [0, 0, 0];
  const vel = [away[0]! * 0.8 + mv.vel[0], 1.9, away[2]! * 0.8 + mv.vel[2]];
  // One value per coordinate, the same for all three of a point and alternating from point to
  // point, which sets the piece tumbling.
  const spin = [...pts.keys()].map((at) => (Math.floor(at / 3) % 2 ? 0.9 : -0.5));
  // Its speed is held as the gap between `pts` and `prev`, worth 1/120 s of movement. The frames
  // are copied, so later poses of the body don't move the piece.
  const piece: Piece = {
    id: S.nextId++,
    kit: pieceKit,
    keep,
    anchor: OWNED[part]![part === 0 ? 0 : 1]!,
    pts,
    prev: pts.map((value, at) => value - (vel[at % 3]! + spin[at]!) / 120),
    frames: Float32Array.from(frames!),
    t: 0,
    still: 0,
    frozen: false,
    born: S.time,
    blood: !isStraw(def),
    item,
    ...(isStraw(def) ? { straw: idOf(def) } : { owner: idOf(def) }),
  };
  S.parts.push(piece);
  const cut = { ...kit.cut, [name]: 'fresh' as const, ...(lower && { [lower]: 'fresh' as const }) };
  kit.cut = cut;
  for (const one of [name, lower]) if (one) delete kit.pros[one];
  if (isStraw(def)) {
    // Straw grows again before the next morning's lesson.
    const regrow = 'regrow' in def ? (def.regrow ??= {}) : {};
    regrow[name] = S.time + 45;
  } else {
    fight.bleed.heavy = Math.max(0, fight.bleed.heavy);
    fight.guard = null;
    fight.act = null;
    fight.stun = Math.max(fight.stun, 1.1);
    // Losing the head kills outright, whatever life `hurt` had left.
    if (part === 0) {
      fight.life = -100;
      fight.down = 'dead';
    }
  }
  events.push({
    kind: 'severed',
    to: idOf(def),
    part,
    at: [pts[piece.anchor * 3]!, pts[piece.anchor * 3 + 1]!, pts[piece.anchor * 3 + 2]!],
    straw: isStraw(def),
  });
  S.version++;
  return piece;
}

function kicked(ring: Ring, soul: Soul, near: readonly Soul[]): void {
  const { events, S } = ring;
  const { pos, yaw } = soul.mv;
  // The nearest one standing within reach and 0.7 radians of straight ahead. Sine and cosine wrap
  // the difference of angles: -3.1 against 3.1 is 6.2 apart as numbers, but only about 0.08 as a
  // turn.
  const ahead = near
    .filter(
      (one) =>
        one !== soul &&
        !one.fight.down &&
        apart(pos, one.mv.pos) < KICK &&
        Math.abs(Math.atan2(Math.sin(yawOff(soul, one) - yaw), Math.cos(yawOff(soul, one) - yaw))) < 0.7,
    )
    .sort((a, b) => apart(pos, a.mv.pos) - apart(pos, b.mv.pos))[0];
  if (!ahead) {
    kickBody(S, soul, events);
    return;
  }
  const at: Place = [ahead.mv.pos[0], ahead.mv.pos[1] + 0.9, ahead.mv.pos[2]];
  // A dummy only reports the hit: it is neither pushed nor harmed.
  if (isStraw(ahead)) {
    events.push({
      kind: 'hit',
      who: idOf(soul),
      to: idOf(ahead),
      at,
      material: 'straw',
      harm: 0,
      part: 2,
      weapon: null,
    });
    return;
  }
  shove(soul, ahead, 1.7);
  ahead.fight.guard = null;
  ahead.mv.stamina = Math.max(0, ahead.mv.stamina - 14);
  hurt(ring, ahead, { harm: FIST.blunt * 0.5, part: 2, by: idOf(soul), isSharp: false, at });
  ahead.fight.stun = Math.max(ahead.fight.stun, 0.45);
  events.push({ kind: 'kick', who: idOf(soul), to: idOf(ahead), at, what: 'person' });
}
/**
 * Measured like `yaw`, where 0 looks along negative z, so the two can be subtracted.
 */
const yawOff = (from: Soul, to: Soul) => Math.atan2(to.mv.pos[0] - from.mv.pos[0], from.mv.pos[2] - to.mv.pos[2]);
