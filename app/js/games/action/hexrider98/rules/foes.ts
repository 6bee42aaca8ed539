/*
 * Drives the ordinary foes of a mission step by step, builds new ones, and decides how they shove,
 * fall and recover. updateFoe runs the timers first, then hands the foe either to the reaction for
 * its state or, where there is none, to the mind it was given at spawning. A mind passes melee a
 * `pick` that begins an attack and a `run` that plays it out by its time `t`, while `guard` and
 * `onHit` answer incoming hits. The minds here keep nothing themselves, since one object serves
 * all foes of a type; whatever must last sits on the Foe or its attack.
 */
import { bossDefs, bossMinds } from './boss-minds.ts';
import {
  at,
  begin,
  distP,
  drop,
  faceP,
  foePhysics,
  forward,
  hitFoe,
  kill,
  melee,
  releaseToken,
  setState,
  stop,
  strike,
  walk,
  wayTo,
  wrapAng,
} from './combat.ts';
import { FOES } from './foe-table.ts';
import type { Game } from './game.ts';
import { explode, foeShot } from './objects.ts';
import type { Attack, Foe, Hit, Mind } from './records.ts';
import { TICK } from './tables.ts';

/** Strikes at each step until it has met once. */
function onContact(game: Game, foe: Foe, attack: Attack, blow: Omit<Parameters<typeof strike>[2], 'dmg'>): void {
  // The mark sits on the attack and not on the foe, so a lunge that sweeps over the hero for many
  // steps lands once, and a new attack starts with its own mark. A miss leaves it unset and the
  // next step tries again.
  if (!attack.hit && strike(game, foe, { dmg: foe.def.dmg, ...blow })) attack.hit = true;
}
/**
 * `more` is spread last, so a caller can add `mul` or `knock` and could also replace the reach,
 * arc or damage given before it.
 */
const blow = (game: Game, foe: Foe, reach: number, arc: number, more = {}) =>
  strike(game, foe, { reach, arc, dmg: foe.def.dmg, ...more });
const swing = (game: Game, { x, y, z }: Foe) => game.sfx('swingE', x, y, z, 0.7);

// ── Those who fight hand to hand ──

const spinAndSlash: Mind = {
  update(game, foe) {
    melee(game, foe, {
      reach: 2,
      turn: 5,
      speed: foe.def.speed,
      pick: () => (game.rng() < 0.3 ? begin(game, foe, 'spin', 1.1) : begin(game, foe, 'attack', 0.95)),
      run({ name, t }) {
        stop(foe);
        if (name === 'attack') {
          if (t < 0.4) faceP(foe, game, 4);
          else if (t < 0.52) forward(foe, 4);
          if (at(foe, 0.48)) {
            blow(game, foe, 2.3, 110);
            swing(game, foe);
          }
          return;
        }
        if (t >= 0.3) forward(foe, 2.5);
        // Three separate blows at 0.6 each, so a hero who stays inside the whole spin is struck
        // for up to 1.8 times a single blow.
        for (const time of [0.4, 0.65, 0.9]) if (at(foe, time)) blow(game, foe, 2.1, 360, { mul: 0.6 });
      },
    });
  },
};

const kickAndRoll: Mind = {
  update(game, foe) {
    melee(game, foe, {
      reach: 2.3,
      turn: 5,
      speed: foe.def.speed,
      // The distance is asked first: within 1.6 it is a kick every time, and beyond that half of
      // the attacks are rolls that close the gap.
      pick: () =>
        distP(game, foe) > 1.6 && game.rng() < 0.5 ? begin(game, foe, 'roll', 1.2) : begin(game, foe, 'kick', 0.9),
      run(attack) {
        const { name, t } = attack;
        stop(foe);
        if (name === 'kick') {
          if (t < 0.35) faceP(foe, game, 5);
          else if (t < 0.6) forward(foe, 6);
          if (at(foe, 0.5)) blow(game, foe, 2.2, 100);
        } else if (t < 0.3) faceP(foe, game, 5);
        else if (t < 1) {
          forward(foe, 9);
          onContact(game, foe, attack, { reach: 1.2, arc: 360, mul: 0.9 });
        }
      },
    });
  },
};

