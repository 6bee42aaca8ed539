/*
 * Plays missions and trials by code and reports how far it came. For each step the bot reads the
 * live game and answers with one input record, which the caller hands to the game's step. A foe
 * worth fighting goes before travel, and a fight throws the planned way away, so the bot plans
 * afresh from where it ends up. Travel takes the first reachable goal of an ordered list, follows
 * spots to it and counts the tries, so that a fruitless goal gives way to the next. All timing is
 * in game time, and a bot stays bound to the game it was made with.
 */
import { away, wayTo, wrapAng } from '../rules/combat.ts';
import { Game } from '../rules/game.ts';
import { isMoment } from '../rules/moments.ts';
import type { Foe, Input, Profile } from '../rules/records.ts';
import { freshProfile, SKILLS, TICK } from '../rules/tables.ts';
import { isInside } from '../rules/world.ts';
import { trialInput } from './trials.ts';
import { Reach, type Spot, wayOf } from './ways.ts';

/**
 * Shared by all answers, so it is spread into a new record and not written to.
 */
const blank: Input = { mx: 0, mz: 0, cam: 0, lock: false, swordHeld: false, gunHeld: false };
/** The strings it plays, one after the other. */
const songs = ['ssss', 'ssps', 'sssp', 'spss', 'sspp', 'spps'];

/**
 * A place to go to and what to do on arrival. Without an act, being there is enough.
 */
interface Goal {
  x: number;
  y: number;
  z: number;
  /** Done when it is so close. */
  within: number;
  /**
   * Key under which tries are counted. Its beginning matters too: choose() treats names that start
   * with fight, boss or on as wide zones, so a new kind of goal must not begin like that by
   * accident.
   */
  name: string;
  act?: 'sword' | 'bring' | 'walk' | 'taunt';
  /** What is struck from there. */
  aim?: { x: number; z: number };
}

/** Plays with the same record that keys and pads make: it runs, fights, strikes levers and goes through doors. */
export class Bot {
  /**
   * Read for nearly everything, but travel to a grip also writes the player's face directly.
   */
  private readonly game: Game;
  private song = 0;
  private note = 0;
  private way: Spot[] = [];
  private goal: Goal | undefined;
  /**
   * Game time before which no new goal is chosen.
   */
  private idle = 0;
  /**
   * Game time at which the current dodge ends.
   */
  private dodging = 0;
  /**
   * Where and when the player last made headway; isStuck() measures from here.
   */
  private last = { x: 0, z: 0, t: 0 };
  /**
   * Tries per goal name. Cleared in a new area and whenever wait() starts a new round.
   */
  private readonly given = new Map<string, number>();
  /**
   * Entries per area. Unlike the tries it outlives a change of area, since the choice of doors
   * depends on it.
   */
  private readonly visits = new Map<string, number>();
  private known: unknown;

  constructor(game: Game) {
    this.game = game;
  }

  /**
   * The order counts: a cut scene or death is answered before anything looks at foes or ways.
   * Death is left for half a second before the game is continued.
   */
  input(): Input {
    const { game } = this;
    if (game.cut) return { ...blank, skip: true };
    if (game.state === 'dead') {
      if (game.deadT > 0.5) game.continueGame();
      return blank;
    }
    // A different def object means a different area. Old spots and tries would point into the
    // wrong world, so both go before the first decision there.
    if (this.known !== game.def) {
      this.known = game.def;
      this.visits.set(game.areaId, (this.visits.get(game.areaId) ?? 0) + 1);
      this.forget();
      this.given.clear();
    }
    const foe = this.nearest();
    return this.drink(foe ? this.fight(foe) : this.travel());
  }

  /**
   * Adds an item to whatever was decided, without replacing the move. With 100 at most, it drinks
   * at 40 but not at 41. The small bottle is tried before the large one, and holy water comes
   * last, with more than three foes about.
   */
  private drink(input: Input): Input {
    const { player, maxHp, save } = this.game;
    if (player.hp > maxHp * 0.4) return input;
    const crowd = this.game.foes.length > 3 ? (['holyWater'] as const) : [];
    const item = (['vitalS', 'vitalL', ...crowd] as const).find((id) => save.items[id] > 0);
    return item ? { ...input, item } : input;
  }

