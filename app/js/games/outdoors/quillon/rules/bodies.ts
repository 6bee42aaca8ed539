// Everybody else: who walks, flies, falls, carries and drives.
import type { Game } from './game.ts';
import { type Body, type BodyType, type Cat, PH, T } from './records.ts';

/**
 * Game.touch passes over types that are not in this set, which is why a car or a platform can be
 * stood on without hurting.
 */
export const enemies = new Set<BodyType>([
  'dog',
  'hen',
  'bird',
  'diver',
  'hedgehog',
  'rat',
  'vacuum',
  'drone',
  'van',
  'brick',
]);
/** Whoever lies stunned, or falls out of the picture, does nothing to anybody. */
export const isDangerous = ({ type, st, dying }: Body): boolean => enemies.has(type) && st !== 'stun' && !dying;
/** What stings from above as well. */
const prickly = new Set<BodyType>(['hedgehog', 'brick']);

/**
 * Game.updateEnt calls a behaviour once a step, for bodies that are alive and not dying. Game
 * comes in as a type alone, because game.ts needs ENT from here at run time and a real import
 * would close a circle.
 */
type Behaviour = (game: Game, body: Body, dt: number) => void;
const centre = ({ x, w }: { x: number; w: number }): number => x + w / 2;

/** Who is `careful` turns at a ledge; everybody turns at a wall. */
export function walk(game: Game, body: Body, dt: number, speed: number, isCareful: boolean): void {
  // Gravity works at speed 0 as well, so a stunned or barking dog still calls walk. The ledge test
  // below relies on the onGround that moveY sets.
  body.vy = Math.min(PH.fallMost, body.vy + PH.gFall * dt);
  if (game.moveX(body, body.dir * speed * dt)) body.dir = body.dir > 0 ? -1 : 1;
  if (game.moveY(body, body.vy * dt)) body.vy = 0;
  if (!isCareful || !body.onGround || speed === 0) return;
  const front = body.dir > 0 ? body.x + body.w : body.x;
  // The probe lies 2 below the feet, at the edge that goes first. If neither a solid nor a one-way
  // cell is there, the body turns and takes back the step it has just made.
  const [column, row] = [Math.floor(front / T), Math.floor((body.y + body.h + 2) / T)];
  if (!game.solidAt(column, row) && !game.oneWayAt(column, row)) {
    body.dir = body.dir > 0 ? -1 : 1;
    game.moveX(body, body.dir * speed * dt);
  }
}

/**
 * With hp left, the enemy is stunned for 0.9 s. At zero its home cell goes into beaten, so that
 * takeUp leaves it out of a resumed level, and updateEnt takes over its tumble.
 */
export function hitEnemy(game: Game, enemy: Body, how: 'stomp' | 'pounce'): void {
  const { player: p } = game;
  enemy.hp--;
  enemy.hitT = 0.35;
  game.emit('stomp', centre(enemy), enemy.y, { how, who: enemy.type });
  if (enemy.hp > 0) {
    Object.assign(enemy, { st: 'stun', st_t: 0.9, vx: 0 });
    return;
  }
  game.beaten.add(game.homeOf(enemy));
  // Math.sign gives 0 when both have the same x; the body then flies to the right at 40.
  const away = Math.sign(enemy.x - p.x);
  Object.assign(enemy, { dying: true, keep: true, deadT: 0, vy: -150, vx: away ? away * 50 : 40 });
  game.emit('kill', centre(enemy), enemy.y + enemy.h / 2, { who: enemy.type });
}

export function fight(game: Game, p: Cat, enemy: Body): void {
  // For 0.35 s after a hit the two neither hurt nor hit each other, so one overlap does not count
  // step after step.
  if (enemy.hitT > 0) return;
  // The feet must have begun the step no deeper than 7 below the enemy's top: with the top at 100,
  // feet from 106 stomp and feet from 108 do not. A cat that reached the floor in this step has vy
  // 0 and does not stomp.
  const isStomp = p.vy > 40 && p.prevBottom <= enemy.y + 7;
  const isPrickly = prickly.has(enemy.type);
  if (!isPrickly && (isStomp || p.dashT > 0)) {
    hitEnemy(game, enemy, isStomp ? 'stomp' : 'pounce');
    if (isStomp) {
      p.y = enemy.y - p.h;
      p.vy = -(game.inputJumpHeld ? PH.stompHeld : PH.stompV);
    } else Object.assign(p, { vy: -220, dashT: 0, vx: -40 * p.dashDir });
    // A hit gives the dash back in mid-air, so hits can be chained without landing.
    p.dashReady = true;
    p.dashCool = 0;
    return;
  }
  if (p.invul > 0 || !isDangerous(enemy)) return;
  game.hurt(centre(enemy), enemy.type);
}

