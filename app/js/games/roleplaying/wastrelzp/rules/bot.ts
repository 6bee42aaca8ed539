/*
 * Drives a whole game from code, with no page: each action ends in the same update, talk, trade
 * and item calls that play uses, at twenty ticks a second. say and buy go through meet, which goes
 * through enter and walk, so the bot has to reach people on foot, apart from the long strides in
 * walk. Steps that fail mostly throw, so a broken story shows where it broke. With a mood set, the
 * bot also saves and reloads at odd moments. The game object is replaced each time, so nothing
 * taken from the old one may be kept.
 */
import { mulberry32, type Random } from '#lib/random.ts';
import { bindStory } from '../story/actions.ts';
import { item } from '../tables/items.ts';
import type { Actor } from './actor.ts';
import { findActor } from './companions.ts';
import { apart, yawOf } from './core.ts';
import { Game, type Options } from './game.ts';
import { openLock, useItem } from './objects.ts';
import { debugTeleport } from './player.ts';
import type { Input } from './records.ts';
import { bindBody, update } from './step.ts';
import { Talk, topicOf } from './talk.ts';
import { buy, restockVendor } from './trade.ts';

/**
 * The input of one who does nothing; callers spread it first and override what they need.
 */
const still = { move: [0, 0], yaw: 0, pitch: 0 } as const;

/** Somebody who plays without a page: he walks, talks, trades and fights by the same calls. */
export class Bot {
  game: Game;
  /** Where he has closed the window so far, and how he is in the mood for it. */
  readonly left: ('way' | 'talk' | 'fight')[] = [];
  private mood: Random | undefined;

  constructor(options: Options) {
    this.game = this.bind(new Game(options));
  }
  /**
   * A new game and a loaded one both pass through here, since the body and story handlers belong
   * to a single Game object and have to be bound again after each reload.
   */
  private bind(game: Game): Game {
    bindBody(game);
    bindStory(game);
    return game;
  }
  /** Saves and loads, as if it were another evening. */
  reload(record = JSON.stringify(this.game.serialize())): void {
    // The trip through JSON text checks that the save survives as plain data; references between
    // objects that the record does not spell out are lost here.
    this.game = this.bind(new Game({ restore: JSON.parse(record) }));
  }

  /** From now on he closes the window now and then, and once in each fight, and goes on by "Continue". */
  beRestless(seed: number): void {
    // This generator lives in the bot and not in the game, so reloading does not rewind it.
    // Otherwise a talk broken off once would be broken off at the same answer forever.
    this.mood = mulberry32(seed);
  }
  private isLeaving(what: 'way' | 'talk'): boolean {
    // One chance in five, and without a mood none at all, with no number drawn.
    const leaves = !!this.mood && this.mood() < 0.2;
    if (leaves) this.left.push(what);
    return leaves;
  }

  step(seconds: number, input: Partial<Input> = {}): void {
    const yaw = this.game.player.yaw;
    // Twenty ticks make a second, so step(0.3) runs 6 of them. The yaw is read once and held,
    // unless the input brings its own.
    for (let n = 0; n < seconds * 20; n++) update(this.game, 1 / 20, { ...still, yaw, ...input });
  }

  /** Walks to a place in the same cell; long ways under the sky are taken in one stride. */
  walk(x: number, z: number, near = 1.2): void {
    const { game } = this;
    const { player } = game;
    const nav = game.navOf(game.cell);
    if (Math.hypot(player.x - x, player.z - z) > 45) {
      // Lands at the nearest walkable spot to a point 7 off on both axes, about 10 from the goal,
      // and walks the rest.
      const [sx, sz] = nav.nearest(x + 7, z + 7) ?? [x, z];
      debugTeleport(game, sx, sz);
    }
    const way = nav.path(player.x, player.z, x, z) ?? [[x, z] as [number, number]];
    // Gives up silently after 600 ticks, which is 30 seconds of game time. Callers that must
    // arrive check the distance themselves.
    for (let n = 0; n < 600 && Math.hypot(player.x - x, player.z - z) > near; n++) {
      // Points on the path are dropped once within 0.5; when none are left the bot heads straight
      // for the goal.
      const [wx, wz] = way[0] ?? [x, z];
      if (Math.hypot(wx - player.x, wz - player.z) < 0.5 && way.length > 0) way.shift();
      update(game, 1 / 20, { ...still, move: [0, 1], yaw: yawOf(wx - player.x, wz - player.z) });
    }
  }