const slamAndRoll: Mind = {
  update(game, foe) {
    melee(game, foe, {
      reach: 3,
      turn: 3,
      speed: foe.def.speed,
      pick: () =>
        distP(game, foe) > 2.5 && game.rng() < 0.45 ? begin(game, foe, 'roll', 1.8) : begin(game, foe, 'attack', 1.35),
      run(attack) {
        const { name, t } = attack;
        stop(foe);
        if (name === 'attack') {
          if (t < 0.6) faceP(foe, game, 2.5);
          // Everything below belongs to the one moment of impact. The shake is raised with max, so
          // that a slam does not weaken a stronger shake already running.
          if (!at(foe, 0.7)) return;
          blow(game, foe, 3.4, 120, { knock: true, kb: 8 });
          game.shake = Math.max(game.shake, 0.3);
          game.sfx('slam', foe.x, foe.y, foe.z, 0.6);
        } else if (t < 0.5) faceP(foe, game, 3);
        else if (t < 1.5) {
          forward(foe, 11);
          onContact(game, foe, attack, { reach: 1.4, arc: 360, knock: true, kb: 9 });
        }
      },
    });
  },
};

/** A shield that wants a charged stroke, and does not cover the back. */
export function shieldGuard(game: Game, foe: Foe, hit: Hit): 'block' | undefined {
  // Answers 'block' when the shield takes the hit and undefined when the hit goes through. It is
  // open while the shield is down, while the foe reels, late in its own thrust, and from outside
  // about 74 degrees (1.3 radians) to either side of its face.
  const { st, atk } = foe;
  if (foe.shieldDown > 0 || ['hurt', 'down', 'air', 'knock'].includes(st)) return undefined;
  if (atk?.name === 'thrust' && atk.t > 0.4) return undefined;
  if (Math.abs(wrapAng(wayTo(foe, game.player) - foe.face)) > 1.3) return undefined;
  // Guard damage adds up over hits until it reaches 75 times hpMul. A hit of 20 counts 20 by
  // itself, 44 with `ex`, 6 from a gun and 60 as a charge, so at an hpMul of 1 two charged strokes
  // break the shield where plain ones need four.
  foe.guardDmg += hit.dmg * (hit.ex ? 2.2 : 1) * (hit.gun ? 0.3 : 1) + (hit.key === 'charge' ? 40 : 0);
  if (foe.guardDmg >= 75 * game.diff.hpMul) {
    Object.assign(foe, { guardDmg: 0, shieldDown: 5 });
    // The running attack is dropped before the state changes, so the foe does not come out of its
    // stagger in the middle of an old blow. The hit that breaks the shield is still answered with
    // 'block' below.
    drop(game, foe);
    setState(foe, 'hurt', 1.5);
    game.sfx('shieldbreak', foe.x, foe.y, foe.z);
    game.ev({ t: 'hit', x: foe.x, y: foe.y + 1.2, z: foe.z, kind: 'metal', big: true });
    game.styleHit('guardbreak', 40);
  } else if (game.rng() < 0.25) foe.cd = Math.min(foe.cd, 0.1);
  return 'block';
}

const thrustAndSlash: Mind = {
  guard: shieldGuard,
  update(game, foe) {
    // This clock runs inside the mind, and updateFoe does not call the mind during a reaction. The
    // five seconds without a shield therefore begin to pass after the stagger is over.
    foe.shieldDown = Math.max(0, foe.shieldDown - TICK);
    melee(game, foe, {
      reach: 2.8,
      turn: 4,
      speed: foe.def.speed,
      pick: () =>
        game.rng() < 0.35
          ? begin(game, foe, 'thrust', 1.4, { anim: 'thrustE' })
          : begin(game, foe, 'slash', 1.1, { anim: 'slashE' }),
      run(attack) {
        const { name, t } = attack;
        stop(foe);
        if (name === 'slash') {
          if (t < 0.45) faceP(foe, game, 4);
          if (!at(foe, 0.55)) return;
          blow(game, foe, 3, 140);
          swing(game, foe);
        } else if (t < 0.5) faceP(foe, game, 4);
        else if (t < 0.95) {
          forward(foe, 13);
          onContact(game, foe, attack, { reach: 2.6, arc: 50, knock: true, kb: 8 });
        }
      },
    });
  },
};