  // ── Fights ──

  private nearest(): Foe | undefined {
    const { foes, player, boss, woods, areaId } = this.game;
    if (areaId === 'trap' && !woods?.trapDone) return undefined; // They never end: one goes for what they guard.
    const alive = foes.filter((foe) => !foe.dead && !foe.hidden && foe.st !== 'calm');
    if (boss?.type === 'morvash' && !boss.dead) {
      // A stunned boss is the target itself; otherwise a gladius is preferred, because fight() can
      // grab it with the arm.
      if (boss.stun > 0) return boss;
      return alive.find(({ type }) => type === 'gladius') ?? boss;
    }
    // Whoever sings is silenced first.
    const far = (foe: Foe) => away(foe, player) - (foe.type === 'horist' ? 7 : 0);
    // The lead of 7 makes a horist at distance 9 count as 2, ahead of another foe at 3. An empty
    // list gives undefined, and the bot travels.
    return alive.toSorted((a, b) => far(a) - far(b))[0];
  }

  /** As the stick would point, for a camera that looks along +z, or somewhere else. */
  private toward(x: number, z: number, force = 1, cam = 0): Pick<Input, 'mx' | 'mz' | 'cam'> {
    // Turns a direction in the world into stick axes for the given camera. At cam 0 a point
    // straight along +x gives mx -1 and mz 0. A negative force runs away, a small one mostly turns
    // the player, and a point right under the player gives no push instead of dividing by zero.
    const { player } = this.game;
    const d = Math.hypot(x - player.x, z - player.z) || 1;
    const [dx, dz] = [((x - player.x) / d) * force, ((z - player.z) / d) * force];
    const [s, c] = [Math.sin(cam), Math.cos(cam)];
    return { mx: dz * s - dx * c, mz: dx * s + dz * c, cam };
  }

  /**
   * A list of answers by urgency; the first that fits returns. Great danger comes first, then the
   * trial's wishes, then closing in, and the strings last. The distance d is measured to the foe's
   * edge, not its middle.
   */
  private fight(foe: Foe): Input {
    const { game } = this;
    const { player, boss } = game;
    this.forget();
    const d = away(foe, player) - foe.r;
    const isMorvash = boss?.type === 'morvash' && !boss.dead && boss.stun <= 0;
    if (isMorvash) {
      const way = this.dance(game.t);
      const canReach = player.holding !== undefined || (foe.type === 'gladius' && foe.spawnT <= 0 && d < 11);
      return { ...blank, ...way, bring: canReach && player.st === 'move', jump: this.isThreatened(boss) };
    }
    // What runs along the floor is jumped over.
    if (boss?.atk?.name === 'toll' && !boss.dead)
      return { ...blank, ...this.toward(foe.x, foe.z, -1), jump: this.beat(0.2) };
    if (player.ravok >= 80 && !player.ravokOn && player.st === 'move' && player.hp < game.maxHp * 0.7)
      return { ...blank, ravokKey: true };
    // Once begun, the dodge goes on for 0.2 seconds, even in the air, because the first test
    // passes without looking at the ground. Jump is sent in its first tick alone.
    if (this.dodging > game.t || (player.ground && player.st !== 'hurt' && !player.special && this.isThreatened(foe))) {
      const isNew = this.dodging <= game.t;
      if (isNew) this.dodging = game.t + 0.2;
      // Changes sides every two seconds of game time. With the camera turned to the foe, the stick
      // comes out purely sideways: side 1 gives mx -1 and mz 0.
      const side = Math.floor(game.t / 2) % 2 ? 1 : -1;
      const cam = wayTo(player, foe);
      const way = cam + (Math.PI / 2) * side;
      return {
        ...blank,
        lock: true,
        ...this.toward(player.x + Math.sin(way), player.z + Math.cos(way), 1, cam),
        jump: isNew,
      };
    }
    const { beam } = game;
    // Steers back to the middle once outside the inner half of the radius.
    if (beam && away(beam, player) > beam.r * 0.5) return { ...blank, ...this.toward(beam.x, beam.z) };
    // What the trial asks is spread last, so it may overrule the stick as well.
    const asked = trialInput(game, foe);
    if (asked) return { ...blank, ...this.toward(foe.x, foe.z, 0.3), ...asked };
    const isHigh = foe.y - player.y > 2.2;
    if (d > 4.5 || isHigh) {
      const isStuck = this.isStuck();
      // At most one press per 0.8 seconds: the arm for a gap under 12, the gun beyond. A foe on
      // the floor at a gap of 7 is simply run at, unless the way is blocked.
      if ((isStuck || isHigh || d > 9) && player.st === 'move' && this.beat(0.8))
        return { ...blank, ...this.toward(foe.x, foe.z), bring: d < 12, gun: d >= 12, jump: isStuck };
      return { ...blank, ...this.toward(foe.x, foe.z), jump: isStuck && this.beat(0.5) };
    }
    if (d > 1.6)
      return { ...blank, ...this.toward(foe.x, foe.z), sword: d < 2.6 && player.st === 'move' && this.beat(0.2) };
    // Waits for the start of a string, so that the arm does not cut one in half.
    if (foe.boss && foe.stun > 0.8 && foe.busterable && player.st === 'move' && this.note === 0)
      return { ...blank, bring: true };
    // Against ordinary foes the string numbers 3, 7, 11 and so on give way to one grab. The count
    // must go up here, or the same grab would be asked for again in the next tick.
    if (!foe.boss && this.song % 4 === 3 && this.note === 0 && player.st === 'move') {
      this.song++;
      return { ...blank, ...this.toward(foe.x, foe.z), bring: true };
    }
    return { ...blank, ...this.toward(foe.x, foe.z, 0.3), ...this.sing() };
  }

