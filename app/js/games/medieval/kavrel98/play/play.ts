import { clamp } from '#lib/numbers.ts';
import { type SavedRandom, savedRandom } from '#lib/random.ts';
import { segDist } from '../../kit/segments.ts';
import { apart, farFrom, HOUR, METRICS } from '../core.ts';
import { beastStep, census, shyAway, strikeBeast } from '../fauna/beasts.ts';
import { poseBeast } from '../flesh/anim.ts';
import { attackStep, kick, loose, type Ring, wind } from '../flesh/blows.ts';
import { anchorOf, member, simulate, simulateItem, trim } from '../flesh/body.ts';
import { caps } from '../flesh/caps.ts';
import { canAct, centred, dropGear, guard } from '../flesh/combat.ts';
import { pointOf } from '../flesh/frames.ts';
import * as Missile from '../flesh/missile.ts';
import { pose } from '../flesh/pose.ts';
import { isStraw, type Soul, soulOf } from '../flesh/souls.ts';
import { bindStep, bleed, drain, KO, recover } from '../flesh/wounds.ts';
import * as Weather from '../land/weather.ts';
import { enemies, holdBody, mind, regrow, revive, SLEEPING, slack, toBody } from '../minds/ai.ts';
import { CHAIR, rollChair, separate, walk } from '../move/move.ts';
import { nearestFree, of } from '../move/nav.ts';
import type { World } from '../move/world.ts';
import { HEAVY, weigh } from '../tables/items.ts';
import type { Beast, GameEvent, GuardDir, Person, Place, Side, Spot, State, Steering } from '../types.ts';
import { forgive, skinStep } from './acts.ts';
import { type Context, pass } from './econ.ts';
import { folkOf, routine } from './folk.ts';
import { nextGoal, watchGoals } from './goals.ts';
import { Guide } from './guide.ts';
import { later } from './later.ts';
import { forget, judge } from './law.ts';
import { Marksman } from './marksman.ts';
import { pack, unpack } from './save.ts';

/** What the player wants in one step. */
export interface Will extends Steering {
  pitch: number;
  /** Held buttons. */
  strike: boolean;
  guard: boolean;
  /** Where the hand moved since the last step, to the right and up. */
  hand: readonly [right: number, up: number];
}
export const rest = (yaw = 0, pitch = 0): Will => ({
  fwd: 0,
  side: 0,
  yaw,
  pitch,
  strike: false,
  guard: false,
  hand: [0, 0],
});

/** Further off people are only where their day has them. */
const AWAKE = 90;
/** So near one comes to a straw man. */
const STRAW = 0.65;

/** The game itself: a state that goes on by steps, without a page. */
export class Play {
  S: State;
  readonly W: World;
  readonly rnd: SavedRandom;
  /** What has happened since it was last read. */
  events: GameEvent[] = [];
  /** Whether somebody's body is in view: bodies that nobody sees may be taken away. */
  isSeen: (at: Place) => boolean = () => false;
  readonly guide = new Guide();
  private readonly marksman = new Marksman();
  private readonly between: GameEvent[] = [];
  private wasStriking = false;
  /** A stroke that has been asked for: it begins as soon as the arm is back from the last one. */
  private next: { steer: [number, number]; isLoosed: boolean } | null = null;
  private censusIn = 0;
  private lastHour = -1;
  private awake: Person[] = [];
  private steps = 0;

  constructor(S: State, W: World) {
    this.S = S;
    this.W = W;
    this.rnd = savedRandom(S.chance);
  }

  toast(text: string, seconds = 2.6): void {
    if (text) this.events.push({ kind: 'toast', text, seconds });
  }

  /** For hours that pass: the rest of the world lives through them, too, once there is one. */
  get context(): Context {
    const { W, rnd } = this;
    return {
      W,
      rnd,
      ...(later.world && {
        skip: (S: State, hours: number) => {
          rnd.state = S.chance;
          const days = later.world!.skip(S, { W, rnd }, hours);
          S.chance = rnd.state;
          return days;
        },
      }),
    };
  }

  /** Lets hours pass for everybody. */
  pass(hours: number): void {
    pass(this.S, hours, this.context);
  }

  /** Somebody new of a side, at a place. */
  newcomer(side: Side, [x, z]: Spot): Person {
    const { S, W } = this;
    const one = member(S.nextId++, side, x, z, S.player.mv.yaw + Math.PI, W, { kind: 'stand', post: [x, z], face: 0 });
    S.people.push(one);
    S.version++;
    return one;
  }