  enter(cellId: string): void {
    const { game } = this;
    if (game.cell.id === cellId) return;
    // Cells are joined only through the open here, so going from one house to another first leads
    // out by the door to ext.
    if (!game.cell.exterior) {
      const out = game.cell.objects.find(({ to }) => to === 'ext')!;
      this.walk(out.x, out.z, 1.6);
      game.enterCell('ext');
    }
    if (cellId === 'ext') return;
    const door = game.doorTo(cellId);
    if (!door) throw new Error(`no door to ${cellId}`);
    this.walk(door.x, door.z, 2.4);
    // walk may have given up, and enterCell would then take the bot in from anywhere.
    if (Math.hypot(game.player.x - door.x, game.player.z - door.z) > 3)
      throw new Error(
        `the door of ${cellId} is out of reach: ${door.x} ${door.z}, ${game.player.x} ${game.player.z} ${game.player.dead}`,
      );
    if (!openLock(game, door)) throw new Error(`${cellId} is locked`);
    game.enterCell(cellId, door);
  }

  meet(id: string): Actor {
    const actor = findActor(this.game, id);
    if (!actor || actor.dead) throw new Error(`${id} is not to be found`);
    this.enter(actor.cell);
    // People do not stand still for whoever comes.
    for (let n = 0; n < 5 && apart(actor, this.game.player) > 3; n++) this.walk(actor.x, actor.z, 2.2);
    if (apart(actor, this.game.player) > 4)
      throw new Error(`${id} is out of reach: ${actor.x} ${actor.z}, ${this.game.player.x} ${this.game.player.z}`);
    return actor;
  }

  /** Gives these answers in turn, each by some of its words, and takes the last one offered to leave. */
  say(id: string, ...answers: readonly string[]): Talk {
    if (this.isLeaving('way')) this.reload();
    const actor = this.meet(id);
    // Taken after the walk but before the talk opens, so leaving halfway undoes the answers given
    // so far and the whole talk is played again from its first answer.
    const before = JSON.stringify(this.game.serialize());
    const talk = new Talk(this.game, topicOf(actor), actor);
    for (const answer of answers) {
      if (this.isLeaving('talk')) {
        this.reload(before);
        return this.say(id, ...answers);
      }
      const option = talk.options.find(({ text }) => text.includes(answer));
      if (talk.state !== 'talk' || !option)
        throw new Error(`${id} offers no «${answer}»: ${talk.options.map(({ text }) => text).join(' | ')}`);
      talk.choose(option);
    }
    // Choosing the last option up to eight times gets out of nested topics; the limit keeps a talk
    // that loops from hanging the run.
    for (let n = 0; n < 8 && talk.state === 'talk'; n++) talk.choose(talk.options.at(-1)!);
    this.step(0.3);
    return talk;
  }

  /** Buys one thing over a counter; answers whether he got it. */
  buy(from: string, thing: string): boolean {
    const { game } = this;
    const vendor = this.meet(from);
    restockVendor(game, vendor);
    const entry = vendor.vendor?.inv.find(({ id }) => id === thing);
    // A null from buy means that nothing stood in the way; the look into the pockets confirms that
    // the thing has really arrived.
    return !!entry && buy(game, vendor, entry) === null && game.player.has(thing);
  }

