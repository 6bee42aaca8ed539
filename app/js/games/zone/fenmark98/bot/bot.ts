/*
 * Plays the game one tick at a time through the same commands a player gives. The public methods
 * loop until their aim is reached, and in each round defence comes first, then shelter, then
 * walking. Whichever of these acts calls step, the only place here that ticks the game, and
 * answers true to say that the round is used up. Failures are written to the diary and answered
 * with false instead of being thrown. When he is restless, step also makes saves and now and then
 * replaces the running state by the last one.
 */
import type { Actor, Command, SaveData } from '../records.ts';
import { hostileToPlayer } from '../rules/actors.ts';
import { ANOMALIES } from '../rules/anomalies.ts';
import { addItem, countItem, equip, hasItem, inSlot, selectSlot, useConsumable } from '../rules/bag.ts';
import { away, clamp, wrapAngle } from '../rules/clock.ts';
import { isSheltered, shelterNear } from '../rules/emission.ts';
import { Game } from '../rules/game.ts';
import { activeWeapon } from '../rules/hands.ts';
import { ITEMS, WEAPONS } from '../rules/items.ts';
import { nearWay, wayOn } from '../rules/near-way.ts';
import { isCalm, serialize } from '../rules/saves.ts';
import { heightOf, hitActors } from '../rules/shots.ts';
import { dialogChoose, dialogView, sleep } from '../rules/story.ts';
import { buy } from '../rules/trade.ts';

interface Point {
  x: number;
  y: number;
}

/** Plays with nothing but commands, as a person does: walks, shoots, heals, hides, talks, buys. */
export class Bot {
  game: Game;
  /** What went wrong, for whoever reads a failed test. */
  readonly diary: string[] = [];
  /**
   * The points still ahead, the next one first. When it is empty he heads straight for the goal.
   */
  private path: [number, number][] = [];
  private goal: Point | undefined;
  private stuck = 0;
  private last: Point = { x: 0, y: 0 };
  private swerve = 0;
  private left = 0;
  /** How often he still closes the window, and after how many steps he does so next. */
  private leaves = 0;
  /**
   * Zero means that no saves are made at all. Once set it does not come back to zero: step leaves
   * when it reaches 1, and leaving draws a new number.
   */
  private leavesIn = 0;
  private kept: SaveData | undefined;
  private sinceKept = 0;

  constructor(game: Game) {
    this.game = game;
  }

  /** From now on he closes the window now and then, wherever he is, and goes on by "Continue". */
  beRestless(times: number): void {
    this.leaves = times;
    // 600 steps are ten seconds, at 60 steps to the second.
    this.leavesIn = 600;
    this.keep();
  }

  /** What the game keeps by itself: each minute, after errands, trade and sleep, and never in a fight. */
  keep(): void {
    if (!this.leavesIn || !isCalm(this.game)) return;
    this.kept = serialize(this.game);
    this.sinceKept = 0;
  }

  private leave(): void {
    const { game } = this;
    const { hooks, player } = game;
    this.leaves--;
    // Between 20 seconds and a little under four minutes until the next time.
    this.leavesIn = Math.floor(game.rng.range(1200, 14_000));
    // In a fight this does nothing, and the older save is loaded below: he then loses what he did
    // since. The save goes through JSON so that the loaded game cannot change the kept one, which
    // may be needed again.
    this.keep();
    const again = Game.deserialize(JSON.parse(JSON.stringify(this.kept)), { world: game.world as Game['world'] });
    // The same objects, since whoever plays holds them in his hands.
    Object.assign(game, again, { hooks, player: Object.assign(player, again.player), dlg: undefined, talkingTo: null });
    // These may belong to the state just replaced, so the fight and the way are found afresh.
    this.target = this.goal = undefined;
    this.path = [];
  }

  note(text: string): void {
    const { game } = this;
    const { player } = game;
    // Counts the rounds in the bag, not those in a magazine.
    const rounds = game.player.inv.reduce((sum, { id, count }) => sum + (id.startsWith('ammo') ? count : 0), 0);
    const [x, y] = [Math.round(player.x), Math.round(player.y)];
    this.diary.push(`${game.clock()} at ${x}, ${y}, ${Math.round(player.hp)} hp, ${rounds} rounds: ${text}`);
  }