  /** A place nearby where somebody has room. */
  freeNear([x, z]: Spot): Spot {
    const grid = of(this.W);
    const [i, j] = [Math.floor(x), Math.floor(z)];
    const cell = nearestFree(grid, i, j) ?? [i, j];
    return [cell[0] + 0.5, cell[1] + 0.5];
  }

  isEnemy(p: Person): boolean {
    return p.fight.hostile === 0 || enemies(p.team, this.S.player.team);
  }

  /** After a night everybody is where his day begins, and nobody chases anybody. */
  rested(): void {
    const { W } = this;
    this.S.chance = this.rnd.state;
    this.S.missiles = [];
    for (const p of this.S.people) {
      if (p.fight.hostile !== null && !p.squad) p.fight.hostile = null;
      if (!p.fight.down && Number.isFinite(p.fight.life))
        Object.assign(p.fight, { life: Math.min(100, p.fight.life + 45), stun: 0, hooked: 0, bleed: bleed() });
      if (!p.act?.post || p.squad) continue;
      p.mv.pos = [p.act.post[0], W.groundAt(...p.act.post, W.terrain.meshHeightAt(...p.act.post) + 0.7), p.act.post[1]];
    }
    routine(this.S, W, () => false);
    // What is kept is all that is left: so a game that was saved and loaded is the same.
    this.S = unpack(pack(this.S, W), W);
    this.awake = [];
    this.censusIn = 0;
    this.steps = 0;
    this.lastHour = -1;
    this.wasStriking = false;
    this.next = null;
  }

  /**
   * Turns what happened into what the town thinks of it, and into what is done of one's errands. Whoever asks for it
   * between two steps, while a page is open, keeps it for the next one: the war wants to hear of it, too.
   */
  tell(isBetween = false): void {
    for (const event of this.events)
      if (!event.told) {
        event.told = true;
        if (isBetween) this.between.push(event);
        judge(this, event);
        nextGoal(this, event);
      }
  }

  get ring(): Ring {
    const { S, W, rnd, events } = this;
    return {
      S,
      W,
      rnd,
      events,
      meetsBeast: (by, grip, tip, weapon, isThrust) => this.meetsBeast(by, grip, tip, weapon, isThrust),
    };
  }

  /** One step, of a sixtieth of a second as a rule. */
  step(dt: number, will: Will): void {
    const { S, W } = this;
    this.rnd.state = S.chance;
    this.passTime(dt);
    this.playerStep(dt, will);
    const ring = this.ring;
    const wind = Weather.windDir(S.seed, (S.day - 1) * 24 + S.hour);
    this.peopleStep(ring, dt);
    const souls: Soul[] = [S.player, ...this.awake];
    for (const soul of souls) attackStep(ring, soul, souls, dt);
    Missile.tick(S, dt);
    if (S.missiles.length) {
      Missile.flight({ ...ring, hitBeast: (beast, missile, at, harm) => this.shot(beast, missile.by, at, harm) }, dt);
      for (const { kind, at, told } of this.events) if (kind === 'landed' && at && !told) shyAway(S, at);
    }
    this.toast(this.marksman.follow(S, this.events));
    for (const soul of souls) {
      drain(S, soul, dt);
      bindStep(S, soul, dt, this.events);
      recover(soul, dt);
      if (soul.fight.life <= 0 && !soul.fight.down && Number.isFinite(soul.fight.life))
        Object.assign(soul.fight, { down: 'ko', ko: KO });
    }
    for (const p of this.awake) if (p.fight.down) this.topple(p);
    this.limpStep(dt);
    for (const beast of [...S.beasts]) {
      beastStep(beast, ring, wind, dt);
      if (apart(beast.mv.pos, S.player.mv.pos) < 120) poseBeast(beast, dt);
    }
    this.censusIn -= dt;
    if (this.censusIn <= 0) {
      this.censusIn = 1;
      census(S, W);
      forget(S);
      this.lookAround();
      if (Math.floor(S.hour) !== this.lastHour) {
        this.lastHour = Math.floor(S.hour);
        routine(S, W, (p) => apart(p.mv.pos, S.player.mv.pos) < 70);
      }
    }
    const fresh = [...this.between.splice(0), ...this.events.filter(({ told }) => !told)];
    for (const other of later.steps) this.events.push(...other(S, dt, { W, rnd: this.rnd, events: fresh }));
    skinStep(this, dt);
    watchGoals(this);
    this.tell();
    S.chance = this.rnd.state;
  }