  private dance(t: number): Pick<Input, 'mx' | 'mz'> {
    // An ellipse around (0, -4), 6 wide to each side and 4 deep, so z stays between -8 and 0. One
    // round takes about 12.6 seconds.
    return this.toward(Math.sin(t * 0.5) * 6, -4 + Math.cos(t * 0.5) * 4);
  }

  /**
   * Judges a blow by how much of it has passed. For a blow of one second, a common foe within 5 is
   * a threat from 0.30 to 0.46 seconds, a boss within 10 from 0.16 to 0.80. All foes count, not
   * just the target; the argument serves to leave out shots still within 1 of it.
   */
  private isThreatened(foe: Foe): boolean {
    const { foes, player, shots } = this.game;
    const isStruck = foes.some(({ atk, dead, boss: isBoss, x, z }) => {
      const share = atk ? atk.t / atk.dur : 0;
      const isDue = share > (isBoss ? 0.16 : 0.3) && share < (isBoss ? 0.8 : 0.46);
      return !dead && isDue && Math.hypot(x - player.x, z - player.z) < (isBoss ? 10 : 5);
    });
    const isShot = shots.some((shot) => shot.team === 'foe' && away(shot, player) < 2.4 && away(shot, foe) > 1);
    return isStruck || isShot;
  }

  /** Presses in the rhythm of a string. */
  private sing(): Partial<Input> {
    const { player, t } = this.game;
    const song = songs[this.song % songs.length]!;
    // Both letters are presses. An s comes as soon as the running move allows the next one; a p
    // waits until the player is free and more than 0.14 seconds have gone by, which makes the
    // pause.
    const isNow =
      song[this.note] === 'p'
        ? player.st === 'move' && t - player.lastEnd > 0.14
        : player.st === 'move' || (player.move !== undefined && player.mt >= player.move.next);
    if (!isNow) return {};
    this.note = (this.note + 1) % song.length;
    if (this.note === 0) this.song++;
    // The note has already moved on, so 2 here means the second press of the string.
    return { sword: true, exceed: this.note === 2 };
  }

  /**
   * True in the tick in which game time passes a multiple of the given seconds, which makes taps
   * out of a wish that lasts. For 0.2, going from 0.39 to 0.41 turns 1 into 2 and answers true.
   */
  private beat(seconds: number): boolean {
    const { t } = this.game;
    return Math.floor(t / seconds) !== Math.floor((t - TICK) / seconds);
  }

  /**
   * Not a pure question: moving more than 0.7 from the mark sets a new one. Less than that for
   * over 0.8 seconds counts as stuck.
   */
  private isStuck(): boolean {
    const { player, t } = this.game;
    if (Math.hypot(player.x - this.last.x, player.z - this.last.z) > 0.7) this.last = { x: player.x, z: player.z, t };
    return t - this.last.t > 0.8;
  }

