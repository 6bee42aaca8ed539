/*
 * Runs a fighter through his states: handlers maps the name of a state to a function called once a
 * frame, which moves the body and, when its time or the input says so, calls set for the next
 * state. Standing, walking and rising share stand and leave; flying and being knocked out share
 * fly, which ends in toGround and then lie. Directions are the digits of a number pad as seen by
 * the fighter, so 6 is forward, 4 is back and 2 is down. Times count in frames.
 */
import { DT, GRAV, isBack, isDown, isForward, isUp, K3, K4, P1 } from './core.ts';
import type { Fighter, State } from './fighter.ts';

/**
 * Being in a throw has no handler because tickThrow moves both bodies then. Any other new State
 * must get an entry in handlers, or the record does not compile.
 */
export type HandlerState = Exclude<State, 'throw' | 'thrown'>;
/** `dir` is held, `inp` says whether the fighter may act, `press` has the buttons that went down. */
type Handler = (f: Fighter, dir: number, inp: boolean, press: number) => void;

/**
 * Half a sine wave: 0 at the start, 1 at share 0.5 and 0 again at 1. The cap keeps a late frame
 * from turning the movement backwards.
 */
const swell = (share: number) => Math.sin(Math.min(1, share) * Math.PI);

/** Steps, dashes and jumps begin from whatever is free. */
function leave(f: Fighter, dir: number): boolean {
  // Up is asked first, so a jump goes before a dash. True means that the state has changed and the
  // caller must stop there.
  if (isUp(dir)) {
    f.jumpDir = isForward(dir) ? 1 : isBack(dir) ? -1 : 0;
    f.set('prejump');
    return true;
  }
  if (dir === 6 && f.hist.isDoubleTap(6)) {
    f.set('dash');
    return true;
  }
  if (dir === 4 && f.hist.isDoubleTap(4)) {
    // The 18 is the length that the bdash handler reads from dur; dash gets none, as its handler
    // counts to its own 16.
    f.set('bdash', 18);
    return true;
  }
  return false;
}

function sidestep(f: Fighter, isBackground: boolean): void {
  f.ssDir = f.sideTo(isBackground);
  f.set('ss', 24);
}

const enter = (f: Fighter, state: State) => {
  // stand runs every frame of idling, so set may be called just on a change; otherwise the state
  // would begin anew each frame.
  if (f.state !== state) f.set(state);
};

function stand(f: Fighter, dir: number, inp: boolean): void {
  const isRising = f.state === 'rise';
  if (!inp) {
    f.walkDir = 0;
    // A fighter who may not act still finishes rising; idle would cut the movement short.
    if (isRising) return;
    if (!f.bt) f.faceOpp(0.3);
    enter(f, 'idle');
    return;
  }
  if (leave(f, dir)) return;
  if (isDown(dir)) {
    f.set('crouch');
    f.crouchT = 0;
  } else if ((dir === 6 || dir === 4) && !f.bt) {
    f.walkDir = dir === 6 ? 1 : -1;
    enter(f, 'walk');
  } else if (!isRising) {
    f.walkDir = 0;
    enter(f, 'idle');
    if (!f.bt) f.faceOpp(0.3);
  }
}

function orbit(f: Fighter): void {
  const { opp } = f;
  // The half sine averages 2/π, so over the whole step the path adds up to about 57 · DT, whatever
  // dur is: a longer sidestep is slower, not wider.
  const speed = swell(f.t / f.dur) * ((0.95 * Math.PI * 30) / f.dur) * (f.sd.ss ?? 1);
  if (opp) {
    // An angle is arc length over radius. The radius counts as at least 0.8, so that two who stand
    // very close do not whirl around each other.
    const angle = (-f.ssDir * speed * DT) / Math.max(0.8, f.distOpp());
    const [x, z] = [f.pos.x - opp.pos.x, f.pos.z - opp.pos.z];
    f.pos.x = opp.pos.x + x * Math.cos(angle) - z * Math.sin(angle);
    f.pos.z = opp.pos.z + x * Math.sin(angle) + z * Math.cos(angle);
  } else f.stepAside(f.ssDir * speed * DT);
  f.faceOpp(0.5);
}