  /** Notes a named place when one comes there for the first time. */
  private lookAround(): void {
    const { S, W } = this;
    const spot = W.terrain.spotAt(S.player.mv.pos[0], S.player.mv.pos[2]);
    if (!spot || S.visited.includes(spot.id)) return;
    S.visited.push(spot.id);
    this.events.push({ kind: 'visited', spot: spot.id, name: spot.name });
  }

  private passTime(dt: number): void {
    const { S } = this;
    S.time += dt;
    S.hour += dt / HOUR;
    if (S.hour < 24) return;
    S.hour -= 24;
    S.day++;
  }

  // ── The player ──

  private playerStep(dt: number, will: Will): void {
    const { S, W, events } = this;
    const { player } = S;
    const { mv, fight, kit } = player;
    const can = caps(
      kit,
      player.bag.some(({ id }) => id === 'crutch'),
    );
    mv.crutchOn = can.way === 'crutch' && mv.chair === null;
    const isDown = fight.down !== null;
    const isHeld = isDown || fight.stun > 0.5 || mv.hold === true;
    const input: Steering = isHeld ? { fwd: 0, side: 0, yaw: isDown ? mv.yaw : will.yaw } : will;
    mv.kneel = fight.binding !== null && fight.binding.target !== 0;
    if (mv.chair !== null && !isDown) this.ride(dt, input);
    else {
      const breathless = fight.life < 25 ? 0.72 : 1;
      const over = weigh(player.bag) - HEAVY;
      this.strain(dt, over);
      mv.handles = null;
      const from: Spot = [mv.pos[0], mv.pos[2]];
      walk(mv, input, dt, W, {
        share:
          can.pace * (fight.guard ? 0.72 : 1) * (fight.binding ? 0.25 : 1) * breathless * clamp(1 - over / 150, 0.4, 1),
        mayRun: can.mayRun && !fight.guard && fight.life > 18 && over <= 0,
        way: can.way,
      });
      // Nobody walks into a straw man: from inside, no blade meets it.
      const straw = this.awake.find(
        (p) => isStraw(p) && apart(p.mv.pos, mv.pos) < Math.min(STRAW, farFrom(p.mv.pos, from)),
      );
      if (straw) this.slideRound(straw.mv.pos, from);
      if (mv.pushing !== null) this.push(dt);
    }
    if ((mv.landed ?? 0) > 8.5) {
      const harm = (mv.landed! - 8) * 9;
      fight.life -= harm;
      events.push({ kind: 'fell', who: 0, harm, at: [...mv.pos] });
    }
    if (mv.landed) events.push({ kind: 'land', at: [...mv.pos], speed: mv.landed });
    mv.landed = 0;
    player.pitch = will.pitch;
    fight.aim = {
      eye: [mv.pos[0], mv.pos[1] + mv.eye, mv.pos[2]],
      yaw: isDown ? fight.aim.yaw : will.yaw,
      pitch: will.pitch,
    };
    if (fight.down === 'ko' && !fight.stable) {
      fight.ko -= dt;
      if (fight.ko <= 0) {
        fight.down = 'dead';
        events.push({ kind: 'dead', at: [...mv.pos] });
      }
    }
    if (fight.down === 'ko' && fight.stable) this.comeTo(dt);
    if (isDown) this.next = null;
    else this.hands(dt, will);
    this.wasStriking = will.strike;
    pose(player, dt, player.mode === 'first');
    if (player.carry) holdBody(player.carry, player, W);
  }

  /** A leg of willow does not bear a comrade, nor a full sack. */
  private strain(dt: number, over: number): void {
    const { kit, mv, carry } = this.S.player;
    const leg = (['lShin', 'rShin'] as const).find((part) => kit.pros[part] === 'willow');
    if (!leg || mv.speed < 0.5 || !(over > 0 || (carry && mv.load === 'carry')) || this.rnd() > 0.03 * dt) return;
    const { [leg]: _broken, ...pros } = kit.pros;
    Object.assign(kit, { pros, cut: { ...kit.cut, [leg]: 'healed' } });
    this.S.version++;
    this.toast('Хрустнуло. Ивовая нога осталась стоять, вы нет', 5);
  }

