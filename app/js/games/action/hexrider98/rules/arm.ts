/*
 * Runs the hero's arm: grabbing a foe, flying to a grip or a heavy target, pulling a light one,
 * catching and throwing a blade. Starters such as tryBuster, snatch and hellbound begin a special
 * and fill player.grabbed, player.zip or player.holding; updateBuster, updateZip and ride then
 * work from those fields tick by tick until the special is over. A hold is recorded on both sides,
 * as player.grabbed and foe.grabBy, and hurl clears both before its hit lands. What happens to a
 * held foe that is no boss is looked up in handlings by its def.arm.
 */
import { away, drop, faceTo, hitFoe, pSpecial, setState, wayTo } from './combat.ts';
import type { Game } from './game.ts';
import { OTHER } from './moves.ts';
import { gripsIn } from './objects.ts';
import type { Foe, Target, Thing } from './records.ts';
import { BUSTER, HERO, TICK } from './tables.ts';

/** Grabs who is close. A boss who still has his breath lets the arm bounce off. */
export function tryBuster(game: Game, foe: Foe): void {
  const { player } = game;
  // Only an explicit false refuses. A foe without busterable yields undefined here and can be
  // grabbed.
  if (foe.busterable?.() === false) {
    const way = wayTo(foe, player);
    Object.assign(player, { st: 'hurt', mt: 0, hdur: 0.35, anim: 'hurt', special: undefined, move: undefined });
    Object.assign(player, { vx: Math.sin(way) * 6, vz: Math.cos(way) * 6 });
    game.sfx('clang', foe.x, foe.y, foe.z);
    const [x, z] = [(foe.x + player.x) / 2, (foe.z + player.z) / 2];
    game.ev({ t: 'hit', x, y: player.y + 1.2, z, kind: 'block' });
    game.msg('Рука дьявола отскакивает. Сначала оглушите его!', 2.2);
    return;
  }
  pSpecial(game, player.ground ? 'buster' : 'busterAir', BUSTER.dur);
  player.grabbed = foe;
  player.invul = Math.max(player.invul, BUSTER.dur);
  // updateBuster strikes once per grab by leaving the mark 'arm' in hitDone; a mark left from the
  // last grab would swallow this one's hit.
  player.hitDone.clear();
  faceTo(player, foe.x, foe.z);
  drop(game, foe);
  setState(foe, 'grabbed');
  Object.assign(foe, { grabBy: player, vx: 0, vz: 0 });
  game.sfx('grab', foe.x, foe.y, foe.z);
  foe.onGrab?.();
}

/** Grips of the quarry sleep until the arm has been promised something. */
export function pickGrip(game: Game, facing: number, range: number): Thing | undefined {
  return game.M.id === 'm2' && !game.flags.has('evilLegacy') ? undefined : gripsIn(game, facing, range);
}

export function hellbound(game: Game, grip: Thing): void {
  const { player } = game;
  pSpecial(game, 'hellbound', 3);
  // There is no target in this zip, so updateZip keeps the point fixed. The grip flag earns the
  // stronger upward push at the end of the flight.
  player.zip = { x: grip.x, y: grip.y - 1.9, z: grip.z, grip: true, stop: 0.3 };
  faceTo(player, grip.x, grip.z);
  game.sfx('snatch', player.x, player.y, player.z);
  game.ev({ t: 'arm', who: player, x: grip.x, y: grip.y, z: grip.z, dur: 0.6, hold: true });
  game.styleHit('hellbound', 6, true);
}