function fly(f: Fighter, inp: boolean, press: number): void {
  // Once a beaten fighter has landed, gravity no longer matters; he slides on, losing 14 percent
  // of his speed a frame.
  if (f.state === 'ko' && f.koLanded) {
    f.vel.x *= 0.86;
    f.vel.z *= 0.86;
    f.drift();
    return;
  }
  f.vy -= GRAV * f.weight * DT;
  f.pos.y += f.vy * DT;
  f.drift();
  // A button pressed low in the fall is remembered by its frame number, and the landing below
  // accepts it for fewer than 16 frames. Zero in techQ means that nothing was pressed.
  if (inp && press && f.vy < 0 && f.pos.y < 0.9 && !f.noTech) f.techQ = f.hist.frame;
  if (f.pos.y > 0 || f.vy >= 0) return;
  const impact = -f.vy;
  f.pos.y = 0;
  // A hard landing bounces once: an impact of 5 goes up again with 1.4, one of 10 is held to 1.8.
  // The flag then lets the next landing count as the real one.
  if (impact > 3.2 && !f.bounced) {
    f.vy = Math.min(1.8, 0.28 * impact);
    f.bounced = true;
    f.m.ev({ type: 'bounce', f });
    return;
  }
  f.vy = 0;
  if (f.state === 'ko') {
    f.koLanded = true;
    f.vel.x *= 0.3;
    f.vel.z *= 0.3;
    f.m.ev({ type: 'thud', f, big: true });
    return;
  }
  const isTech = inp && f.techQ > 0 && f.hist.frame - f.techQ < 16 && !f.noTech;
  f.toGround(isTech);
}

/** A knocked-over fighter who does nothing stays down for so long. */
const rest = { own: 90, idle: 60 };

function lie(f: Fighter, dir: number, inp: boolean, press: number): void {
  f.faceOpp(0.1);
  f.vel.x *= 0.8;
  f.vel.z *= 0.8;
  f.drift();
  // A last chance to recover just after landing, for whoever pressed nothing in the air. A throw
  // or a roll leaves another lastFall, so it is closed to them.
  const mayTech = f.t < 5 && f.techQ === 0 && !f.noTech && f.m.phase === 'fight' && f.lastFall === 'air';
  if (mayTech && inp && press) {
    f.tech();
    return;
  }
  // Nobody acts in the first ten frames, and without rounds a fighter who has no hp left never
  // gets past this line.
  if (f.t < 10 || (f.hp <= 0 && f.m.opts.noRounds)) return;
  if (inp) {
    if (press & (K3 | K4) && f.tryMove(0)) return;
    if (isUp(dir)) return void f.set('getup', 24);
    if (dir === 6 || dir === 4) {
      f.rollKind = dir === 6 ? 'fwd' : 'back';
      f.set('roll', 18);
      return;
    }
    // The side is drawn from the match's own generator, not from Math.random, so the roll belongs
    // to the seeded course of the fight.
    if (press & P1) {
      f.rollKind = 'side';
      f.rollDir = f.m.rng.chance(0.5) ? 1 : -1;
      f.set('roll', 16);
      return;
    }
  }
  if (f.t >= (inp ? rest.own : rest.idle)) f.set('getup', 24);
}