  private step(command: Command): void {
    const { game } = this;
    game.tick(command);
    const isTold = game.events.some(({ type }) => type === 'quest' || type === 'slept');
    // Emptied after each tick, so that an errand or a sleep is noticed once.
    game.events.length = 0;
    if (!this.leavesIn || game.dead) return;
    // Only a save that really happens sets the counter back. After a minute in a fight he
    // therefore tries at each step until it is calm.
    if (isTold || ++this.sinceKept > 3600) this.keep();
    if (this.leaves && --this.leavesIn === 1) this.leave();
  }
  wait(seconds: number): void {
    for (let left = seconds * 60; left > 0 && !this.game.dead; left--)
      if (!this.defend()) this.step({ forward: 0, side: 0 });
  }

  /** Under the next roof, so many hours; the siren wakes him, and he lies down again. */
  rest(hours: number): boolean {
    const { game } = this;
    // Game time runs in minutes, and five too few are good enough: eight hours from 600 end at
    // 1075.
    const until = game.time + hours * 60 - 5;
    for (let tries = 0; tries < 9 && game.time < until && !game.dead; tries++) {
      const shelter = shelterNear(game, game.player, 700);
      if (!shelter || !this.walk(shelter, 1.5)) return false;
      this.eat();
      if (!sleep(game, (until - game.time) / 60)) this.wait(20);
    }
    // Being alive is the whole answer, so it is also true when nine tries were not enough for all
    // the hours.
    return !game.dead;
  }

  // ── Danger ──

  private foe(): Actor | undefined {
    const { game } = this;
    const { player, world } = game;
    let best: Actor | undefined;
    for (const actor of game.near) {
      if (actor.dead || !hostileToPlayer(game, actor) || actor.immortal) continue;
      const far = away(actor, player);
      const isComing = actor.target === 'player';
      // Those who are after him count up to 45 metres, the rest up to 9. An unseen one counts only
      // within 4.
      if (far > (isComing ? 45 : 9) || (actor.invis && actor.visibleT <= 0 && far > 4)) continue;
      if (best && away(best, player) <= far) continue;
      if (world.lineOfSight(player.x, player.y, game.eyeZ(), actor.x, actor.y, actor.z + heightOf(actor) * 0.6))
        best = actor;
    }
    return best;
  }

  private target: Actor | undefined;
  private since = 0;

  /** One step of a fight; answers whether there is one. */
  private defend(): boolean {
    const { game } = this;
    const { player } = game;
    // Looking round costs a line of sight for many actors, so it is done every tenth tick, or at
    // once when the target dies.
    if (game.tickN % 10 === 0 || this.target?.dead) {
      const found = this.foe();
      if (found !== this.target) this.since = game.tickN;
      this.target = found;
    }
    // Whoever cannot be hit for a quarter of a minute is left alone for another one.
    const lasts = game.tickN - this.since;
    // The cycle has 2400 ticks: he fights for the first 15 seconds and then ignores the target for
    // about 25, which lets him walk on. A change of target starts it again.
    const target = lasts % 2400 > 900 ? undefined : this.target;
    const heal = game.tickN % 30 === 0 && (player.hp + player.healT < 55 || player.bleed > 3);
    if (!target) {
      // Out of a fight he heals earlier, below 80 instead of 55. The answer is still false, so the
      // caller takes its own step in the same round.
      if (heal || (game.tickN % 60 === 0 && player.hp + player.healT < 80))
        this.step({ forward: 0, side: 0, heal: true });
      return false;
    }
    const far = away(target, player);
    const yaw = Math.atan2(target.y - player.y, target.x - player.x);
    const pitch = Math.atan2(target.z + heightOf(target) * 0.62 - game.eyeZ(), far);
    const turn = wrapAngle(yaw - player.yaw);
    const weapon = activeWeapon(game);
    // An empty gun still counts while it is being reloaded or while rounds for it are in the bag.
    // Otherwise he closes in and strikes.
    const isArmed =
      weapon &&
      weapon.id !== 'knife' &&
      ((weapon.mag ?? 0) > 0 || player.reloadFor !== null || this.hasRounds(weapon.id));
    const range = isArmed ? WEAPONS[weapon.id]!.range * 0.8 : 1.6;
    const retreats = isArmed && target.kind !== 'human' && far < 6;
    // He fires only when nearly on target, and the allowance shrinks with distance: 0.17 radians
    // up to 4 metres, 0.04 at 30. The trigger is held for 6 ticks of every 12 and so released in
    // between. From beasts closer than 6 metres he backs away, and before armed or unarmed men he
    // sidesteps only with a gun in hand, changing sides every 80 ticks.
    this.step({
      forward: isArmed ? (retreats ? -1 : 0) : far > 1.3 ? 1 : 0,
      side: isArmed && target.kind === 'human' ? (game.tickN % 160 < 80 ? 1 : -1) : 0,
      turn: clamp(turn, -0.12, 0.12),
      tilt: clamp(pitch - player.pitch, -0.1, 0.1),
      aim: far > 8 && !!isArmed,
      fire: this.isClear() && Math.abs(turn) < 0.6 / Math.max(4, far) + 0.02 && far < range && game.tickN % 12 < 6,
      reload: !!isArmed && weapon.mag === 0 && game.tickN % 12 === 0,
      heal,
      ...(!isArmed && game.tickN % 40 === 0 && { slot: this.bestHand() }),
    });
    return true;
  }