  // ── Ways ──

  private forget(): void {
    this.way = [];
    this.goal = undefined;
  }

  private travel(): Input {
    const { game } = this;
    const { player } = game;
    if (player.special) return blank;
    // In the air one goes on as one flies, and looks around after the landing.
    if (!this.goal && !player.ground) return { ...blank, ...this.toward(player.x + player.vx, player.z + player.vz) };
    if (!this.goal && game.t > this.idle) this.choose();
    const { goal, way } = this;
    if (!goal) return this.wait();
    // The height is checked apart, so a goal on the floor above does not count as reached from
    // below.
    if (away(goal, player) < goal.within && Math.abs(goal.y - player.y) < 2) {
      this.given.set(goal.name, (this.given.get(goal.name) ?? 0) + 1);
      const aim = goal.aim ?? goal;
      // Doors and plain places are entered at full tilt; for a blow or a grab the stick is barely
      // pushed, enough to turn to the aim.
      const input = { ...blank, ...this.toward(aim.x, aim.z, goal.act === 'walk' || !goal.act ? 1 : 0.25) };
      this.forget();
      if (goal.act === 'sword') this.idle = game.t + 0.6; // It strikes a moment later.
      if (goal.act === 'sword' || goal.act === 'bring' || goal.act === 'taunt') return { ...input, [goal.act]: true };
      return input;
    }
    // The last spot is kept, so there is still something to steer to until the goal itself is near
    // enough.
    while (way.length > 1 && Math.hypot(way[0]!.x - player.x, way[0]!.z - player.z) < 0.55) way.shift();
    const next = way[0] ?? goal;
    const isStuck = this.isStuck();
    // Being stuck this long costs the goal one of its tries. At 0.8 seconds the bot merely starts
    // to hop, further down.
    if (isStuck && game.t - this.last.t > 2.2) {
      this.given.set(goal.name, (this.given.get(goal.name) ?? 0) + 1);
      this.last.t = game.t;
      this.forget();
      return { ...blank, jump: true };
    }
    // Looks one spot ahead, so the jump comes before the step and not against it.
    const isUp = (way[1] ?? next).y > player.y + 0.5;
    return { ...blank, ...this.toward(next.x, next.z), jump: (isUp || isStuck) && this.beat(0.3) };
  }

  /** Something will come: a lift, a die, a line of the play. */
  private wait(): Input {
    // Walks in circles for 0.7 seconds, then every goal may be tried again from zero.
    const { t } = this.game;
    if (t > this.idle) {
      this.idle = t + 0.7;
      this.given.clear();
    }
    return { ...blank, mx: Math.sin(t), mz: Math.cos(t) };
  }