function roll(f: Fighter): void {
  const speed = swell(f.t / f.dur) * DT;
  if (f.rollKind === 'fwd') f.stepForward(1.7 * speed);
  else if (f.rollKind === 'back') f.stepForward(-1.9 * speed);
  else f.stepAside(1.8 * f.rollDir * speed);
  // A tech roll has already gone sideways through the last branch above; this adds a small step
  // back.
  if (f.rollKind === 'tech') f.stepForward(-0.4 * speed);
  if (f.t < f.dur) return;
  f.noTech = false;
  f.teching = false;
  if (f.rollKind === 'tech') {
    f.faceOpp(1);
    f.set('idle');
  } else if (f.rollKind === 'side') {
    // A side roll ends lying down again, and lastFall is set so that lie does not offer the
    // recovery once more.
    f.set('down');
    f.lastFall = 'roll';
  } else f.set('getup', 18);
}

/** What a fighter does in each state, once a frame. */
export const handlers: Readonly<Record<HandlerState, Handler>> = {
  intro: (f) => f.faceOpp(0.3),
  idle: stand,
  walk(f, dir, inp) {
    if (!inp || (dir !== 6 && dir !== 4)) return stand(f, dir, inp);
    if (leave(f, dir)) return;
    f.walkDir = dir === 6 ? 1 : -1;
    f.faceOpp(0.35);
    if (!f.isRooted) f.stepForward((dir === 6 ? 1.35 : -1.15) * (f.sd.walk ?? 1) * DT);
  },
  crouch(f, dir, inp) {
    // Counts how long he has been down. Release within 5 frames, from straight down to neutral, is
    // a sidestep; anything later rises.
    f.crouchT++;
    f.faceOpp(0.2);
    if (inp && isDown(dir)) return;
    // A short tap is a step towards whoever watches.
    if (inp && f.crouchT <= 5 && f.hist.at(1).dir === 2 && dir === 5) return sidestep(f, false);
    f.set('rise', 10);
  },
  rise(f, dir, inp) {
    if (inp && f.t > 2 && (isUp(dir) || isDown(dir))) return stand(f, dir, inp);
    if (f.t >= f.dur) f.set('idle');
  },
  prejump(f, dir, inp) {
    if (f.t < 5) {
      // Letting go of up before the fifth frame turns a straight jump into a step to the
      // background. A jump forward or back can't be changed this way.
      if (inp && !isUp(dir) && f.jumpDir === 0) sidestep(f, true);
      return;
    }
    const speed = f.jumpDir > 0 ? 1.9 : f.jumpDir < 0 ? -1.6 : 0;
    f.vy = 4.5 * (f.sd.jump ?? 1);
    f.vel.x = Math.cos(f.yaw) * speed;
    f.vel.z = Math.sin(f.yaw) * speed;
    f.set('jump');
    f.m.ev({ type: 'jump', f });
  },
  jump(f, _dir, inp, press) {
    f.vy -= GRAV * DT;
    f.pos.y += f.vy * DT;
    f.drift();
    if (f.t >= 4 && inp && press && f.pos.y > 0.2) {
      const { cmds } = f.ms;
      // The buttons must match exactly, so two pressed in the same frame do not start the move of
      // one of them.
      const move = cmds.find(({ p }) => p.req === 'air' && p.btn === press);
      if (move) return f.startMove(move, true);
    }
    if (f.pos.y > 0 || f.vy >= 0) return;
    f.pos.y = 0;
    f.vy = 0;
    Object.assign(f.vel, { x: 0, z: 0 });
    f.set('land', 5);
    f.m.ev({ type: 'land', f });
  },
  land(f) {
    if (f.t >= f.dur) f.set('idle');
  },
  dash(f, dir, inp) {
    f.faceOpp(0.5);
    f.stepForward(swell(f.t / 16) * 3 * (f.sd.dash ?? 1) * DT);
    if (f.t >= 12 && inp && isForward(dir) && !isDown(dir)) {
      f.runSpeed = 2.4;
      f.set('run');
    } else if (f.t >= 4 && inp && isDown(dir)) {
      f.set('crouch');
      // More than the 5 frames crouch allows for a tap, so letting go of down here rises instead
      // of sidestepping.
      f.crouchT = 10;
    } else if (f.t >= 16) f.set('idle');
  },
  bdash(f) {
    f.faceOpp(0.5);
    f.stepForward(-swell(f.t / f.dur) * 3.1 * (f.sd.dash ?? 1) * DT);
    if (f.t >= f.dur) f.set('idle');
  },
  run(f, dir, inp) {
    f.faceOpp(0.2);
    const isOn = inp && isForward(dir);
    // From 2.4 to the usual top speed of 5.2 takes 20 frames at 0.14 each; braking takes about
    // ten.
    f.runSpeed = isOn ? Math.min(5.2 * (f.sd.run ?? 1), f.runSpeed + 0.14) : Math.max(0, f.runSpeed - 0.5);
    f.stepForward(f.runSpeed * DT);
    if (!isOn && f.runSpeed <= 0.2) return f.set('idle');
    const ram = f.ms.byId.get('ram');
    if (isOn && ram && f.t >= 16 && f.distOpp() < 1.05 && f.opp?.state !== 'down') f.startMove(ram);
  },
  ss(f) {
    orbit(f);
    if (f.t >= f.dur) f.set('idle');
  },
  stance(f, dir, inp) {
    const { special } = f;
    if (!special) {
      f.stance = '';
      return f.set('idle');
    }
    f.faceOpp(0.2);
    if (special.hp && f.t % 30 === 0) f.hp = Math.min(f.maxHp, f.hp + special.hp);
    if (special.move && inp) f.stepForward((isForward(dir) ? 1 : isBack(dir) ? -1 : 0) * special.move * DT);
    // Which input ends the stance depends on exit: letting go of down, pressing back, or up if
    // none is named. It counts after 6 frames; max ends the stance even without input.
    const isLeft =
      (special.exit === 'release' && !isDown(dir)) ||
      (special.exit === 'b' && isBack(dir)) ||
      (special.exit === undefined && isUp(dir));
    if (!(inp && f.t > 6 && isLeft) && !(special.max && f.t >= special.max)) return;
    f.stance = '';
    f.set(special.low ? 'rise' : 'idle', special.low ? 10 : 0);
  },
  move(f) {
    const { move } = f;
    if (!move) return f.set('idle');
    if (move.air) {
      f.vy -= GRAV * DT;
      f.pos.y += f.vy * DT;
      f.drift();
      if (f.pos.y > 0 || f.vy >= 0) return;
      f.pos.y = 0;
      f.vy = 0;
      f.move = undefined;
      Object.assign(f.vel, { x: 0, z: 0 });
      f.set('land', 7);
      f.m.ev({ type: 'land', f });
    } else if (move.lc) {
      // Up and down again within these frames.
      const [first, last] = move.lc;
      const share = (f.mf - first) / (last - first);
      // A parabola that is 1 half way: a hop of 20 frames rises 0.44, and from 25 frames on the
      // height stays at 0.55.
      f.pos.y = share > 0 && share < 1 ? 4 * share * (1 - share) * Math.min(0.55, (last - first) * 0.022) : 0;
    }
  },
  hit(f) {
    f.drift();
    f.vel.x *= 0.84;
    f.vel.z *= 0.84;
    if (f.t >= f.dur) f.set(f.react?.crouch ? 'crouch' : 'idle');
  },
  block(f) {
    f.drift();
    f.vel.x *= 0.84;
    f.vel.z *= 0.84;
    if (f.t < f.dur) return;
    if (f.blockLow && isDown(f.dir)) {
      f.set('crouch');
      f.crouchT = 10;
    } else f.set('idle');
  },
  crumple(f) {
    if (f.t < f.dur) return;
    f.face = 'down';
    f.lastFall = 'crumple';
    f.toGround(false);
  },
  air: (f, _dir, inp, press) => fly(f, inp, press),
  ko: (f) => {
    f.koT++;
    fly(f, false, 0);
  },
  down: lie,
  roll,
  getup(f) {
    f.faceOpp(0.2);
    f.noTech = false;
    if (f.t >= f.dur) f.set('idle');
  },
};