/** Pulls whatever is light to him, and him to whatever is heavy. */
export function snatch(game: Game, target: Target): void {
  const { player } = game;
  pSpecial(game, 'snatch', 0.45);
  faceTo(player, target.x, target.z);
  game.sfx('snatch', player.x, player.y, player.z);
  const { x, y, z, hitY = 1.2 } = target;
  game.ev({ t: 'arm', who: player, x, y: y + hitY, z, dur: 0.25 });
  // The special, the sound and the arm have already begun by now; a target that answers false only
  // skips the pull and the style points.
  if (target.onSnatch?.() === false) return;
  if (target.lure || target.boss || (target.heavy ?? 0) >= 2) {
    const height = y + (target.lure ? -1 : target.boss ? (target.zipY ?? 0) : 0);
    // The flight ends short of the target by its radius plus 1.1: with r 0.9 he stops 2 units
    // away, and without r at 1.6.
    player.zip = { x, y: height, z, stop: (target.r ?? 0.5) + 1.1, target };
    // From here updateZip has the say, with sdur 2 as its time limit in place of the short snatch.
    Object.assign(player, { special: 'hellbound', sdur: 2, anim: 'hellbound' });
  } else {
    const foe = target as Foe;
    drop(game, foe);
    setState(foe, 'pulled');
    foe.pullTo = player;
  }
  game.styleHit('snatch', 18, !player.ground);
}

/** Flies, whatever lies below, until it ends short of the target. */
export function updateZip(game: Game): void {
  const { player, W } = game;
  const { zip } = player;
  // A moving target is followed in x and z only; the height chosen at the start stays. A lure
  // keeps its first point altogether.
  if (zip?.target && !zip.target.lure) Object.assign(zip, { x: zip.target.x, z: zip.target.z });
  const [dx, dy, dz] = zip ? [zip.x - player.x, zip.y - player.y, zip.z - player.z] : [0, 0, 0];
  const d = Math.hypot(dx, dy, dz);
  const left = d - (zip?.stop ?? 0);
  // The share of the remaining vector to cover this tick, at most 27 * TICK units long. With d 2
  // and stop 1.6, left is 0.4; if that fits into one tick, way is 0.2 and he lands exactly on the
  // stop distance. The max keeps him from being pushed back when he is already too close, and d ||
  // 1 avoids dividing by zero.
  const way = Math.min(Math.max(0, left), 27 * TICK) / (d || 1);
  if (zip) {
    player.x += dx * way;
    player.y += dy * way;
    player.z += dz * way;
    W.boxes.resolve(player, 0.6);
  }
  // left was measured before the move, so a last step that fits into this tick has already been
  // made when the flight ends. Running out of time or a dead target ends it too.
  if (zip && left > 27 * TICK && player.mt < player.sdur && !zip.target?.dead) return;
  const [s, c] = [Math.sin(player.face), Math.cos(player.face)];
  Object.assign(player, {
    zip: undefined,
    special: undefined,
    st: 'move',
    anim: undefined,
    mt: 0,
    ground: false,
    jumps: 1,
  });
  // The local zip still holds the old flight although player.zip was cleared just above, so the
  // grip can still be asked about.
  Object.assign(player, { vx: s * 6.2, vz: c * 6.2, vy: zip?.grip ? 8.5 : 4, airCombo: 0, airShots: 0 });
}

/** A sword out of the air: only the wall's yard has a use for it. */
export function catchGladius(game: Game, blade: Foe): void {
  const { player } = game;
  pSpecial(game, 'snatch', 0.35);
  faceTo(player, blade.x, blade.z);
  game.ev({ t: 'arm', who: player, x: blade.x, y: blade.y, z: blade.z, dur: 0.25 });
  drop(game, blade);
  setState(blade, 'grabbed');
  Object.assign(blade, { grabBy: player, hidden: true });
  // Both fields point to the blade, but holding makes updateBuster return before it carries or
  // strikes what is grabbed.
  player.holding = blade;
  player.grabbed = blade;
  game.sfx('grab', player.x, player.y, player.z);
  game.hintMsg('Меч пойман! Ещё раз рукой, и он полетит в сердце.');
}