  /**
   * The order is the priority, since choose() takes the first that can be reached: things lying
   * about, then fights, bosses, triggers, and doors at the end.
   */
  private goals(): Goal[] {
    const { def, objs, flags, areaId, player, board } = this.game;
    const done = this.game.aState(areaId).fights;
    const goals: Goal[] = [];
    if (objs.some(({ moving }) => moving)) return goals; // One waits and sees what the blade does.
    for (const thing of objs) {
      const { kind, x, y, z } = thing;
      if (kind === 'item') goals.push({ x, y, z, within: 0.8, name: `item${thing.id}` });
      else if (kind === 'switch' && thing.on)
        goals.push({ x, y, z, within: 1.7, name: `switch${thing.flag}`, act: 'sword' });
      else if (kind === 'die' && board && board.pos < board.kinds.length - 1)
        goals.push({ x, y, z, within: 2.6, name: `die${board.pos}`, act: 'sword' });
      else if (kind === 'gyro') {
        // The place to strike from lies 1.8 beyond the gyro, on the line from the rope. With the
        // gyro at (0, 0) and the rope at (0, 10) that is (0, -1.8). The push goal after it is the
        // second choice if that place fails. Rounded coordinates in the name give a gyro that has
        // moved fresh tries.
        const rope = objs.filter((one) => one.kind === 'rope').toSorted((a, b) => away(a, thing) - away(b, thing))[0];
        if (!rope || thing.moving) continue;
        const angle = wayTo(thing, rope);
        const behind = { x: x - Math.sin(angle) * 1.8, y, z: z - Math.cos(angle) * 1.8, aim: thing };
        const name = `${Math.round(x)},${Math.round(z)}`;
        goals.push({ ...behind, within: 0.7, name: `gyro${name}`, act: 'sword' });
        goals.push({ x, y, z, within: 2.2, name: `push${name}`, act: 'sword' });
      } else if (
        kind === 'machine' &&
        !objs.some((one) => one.kind === 'gyro') &&
        objs.some((one) => one.kind === 'rope')
      )
        goals.push({ x, y, z, within: 2, name: 'machine' });
    }
    for (const { id, zone, need, isCalled } of def.fights) {
      // A fight that is called by something else is not walked to.
      if (done.has(id) || isCalled || (need && !flags.has(need))) continue;
      goals.push({
        x: (zone[0] + zone[2]) / 2,
        y: player.y,
        z: (zone[1] + zone[3]) / 2,
        within: 1,
        name: `fight${id}`,
      });
    }
    for (const { type, zone, need } of def.bosses) {
      if (flags.has(`bossDead_${type}`) || (need && !flags.has(need))) continue;
      // Without a zone the middle of the whole area will do: bounds 0, 0, 20, 10 give (10, 5).
      const [x0, z0, x1, z1] = zone ?? def.bounds;
      goals.push({ x: (x0 + x1) / 2, y: player.y, z: (z0 + z1) / 2, within: 1, name: `boss${type}` });
    }
    for (const { flag, zone, need, isRepeated } of def.triggers) {
      // A repeated trigger without a condition is left out.
      const isSeen = flags.has(flag) || (isRepeated && !need) || (need && !flags.has(need));
      if (isSeen || isInside(player, zone)) continue;
      goals.push({ x: (zone[0] + zone[2]) / 2, y: player.y, z: (zone[1] + zone[3]) / 2, within: 1, name: `on${flag}` });
    }
    const doors = def.doors.filter(({ need }) => !need || flags.has(need));
    // The end ranks before all other doors with -1, then areas not yet entered, then the least
    // visited. What follows a colon in the target is cut off before the count is looked up.
    const visited = (to: string) => (to === 'end' ? -1 : (this.visits.get(to.split(':')[0]!) ?? 0));
    for (const { id, x, y, z } of doors.toSorted((a, b) => visited(a.to) - visited(b.to)))
      goals.push({ x, y, z, within: 0.9, name: `door${id}`, act: 'walk' });
    return goals;
  }

  /** The first thing that can be done and was not tried in vain. */
  private choose(): void {
    const { W, player, objs } = this.game;
    // Built anew for each choice, because what can be reached depends on where the player stands
    // now.
    const reach = new Reach(W, player.x, player.y, player.z);
    const goals = this.goals().filter(({ name }) => (this.given.get(name) ?? 0) < 3);
    for (const goal of goals) {
      const isWide = /^(fight|boss|on)/.test(goal.name);
      // The middle of a zone may be no place to stand, so wide goals are searched for more loosely
      // and then moved to the spot that was found. Other goals keep their own place.
      const spot = reach.near(goal.x, goal.y, goal.z, isWide ? 5 : 1.8, isWide ? 16 : 1.6);
      if (!spot) continue;
      this.goal = isWide ? { ...goal, x: spot.x, y: spot.y, z: spot.z } : goal;
      this.way = wayOf(spot);
      this.last = { x: player.x, z: player.z, t: this.game.t };
      return;
    }
    // Only the arm leads on from here.
    for (const grip of objs.filter(({ kind, x, z }) => kind === 'grip' && (this.given.get(`grip${x},${z}`) ?? 0) < 2)) {
      // Takes the spot nearest to the grip on the plan, within 20 in space but more than 1.5 to
      // the side, so not right beneath it.
      const spot = [...reach.spots.values()]
        .filter(
          (one) =>
            Math.hypot(one.x - grip.x, one.y - grip.y, one.z - grip.z) < 20 &&
            Math.hypot(one.x - grip.x, one.z - grip.z) > 1.5,
        )
        .toSorted((a, b) => Math.hypot(a.x - grip.x, a.z - grip.z) - Math.hypot(b.x - grip.x, b.z - grip.z))[0];
      if (!spot) continue;
      const angle = Math.atan2(grip.x - spot.x, grip.z - spot.z);
      // Sets the face in the game itself, past the input record, if the player is already at the
      // spot.
      if (Math.hypot(spot.x - player.x, spot.z - player.z) < 1) player.face = wrapAng(angle);
      this.goal = { x: spot.x, y: spot.y, z: spot.z, within: 1, name: `grip${grip.x},${grip.z}`, act: 'bring' };
      this.way = wayOf(spot);
      return;
    }
  }
}