  /** Whoever was bandaged, and whom nobody carries away, gets up by himself after a while. */
  private comeTo(dt: number): void {
    const { S } = this;
    const { fight, mv } = S.player;
    fight.ko -= dt;
    const isHelped = this.awake.some(({ brain }) => brain?.plan === 'help' && brain.bodyId === 0);
    if (fight.ko > (isHelped ? -25 : 0)) return;
    Object.assign(fight, { down: null, ko: 0, stable: false, stun: 0, act: null, guard: null });
    fight.life = Math.max(30, fight.life);
    mv.stamina = Math.max(50, mv.stamina);
    forgive(S);
    this.toast('Кто-то перевязал и побежал дальше. Колени держат, небо на месте', 5);
  }

  /** Buttons and movements of the hand as blows and guards. */
  private hands(dt: number, will: Will): void {
    const { S, rnd } = this;
    const { player } = S;
    const { fight } = player;
    if (player.carry) return;
    // A side once chosen is kept for as long as the button is held; the hand leads away from it, not time.
    const isHeld = fight.act?.kind === 'wind' || fight.guard !== null;
    // What was let go flies where it was led, wherever the hand goes afterwards.
    if (fight.act?.kind !== 'wind' || (will.strike && !fight.act.isLoosed))
      fight.steer = led(fight.steer, will.hand, isHeld ? 1 : Math.exp(-0.9 * dt));
    if (Missile.ranged(fight)) {
      this.next = null;
      // Whoever holds the button while he still changes weapons draws as soon as he can.
      if (will.strike && (!this.wasStriking || fight.mode !== 'crossbow')) Missile.press(player);
      else if (!will.strike && this.wasStriking) {
        const shot = Missile.release(player, S, rnd);
        if (!shot) return;
        this.marksman.looses(S);
        this.events.push({ kind: 'shot', who: 0, mode: shot.mode, at: [...fight.aim.eye] });
      }
      return;
    }
    if (will.strike && !this.wasStriking) this.next = { steer: [0, 0], isLoosed: false };
    else if (will.guard && !will.strike) this.next = null;
    if (this.next) {
      this.begin(this.next, will);
      return;
    }
    if (will.strike && !fight.act && canAct(fight)) wind(player);
    else if (!will.strike && fight.act?.kind === 'wind') loose(player);
    if (will.guard && !will.strike) guard(fight, true, guardDir(fight.steer, fight.guard?.dir));
    else if (fight.guard) guard(fight, false);
  }

  private begin(next: NonNullable<Play['next']>, will: Will): void {
    const { player } = this.S;
    const { fight } = player;
    if (will.strike && !next.isLoosed) next.steer = led(next.steer, will.hand);
    else next.isLoosed = true;
    if (fight.act) return;
    if (wind(player)) {
      fight.steer = next.steer;
      if (next.isLoosed) loose(player);
      this.next = null;
    } else if (next.isLoosed && fight.switching <= 0) this.next = null;
  }

  kick(): boolean {
    return !this.S.player.carry && kick(this.S.player);
  }

  private ride(dt: number, input: Steering): boolean {
    const { S, W } = this;
    const { mv } = S.player;
    const chair = S.chairs.find(({ id }) => id === mv.chair);
    if (!chair) {
      mv.chair = null;
      return false;
    }
    if (chair.pusher === null) rollChair(chair, input, dt, W);
    const speed = Math.abs(chair.speed);
    mv.pos = [...chair.pos];
    mv.yaw = chair.yaw;
    mv.vel = [Math.sin(chair.yaw) * speed, 0, -Math.cos(chair.yaw) * speed];
    Object.assign(mv, { speed, onGround: true, crawl: false, crutchOn: false });
    mv.eye += (CHAIR.eye - mv.eye) * Math.min(1, 10 * dt);
    return true;
  }

  /** Whoever walks against a straw man aslant comes past it, unless a wall stands there. */
  private slideRound([x, , z]: Place, from: Spot): void {
    const { pos } = this.S.player.mv;
    const far = farFrom(pos, [x, z]) || 1;
    const keep = Math.min(STRAW, farFrom([x, 0, z], from)) / far;
    const to: Spot = [x + (pos[0] - x) * keep, z + (pos[2] - z) * keep];
    [pos[0], pos[2]] = this.W.isFree(...to, pos[1], 0.28) ? to : from;
  }