/** Freezes itself in when it gets bad, and jumps out of the way before that. */
const iceman: Mind = {
  update(game, foe) {
    melee(game, foe, {
      reach: 2.4,
      speed: foe.def.speed,
      pick: () =>
        game.rng() < 0.4
          ? begin(game, foe, 'leap', 1.2, { anim: 'pounce' })
          : begin(game, foe, 'claws', 0.9, { anim: 'claw' }),
      run({ name, t }) {
        stop(foe);
        if (name === 'claws') {
          if (t < 0.35) faceP(foe, game, 6);
          else if (t < 0.7) forward(foe, 3);
          for (const time of [0.42, 0.62]) if (at(foe, time)) blow(game, foe, 2.2, 110, { mul: 0.6 });
          return;
        }
        // The leap is timed in three parts: it aims until 0.45, leaves the ground once at that
        // moment, and is carried forward until 0.85. The blow at 0.86 goes all round, so it does
        // not matter which way it faces by then.
        if (t < 0.45) faceP(foe, game, 6);
        else if (at(foe, 0.45)) Object.assign(foe, { vy: 6, ground: false });
        if (t >= 0.45 && t < 0.85) forward(foe, 9);
        if (at(foe, 0.86)) {
          blow(game, foe, 2.4, 360, { knock: true });
          game.ev({ t: 'hit', x: foe.x, y: foe.y + 0.3, z: foe.z, kind: 'ice', big: true });
        }
      },
    });
  },
  onHit(game, foe, hit) {
    const { def, maxHp } = foe;
    // A foe type without a `cocoon` share compares against 0 and so does not freeze while it has
    // life left. `cocooned` stays set when the ice is gone, which limits this to one cocoon, and a
    // `buster` hit does not set it off.
    if (!foe.cocooned && foe.hp < (def.cocoon ?? 0) * maxHp && !hit.buster) {
      Object.assign(foe, { cocooned: true, ice: 70 * game.diff.hpMul });
      drop(game, foe);
      setState(foe, 'cocoon');
      stop(foe);
      game.sfx('freeze', foe.x, foe.y, foe.z);
      return false;
    }
    // A dodge is open to a foe that stands on the ground with no attack running, and against sword
    // strokes that do not knock. The chance is 12 percent at an `aggr` of 1 and grows with it. The
    // hop goes backwards, hence the negative speed.
    const mayDodge = hit.sword && !hit.knock && foe.ground && !foe.atk;
    if (!mayDodge || game.rng() >= 0.12 * game.diff.aggr) return true;
    setState(foe, 'idle');
    foe.cd = 0;
    forward(foe, -9);
    Object.assign(foe, { vy: 6, ground: false });
    game.sfx('jump', foe.x, foe.y, foe.z, 0.5);
    return false;
  },
  guard(game, foe, hit) {
    if (foe.st !== 'cocoon') return undefined;
    // In the cocoon the hit eats the ice and not the foe's life. With hpMul at 1 there are 70
    // points of it, so four hits of 20 are needed. The last one is blocked as well, and what it
    // had to spare is lost.
    foe.ice -= hit.dmg;
    game.ev({ t: 'hit', x: foe.x, y: foe.y + 1.2, z: foe.z, kind: 'ice' });
    game.sfx('icehit', foe.x, foe.y, foe.z);
    if (foe.ice <= 0) {
      setState(foe, 'hurt', 1.4);
      game.sfx('icebreak', foe.x, foe.y, foe.z);
      game.ev({ t: 'shatter', x: foe.x, y: foe.y + 1, z: foe.z });
    }
    return 'block';
  },
};

/** Hit into its guard, it answers at once and asks nobody. */
const blockAndClaw: Mind = {
  update(game, foe) {
    melee(game, foe, {
      reach: 2.3,
      turn: 7,
      speed: foe.def.speed,
      pick: () => (game.rng() < 0.35 ? begin(game, foe, 'pounce', 1.1) : begin(game, foe, 'claw', 0.85)),
      run(attack) {
        const { name, t } = attack;
        stop(foe);
        if (name === 'claw') {
          if (t < 0.3) faceP(foe, game, 8);
          else if (t < 0.5) forward(foe, 5);
          if (at(foe, 0.42)) {
            blow(game, foe, 2.3, 130);
            swing(game, foe);
          }
        } else if (t < 0.4) faceP(foe, game, 7);
        else if (t < 0.75) {
          if (at(foe, 0.4)) Object.assign(foe, { vy: 4.5, ground: false });
          forward(foe, 12);
          onContact(game, foe, attack, { reach: 1.5, arc: 120, knock: true });
        }
      },
    });
  },
  guard(game, foe, hit) {
    if (foe.st !== 'idle' || hit.gun || hit.ex) return undefined;
    if (Math.abs(wrapAng(wayTo(foe, game.player) - foe.face)) > 1.2) return undefined;
    // Without a `block` share in the table the right side is 0, which the draw cannot fall below,
    // so such a foe lets everything through.
    if (game.rng() >= (foe.def.block ?? 0) * game.diff.aggr) return undefined;
    foe.anim = 'block';
    foe.blockT = 0.3;
    // Half of the successful blocks turn into a counter. The token is entered by hand before the
    // attack begins, because this attack does not pass through the `pick` by which melee starts
    // the others.
    if (game.rng() < 0.5) {
      foe.cd = 0;
      game.tokens.add(foe.id); // Beyond any limit: it was hit into its guard.
      begin(game, foe, 'claw', 0.75, { fast: true });
    }
    return 'block';
  },
};