export function throwHeld(game: Game): void {
  const { player } = game;
  const blade = player.holding;
  if (!blade) return;
  player.holding = undefined;
  player.grabbed = undefined;
  // Marked dead, a gladius no longer counts among the swords that morvash's each looks for, which
  // makes room for a new one.
  Object.assign(blade, { gone: true, dead: true });
  const [x, y, z] = [player.x, player.y + 1.7, player.z];
  // The aim is the fixed point (0, 6.8, 10), whatever the hero faces. Thrown from (0, 0, -10), the
  // blade starts at height 1.7, so the vector is (0, 5.1, 20), d is about 20.6 and vy about 8.4 of
  // the total speed 34.
  const [dx, dy, dz] = [-x, 6.8 - y, 10 - z];
  const d = Math.hypot(dx, dy, dz) || 1;
  const speed = { vx: (dx / d) * 34, vy: (dy / d) * 34, vz: (dz / d) * 34 };
  game.shots.push({ kind: 'glad', team: 'hero', x, y, z, ...speed, life: 2, r: 0.4, dmg: 40, src: player });
  pSpecial(game, 'buster', 0.45);
  game.sfx('throw', x, y, z);
  game.styleHit('throw', 25, !player.ground);
  faceTo(player, 0, 10);
}

// ── What the arm does with whom it holds ──

type Handling = (game: Game, foe: Foe) => void;

/**
 * Lets go first and strikes second. On the ground the foe is thrown up, in the air it is driven
 * down with up -14; player.ground therefore has to be still unchanged when this is called.
 */
function hurl(game: Game, foe: Foe, speed: number): void {
  const { player } = game;
  player.grabbed = undefined;
  foe.grabBy = undefined;
  const dmg = BUSTER.dmg * (player.ravokOn ? 1.5 : 1);
  hitFoe(game, foe, { dmg, buster: true, knock: true, kb: speed, up: player.ground ? 5 : -14, key: 'buster', stun: 1 });
  game.styleHit(
    player.ground ? 'buster' : 'busterAir',
    player.ground ? OTHER.buster.pts : OTHER.busterAir.pts,
    !player.ground,
  );
  game.freeze = 0.08;
  game.shake = Math.max(game.shake, 0.35);
  game.sfx('slam', foe.x, foe.y, foe.z);
  if (game.has('armSlam')) knockOthers(game, foe, 3, 26);
}

function knockOthers(game: Game, held: Foe, radius: number, dmg: number): void {
  for (const other of game.foes) {
    // The radius is measured from the held foe's centre to the other's edge: with radius 3 and r
    // 0.5, a foe up to 3.5 away is hit.
    if (other === held || other.dead || away(other, held) > radius + other.r) continue;
    const hit = { dmg, kb: 8, up: 5, knock: true, key: 'bowl', fromX: held.x, fromZ: held.z };
    hitFoe(game, other, hit);
  }
}

/**
 * The keys are the values def.arm may have. updateBuster calls the entry without a check, so a new
 * value needs an entry here.
 */
const handlings: Readonly<Record<string, Handling>> = {
  throw: (game, foe) => hurl(game, foe, 13),
  catch: (game, foe) => hurl(game, foe, 15),
  /** Swung around by its legs. */
  spin(game, foe) {
    game.ev({ t: 'title', text: 'Карусель: Держитесь за лошадку!', choir: 'У-КА-ЧА-ЛО-О!' });
    game.styleHit('spinFoe', OTHER.spinFoe.pts);
    // The bystanders are hit while the foe is still held in the middle; with armSlam, hurl strikes
    // those within 3 units once more.
    knockOthers(game, foe, 3.4, 34);
    hurl(game, foe, 17);
  },
  ride(game, foe) {
    const { player } = game;
    pSpecial(game, 'ride', 3);
    player.invul = 3;
    // The hold goes on under the new special, and ride needs this foe to carry him and to be
    // hurled at the end.
    player.grabbed = foe;
    game.ev({ t: 'title', text: 'Скачка: Сидеть! Нет, это я сижу!', choir: 'И-ГО-ГО! ТО ЕСТЬ ГА-АВ!' });
    game.styleHit('ride', OTHER.ride.pts);
  },
  /** Nobody had ever said it. */
  sorry(game, foe) {
    const { player } = game;
    player.grabbed = undefined;
    foe.grabBy = undefined;
    setState(foe, 'calm');
    game.dropOrbs(foe.x, foe.y, foe.z, 18);
    game.styleHit('sorry', OTHER.sorry.pts);
    game.ev({ t: 'title', text: 'Ария извинения: Это я разбил вазу!', choir: 'ПРО-ЩА-А-ЕМ!' });
    game.sfx('heal');
  },
};