  private push(dt: number): void {
    const { S, W } = this;
    const { mv, kit } = S.player;
    const chair = S.chairs.find(({ id }) => id === mv.pushing);
    if (!chair || !caps(kit).stand) {
      if (chair) chair.pusher = null;
      mv.pushing = null;
      return;
    }
    const [s, c] = [Math.sin(mv.yaw), Math.cos(mv.yaw)];
    rollChair(chair, { fwd: 0, side: 0 }, dt, W, { yaw: mv.yaw, speed: mv.vel[0] * s - mv.vel[2] * c });
    const [x, y, z] = chair.pos;
    const [fs, fc] = [Math.sin(chair.yaw), Math.cos(chair.yaw)];
    const at: Spot = [x - fs * 0.85, z + fc * 0.85];
    mv.pos = [at[0], W.groundAt(at[0], at[1], mv.pos[1] + METRICS.step), at[1]];
    mv.onGround = true;
    mv.handles = [-1, 1].map(
      (side): Place => [x - fs * 0.42 + fc * 0.22 * side, y + 1, z + fc * 0.42 + fs * 0.22 * side],
    ) as [Place, Place];
  }

  // ── Everybody else ──

  private peopleStep(ring: Ring, dt: number): void {
    const { S, W, events } = this;
    const { pos } = S.player.mv;
    const isStormed = S.guard?.siege === true;
    this.awake = S.people.filter(
      (p) =>
        apart(p.mv.pos, pos) < AWAKE ||
        p.fight.hostile === 0 ||
        p.carry ||
        p.stormed ||
        (isStormed && p.team === 'guard'),
    );
    for (const p of this.awake) {
      const { mv, fight } = p;
      if (isStraw(p)) {
        regrow(S, p);
      } else {
        const can = caps(p.kit, true);
        mv.crutchOn = can.way === 'crutch';
        const way = mind(p, S, dt, W, ring.rnd, events);
        const isStunned = fight.stun > 0.3;
        walk(mv, isStunned ? { fwd: 0, side: 0, yaw: mv.yaw } : way, dt, W, {
          share: can.pace * (fight.guard ? 0.7 : 1),
          mayRun: can.mayRun,
          way: can.way,
        });
      }
      const eye: Place = [mv.pos[0], mv.pos[1] + mv.eye, mv.pos[2]];
      const isAiming = p.brain?.plan === 'fight';
      fight.aim = { eye, yaw: isAiming ? fight.aim.yaw : mv.yaw, pitch: fight.aim.pitch };
    }
    const standing = this.awake.filter((p) => !isStraw(p) && !p.fight.down).map(({ mv }) => mv);
    if (S.player.mv.chair === null && !S.player.fight.down) standing.push(S.player.mv);
    separate(standing);
    // Far away nobody sees whether a limb moves thirty times a second or ten.
    this.steps++;
    for (const p of this.awake) {
      const far = apart(p.mv.pos, pos);
      const every = p.brain?.plan === 'fight' || far < 20 || !p.frames ? 1 : far < 40 ? 2 : far < 70 ? 5 : 0;
      if (every && (this.steps + p.id) % every === 0) {
        pose(p, dt * every);
        asleep(p);
      }
    }
  }

  /** Somebody becomes a body on the ground. */
  topple(p: Person): void {
    const { S, events } = this;
    if (!p.frames) pose(p, 0);
    const { fight } = p;
    const { cause, ko } = { cause: fight.down === 'ko' ? 'ko' : 'steel', ko: fight.ko };
    dropGear(S, p);
    const from = soulOf(S, fight.hitBy)?.mv.pos ?? [p.mv.pos[0], 0, p.mv.pos[2] + 1];
    const far = apart(from, p.mv.pos) || 1;
    const body = toBody(S, p, [((p.mv.pos[0] - from[0]!) / far) * 2.2, 0.3, ((p.mv.pos[2] - from[2]!) / far) * 2.2]);
    // Whoever keeps a shop, or speaks for others, comes to again: without him nobody could live here.
    const folk = folkOf(p);
    const isKept = folk?.shop !== undefined || folk?.side !== undefined;
    if (isKept && !('head' in p.kit.cut)) Object.assign(body, { cause: 'ko', ko: 1, stable: true });
    else Object.assign(body, { cause, ko });
    if (p.carry) {
      const carried = S.bodies.find(({ id }) => id === p.carry);
      if (carried) Object.assign(carried, { carrier: null, frozen: false, prev: carried.pts.slice(), t: 1, still: 0 });
    }
    S.people = S.people.filter((one) => one !== p);
    this.awake = this.awake.filter((one) => one !== p);
    S.bodies.push(body);
    trim(S.bodies, S.player.fight.aim.eye, (one) => this.isSeen(anchorOf(one)));
    S.version++;
    events.push({
      kind: 'down',
      who: p.id,
      by: fight.hitBy,
      cause,
      name: p.name,
      fig: p.kit.fig,
      team: p.team,
      role: p.role,
      at: [...p.mv.pos],
    });
  }