// ── Those who have a way of their own ──

/** Takes a foe's cloak away. */
export function strip(game: Game, foe: Foe): void {
  foe.cloak = 0;
  foe.stun = 0.8;
  game.sfx('cloak', foe.x, foe.y, foe.z);
  game.ev({ t: 'hit', x: foe.x, y: foe.y + 1.4, z: foe.z, kind: 'cloth', big: true });
}

const cloaked: Mind = {
  update(game, foe) {
    melee(game, foe, {
      reach: 9,
      turn: 4,
      speed: foe.def.speed,
      pick: () =>
        game.rng() < 0.4 && distP(game, foe) < 6
          ? begin(game, foe, 'sweep', 1.3)
          : begin(game, foe, 'fire', 1.2, { anim: 'cast' }),
      run(attack) {
        const { name, t } = attack;
        stop(foe);
        if (name === 'fire') {
          faceP(foe, game, 5);
          if (at(foe, 0.6)) {
            foeShot(game, foe, 'fireball', 11, foe.def.dmg);
            game.sfx('fire', foe.x, foe.y, foe.z);
          }
        } else if (t < 0.5) faceP(foe, game, 6);
        else if (t < 0.95) {
          forward(foe, 13);
          onContact(game, foe, attack, { reach: 1.8, arc: 200, lo: -1.6, knock: true });
        }
      },
    });
  },
  guard(game, foe, hit) {
    // A cloak has three answers. Certain hits tear it off and go through in the same stroke;
    // others wear it down and count as 'immune'; the one that wears it out strips it but is still
    // blocked, so damage starts with the next hit.
    if (foe.cloak <= 0) return undefined;
    if (['charge', 'ravok', 'holy'].includes(hit.key ?? '')) {
      strip(game, foe);
      return undefined;
    }
    // Hits with `ex` wear the cloth at 1.5 times their damage, the rest at half. A cloak of 60
    // thus lasts two `ex` hits of 20, or six plain ones.
    foe.cloak -= hit.dmg * (hit.ex ? 1.5 : 0.5);
    foe.flash = 0.08;
    if (foe.cloak <= 0) {
      strip(game, foe);
      return 'block';
    }
    // Facing angles are measured from the z axis, so sine gives x and cosine gives z. Subtracting
    // both pushes the foe straight back from where it looks.
    foe.vx -= Math.sin(foe.face) * 2;
    foe.vz -= Math.cos(foe.face) * 2;
    return 'immune';
  },
};

/** A sword that nobody holds. */
const gladius: Mind = {
  update(game, foe) {
    melee(game, foe, {
      reach: 6.5,
      turn: 6,
      speed: foe.def.speed,
      pick: () => begin(game, foe, 'dart', 1.5),
      run(attack) {
        const { t } = attack;
        // It tracks the hero until 0.6 and then holds its line. Half a second at speed 17 covers
        // about 8.5, more than the reach of 6.5 it starts from, so it flies past a hero who has
        // stepped aside. The remaining time it stands still.
        if (t < 0.6) {
          stop(foe);
          faceP(foe, game, 9);
        } else if (t < 1.1) {
          forward(foe, 17);
          onContact(game, foe, attack, { reach: 0.9, arc: 360, lo: -1.8, mul: 1 });
        } else stop(foe);
      },
    });
  },
};

/** Keeps his distance and shoots where one will not stand any more. */
const gunner: Mind = {
  update(game, foe) {
    // Measured before melee moves the foe, and read by `pick` within the same step, so the choice
    // between kick and shots rests on where both stood at its start.
    const d = distP(game, foe);
    melee(game, foe, {
      reach: 13,
      turn: 5,
      speed: foe.def.speed,
      pick: () => (d < 3 ? begin(game, foe, 'kick', 0.8) : begin(game, foe, 'aim', 1.5)),
      run({ name, t }) {
        stop(foe);
        if (name === 'kick') {
          if (t < 0.3) faceP(foe, game, 6);
          if (at(foe, 0.44)) blow(game, foe, 2, 100, { kb: 6 });
          return;
        }
        // Aiming ends at 0.8 and the first bullet leaves at 0.9. All three follow the facing fixed
        // there, which gives the hero a moment to leave the line.
        if (t < 0.8) faceP(foe, game, 4);
        for (const time of [0.9, 1.05, 1.2]) if (at(foe, time)) foeShot(game, foe, 'bullet', 24, foe.def.dmg * 0.6);
      },
    });
  },
};