/**
 * A dog goes from walk to alert to charge and back to walk, with st_t counting down what is left
 * of the state. A hit puts it into stun from outside.
 */
function dog(game: Game, body: Body, dt: number): void {
  const { player: p } = game;
  const dx = centre(p) - centre(body);
  const dy = p.y + p.h - (body.y + body.h);
  body.st_t = Math.max(0, body.st_t - dt);
  if (body.st === 'stun') {
    walk(game, body, dt, 0, true);
    if (body.st_t === 0) body.st = 'walk';
  } else if (body.st === 'alert') {
    walk(game, body, dt, 0, true);
    if (body.st_t === 0) Object.assign(body, { st: 'charge', st_t: 1.4 });
  } else if (body.st === 'charge') {
    const { dir } = body;
    walk(game, body, dt, body.speed * 3.3, true);
    // walk turns dir at a wall or a ledge, so a changed dir ends the charge before its 1.4 s are
    // over.
    if (body.dir !== dir || body.st_t === 0) Object.assign(body, { st: 'walk', st_t: 0 });
  } else {
    walk(game, body, dt, body.speed, true);
    // An angry dog notices from 200 instead of 110, and behind its back too; the others must face
    // the cat. The feet of both must be less than 28 apart in height.
    const isNear = Math.abs(dx) < (body.angry ? 200 : 110) && Math.abs(dy) < 28;
    if (game.state !== 'play' || !isNear || !(Math.sign(dx) === body.dir || body.angry)) return;
    Object.assign(body, { st: 'alert', st_t: body.angry ? 0.25 : 0.45 });
    if (dx) body.dir = dx > 0 ? 1 : -1;
    game.emit('bark', centre(body), body.y);
  }
}
/** Those who only walk, and sit a while when they were hit. */
const stroller =
  (isCareful: boolean): Behaviour =>
  (game, body, dt) => {
    body.st_t = Math.max(0, body.st_t - dt);
    if (body.st === 'stun' && body.st_t === 0) body.st = 'walk';
    walk(game, body, dt, body.st === 'stun' ? 0 : body.speed, isCareful);
  };
/** To and fro in the air, as far as there is room. */
function glide(game: Game, body: Body, dt: number, far: number): void {
  // Multiplying by dir counts the way out alone. At 53 to the right with far 52 it turns; on the
  // way back the product is -53, so it does not turn again at once.
  const isBack = (body.x - body.x0) * body.dir > far;
  if (game.moveX(body, body.dir * body.speed * dt) || isBack) body.dir = body.dir > 0 ? -1 : 1;
}

function plat(_game: Game, body: Body, dt: number): void {
  // dx and dy hold this step's move, and carry reads dx later in the same step. Without the reset
  // a waiting platform would go on pushing its rider.
  body.dx = body.dy = 0;
  if (body.wait > 0) {
    body.wait = Math.max(0, body.wait - dt);
    return;
  }
  // u runs from 0 to b - a and is cut to the end it has passed, so the turning points do not
  // drift.
  body.u += body.d * body.speed * dt;
  if (body.u >= body.b - body.a) Object.assign(body, { u: body.b - body.a, d: -1, wait: 0.35 });
  else if (body.u <= 0) Object.assign(body, { u: 0, d: 1, wait: 0.35 });
  const [x, y] = [body.x, body.y];
  if (body.axis === 'h') body.x = body.ox + body.a + body.u;
  else body.y = body.oy + body.a + body.u;
  body.dx = body.x - x;
  body.dy = body.y - y;
}

/**
 * The copy takes over what is not reset here, x0 and y0 among it. With keep false, step clears it
 * away once it is dead; type comes last, so place cannot change it.
 */
const blank = (game: Game, like: Body, type: BodyType, place: Partial<Body>): Body =>
  game.add({
    ...like,
    alive: true,
    keep: false,
    dying: false,
    t: 0,
    hitT: 0,
    vx: 0,
    vy: 0,
    dx: 0,
    dy: 0,
    st: 'walk',
    ...place,
    type,
  });

function dropper(game: Game, body: Body): void {
  // k runs from 0 to 1 once a period and the warning covers its last 0.3: with period 2 that is
  // 0.6 s.
  const k = (game.t / body.period + body.ph) % 1;
  // At every wrap one falls; the first step of a dropper is none.
  const hasWrapped = body.t > 0.02 && body.k > k;
  body.k = k;
  body.warn = k > 0.7;
  if (!hasWrapped) return;
  if (Math.abs(game.player.x - body.x) > 420) return;
  blank(game, body, 'brick', { x: body.x + 3, y: body.y + 16, w: 10, h: 8, bottom: body.bottom, warn: false });
  game.emit('brickfall', body.x + 8, body.y + 16);
}
function brick(_game: Game, body: Body, dt: number): void {
  body.vy = Math.min(260, body.vy + 620 * dt);
  body.y += body.vy * dt;
  // Nothing but the stored floor row stops a brick; it asks no cells on its way down.
  if (body.y + body.h >= body.bottom) body.alive = false;
}