  private limpStep(dt: number): void {
    const { S, W } = this;
    for (const body of [...S.bodies]) {
      if (body.carrier !== undefined && body.carrier !== null && body.carrier !== 'player') {
        const by = soulOf(S, body.carrier);
        if (by) holdBody(body, by, W);
        else body.carrier = null;
      }
      if (!body.frozen) simulate(body, dt, W);
      if (body.cause !== 'ko') continue;
      if (body.stable) {
        // Bandaged, one comes to after a while, wherever one lies.
        body.ko = (body.ko ?? 0) + dt;
        if (body.ko > 60 && !body.carrier) revive(S, body, W, [anchorOf(body)[0], anchorOf(body)[2]], 25);
      } else if ((body.ko ?? 0) > 0) {
        body.ko! -= dt;
        if (body.ko! <= 0) {
          body.cause = 'blood';
          this.events.push({ kind: 'bledOut', who: body.id, at: anchorOf(body) });
        }
      }
    }
    for (const piece of S.parts) if (!piece.frozen) simulate(piece, dt, W);
    for (const item of S.items) if (!item.frozen) simulateItem(item, dt, W);
    if (S.parts.length > 24) S.parts.splice(0, S.parts.length - 24);
    if (S.items.length > 70) S.items.splice(0, S.items.length - 70);
    if (S.stuck.length > 60) S.stuck.splice(0, S.stuck.length - 60);
  }

  // ── Beasts ──

  private meetsBeast(
    by: Soul,
    grip: Place,
    tip: Place,
    weapon: { edge: number; blunt: number; stab: number },
    isThrust: boolean,
  ): boolean {
    const { S } = this;
    for (const beast of S.beasts) {
      if (!beast.frames || apart(beast.mv.pos, by.mv.pos) > 4) continue;
      const size = beast.kit.size;
      const [a, b] = [pointOf(beast.frames, 2, 0, 0, -0.5 * size), pointOf(beast.frames, 2, 0, 0, 0.5 * size)];
      const { d, at } = segDist(grip, tip, a, b);
      if (d > Math.max(0.22, 0.3 * size + (beast.mv.pos[1] > 3 ? 0 : 0.1))) continue;
      const harm = isThrust ? weapon.stab + weapon.blunt * 0.3 : weapon.edge + weapon.blunt;
      strikeBeast(this.ring, beast, by, harm * (0.8 + 0.4 * this.rnd()), [...at] as Place, weapon.edge > 0 || isThrust);
      return true;
    }
    return false;
  }

  private shot(beast: Beast, by: number | null, at: Place, harm: number): void {
    strikeBeast(this.ring, beast, soulOf(this.S, by) ?? this.S.player, harm, at, true);
  }

  /** Everybody near the player who is awake. */
  get near(): readonly Person[] {
    return this.awake;
  }
}

/** Where the hand has led a blow or a guard. */
function led(from: readonly [number, number], hand: Will['hand'], share = 1): [number, number] {
  const [x, y] = [from[0] * share + hand[0], from[1] * share + hand[1]];
  const beyond = Math.max(1, Math.hypot(x, y));
  return [x / beyond, y / beyond];
}

/** Whoever has gone to bed lies in it. */
function asleep(p: Person): void {
  const { act, brain, mv, fight } = p;
  if (act?.kind !== 'lie' || !act.bed || !act.post || fight.hostile !== null || fight.torch) return;
  if ((brain?.plan ?? 'idle') !== 'idle' || farFrom(mv.pos, act.post) > 0.9 || Math.abs(act.bed[1] - mv.pos[1]) > 1.2)
    return;
  slack(p.kit, SLEEPING, [act.bed[0], act.bed[1] + 0.17, act.bed[2]], (act.face ?? 0) + Math.PI, p.frames!);
  p.gear = {};
}

function guardDir([x, y]: readonly [number, number], now: GuardDir = 'right'): GuardDir {
  if (centred([x, y])) return now;
  if (Math.abs(x) > Math.abs(y)) return x > 0 ? 'right' : 'left';
  return y > 0 ? 'up' : 'down';
}