export function updateBuster(game: Game): void {
  const { player } = game;
  const foe = player.grabbed;
  player.vx = player.vz = 0;
  if (!player.ground) player.vy = 24 * TICK;
  if (!foe || player.holding) return;
  const reach = player.r + foe.r + 0.2;
  if (!foe.boss) {
    // The foe rises with the time held, 0.6 at mt 0.2, and stays at 1.4 from about mt 0.47.
    const lift = Math.min(1.4, player.mt * 3);
    const [x, z] = [player.x + Math.sin(player.face) * reach, player.z + Math.cos(player.face) * reach];
    Object.assign(foe, { x, z, y: player.y + lift, vx: 0, vy: 0, vz: 0 });
  }
  // Until BUSTER.hit the foe is only carried; the mark then lets the handling run a single time
  // for this grab.
  if (player.mt < BUSTER.hit || player.hitDone.has('arm')) return;
  player.hitDone.add('arm');
  // A boss is neither moved nor looked up in handlings: it is released to idle and takes a fixed
  // 150.
  if (foe.boss) {
    player.grabbed = undefined;
    foe.grabBy = undefined;
    setState(foe, 'idle');
    hitFoe(game, foe, { dmg: 150, buster: true, key: 'buster', knock: true });
    game.ev({ t: 'title', text: 'Рукопожатие: Очень приятно!', choir: 'О-ЧЕНЬ!' });
    game.styleHit('buster', 50);
    game.freeze = 0.12;
    game.shake = 0.6;
    game.sfx('slam', foe.x, foe.y, foe.z);
  } else handlings[foe.def.arm ?? 'throw']!(game, foe);
}

/** Three seconds on the back of a sofa's dog. */
export function ride(game: Game, way: { x: number; z: number } | undefined): void {
  const { player } = game;
  const foe = player.grabbed;
  if (way) {
    const wanted = Math.atan2(way.x, way.z);
    // Sine and cosine fold the difference into half a turn either way. Wanted 3 and face -3 differ
    // by 6, which becomes about -0.28, so he turns the short way round.
    const left = Math.atan2(Math.sin(wanted - player.face), Math.cos(wanted - player.face));
    player.face += Math.max(-4 * TICK, Math.min(4 * TICK, left));
  }
  Object.assign(player, { vx: Math.sin(player.face) * 12, vz: Math.cos(player.face) * 12 });
  if (foe) {
    Object.assign(foe, {
      x: player.x,
      y: player.y,
      z: player.z,
      face: player.face,
      anim: 'gallop',
      phase: foe.phase + 0.3,
    });
    for (const other of game.foes) {
      if (other === foe || other.dead || other.invul > 0 || away(other, player) > other.r + 1.4) continue;
      hitFoe(game, other, { dmg: 30, kb: 9, up: 6, knock: true, key: 'ride', fromX: player.x, fromZ: player.z });
      // Without this pause the same foe would be rammed again on the next tick while still in
      // reach.
      other.invul = 0.5;
    }
  }
  if (player.mt < player.sdur && foe && !foe.dead) return;
  // Comes before the reset below, because hurl reads player.ground to choose between the two
  // throws and the reset sets it to false.
  if (foe) hurl(game, foe, 12);
  Object.assign(player, {
    special: undefined,
    st: 'move',
    anim: undefined,
    mt: 0,
    vy: HERO.jump * 0.8,
    ground: false,
    jumps: 1,
  });
}