/** Weeps, runs up and embraces. It would rather be asked for forgiveness. */
const weeper: Mind = {
  update(game, foe) {
    melee(game, foe, {
      reach: 1.9,
      speed: foe.def.speed,
      pick: () => begin(game, foe, 'hug', 1.5, { anim: 'overhead' }),
      run({ t }) {
        stop(foe);
        if (t < 0.9) {
          faceP(foe, game, 4);
          forward(foe, 2.4);
        }
        // The blast is set off while the weeper still stands, and kill then removes it with a hit
        // of no damage. Whoever interrupts the attack before 1.1 prevents both.
        if (!at(foe, 1.1)) return;
        explode(game, foe.x, foe.y + 0.8, foe.z, 3.2, foe.def.dmg * 1.6, 'foe', { kind: 'tears' });
        kill(game, foe, { dmg: 0 });
      },
    });
  },
};

/** Sings, and while he sings the others do not tire. */
const singer: Mind = {
  update(game, foe) {
    if (foe.stun > 0) return;
    const others = game.foes.filter((one) => one !== foe && !one.dead && !one.boss && one.spawnT <= 0);
    // True on the one step in which `t` passes a multiple of 2.5, so no extra timer is needed:
    // 2.49 and 2.51 give 0 and 1. As `t` also runs on in reactions, a verse that falls due while
    // he is hurt is missed.
    if (others.length && Math.floor(foe.t / 2.5) > Math.floor((foe.t - TICK) / 2.5)) {
      for (const one of others) {
        one.hp = Math.min(one.maxHp, one.hp + one.maxHp * 0.05);
        one.cd = Math.min(one.cd, 0.6);
        game.ev({ t: 'hit', x: one.x, y: one.y + one.h, z: one.z, kind: 'note' });
      }
      game.sfx('choir', foe.x, foe.y, foe.z, 0.6);
    }
    // With others alive the long reach lets him stay away from the hero; alone he has to come up
    // close. When `pick` finds the hero too far for a shout it starts nothing and sets a wait of
    // one second.
    melee(game, foe, {
      reach: others.length ? 14 : 2.2,
      speed: foe.def.speed,
      pick: () => (distP(game, foe) < 3 ? begin(game, foe, 'shout', 1.2, { anim: 'sing' }) : (foe.cd = 1)),
      run({ t }) {
        stop(foe);
        if (t < 0.6) faceP(foe, game, 5);
        if (at(foe, 0.7)) {
          blow(game, foe, 3.2, 360, { kb: 9, knock: true });
          game.sfx('choir', foe.x, foe.y, foe.z);
        }
      },
    });
    // Comes after melee so that the singing pose wins over whatever pose melee left, but not over
    // that of an attack.
    if (!foe.atk && others.length) foe.anim = 'sing';
  },
};

/** Turns on her toes through everybody, and is dizzy afterwards. */
const dancer: Mind = {
  update(game, foe) {
    melee(game, foe, {
      reach: 5,
      turn: 7,
      speed: foe.def.speed,
      pick: () => begin(game, foe, 'whirl', 3, { anim: 'pirouette' }),
      run(attack) {
        const { t } = attack;
        if (t < 0.5) {
          stop(foe);
          faceP(foe, game, 8);
        } else if (t < 1.9) {
          const left = wrapAng(wayTo(foe, game.player) - foe.face);
          // The turn is capped at 1.5 radians a second. Over the 1.4 seconds of whirling that
          // makes about 2.1 radians, or 120 degrees, so she bends after the hero but cannot follow
          // one who circles her.
          foe.face += Math.max(-1.5 * TICK, Math.min(1.5 * TICK, left));
          forward(foe, 8);
          // Clearing the mark at these four times lets the same whirl strike again. Each time has
          // a key of its own, so that one does not use up another, and between them contact counts
          // once.
          for (const time of [0.6, 0.95, 1.3, 1.65]) {
            if (at(foe, time, `again${time}`)) attack.hit = false;
          }
          onContact(game, foe, attack, { reach: 1.5, arc: 360, mul: 0.7, kb: 6 });
        } else stop(foe); // Dizzy.
      },
    });
  },
};