/** Somebody who has come so far has drunk, bought and found what lay on his way. */
export function seasoned(): Profile {
  const save = freshProfile();
  for (const { id } of SKILLS) save.skills[id] = true;
  // The items are replaced as a whole, not merged with those of the fresh profile.
  return Object.assign(save, {
    frags: 24,
    ravok: true,
    items: { vitalS: 5, vitalL: 3, devilStar: 3, holyWater: 3, goldOrb: 3 },
  });
}

/** Stands at the stone of a hidden trial and does what it asks. Answers whether it was sung to its end. */
export function playTrial(mission: number, area: string, id: string, seed = 1): boolean {
  const game = new Game({ mission, diff: 1, save: freshProfile(), seed });
  game.cut = undefined;
  game.enterArea(area);
  // Triggers and bosses go, and the other fights are marked as done, so that nothing but the
  // wanted trial can start.
  Object.assign(game.def, { triggers: [], bosses: [] });
  const { fights } = game.aState(area);
  for (const fight of game.def.fights) if (fight.id !== id) fights.add(fight.id);
  const stone = game.objs.find(({ kind }) => kind === 'trial')!;
  Object.assign(game.player, { x: stone.x, y: stone.y, z: stone.z });
  game.W.boxes.resolve(game.player);
  const bot = new Bot(game);
  // Taunts at steps 0, 60, 120, 180 and 240 until a fight begins. If none does, the next loop ends
  // at once.
  for (let step = 0; step < 300 && !game.fight; step++) game.step({ ...blank, taunt: step % 60 === 0 });
  for (let step = 0; step < 9000 && game.fight; step++) game.step(bot.input());
  return fights.has(id);
}

export interface Played {
  game: Game;
  minutes: number;
  /** Where it stood when the time was over. */
  end: string;
}

/** Plays a mission to its end, or as long as it may. */
export function playMission(
  mission: number,
  {
    diff = 1,
    seed = 7,
    save = freshProfile(),
    most = 40,
    leaves = () => false,
  }: {
    diff?: number;
    seed?: number;
    save?: Profile;
    most?: number;
    /**
     * Asked after each step. True breaks the game off there and takes it up again from its last
     * moment.
     */
    leaves?: (game: Game, step: number) => boolean;
  } = {},
): Played {
  let game = new Game({ mission, diff, save, seed });
  let bot = new Bot(game);
  let steps = 0;
  // The steps run on across such breaks, so the limit holds for the whole mission; 3600 of them
  // count as a minute.
  for (; steps < most * 3600 && game.state !== 'clear'; steps++) {
    game.step(bot.input());
    if (!leaves(game, steps)) continue;
    // The trip through JSON leaves what a stored moment would keep, so a field that JSON drops
    // shows up here.
    const from: unknown = JSON.parse(JSON.stringify(game.moment));
    if (!isMoment(from)) throw new Error(`Nobody can come back to ${game.areaId}`);
    // The seed moves with the step, so chance does not repeat itself. The bot is replaced too, as
    // the old one still holds the old game.
    game = new Game({ mission, diff, save, seed: seed + steps, from });
    bot = new Bot(game);
  }
  const { x, y, z } = game.player;
  // If not cleared, this tells the area, the place and the last five flags, enough to see where it
  // got stuck.
  const end = game.cleared
    ? 'clear'
    : `${game.areaId} ${x.toFixed(1)} ${y.toFixed(1)} ${z.toFixed(1)} ${[...game.flags].slice(-5).join()}`;
  return { game, minutes: steps / 3600, end };
}