  /** Nobody else stands before the muzzle. */
  private isClear(): boolean {
    const { game } = this;
    const { player } = game;
    const hit = hitActors(game, [player.x, player.y, game.eyeZ()], game.aimDir(), 60, 'player');
    return !hit || hostileToPlayer(game, hit.actor);
  }
  private hasRounds(id: string): boolean {
    return WEAPONS[id]!.ammo.some((calibre) => countItem(this.game, `ammo_${calibre}`) > 0);
  }
  private bestHand(): 'rifle' | 'pistol' | 'knife' {
    const { game } = this;
    // The rifle goes before the pistol, and a gun already in hand is passed over, since this is
    // asked only when that one cannot shoot.
    for (const slot of ['rifle', 'pistol'] as const) {
      const item = inSlot(game, slot);
      if (item && game.player.active !== slot && ((item.mag ?? 0) > 0 || this.hasRounds(item.id))) return slot;
    }
    return game.player.active === 'knife' ? 'pistol' : 'knife';
  }

  // ── To walk ──

  /** Round whatever the detector would warn of. */
  private around(yaw: number): number {
    const { player, anomalies } = this.game;
    let turn = 0;
    let nearest = 9;
    for (const one of anomalies) {
      const far = away(one, player);
      if (far > nearest) continue;
      const wide = ANOMALIES[one.type].r + 1.1;
      const aside = wrapAngle(Math.atan2(one.y - player.y, one.x - player.x) - yaw);
      // Already inside the margin: he heads about 112 degrees away from the centre, which leads
      // past it and outwards, on the side nearer to his course.
      if (far < wide) {
        nearest = far;
        turn = aside > 0 ? aside - Math.PI * 0.62 : aside + Math.PI * 0.62;
        continue;
      }
      // Half the angle the anomaly covers, and a little more. With a margin of 3 at 6 metres that
      // is 0.58. If it lies 0.2 to one side, he turns 0.38 to the other and just clears it. The
      // nearest one in the way decides.
      const half = Math.asin(Math.min(1, wide / far)) + 0.06;
      if (Math.abs(aside) >= half) continue;
      nearest = far;
      turn = aside > 0 ? aside - half : aside + half;
    }
    return yaw + turn;
  }

  private hide(): boolean {
    const { game } = this;
    // Once under a roof the answer is false, and walk then stands still until the emission is
    // over.
    if (game.emission.phase === 'none' || isSheltered(game, game.player)) return false;
    const shelter = shelterNear(game, game.player, 700);
    if (!shelter) return false;
    this.goTo({ x: shelter.x, y: shelter.y });
    return true;
  }