/** An organ on three legs: it stands, takes breath, and fires a chord. */
const organ: Mind = {
  update(game, foe) {
    melee(game, foe, {
      reach: 20,
      turn: 1.6,
      speed: 0,
      pick: () => (distP(game, foe) < 3.4 ? begin(game, foe, 'stamp', 1.3) : begin(game, foe, 'chord', 1.8)),
      run({ name, t }) {
        stop(foe);
        if (name === 'stamp') {
          if (at(foe, 0.8)) {
            blow(game, foe, 3.6, 360, { knock: true, kb: 10 });
            game.sfx('slam', foe.x, foe.y, foe.z);
          }
          return;
        }
        // The organ turns slowly and stops turning at 0.9, just before the three shots leave at 1
        // in a fan around its facing.
        if (t < 0.9) faceP(foe, game, 2);
        if (!at(foe, 1)) return;
        for (const spread of [-0.3, 0, 0.3]) foeShot(game, foe, 'fireball', 10, foe.def.dmg, { spread, hy: 1.8 });
        game.sfx('organ', foe.x, foe.y, foe.z);
      },
    });
  },
};

/** Runs on all fours past everybody, turns, and comes again. It can be ridden. */
const hound: Mind = {
  update(game, foe) {
    melee(game, foe, {
      reach: 7,
      turn: 5,
      speed: foe.def.speed,
      pick: () => begin(game, foe, 'charge', 1.7, { anim: 'gallop' }),
      run(attack) {
        const { t } = attack;
        if (t < 0.5) {
          stop(foe);
          faceP(foe, game, 7);
        } else if (t < 1.35) {
          forward(foe, 13);
          onContact(game, foe, attack, { reach: 1.3, arc: 140, knock: true, kb: 7 });
          // A charge into a wall ends in a long stagger of its own making. The attack is dropped
          // first, because the hurt state takes over from the mind on the next step.
          if (foe.hitWall && at(foe, 0.6, 'wall')) {
            drop(game, foe); // Its own fault.
            setState(foe, 'hurt', 1.6);
            game.sfx('clang', foe.x, foe.y, foe.z);
          }
        } else stop(foe);
      },
    });
  },
};

/** The behaviour of each type. */
export const AI: Readonly<Record<string, Mind>> = {
  pugalo: spinAndSlash,
  hodul: kickAndRoll,
  mega: slamAndRoll,
  latnik: thrustAndSlash,
  frost: iceman,
  claw: blockAndClaw,
  plasch: cloaked,
  gladius,
  strelok: gunner,
  plaksa: weeper,
  horist: singer,
  balerina: dancer,
  organ,
  pes: hound,
  ...bossMinds,
};

/**
 * Puts a new foe into the game and returns it, so the caller can still change it. Of the options
 * it reads y, boss, hp, minion, face and spawnT; other fields are ignored.
 */
export function spawnFoe(
  game: Game,
  type: string,
  x: number,
  z: number,
  options: Partial<Foe> & { y?: number } = {},
): Foe {
  const def = FOES[type] ?? bossDefs[type];
  const ai = AI[type];
  if (!def || !ai) throw new Error(`Nobody knows a foe ${type}`);
  const { W, diff, player } = game;
  const from = options.y ?? player.y;
  // Beside the hero's height first: nobody begins on top of a cupboard.
  const level = W.groundAt(x, z, 0.3, from + 1.2);
  // The first probe starts a little above the hero. If it finds nothing within 6 below him, a
  // second one starts 4 above, which catches ledges over a pit. If that finds no floor either, the
  // requested height stands.
  const floor = level > from - 6 ? level : W.groundAt(x, z, 0.3, from + 4);
  const y = Number.isFinite(floor) ? floor : (options.y ?? player.y);
  // `options.hp` is a factor and not an amount. With 100 in the table and a `diff.hp` of 1.5 a foe
  // gets 150, with the `boss` option 115, and an `hp` of 0.5 halves either.
  const hp = def.hp * (options.boss ? 0.4 + diff.hp * 0.5 : diff.hp) * (options.hp ?? 1);
  // The random first wait keeps a wave from attacking all at once. The draws for `cd`, `phase` and
  // `strafe` come from the game's seeded chance, so moving or adding one changes everything drawn
  // after it.
  const foe: Foe = {
    id: game.nextId++,
    team: 'foe',
    type,
    def,
    ai,
    boss: false,
    minion: options.minion ?? false,
    heavy: def.heavy ?? 0,
    hitY: def.hitY ?? def.h * 0.65,
    zipY: def.zipY ?? 0,
    x,
    y: y + (def.flies ?? 0),
    z,
    vx: 0,
    vy: 0,
    vz: 0,
    face: options.face ?? Math.atan2(player.x - x, player.z - z),
    r: def.r,
    h: def.h,
    ground: !def.flies,
    hp,
    maxHp: hp,
    dead: false,
    spawnT: options.spawnT ?? 0.8,
    hidden: false,
    gone: false,
    flash: 0,
    invul: 0,
    stun: 0,
    st: 'idle',
    stT: 0,
    cd: game.rng.range(0.4, 1.4),
    atk: undefined,
    anim: undefined,
    animU: 0,
    moveK: 0,
    phase: game.rng.range(0, 6),
    strafe: game.rng.sign(),
    ice: 0,
    cocooned: false,
    guardDmg: 0,
    shieldDown: 0,
    cloak: (def.cloak ?? 0) * diff.hpMul,
    blockT: 0,
    grabBy: undefined,
    pullTo: undefined,
    t: 0,
    tell: 0,
    stage: 0,
    taken: 0,
    around: 0,
  };
  game.foes.push(foe);
  return foe;
}