  equip(id: string): void {
    const { player } = this.game;
    const entry = player.inv.find((one) => one.id === id);
    if (!entry) throw new Error(`no ${id}`);
    // An entry already in a slot is left alone, so calling equip twice does no more than calling
    // it once.
    if (!Object.values(player.equip).includes(entry)) useItem(this.game, entry);
  }

  /** Fights them one after the other, with what is in the hand. */
  fight(foes: () => readonly Actor[], seconds = 240): void {
    if (this.mood) {
      const before = JSON.stringify(this.game.serialize());
      // A trial of 1 to 5 seconds whose outcome is thrown away by the reload. Then the real fight
      // starts from the same save, so foes has to look its actors up afresh on each call.
      this.strike(foes, 1 + this.mood() * 4);
      this.left.push('fight');
      this.reload(before);
    }
    if (!this.strike(foes, seconds)) throw new Error('the fight has no end');
  }
  /** Answers whether nobody is left. */
  private strike(foes: () => readonly Actor[], seconds: number): boolean {
    const { game } = this;
    const { player } = game;
    for (let n = 0; n < seconds * 20; n++) {
      // Picks the nearest living foe in this cell anew on every tick, so the bot turns to whoever
      // comes closer. Hidden ones and those in other cells do not count as left.
      const foe = foes()
        .filter(({ dead, hidden, cell }) => !dead && !hidden && cell === game.cell.id)
        .sort((a, b) => apart(a, player) - apart(b, player))[0];
      if (!foe) return true;
      if (player.dead) throw new Error(`lost against ${foe.name}`);
      // Heals below half health, but not while an earlier cure is still working, so that cures are
      // not wasted on top of each other.
      if (player.hp < player.hpMax * 0.5 && player.healOver <= 0) {
        const cure = player.inv.find((entry) => (item(entry.id)?.heal ?? 0) > 0);
        if (cure) useItem(game, cure);
      }
      const d = apart(foe, player);
      const weapon = player.weapon();
      // Aims at 62 percent of the height, which is about 1.12 above the base of a foe 1.8 tall.
      const [tx, ty, tz] = [foe.x, foe.y + foe.height * 0.62, foe.z];
      const eye = [player.x, player.y + 1.6, player.z] as const;
      const away = Math.hypot(tx - eye[0], tz - eye[2]);
      const pitch = Math.atan2(ty - eye[1], away);
      const yaw = yawOf(tx - eye[0], tz - eye[2]);
      // Guns are fired from three tenths of their range and at most 16: a range of 40 gives 12.
      // Other weapons get their range and 0.1 more, so 1.4 gives 1.5.
      const reach = weapon.mag ? Math.min(16, (weapon.range ?? 40) * 0.3) : (weapon.range ?? 1.4) + 0.1;
      const sees = game.cell.cw.los(...eye, tx, ty, tz);
      if (!sees && d > 3) {
        const next = game.navOf(game.cell).path(player.x, player.z, foe.x, foe.z)?.[0];
        // A path point closer than 0.4 is as good as reached, and steering by it would make the
        // bot turn on the spot.
        const to = next && Math.hypot(next[0] - player.x, next[1] - player.z) > 0.4 ? next : [foe.x, foe.z];
        update(game, 1 / 20, { ...still, move: [0, 1], yaw: yawOf(to[0]! - player.x, to[1]! - player.z) });
        continue;
      }
      const isNear = d < reach;
      // Out of three ticks the trigger is pressed on one, held on the next and let go on the
      // third, so weapons that need a fresh press keep firing. The direction is a unit vector, and
      // yaw 0 with pitch 0 points along negative z.
      update(game, 1 / 20, {
        move: [0, isNear ? 0 : 1],
        yaw,
        pitch,
        fire: isNear && n % 3 > 0,
        firePressed: isNear && n % 3 === 1,
        origin: eye,
        dir: [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), -Math.cos(yaw) * Math.cos(pitch)],
      });
    }
    // Time ran out with foes still standing; fight turns this into an error, except after the
    // trial.
    return false;
  }
}