  private isNear = false;
  /** Long ways are rough; the first and last metres, through doors and up ladders, are looked at closely. */
  private wayTo(point: Point & { z?: number }): [number, number][] {
    const { game } = this;
    const { player, world } = game;
    const isSafe = (x: number, y: number) =>
      !game.anomalies.some((one) => Math.hypot(one.x - x, one.y - y) < ANOMALIES[one.type].r + 0.5);
    const close = (to: Point & { z?: number }) => {
      const z = to.z ?? world.groundAt(to.x, to.y, world.heightAt(to.x, to.y) + 0.5).h;
      return nearWay(world, player, { x: to.x, y: to.y, z }, 9000, isSafe);
    };
    // Remembered for goTo, which follows a close path differently and asks for a new one when he
    // comes within 34 metres.
    this.isNear = away(point, player) < 34;
    if (this.isNear) return close(point) ?? [];
    return wayOn(world, player, point, 2500, isSafe);
  }

  private goTo(point: Point & { z?: number }, isCareful = false): void {
    const { game } = this;
    const { player } = game;
    // The goal may be a person who moves, so the way is planned again only after more than a
    // metre.
    if (!this.goal || away(this.goal, point) > 1) {
      this.goal = point;
      this.path = this.wayTo(point);
    }
    // The last metres lead through doors and up ladders, and want a closer look.
    if (!this.isNear && away(point, player) < 34) this.path = this.wayTo(point);
    // Steps of half a metre are taken one by one, longer ones more or less.
    for (;;) {
      const [here, after] = this.path;
      if (!here) break;
      // The last point has none after it, so there the kind of path decides how exactly it must be
      // met.
      const isShort = after ? Math.hypot(after[0] - here[0], after[1] - here[1]) < 1.2 : this.isNear;
      if (Math.hypot(here[0] - player.x, here[1] - player.y) >= (isShort ? 0.5 : 1.7)) break;
      this.path.shift();
    }
    const next = this.path[0] ?? [point.x, point.y];
    const straight = Math.atan2(next[1] - player.y, next[0] - player.x);
    // A close path is followed to the letter, since dodging could carry him off a door or a
    // ladder. It was already planned around the anomalies.
    let yaw = this.isNear && this.path.length ? straight : this.around(straight);
    if (game.tickN % 60 === 0) {
      // Whoever has not come on for three seconds looks for another way, and begins with a step aside.
      const isOn = this.path.length < this.left || this.path.length === 0 || away(this.last, player) > 3;
      // Counts seconds without progress, which means no point passed and no more than 3 metres
      // gained. While it lasts he veers by 1.3 radians for 35 ticks of each 60, and at the counts
      // 2, 6, 10 and so on he plans anew.
      this.stuck = isOn ? 0 : this.stuck + 1;
      this.left = this.path.length;
      this.last = { x: player.x, y: player.y };
      if (this.stuck > 0) this.swerve = game.rng.chance(0.5) ? 1.3 : -1.3;
      if (this.stuck % 4 === 2) this.path = this.wayTo(point);
    }
    if (this.stuck > 0) yaw += this.swerve * (game.tickN % 60 < 35 ? 1 : 0);
    const turn = clamp(wrapAngle(yaw - player.yaw), -0.16, 0.16);
    this.step({
      forward: Math.abs(wrapAngle(yaw - player.yaw)) < 1.2 ? 1 : 0,
      side: 0,
      turn,
      tilt: clamp(-player.pitch, -0.05, 0.05),
      sprint: !isCareful && player.stamina > 25,
      jump: this.stuck > 0 && game.tickN % 50 === 0,
    });
  }

  /** Answers whether he came there alive. */
  walk(point: Point, near = 2, seconds = 900): boolean {
    const { game } = this;
    const { player } = game;
    for (let left = seconds * 60; left > 0 && !game.dead; left--) {
      if (this.defend() || this.hide()) continue;
      if (game.emission.phase !== 'none') {
        this.step({ forward: 0, side: 0 });
        // Gives the step back, so that sitting out an emission does not use up the time for the
        // walk.
        left++;
        continue;
      }
      if (away(point, player) <= near) return true;
      if (player.food < 30 && game.tickN % 60 === 0) this.eat();
      this.goTo(point);
    }
    this.note(game.dead ? game.deathCause : `did not reach ${Math.round(point.x)}, ${Math.round(point.y)}`);
    return false;
  }

  private eat(): void {
    const food = ['bread', 'vobla', 'sausage', 'conserva', 'kompot', 'pickles'].find((id) => hasItem(this.game, id));
    if (food) useConsumable(this.game, food);
  }