/** One step of everybody who is no boss. */
export function updateFoe(game: Game, foe: Foe): void {
  foe.t += TICK;
  foe.stT += TICK;
  foe.flash = Math.max(0, foe.flash - TICK);
  foe.tell = Math.max(0, foe.tell - TICK);
  foe.invul = Math.max(0, foe.invul - TICK);
  foe.blockT = Math.max(0, foe.blockT - TICK);
  // A foe that is still appearing neither moves nor thinks, and it leaves before the checks for
  // death and state.
  if (foe.spawnT > 0) {
    foe.spawnT -= TICK;
    return;
  }
  // The body slides for 1.3 seconds and is then marked `gone`; the step of the game removes it
  // from the list after all foes have moved.
  if (foe.dead) {
    drift(game, foe, 3);
    if (foe.stT > 1.3) foe.gone = true;
    return;
  }
  const react = reactions[foe.st];
  if (react) react(game, foe);
  else {
    foe.ai.update(game, foe);
    keepApart(game, foe);
  }
}

/** Slides on, slower and slower. */
function drift(game: Game, foe: Foe, drag: number): void {
  // The share of speed that is kept in a step. At a drag of 6 and steps of a sixtieth of a second
  // it is 0.9; the floor of 0 keeps a large drag from turning the foe round.
  const left = Math.max(0, 1 - drag * TICK);
  foe.vx *= left;
  foe.vz *= left;
  foePhysics(game, foe);
}

/**
 * States with an entry here take the place of the mind for that step. Any other state, 'idle'
 * among them, falls through to the mind, so an added state needs an entry if the foe should not
 * think in it.
 */