function lane(game: Game, body: Body, dt: number): void {
  body.next -= dt;
  if (body.next > 0) return;
  // The clock is set before the distance is asked, so the beat goes on while the cat is far away.
  body.next = 3.6;
  if (Math.abs(game.player.x - body.x) >= 420) return;
  const x = body.dir > 0 ? body.x - 40 : body.x;
  blank(game, body, 'car', {
    x,
    y: body.y + 1,
    w: 40,
    h: 15,
    vx: body.dir * 150,
    solidTop: true,
    tint: Math.floor(game.t * 7) % 3,
    life: 6,
  });
  game.emit('car', body.x, body.y);
}
function car(game: Game, body: Body, dt: number): void {
  const { x } = body;
  body.life -= dt;
  body.x += body.vx * dt;
  // The cell at the front, 4 above the wheels, decides whether the car has run into something.
  const front = body.vx > 0 ? body.x + body.w : body.x;
  if (game.solidAt(Math.floor(front / T), Math.floor((body.y + body.h - 4) / T))) {
    body.alive = false;
    game.emit('carout', front, body.y);
  }
  body.dx = body.x - x;
  if (body.life <= 0 || body.x < -60 || body.x > game.lv.w * T + 60) body.alive = false;
}

/** Lit for three fifths of its round; it flickers before it goes out. */
export const tubePhase = (game: Pick<Game, 't'>, { period, ph }: Body): number => (game.t / period + ph) % 1;
/**
 * With period 3.2 a tube is lit for 1.984 s. Two tubes with ph 0 and 0.5 take turns and are lit
 * together for 0.384 s at each change.
 */
export const isTubeLit = (game: Pick<Game, 't'>, tube: Body): boolean => tubePhase(game, tube) < 0.62;

/** The van of the people who catch cats: it drives, brakes before the wall, and is out of breath for a moment. */
function van(game: Game, body: Body, dt: number): void {
  const { player: p } = game;
  body.st_t = Math.max(0, body.st_t - dt);
  if (body.st === 'stun') {
    if (body.st_t === 0) body.st = 'walk';
    return;
  }
  // An unhurt van waits until the cat is within 300; once hit, it drives at any distance.
  if (Math.abs(centre(p) - centre(body)) > 300 && body.hp === 5) return;
  // Each lost hp adds 13: from 58 at full health to 110 with one hp left.
  const speed = body.speed + (5 - body.hp) * 13;
  const { dir } = body;
  walk(game, body, dt, speed, false);
  if (body.dir === dir) return;
  game.shake = 0.15;
  Object.assign(body, { st: 'stun', st_t: 1.15 });
}

export const ENT: Partial<Record<BodyType, Behaviour>> = {
  dog,
  hen: stroller(true),
  hedgehog: stroller(true),
  rat: stroller(true),
  vacuum: stroller(true),
  bird: (game, body, dt) => {
    glide(game, body, dt, 52);
    body.y = body.y0 + Math.sin(body.t * 2.2) * 10;
  },
  drone: (game, body, dt) => {
    glide(game, body, dt, 40);
    body.y = body.y0 + Math.sin(body.t * 1.5) * 22;
  },
  // It drops at 175, at most about 84 below y0, and climbs back at 48, which takes up to 1.75 s.
  // The 0.8 s set at the top must run out before the next dive.
  diver: (game, body, dt) => {
    const { player: p } = game;
    if (body.st === 'dive') {
      body.y += 175 * dt;
      if (body.y > body.y0 + 84 || game.solidAt(Math.floor(centre(body) / T), Math.floor((body.y + body.h) / T)))
        body.st = 'rise';
    } else if (body.st === 'rise') {
      body.y = Math.max(body.y0, body.y - 48 * dt);
      if (body.y === body.y0) Object.assign(body, { st: 'walk', st_t: 0.8 });
    } else {
      body.st_t = Math.max(0, body.st_t - dt);
      glide(game, body, dt, 44);
      if (body.st_t === 0 && game.state === 'play' && Math.abs(centre(p) - centre(body)) < 30 && p.y > body.y)
        body.st = 'dive';
    }
  },
  plat,
  dropper,
  brick,
  lane,
  car,
  van,
};