  // ── To use, to speak, to buy ──

  /** Goes there, looks at it and presses the key. */
  use(label: string, point: Point & { z?: number }, near = 1.6): boolean {
    const { game } = this;
    if (!this.walk(point, near)) return false;
    // The 400 tries are nearly seven seconds. After the first 60 he also edges closer if he is
    // more than 2.2 metres away. True means the key was pressed, not that anything came of it.
    for (let tries = 0; tries < 400 && !game.dead; tries++) {
      if (this.defend()) continue;
      const { player } = game;
      const yaw = Math.atan2(point.y - player.y, point.x - player.x);
      const far = away(point, player);
      const pitch = Math.atan2((point.z ?? player.z) + 0.8 - game.eyeZ(), Math.max(0.5, far));
      const isIt = game.usable?.label.includes(label) === true;
      this.step({
        forward: far > 2.2 && tries > 60 ? 0.4 : 0,
        side: 0,
        turn: clamp(wrapAngle(yaw - player.yaw), -0.2, 0.2),
        tilt: clamp(pitch - player.pitch, -0.1, 0.1),
        use: isIt,
      });
      if (isIt) return true;
    }
    this.note(`could not use ${label}, but ${game.usable?.label ?? 'nothing'}`);
    return false;
  }

  private hasBrokenOff = false;
  /** Speaks to somebody and gives these answers, each by its beginning. */
  talk(person: string, ...answers: readonly string[]): boolean {
    const { game } = this;
    let actor = game.person(person);
    for (let tries = 0; !game.dlg; tries++) {
      // Asked for again each time, because leaving the game during the walk may have replaced the
      // people.
      actor = game.person(person);
      if (!actor || actor.dead) {
        this.note(`${person} is not there`);
        return false;
      }
      const before = this.diary.length;
      if (this.use(actor.name, actor, 2.4)) continue;
      if (tries > 7 || game.dead) return false;
      // A failed approach that will be tried again must not stay in the diary, where tests would
      // take it for a failure.
      this.diary.length = before;
      this.wait(8); // He has a dog to see off first.
    }
    for (const answer of answers) {
      const view = dialogView(game);
      const option = view?.options.find(({ text }) => text.startsWith(answer));
      if (!option && this.hasBrokenOff) continue; // That was said before.
      if (!option) {
        this.note(`${actor!.name} gives no answer ${answer}: ${view?.options.map(({ text }) => text).join(' | ')}`);
        game.closeTalk();
        return false;
      }
      dialogChoose(game, option.index);
      // With closings still to come, he breaks off after his first answer and starts the talk
      // over. Answers no longer offered are then skipped, and the flag keeps this from happening
      // twice in one talk.
      if (this.leaves && !this.hasBrokenOff) {
        this.hasBrokenOff = true;
        this.leave();
        return this.talk(person, ...answers);
      }
    }
    game.closeTalk();
    this.hasBrokenOff = false;
    return true;
  }

  /** What a careful man has after his first evenings. */
  equipForTheRoad(): void {
    const { game } = this;
    // Put straight into the bag without paying, unlike in shop.
    for (const id of ['osoka', 'merc_suit']) equip(game, addItem(game, id));
    addItem(game, 'ammo_5.45', 600);
    addItem(game, 'medkit_army', 12);
    addItem(game, 'bandage', 10);
    addItem(game, 'bread', 6);
    selectSlot(game, 'rifle');
  }

  /** Spends money on what keeps one alive. */
  shop(trader: string, ...wishes: readonly (readonly [id: string, count: number])[]): void {
    const { game } = this;
    for (const [id, count] of wishes) {
      const item = game.traderStock[trader]?.find((one) => one.id === id);
      if (!item) continue;
      const { type } = ITEMS[id]!;
      // Takes no more than the trader has. The last item with this id is put on, so an older one
      // of the same kind is not picked instead. A wish that is out of stock or refused is passed
      // over without a note.
      if (buy(game, trader, item, Math.min(count, item.count)) && (type === 'weapon' || type === 'outfit'))
        equip(game, game.player.inv.findLast((one) => one.id === id)!);
    }
    this.keep();
  }
}