const reactions: Partial<Record<Foe['st'], (game: Game, foe: Foe) => void>> = {
  hurt(game, foe) {
    foe.anim = 'hurt';
    foe.animU = Math.min(1, foe.stT * 3);
    drift(game, foe, 6);
    foe.stun -= TICK;
    if (foe.stun > 0) return;
    Object.assign(foe, { anim: undefined, taken: 0 });
    setState(foe, 'idle');
  },
  air(game, foe) {
    foe.anim = 'air';
    foe.animU = Math.min(1, foe.stT);
    // Near the top of its flight, with vy between -6 and 4, part of the fall is given back each
    // step. Faster rising and falling are left alone, so the foe still comes down.
    if (foe.vy < 4 && foe.vy > -6) foe.vy += 9 * TICK; // Hangs a little, as whoever is struck in the air should.
    drift(game, foe, 1);
    // The short delay is needed because the foe may still count as grounded at the very start of
    // the flight and would otherwise fall over at once.
    if (foe.ground && foe.stT > 0.1) fall(game, foe);
  },
  knock(game, foe) {
    foe.anim = 'air';
    drift(game, foe, 0.8);
    if (foe.ground && foe.stT > 0.1) fall(game, foe);
  },
  down(game, foe) {
    foe.anim = 'down';
    foe.animU = Math.min(1, foe.stT * 4);
    drift(game, foe, 8);
    if (foe.stT < 0.9) return;
    Object.assign(foe, { anim: undefined, invul: 0.15, taken: 0 });
    setState(foe, 'idle');
  },
  grabbed(_game, foe) {
    foe.anim = 'hurt';
    // Both sides must agree on the grip. If the holder has let go or taken somebody else, this
    // side frees itself; otherwise the foe is held without any physics of its own.
    if (!foe.grabBy || foe.grabBy.grabbed !== foe) setState(foe, 'idle'); // The hand is gone.
  },
  pulled(game, foe) {
    const to = foe.pullTo;
    foe.anim = 'air';
    if (!to || foe.stT > 1.2) {
      setState(foe, 'hurt', 0.4);
      return;
    }
    const way = wayTo(foe, to);
    const d = Math.hypot(to.x - foe.x, to.z - foe.z);
    // The speed is set anew towards the target on each step, so the pull follows it if it moves.
    // Height closes at 8 times the gap. After 1.2 seconds without arrival the check above gives
    // up.
    Object.assign(foe, {
      vx: Math.sin(way) * 24,
      vz: Math.cos(way) * 24,
      vy: (to.y + 0.3 - foe.y) * 8 + 0.5,
      ground: false,
    });
    foePhysics(game, foe);
    // Arrival means that the bodies are within 0.7 of touching: radii of 0.4 and 0.5 end the pull
    // at 1.6. A target in the air then keeps the foe aloft beside it, one on the ground gets it
    // staggered on its feet.
    if (d > to.r + foe.r + 0.7) return;
    foe.pullTo = undefined;
    stop(foe);
    if (to.ground) setState(foe, 'hurt', 0.8);
    else {
      foe.vy = 3;
      setState(foe, 'air', 0.8);
    }
  },
  cocoon(game, foe) {
    foe.anim = 'tuck';
    drift(game, foe, 9);
    if (foe.stT < 6) return;
    // Six seconds without breaking the ice give back 35 percent of full life, never beyond the
    // maximum.
    foe.hp = Math.min(foe.maxHp, foe.hp + foe.maxHp * 0.35); // Nobody came: it has slept well.
    Object.assign(foe, { anim: undefined, ice: 0 });
    setState(foe, 'idle');
    game.ev({ t: 'shatter', x: foe.x, y: foe.y + 1, z: foe.z });
  },
  /** Has been asked for forgiveness, and goes home. */
  calm(game, foe) {
    foe.anim = undefined;
    walk(foe, game, -1, 3);
    // The way from the hero to the foe points away from him, so it leaves with its back turned.
    // Setting `dead` and `gone` together skips the slide of a body, and kill is not called.
    foe.face = wayTo(game.player, foe);
    foePhysics(game, foe);
    if (foe.stT < 1.6) return;
    foe.dead = foe.gone = true;
  },
};

function fall(game: Game, foe: Foe): void {
  // Fliers do not lie on the floor; they stagger for a moment instead.
  if (foe.def.flies) {
    setState(foe, 'hurt', 0.5);
    return;
  }
  setState(foe, 'down');
  game.sfx('fall', foe.x, foe.y, foe.z, 0.5);
}

/** A crowd does not stand in one spot. */
function keepApart(game: Game, foe: Foe): void {
  for (const other of game.foes) {
    if (other === foe || other.dead || other.spawnT > 0) continue;
    const [dx, dz] = [foe.x - other.x, foe.z - other.z];
    const room = foe.r + other.r;
    const d = Math.hypot(dx, dz);
    if (d >= room || d < 0.001) continue;
    // Moves this foe by a fifth of the overlap; the other does its own share in its own turn. With
    // room for 1 and a distance of 0.6 the factor is 0.133, which shifts it by 0.08. Foes on
    // exactly the same spot are skipped above, as there is no direction to divide by.
    const push = ((room - d) / d) * 0.2;
    foe.x += dx * push;
    foe.z += dz * push;
  }
}

/** For those who throw somebody into a crowd. */
export function bowl(game: Game, thrown: Foe, radius: number, dmg: number): void {
  for (const other of game.foes) {
    // The radius is widened by the other's own size, so big foes are caught from farther off. The
    // blow comes from the thrown one's place, which lets the crowd scatter away from it.
    if (other === thrown || Math.hypot(other.x - thrown.x, other.z - thrown.z) > radius + other.r) continue;
    hitFoe(game, other, { dmg, kb: 7, up: 4, knock: true, key: 'bowl', fromX: thrown.x, fromZ: thrown.z });
  }
}
export { releaseToken };
